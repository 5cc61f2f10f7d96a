// Charms, adornments and gems.
#include "goods.h"

namespace skin {
namespace {

// --- Charms and pendants on a cord

std::string cord(Paint colour = "#e84c34") {
  return outlined("M32 14V2M26 -3Q32 4 38 -3", colour, 2.2);
}

std::string fringe(double y, Paint colour = RED) {
  return ink(join("M28 ", y, "H36L39 ", y + 15, "H25z"), colour) +
         thin(join("M30.500 ", y + 5, "V", y + 13, "M34 ", y + 5, "V", y + 13), 1) +
         ink(join("M27 ", y - 2, "H37V", y + 3, "H27z"), GOLD);
}

std::string woodenCharm() {
  return cord("#b08c58") + ink("M21 12H43L46 18V58H18V18z", WOOD) +
         thin("M22 24Q26 40 22 54M42 22Q39 36 43 52", 1) +
         brush("平", 32, 36, 22, "#5c1c0c", 0, false);
}

std::string mirror() {
  return cord() + ink(disc(32, 33, 22), BRONZE_PLATE) + line(disc(32, 33, 18), "#5c3414", 1.6) +
         ink(disc(32, 33, 15), "url(#r-ffffff-e8f0dc-a8a070)") +
         lit("M22 34Q24 24 34 22Q28 27 26 38z", .95) + lit("M38 44L44 36L45 39L41 45z", .8);
}

std::string silverLock() {  // as children wear it against bad luck
  return line("M13 22Q14 -2 32 -3Q50 -2 51 22", INK, 6) +
         line("M13 22Q14 -2 32 -3Q50 -2 51 22", "#dce4ea", 2.6) +
         ink("M10 24Q4 14 15 14Q20 8 32 14Q44 8 49 14Q60 14 54 24Q60 38 46 42Q38 48 32 46Q26 48 18 "
             "42Q4 38 10 24z",
             SILVER) +
         line("M16 22Q20 18 24 21M48 22Q44 18 40 21", "#5c6c78", 1.6) +
         brush("福", 32, 30, 19, "#c8301c", 0, false) +
         line("M20 45V52M32 47V55M44 45V52", INK, 3.6) +
         line("M20 45V52M32 47V55M44 45V52", "#dce4ea", 1.6) +
         ink(disc(20, 55, 3.4) + disc(32, 58, 3.4) + disc(44, 55, 3.4), SILVER);
}

std::string slitRing() {
  return cord() +
         turned(125, ink("M28 11A21 21 0 1 0 36 11L34 24A9 9 0 1 1 30 24z",
                         "url(#h-fff4c8-e8c868-a87c20)")) +
         line("M15 27Q20 15 32 14", "#ffffff", 2.6, .8);
}

std::string tigerTally() {  // a lying beast in two halves
  return ink("M4 48Q2 26 16 24Q20 14 30 18L34 23Q50 18 58 30Q64 40 60 52H50L48 44H30L28 52H6z",
             BRONZE_PLATE) +
         ink("M58 32Q66 20 58 12Q52 12 54 17Q59 22 53 28z", BRONZE_PLATE) +
         line("M38 25L36 42M46 25L45 42M53 30L52 44", "#4c2810", 2.6) +
         line("M16 26Q8 32 9 40", "#fff0c0", 1.8, .8) + fill(disc(20, 29, 2.4), INK) +
         thin("M8 40Q14 44 20 40", 1.8) + brush("令", 38, 34, 13, "#ffe08a", 0, false) +
         ink("M2 52H62V58H2z", GOLD) + ink("M20 17L22 9L28 16z", BRONZE_PLATE);
}

std::string talisman() {  // folded paper with a spell
  return cord("#d8a03c") +
         ink("M16 12H48V54L40 60L32 54L24 60L16 54z", "url(#v-fff0a0-f0c848-c88c20)") +
         line("M32 17V50M23 22H41M24 30Q32 24 40 30M26 38H38L26 46H38", "#c8281c", 2.6);
}

std::string disk(Paint stone, const std::string& sign, Paint metal) {
  return cord() + ink(disc(32, 32, 21), metal) + inked(disc(32, 32, 17), stone, 1.2) + sign +
         fringe(55);
}

// Plain to rich: jade as it is cut for belts.
std::string pendant(Paint stone, const std::string& sign) {
  return cord() +
         ink("M32 10Q40 16 50 15Q56 26 52 38Q46 50 32 55Q18 50 12 38Q8 26 14 15Q24 16 32 10z",
             stone) +
         lit("M16 19Q24 20 31 15Q22 24 18 36Q13 28 16 19z", .5) + sign + fringe(57);
}

std::string carved(Paint stone, const std::string& sign,
                   Paint metal) {  // set in metal, with pearls
  return cord("#ffd766") + ink("M32 8L52 19V43L32 55L12 43V19z", metal) +
         inked("M32 14L47 22.500V39.500L32 49L17 39.500V22.500z", stone, 1.2) + sign +
         inked(disc(12, 19, 3) + disc(52, 19, 3) + disc(12, 43, 3) + disc(52, 43, 3),
               "url(#r-ffffff-c8d4dc)", 1.3) +
         fringe(57, "url(#v-a86cd8-4c1c84)");
}

std::string mark(const char* name, Paint paint = GOLD, double size = 24) {
  return glyph(name, 32, 32, size, paint);
}

std::string rawJade(Paint heart) {  // in its rind, cut open
  return ink("M6 44Q2 26 16 14Q32 2 48 12Q64 24 59 44Q52 60 30 59Q12 58 6 44z",
             "url(#v-b89868-7c5c38-402c18)") +
         ink("M18 44Q14 28 26 20Q40 14 50 24Q56 36 48 46Q34 54 18 44z", heart) +
         lit("M22 38Q22 28 31 22Q26 30 27 42z", .8) + spark(44, 26, 5);
}

// --- Gems: how a level is cut and set, and as many pips as it has

std::string crystal(Paint stone) {  // as it comes from the mine
  return ink("M20 56L9 38L15 20L24 26L30 4L42 14L44 30L53 26L57 42L46 56z", stone) +
         lit("M30 8L26 30L22 50L14 38L17 24L24 30z", .4) +
         thin("M24 26L24 54M44 30L38 54M30 6L36 30L38 54", 1.1) + lit("M45 33L52 29L54 40z", .3);
}

std::string cut(Paint stone) {  // a table with eight sides
  return ink("M20 6H44L58 20V42L44 56H20L6 42V20z", stone) +
         lit("M20 6H44L39 17H25L17 25L6 20z", .5) +
         fill("M58 20V42L44 56H20L25 45H39L47 37V25z", "#000000", .22) +
         line(
             "M25 17H39L47 25V37L39 45H25L17 37V25zM20 6L25 17M44 6L39 17M58 20L47 25M58 42L47 "
             "37M44 "
             "56L39 45M20 56L25 45M6 42L17 37M6 20L17 25",
             "#ffffff", 1, .6) +
         spark(46, 14, 6);
}

std::string brilliant(Paint stone) { return at(1, -5, gem(stone), .97); }

std::string setting(Paint metal, int petals) {
  std::string all;
  for (int i = 0; i < petals; ++i)
    all += join("<g transform='rotate(", i * 360. / petals, " 32 32)'>",
                ink("M32 -3Q38 0 38 8H26Q26 0 32 -3z", metal), "</g>");
  return all + ink(disc(32, 32, 30), metal) + inked(disc(32, 32, 25), "#2c120a", 1.4);
}

std::string pips(int count) {  // as on dominoes
  constexpr const char* PLACES[] = {"4",      "26",      "246",      "0268",     "02468",
                                    "023568", "0234568", "01235678", "012345678"};
  Shape dots;
  for (const char* place = PLACES[count - 1]; *place; ++place)
    dots += disc(8 + (*place - '0') % 3 * 9, 8 + (*place - '0') / 3 * 9, 3.3);
  return at(-9, -9,
            ink(box(0, 0, 34, 34, 6), "#241008") + line(box(1.5, 1.5, 31, 31, 5), "#e6b660", 1.4) +
                fill(dots, "#fff6d0"),
            .88);
}

// Rough, cut and brilliant; each on its own, in silver and in gold.
std::string gemOf(Paint stone, int level) {
  const std::string body = level <= 3 ? crystal(stone) : level <= 6 ? cut(stone) : brilliant(stone);
  const int metal = (level - 1) % 3;
  return (metal == 0 ? body
                     : setting(metal == 1 ? SILVER : GOLD, metal * 4) + at(6, 6, body, .81)) +
         pips(level);
}

std::string polishedGem(Paint stone) {  // round, on a gold lotus
  return setting(GOLD, 12) + ink(disc(32, 32, 21), stone) +
         lit("M17 30Q18 16 32 14Q24 20 23 32z", .9) + line("M20 40Q32 52 45 38", "#ffffff", 2, .5) +
         spark(46, 12, 10) + spark(16, 48, 6);
}

}  // namespace

Drawings jewels() {
  Drawings drawings{
      // Charms
      {"charm-1", woodenCharm()},
      {"charm-2", mirror()},
      {"charm-3", silverLock()},
      {"charm-4", slitRing()},
      {"charm-5", tigerTally()},
      {"charm-6",
       disk("url(#r-fff0c0-e8982c-8c3c0c)", mark("qilin", GOLD, 27), GOLD) + spark(50, 14, 8)},
      {"amulet", talisman()},
      {"tiger-charm", disk(WHITE_JADE, mark(TIGER.glyph, "url(#v-8c98a8-2c3440)", 27), SILVER)},
      {"dragon-charm",
       disk("url(#v-1c6c80-08304c)", mark(DRAGON.glyph, "url(#v-d0fff0-48c8b8)", 27), GOLD)},
      {"tortoise-charm",
       disk(BLACK_JADE, mark(TORTOISE.glyph, GREEN_JADE, 27), "url(#v-a8b4b8-4c585c)")},
      // Adornments
      {"jade-1", cord() + ink(disc(32, 33, 21), GREEN_JADE) +
                     inked(disc(32, 33, 7), "#2c1a12", 1.8) +
                     line("M17 27Q21 16 32 15", "#ffffff", 2.6, .8) + fringe(56)},
      {"jade-2", cord() + at(4, 16, cloud(0, 0, 56, GREEN_JADE)) + fringe(46)},
      {"jade-3", cord() + ink("M30 12Q8 14 9 36Q12 52 26 54Q18 42 26 32Q32 24 30 12z", GREEN_JADE) +
                     ink("M34 54Q56 52 55 30Q52 14 38 12Q46 24 38 34Q32 42 34 54z", WHITE_JADE) +
                     fill(disc(24, 20, 2) + disc(41, 47, 2), INK) + fringe(57)},
      {"jade-4", pendant(GREEN_JADE, mark("qilin", WHITE_JADE))},
      {"jade-5", pendant(WHITE_JADE, mark("dragon", GREEN_JADE, 27))},
      {"jade-6",
       pendant("url(#v-ffe4f0-e890b8-94386c)", mark("eagle-emblem", GOLD, 30)) + spark(50, 12, 8)},
      {"carved-1", carved(GREEN_JADE, at(20, 26, cloud(0, 0, 24, WHITE_JADE)), BRONZE_PLATE)},
      {"carved-2", carved("url(#v-a8e8ff-3c90c8-184c80)",
                          line("M21 28Q28 22 34 28T44 28M21 35Q28 29 34 35T44 35M25 41Q30 37 35 41",
                               "#ffffff", 2.2),
                          SILVER)},
      {"carved-3",
       carved("url(#v-4c5c98-1c2450)", mark("moon", "url(#v-ffffff-fff0b0)", 22), SILVER)},
      {"carved-4", carved("url(#v-e06048-841c14)", icon("battle", 32, 31, 20), GOLD)},
      {"carved-5",
       carved("url(#v-ffc070-e05020)", mark("eagle-emblem", "url(#v-ffffff-ffe08a)", 25), GOLD)},
      {"carved-6", carved("url(#v-fff0c0-e0c080)",
                          inked("M18 40L26 24L31 33L37 20L46 40z", GREEN_JADE, 1.2) +
                              line("M19 43Q26 39 32 43T45 43", "#3c84c4", 2.6),
                          GOLD) +
                       spark(50, 10, 8)},
      {"raw-jade-1", rawJade(GREEN_JADE)},
      {"raw-jade-2", rawJade(WHITE_JADE)},
      {"raw-jade-3", rawJade(BLACK_JADE)}};
  constexpr std::pair<const char*, Paint> GEMS[] = {{"red-gem", "url(#v-ff9cb0-e0284c-80102c)"},
                                                    {"blue-gem", "url(#v-b4dcff-2f7ce0-103c8c)"},
                                                    {"green-gem", "url(#v-c0ffc4-28b45c-0c5c34)"},
                                                    {"violet-gem", "url(#v-f0c4ff-a44cdc-501c84)"}};
  for (const auto& [name, colour] : GEMS) {
    for (int level = 1; level <= 9; ++level)
      drawings[join(name, "-", level)] = gemOf(colour, level);
    drawings[join("polished-", name)] = polishedGem(colour);
  }
  return drawings;
}

}  // namespace skin
