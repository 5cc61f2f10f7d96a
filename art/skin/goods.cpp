// What players wear, set into weapons and carry in their bags, drawn on a field of 64 by 64: the
// better the thing, the richer its drawing.
#include <map>

#include "skin.h"

namespace skin {
namespace {

constexpr auto IRON = "url(#h-c4c4bc-8c8c84-54544e)", STEEL = "url(#h-ffffff-d4dfe6-8799a5-b8c6cf)",
               LEATHER = "url(#v-b87844-84502c-4c2814)", HEMP = "url(#v-e0cca0-b89868-846440)",
               BRONZE_PLATE = "url(#v-f0c890-b07c3c-64401c)",
               SHAFT = "url(#h-d8945c-8a4a24-5c2c12)", WHITE_JADE = "url(#v-ffffff-e4ecdc-a4b8a4)",
               GREEN_JADE = "url(#v-c8f4b8-58b070-1c6440)",
               BLACK_JADE = "url(#v-7c8c90-38484c-10181c)";

// Three beasts, each with the colours of the set that bears its name.
struct Beast {
  const char *glyph, *name;
  Paint light, dark, trim;
};
constexpr Beast TIGER{"tiger-head", "虎", "url(#v-ffffff-dce4ec-98a8b8)", "url(#v-5c6878-2c3440)",
                      SILVER},
    DRAGON{"dragon-head", "龙", "url(#v-8ce8e0-2894a0-0c4860)", "url(#v-1c6c80-08304c)", GOLD},
    TORTOISE{"tortoise", "武", "url(#v-78848c-3c464e-181e24)", "url(#v-2c343c-0c1014)",
             "url(#v-c8f4b8-58b070-1c6440)"};

// --- Weapons, upright, the blade above

std::string grip(Paint cloth, Paint metal) {
  return ink("M29 44H35V62H29z", cloth) + thin("M29 49H35M29 54H35M29 59H35", 1.2) +
         ink("M20 39H44V45H20z", metal);
}

std::string sword(Paint blade, Paint metal) {
  return ink("M32 -8L37 2V40H27V2z", blade) + thin("M32 0V38", 1.2) + lit("M29 4L31 1V39H29z", .6) +
         grip("url(#v-c8402c-7c1812)", metal) + ink(disc(32, 64, 3.6), metal);
}

// A blade with one edge and a ring at its end. `breadth` is up to 16.
std::string sabre(Paint blade, Paint metal, double top, double breadth, const std::string& inlay) {
  return ink(join("M28 40V", top + 10, "Q28 ", top, " ", 30 + breadth, " ", top, "Q", 36 + breadth,
                  " ", top + 16, " 37 40z"),
             blade) +
         lit(join("M29.500 38V", top + 11, "Q30 ", top + 4, " 33 ", top + 2, "L32 38z"), .6) +
         inlay + grip("url(#v-4c5468-1c202c)", metal) + outlined(disc(32, 67, 3.6), metal, 2.4);
}

std::string pole(double from, Paint wood, Paint metal) {
  return ink(join("M29.500 ", from, "H34.500V70H29.500z"), wood) +
         ink("M28.500 64H35.500V71H28.500z", metal);
}

std::string tassel(double y, Paint cloth) {
  return ink(join("M25 ", y, "H39L43 ", y + 13, "L37 ", y + 9, "L32 ", y + 16, "L27 ", y + 9,
                  "L21 ", y + 13, "z"),
             cloth) +
         ink(join("M26 ", y - 3, "H38V", y + 3, "H26z"), GOLD);
}

std::string spear(Paint blade, Paint cloth, Paint wood) {
  return pole(20, wood, GOLD) + ink("M32 -8Q43 6 37 20H27Q21 6 32 -8z", blade) +
         thin("M32 0V18", 1.4) + tassel(21, cloth);
}

std::string dragonSpear() {  // its blade comes out of the beast's jaws
  return pole(20, SILVER, GOLD) + ink("M32 -12Q40 0 37 12L32 20L27 12Q24 0 32 -12z", STEEL) +
         thin("M32 -5V14", 1.4) + ink("M18 12L27 17H37L46 12Q46 26 38 32H26Q18 26 18 12z", GOLD) +
         fill(disc(26.5, 22, 1.8) + disc(37.5, 22, 1.8), INK) + tassel(34, RED);
}

std::string halberd(Paint blade, Paint metal) {  // with a moon on both sides
  const std::string moon = ink("M34 9H50V14H34zM34 22H50V27H34z", metal) +
                           ink("M45 -3Q64 3 64 18Q64 33 45 39Q54 28 54 18Q54 8 45 -3z", blade);
  return pole(14, "url(#h-e0543c-9c2418-58100a)", GOLD) + moon +
         join("<g transform='matrix(-1 0 0 1 64 0)'>", moon, "</g>") +
         ink("M32 -18Q41 -2 37 14H27Q23 -2 32 -18z", blade) + thin("M32 -9V12", 1.3) +
         tassel(34, RED);
}

std::string mountainAxe() {
  return pole(-2, SHAFT, GOLD) + ink("M35 4Q46 2 54 -8Q68 14 55 40Q46 28 35 27z", STEEL) +
         line("M56 -2Q63 15 55 33", "#ffffff", 2.4, .9) + ink("M19 8L29 6V25L19 23z", IRON) +
         ink("M26 2H38V29H26z", GOLD) + ink(disc(32, 15.5, 4), RED) + tassel(32, RED);
}

// --- Horses, by coat, and by what they wear

std::string horse(Paint coat, Paint mane, const std::string& marks, const std::string& harness,
                  Paint crest = "") {
  constexpr auto HEAD =
      "M13 63Q11 38 22 22L21 4L31 13Q46 14 51 27L60 43Q61 52 51 52Q46 50 44 45L37 44Q41 54 47 63z";
  return (crest.empty() ? ""
                        : ink("M27 11Q20 -9 38 -10Q52 -10 56 2Q46 -3 40 2Q34 6 33 13z", crest)) +
         ink(HEAD, coat) + clipped(HEAD, marks) +
         ink("M22 6Q10 12 7 28Q4 44 8 58L15 50L16 40L22 34L21 26L27 20z", mane) + harness +
         fill(disc(40, 25, 2.6), INK) + fill(disc(40.8, 24.2, .9), "#ffffff") +
         fill(disc(55, 45, 1.5), INK) + lit("M31 16Q40 16 45 21Q37 19 32 20z", .45);
}

std::string bridle(Paint strap, double width = 3) {
  return line("M32 17L39 45M38 30L53 30", INK, width + 2) +
         line("M32 17L39 45M38 30L53 30", strap, width);
}

std::string studs() {
  return inked(disc(36, 30, 3.4) + disc(39, 43, 3), GOLD, 1.4) + ink("M14 52L42 58L45 64H12z", RED);
}

std::string chamfron(Paint metal, Paint jewel) {  // plate over face and neck
  return ink("M30 14L38 14Q47 17 52 28L57 37L51 40L44 31Q38 22 30 22z", metal) +
         ink("M12 46L41 52L46 64H11z", metal) + thin("M13 54L43 59", 1.3) +
         line("M39 30L41 46M52 38L41 45", INK, 5) + line("M39 30L41 46M52 38L41 45", metal, 2.6) +
         inked(disc(38, 18.5, 2.8), jewel, 1.3) + inked(disc(28, 56, 3), jewel, 1.3);
}

Shape stripes() {
  return "M12 34L28 40L11 42zM14 48L32 50L13 55zM46 13L40 22L48 20zM24 26L33 33L22 32zM52 26L45 33L"
         "55 33zM40 56L28 58L44 61z";
}

// --- Armour: a body with shoulders, and what covers it

constexpr auto TRUNK = "M16 11L25 6Q32 13 39 6L48 11L48 48H16z";

std::string scales(Paint metal, double w, double h) {
  std::string all;
  for (int row = 0; row * h < 38; ++row)
    for (double x = 14 + (row % 2) * w / 2; x < 50; x += w)
      all += inked(join("M", x, " ", 8 + row * h, "h", w, "v", h * .7, "q", -w / 2, " ", h * .9,
                        " ", -w, " 0z"),
                   metal, .8);
  return clipped(TRUNK, all);
}

std::string cuirass(Paint body, const std::string& front, Paint skirt, Paint belt, Paint shoulder) {
  return ink("M17 46H47L53 62H36L32 56L28 62H11z", skirt) + ink(TRUNK, body) + front +
         ink("M15 45H49V51H15z", belt) +
         (shoulder.empty()
              ? ""
              : ink("M18 9Q4 10 3 28L15 32L21 14zM46 9Q60 10 61 28L49 32L43 14z", shoulder));
}

std::string clothArmour() {
  return ink("M17 44H47L52 62H12z", HEMP) +
         ink("M15 10L24 6L32 16L40 6L49 10L61 30L51 36L47 29V48H17V29L13 36L3 30z", HEMP) +
         line("M24 6L39 40M40 6L31 22", "#5c3c20", 3) +
         line("M22 30L26 34M22 34L26 30M43 22L46 25M43 25L46 22M20 55L24 58M20 58L24 55", "#5c3c20",
              1.5) +
         ink("M16 42H48V47H16z", "#7c5430") + ink("M36 45L42 58L37 59L33 46z", "#7c5430");
}

std::string leatherArmour() {
  return cuirass(LEATHER,
                 line("M17 22H47M17 33H47", "#e8b878", 1.4) +
                     inked(disc(21, 17, 1.8) + disc(43, 17, 1.8) + disc(21, 28, 1.8) +
                               disc(43, 28, 1.8) + disc(21, 39, 1.8) + disc(43, 39, 1.8),
                           BRONZE_PLATE, 1) +
                     thin("M32 14V44", 1.6) + line("M29 20L35 24M29 28L35 32M29 36L35 40", HEMP, 2),
                 "url(#v-7c4c28-402010)", "#3c2010", LEATHER);
}

std::string mail(Paint metal, Paint ground) {
  std::string rings;
  for (int row = 0; row < 8; ++row)
    for (int i = 0; i < 8; ++i)
      rings += line(disc(15 + i * 5 + (row % 2) * 2.5, 10 + row * 5, 2.3), metal, 1.3);
  return fill(TRUNK, ground) + clipped(TRUNK, rings);
}

std::string ringMail() {
  return cuirass("#4c5458", mail("#e0e8ec", "#4c5458"), "url(#v-5c9cd4-1c3c64)", LEATHER, LEATHER) +
         ink("M24 6Q32 14 40 6L41 13Q32 21 23 13z", LEATHER);
}

std::string beastFace(Paint metal, Paint eyes) {
  return ink("M20 22Q17 14 23 15Q27 20 32 20Q37 20 41 15Q47 14 44 22Q48 34 40 40Q32 45 24 40Q16 34 "
             "20 22z",
             metal) +
         inked("M23 26L30 29L24 31zM41 26L34 29L40 31z", eyes, .8) +
         ink("M25 35Q32 32 39 35Q37 41 32 41Q27 41 25 35z", "#3c0c08") +
         fill("M27 35L29 39L30 34.500zM37 35L35 39L34 34.500z", "#ffffff");
}

std::string brightPlate() {
  const auto mirror = [](double x) {
    return ink(disc(x, 24, 7.4), "url(#r-ffffff-e8f4fc-88a8c0)") +
           line(disc(x, 24, 4.6), "#5c7c94", 1) + lit(disc(x - 2, 21.5, 1.8), .9);
  };
  return cuirass(STEEL, thin("M32 12V45M18 36H46", 1.4) + mirror(24) + mirror(40),
                 "url(#v-c8402c-7c1812)", GOLD, STEEL) +
         line("M6 26L15 29M58 26L49 29", "#ffd766", 3) + ink(disc(32, 48, 4.2), RED);
}

std::string goldenMail() {
  return ink("M12 12L2 60L20 55V12zM52 12L62 60L44 55V12z", "url(#v-c84cd8-4c1474)") +
         cuirass(GOLD, scales("url(#v-fff8d0-ffd04c-c87818)", 6, 5.5), "url(#v-d8402c-7c100c)", RED,
                 GOLD) +
         line("M6 20Q10 14 17 13M58 20Q54 14 47 13", "#ffffff", 2, .9) +
         ink(disc(32, 22, 6.5), "url(#r-ffffff-ff8ca0-c01c3c)") + ink(disc(32, 48, 4.2), JADE) +
         inked(disc(9, 26, 2.6) + disc(55, 26, 2.6), "#ff5c48", 1.2) + spark(46, 10, 7) +
         spark(18, 38, 4);
}

std::string beastArmour(const Beast& beast, const std::string& skin) {
  return cuirass(beast.light, clipped(TRUNK, skin), beast.dark, beast.trim, beast.light) +
         glyph(beast.glyph, 32, 27, 30, beast.trim) +
         line("M5 26L15 30M59 26L49 30", "#ffe9a8", 2.4);
}

// --- Cloaks, as they hang

std::string cloak(Paint cloth, const std::string& pattern, const std::string& collar,
                  bool isTorn = false) {
  const std::string foot = isTorn ? "L54 54L48 60L43 53L36 62L29 54L22 60L17 52L11 58L4 55"
                                  : "Q50 64 42 59Q32 66 22 59Q14 64 2 58";
  const Shape edge = join("M24 6H40Q54 9 56 22Q57 42 62 58", foot, "Q7 42 8 22Q10 9 24 6z");
  return ink(edge, cloth) +
         clipped(edge,
                 pattern + fill("M16 20L13 64H20L19 20zM30 24L29 64H34L33 24zM45 20L44 64H51L48 "
                                "20z",
                                "#000000", .2)) +
         collar;
}

std::string clasp(Paint metal) {
  return ink("M22 2H42L52 14L42 18L32 14L22 18L12 14z", metal) +
         inked(disc(32, 13, 4), "#ff5c48", 1.4);
}

std::string fur(Paint colour) {
  Shape tufts = "M8 16";
  for (int i = 0; i < 8; ++i) tufts += join("q3 ", i % 2 ? 10 : 7, " 6 0");
  return ink(tufts + "Q52 1 40 0H24Q12 1 8 16z", colour);
}

std::string hemOf(Paint thread) { return line("M2 54Q18 60 32 56Q46 60 62 54", thread, 3.4); }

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

// --- Flags

std::string staff(const std::string& top) { return outlined("M14 2V66", "#c98c4c", 3.4) + top; }

std::string knob() { return ink(disc(14, 1, 4), BRONZE_PLATE); }
std::string point() { return ink("M14 -12L20 0L14 6L8 0z", GOLD); }

constexpr auto FLAG = "M16 8Q30 2 40 10T61 10V44Q50 50 40 43T16 43z";

std::string flag(Paint cloth, const std::string& sign, const std::string& top, Paint hem = "") {
  return staff(top) +
         (hem.empty() ? ""
                      : ink("M16 4Q30 -2 41 6T64 5L60 13L66 18L60 25L66 31L60 38L65 47L56 46L51 "
                            "53L45 46L38 51L33 46L25 51L16 47z",
                            hem)) +
         ink(FLAG, cloth) + sign;
}

std::string nineTails() {
  std::string tails;
  for (int i = 0; i < 9; ++i) {
    const double y = 8 + i * 5;
    tails += ink(join("M34 ", y - 3, "Q48 ", y - 9 + i, " ", 66 - i % 2 * 5, " ", y + i * .8,
                      "Q48 ", y - 2 + i, " 34 ", y + 3, "z"),
                 i % 2 ? "url(#h-ffe08a-f0a030)" : "url(#h-e04c34-a01c14)");
  }
  return staff(point()) + tails + ink("M16 4H38V52H16z", "url(#v-b45cd8-5c1c8c)") +
         line("M19 7H35V49H19z", "#ffe08a", 1.6) + ink(disc(27, 27, 8), GOLD) +
         glyph("double-dragon", 27, 27, 14, RED);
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

// --- What lies in the bag

std::string armoury(Paint wood, Paint metal, const std::string& sign) {
  return ink("M3 26Q4 8 16 8H48Q60 8 61 26z", wood) + ink("M3 26H61V57H3z", wood) +
         lit("M10 13H54V16H10z", .35) + ink("M9 10H16V57H9zM48 10H55V57H48z", metal) +
         ink("M2 24H62V31H2z", metal) + ink("M22 20H42V44Q32 52 22 44z", metal) + sign;
}

std::string casket(Paint wood, Paint metal, const std::string& content) {  // open, and full
  return ink("M6 30L2 8H62L58 30z", wood) + fill("M9 28L6 12H58L55 28z", "#1c0c06", .75) + content +
         ink("M4 34H60V60H4z", wood) + ink("M4 34H60V39H4z", metal) +
         ink("M8 34H14V60H8zM50 34H56V60H50z", metal) + ink("M27 36H37V47L32 51L27 47z", metal);
}

std::string heap(const char* name) {
  return icon(name, 20, 27, 26) + icon(name, 44, 27, 26) + icon(name, 32, 22, 30);
}

std::string cart() {
  const auto wheel = [](double x) {
    return ink(disc(x, 52, 10), WOOD) + line(disc(x, 52, 6), "#4c2810", 1.6) +
           thin(join("M", x - 7, " 52h14M", x, " 45v14"), 1.8) + ink(disc(x, 52, 2.4), GOLD);
  };
  return icon("timber", 32, 20, 46) + ink("M2 36H62L58 46H6z", WOOD) + thin("M5 41H60", 1.2) +
         wheel(17) + wheel(47);
}

std::string sack() {
  return ink("M20 20Q14 10 22 4H42Q50 10 44 20Q62 36 57 54Q52 62 32 62Q12 62 7 54Q2 36 20 20z",
             HEMP) +
         ink("M19 17H45V23H19z", "#8c4020") + thin("M25 5L27 16M32 4V16M39 5L37 16", 1.3) +
         icon("grain", 32, 42, 30);
}

std::string flask() {
  return ink("M25 10H39V22Q56 30 54 46Q52 62 32 62Q12 62 10 46Q8 30 25 22z",
             "url(#h-f0fcff-b8dcec-78a8c8)") +
         icon("flame", 32, 44, 30) + ink("M22 4H42V13H22z", RED) + ink("M23 16H41V22H23z", GOLD) +
         lit("M15 42Q15 32 23 28Q18 36 19 50z", .9);
}

std::string slips(bool isTorn, const std::string& sign) {  // a book of bamboo
  std::string all;
  for (int i = 0; i < 7; ++i) {
    const double x = 4 + i * 8, cut = isTorn ? (i * 37 % 17) * 1.1 : 0;
    all += ink(join("M", x, " 6H", x + 8, "V", 58 - cut, "L", x, " ", 58 - (isTorn ? cut * .5 : 0),
                    "z"),
               "url(#h-f0d890-c89c50)") +
           line(join("M", x + 4, " 19V", 50 - cut), "#4c2c14", 1.5, .8);
  }
  return all + line("M4 14H60M4 36H60", "#b8301c", 2.6) + sign;
}

std::string purse() {
  return turned(12, at(14, -6, icon("ticket", 22, 18, 40))) +
         ink("M16 24H48Q62 40 55 54Q48 62 32 62Q16 62 9 54Q2 40 16 24z",
             "url(#v-d87ca8-a03c70-541c3c)") +
         ink("M14 21H50V28H14z", GOLD) + lit("M15 36Q10 46 15 53Q18 42 23 32z", .4) +
         ink(star(32, 44, 9), GOLD);
}

std::string stone(Paint paint, const std::string& sign) {
  return ink("M8 42Q4 24 18 12Q34 2 50 14Q62 28 57 44Q50 58 32 58Q14 58 8 42z", paint) +
         lit("M13 34Q12 20 26 12Q18 22 20 36z", .6) + sign;
}

std::string runes(Paint light) {
  return line("M32 17V50M32 24Q44 24 44 34Q42 42 32 41Q24 39 26 32M20 46Q26 50 32 46M22 22L27 26",
              light, 3.2);
}

std::string rawJade(Paint heart) {  // in its rind, cut open
  return ink("M6 44Q2 26 16 14Q32 2 48 12Q64 24 59 44Q52 60 30 59Q12 58 6 44z",
             "url(#v-b89868-7c5c38-402c18)") +
         ink("M18 44Q14 28 26 20Q40 14 50 24Q56 36 48 46Q34 54 18 44z", heart) +
         lit("M22 38Q22 28 31 22Q26 30 27 42z", .8) + spark(44, 26, 5);
}

std::string sticks() {  // for prayers, in their cup
  std::string all;
  for (int i = -2; i <= 2; ++i)
    all +=
        join("<g transform='rotate(", i * 11, " 32 60)'>",
             ink("M29 -2H35V40H29z", "url(#v-f8e0a0-c89448)"), ink("M29 -2H35V7H29z", RED), "</g>");
  return all + ink("M14 28H50L46 62H18z", "url(#h-e0583c-a82c1c-6c140c)") +
         ink("M13 27H51V33H13z", GOLD) + words("签", 32, 47, 17, "#ffe9a8");
}

std::string dial() {  // to read the sky by
  constexpr auto STARS = "M16 24L24 22L31 26L38 29L42 37L51 35L49 27";
  return ink(box(3, 3, 58, 58, 4), BRONZE_PLATE) + ink(disc(32, 32, 25), "url(#r-4c64b8-101c48)") +
         line(disc(32, 32, 20.5), "#ffe08a", 1.2, .7) + line(STARS, "#a8c8ff", 1.6) +
         fill(disc(16, 24, 3) + disc(24, 22, 3) + disc(31, 26, 3) + disc(38, 29, 3) +
                  disc(42, 37, 3) + disc(51, 35, 3) + disc(49, 27, 3),
              "#fff6d0");
}

using Drawings = std::map<std::string, std::string>;

Drawings all() {
  const std::string tigerSkin = fill(
                        "M14 16L28 20L14 24zM50 16L36 20L50 24zM14 30L26 34L14 38zM50 "
                        "30L38 34L50 38zM28 6L32 16L36 6z",
                        "#2c3440"),
                    dragonSkin = scales(DRAGON.light, 7, 6.5);
  const std::string SWORD = at(23, 25, turned(45, sword(IRON, GOLD)), 18 / 64.);
  std::string shell;
  for (int row = 0; row < 4; ++row)
    for (int i = 0; i < 4; ++i)
      shell += line(star(14 + i * 11 + row % 2 * 5.5, 12 + row * 9.5, 6.4, 3, 1), "#90a4ac", 1.6);
  Drawings drawings{
      {"iron-sword", turned(45, sword(IRON, BRONZE_PLATE))},
      {"azure-sword", turned(45, sword("url(#h-ffffff-a4ecf0-3c98b8-88d8e4)", SILVER))},
      {"emperor-sword",
       turned(45, ink("M32 -10L39 4V38H25V4z", GOLD) + line("M32 0V36", "#b8301c", 2.4) +
                      lit("M27 6L30 1V38H27z", .8) + grip("url(#v-f8d060-a86414)", GOLD) +
                      ink("M12 34Q20 42 32 39Q44 42 52 34L48 47Q32 50 16 47z", GOLD) +
                      ink(disc(32, 43, 4), "#ff5c48") + ink(disc(32, 65, 4.4), JADE)) +
           spark(50, 8, 8)},
      {"short-blade", turned(45, sabre(IRON, "#6c4424", 10, 4, ""))},
      {"steel-sabre", turned(45, sabre(STEEL, BRONZE_PLATE, -6, 5, ""))},
      {"guding-blade",
       turned(45, ink("M26 40V4L40 -14Q50 6 42 40z", "url(#h-8c9ca8-44505c-20282f)") +
                      ink("M39 -8Q47 10 41 40H37Q42 12 39 -8z", GOLD) +
                      line("M31 8L34 12L31 16L34 20L31 24L34 28L31 32", "#ffd766", 2) +
                      grip("url(#v-c8402c-7c1812)", GOLD) + ink(disc(32, 65, 4.4), GOLD))},
      {"tempered-spear", turned(45, spear(STEEL, "url(#v-8cb4dc-2c5c90)", SHAFT))},
      {"breaker-spear", turned(45, spear("url(#h-ffffff-e0e8ec-8ca0ac)", RED, "url(#h-6c7c8c-2c3848)"))},
      {"dragon-spear", turned(45, dragonSpear())},
      {"mountain-axe", turned(38, mountainAxe())},
      {"sky-piercer", turned(40, halberd(STEEL, GOLD))},
      {"tiger-blade", turned(45, sabre(TIGER.light, SILVER, -8, 12,
                                       fill("M29 6L38 10L29 13zM29 18L38 22L29 25zM44 2L38 6L43 10z", "#2c3440")))},
      {"dragon-blade", turned(45, pole(26, "url(#h-48a0a0-185058)", GOLD) +
                                      ink("M28 27L27 12L17 9L26 4Q28 -5 22 -14Q46 -12 50 8Q50 22 37 27z", DRAGON.light) +
                                      line("M32 22Q40 8 33 -6", "#ffe08a", 2.6) + tassel(27, GOLD))},
      {"tortoise-blade", turned(45, sabre(TORTOISE.light, GREEN_JADE, -4, 9,
                                          line("M33 6L38 10V17L33 21M33 24L37 28V34", "#a8e0b0", 1.8)))},
      // Horses
      {"horse-1", turned(9, horse("url(#v-c0a888-94785c-64503c)", "#5c4836",
                                  line("M14 44Q20 42 22 48M14 52Q21 50 23 56M35 24Q38 20 44 23", "#4c3828", 1.6),
                                  bridle("#e0cca0", 2)))},
      {"horse-2", horse("url(#v-f0c070-c88834-7c4c14)", "#fff0d0", "", bridle("#5c2c14"))},
      {"horse-3", horse("url(#v-c87848-8c4020-481c0c)", "#24100c", lit("M44 14L50 28L60 45L52 40L42 22z", .75),
                        bridle("#ffd766") + studs())},
      {"horse-4", horse("url(#v-ffffff-f4ecdc-c8b898)", "url(#v-ffe880-f0a828)",
                        fill("M10 56L48 60V66H8z", "#f0b838"), bridle("#d8301c") + studs(), GOLD)},
      {"horse-5", horse("url(#v-5c6478-282c3c-0c0e18)", "#0c0c14", "",
                        chamfron(SILVER, "#6cc8ff"), "url(#v-a8dcff-3c70b8)")},
      {"horse-6", horse("url(#v-ffffff-e4e8f0-a8b0c4)", "url(#v-e8b8ff-8040b0)", "",
                        chamfron(GOLD, "#c05cf0"), "url(#v-e8b8ff-9a50c8-542478)") +
                      spark(56, 14, 7)},
      {"red-hare", horse("url(#v-ff8448-d42c18-74100c)", "url(#v-ffd060-f06420-a81c10)",
                         lit("M34 16L42 18L40 22z", .9), chamfron(GOLD, "#ff5c48"),
                         "url(#v-ffe080-f05c20-a81c10)")},
      {"tiger-horse", horse(TIGER.light, "#2c3440", fill(stripes(), "#2c3440"), bridle("#e0543c") + studs(), RED)},
      {"dragon-horse", horse(DRAGON.light, "url(#v-fff0a0-e09a2c)",
                             line("M14 40q5 6 10 0q5 6 10 0M12 48q5 6 10 0q5 6 10 0q5 6 10 0M12 56q5 6 10 0q5 6 10 0q5 6 10 0", "#0c4860", 1.8),
                             bridle("#ffd766") + ink("M28 12Q24 -2 34 -12Q32 -2 35 11zM34 12Q36 0 46 -6Q40 2 40 13z", GOLD))},
      {"tortoise-horse", horse(TORTOISE.light, "#0c1014", "", chamfron(GREEN_JADE, "#ffd766"))},
      // Armour
      {"armour-1", clothArmour()},
      {"armour-2", leatherArmour()},
      {"armour-3", ringMail()},
      {"armour-4", brightPlate()},
      {"armour-5", cuirass("url(#v-8c3444-541824-280810)", beastFace(GOLD, "#ff5c48"), "url(#v-4c5468-1c202c)", GOLD,
                           "url(#v-c84c40-7c1c1c)") +
                       line("M6 26L15 29M58 26L49 29", "#ffd766", 3) +
                       ink("M5 18L-2 10L9 12zM59 18L66 10L55 12z", GOLD)},
      {"armour-6", goldenMail()},
      {"bronze-armour", cuirass(BRONZE_PLATE,
                                clipped(TRUNK, thin("M16 19H48M16 28H48M16 37H48M24 6V46M32 6V46M40 6V46", 1.4)),
                                "url(#v-5c8c64-24482c)", LEATHER, BRONZE_PLATE)},
      {"silver-armour", cuirass(SILVER, scales(SILVER, 8, 7), "url(#v-5c9cd4-1c3c64)", "url(#v-8cc0f0-2c60a0)", SILVER) +
                            ink("M24 6Q32 14 40 6L41 13Q32 21 23 13z", "url(#v-8cc0f0-2c60a0)") +
                            ink(disc(32, 48, 4.2), SILVER)},
      {"tiger-armour", beastArmour(TIGER, tigerSkin)},
      {"dragon-armour", beastArmour(DRAGON, dragonSkin)},
      {"tortoise-armour", beastArmour(TORTOISE, shell)},
      // Cloaks
      {"cloak-1", cloak(HEMP, line("M14 30H24M42 40H52M27 46L33 50M27 50L33 46", "#6c4c2c", 1.8),
                        line("M22 8Q32 16 42 8", "#6c4c2c", 4) + line("M31 12L27 22M33 12L38 21", "#6c4c2c", 2.6), true)},
      {"cloak-2", cloak("url(#v-7cb4e0-3470a8-183c64)", "", ink("M23 2H41L46 12L32 17L18 12z", "url(#v-3470a8-183c64)") +
                                                                ink(disc(32, 14, 3), BRONZE_PLATE))},
      {"cloak-3", cloak("url(#v-6cc888-28804c-0c4428)",
                        line(disc(21, 30, 5) + disc(43, 30, 5) + disc(32, 42, 5) + disc(15, 50, 5) + disc(49, 50, 5), "#ffe08a", 1.8) +
                            hemOf("#ffd766"),
                        clasp(GOLD))},
      {"cloak-4", cloak("url(#v-ffc860-f08c28-b8540f)",
                        fill("M12 26L26 30L11 33zM52 26L38 30L53 33zM8 40L26 43L7 47zM56 40L38 43L57 47zM26 52L32 60L38 "
                             "52L32 49zM28 22L32 34L36 22zM12 54L22 55L14 60z",
                             "#2c140c"),
                        fur("url(#v-ffffff-e8dcc0)") + inked(disc(32, 12, 3.6), GOLD, 1.4))},
      {"cloak-5", [] {
         std::string feathers;
         for (int row = 0; row < 5; ++row)
           for (int i = 0; i < 7; ++i)
             feathers += inked(join("M", i * 10 - 2 + row % 2 * 5, " ", 52 - row * 10, "q5 -6 10 0v6q-5 10 -10 0z"),
                               row % 2 ? "url(#v-ffe080-f08c20)" : "url(#v-ff7c4c-c0241c)", 1);
         return cloak("url(#v-ff7c4c-a81c14)", feathers, clasp(GOLD)) + ink("M44 4Q52 -8 60 -6Q58 2 50 9z", "url(#v-ffe080-f05c20)") +
                ink("M20 4Q12 -8 4 -6Q6 2 14 9z", "url(#v-ffe080-f05c20)");
       }()},
      {"cloak-6", cloak("url(#v-b45cd8-7028a0-340c54)", hemOf("#ffd766") + glyph("double-dragon", 32, 38, 34, GOLD),
                        fur("url(#v-ffffff-d8c8e8)") + inked(disc(32, 12, 4.4), "#ff5c48", 1.6)) +
                      spark(52, 22, 6)},
      {"tiger-cloak", cloak(TIGER.light, fill("M12 26L22 28L11 31zM52 26L42 28L53 31zM6 50L20 52L6 55zM58 50L44 52L58 55z", "#2c3440") +
                                             glyph(TIGER.glyph, 32, 39, 28, "url(#v-8c98a8-2c3440)"),
                            clasp(SILVER))},
      {"dragon-cloak", cloak(DRAGON.light, hemOf("#ffe08a") + glyph(DRAGON.glyph, 32, 37, 30, GOLD), clasp(GOLD))},
      {"tortoise-cloak", cloak(TORTOISE.light, hemOf("#90d8a0") + glyph(TORTOISE.glyph, 32, 37, 30, GREEN_JADE), clasp(GREEN_JADE))},
      // Charms
      {"charm-1", woodenCharm()},
      {"charm-2", mirror()},
      {"charm-3", silverLock()},
      {"charm-4", slitRing()},
      {"charm-5", tigerTally()},
      {"charm-6", disk("url(#r-fff0c0-e8982c-8c3c0c)", mark("unicorn", GOLD, 27), GOLD) + spark(50, 14, 8)},
      {"amulet", talisman()},
      {"tiger-charm", disk(WHITE_JADE, mark(TIGER.glyph, "url(#v-8c98a8-2c3440)", 27), SILVER)},
      {"dragon-charm", disk("url(#v-1c6c80-08304c)", mark(DRAGON.glyph, "url(#v-d0fff0-48c8b8)", 27), GOLD)},
      {"tortoise-charm", disk(BLACK_JADE, mark(TORTOISE.glyph, GREEN_JADE, 27), "url(#v-a8b4b8-4c585c)")},
      // Flags
      {"flag-1", staff(knob()) + ink("M16 10L58 24L16 40z", "url(#v-ffffff-e0dcd0-a8a090)")},
      {"flag-2", flag("url(#v-7cd090-2c8c50-144c2c)", "", knob())},
      {"flag-3", flag(RED, words("军", 37, 26, 24, "#ffe9a8"), knob())},
      {"flag-4", flag("url(#v-fff0a0-f0b830-b87414)", words("帅", 38, 26, 25, "#a01c10", "middle", false), point(), RED)},
      {"flag-5", flag("url(#v-b82c24-5c0c10)", glyph("double-dragon", 39, 26, 32, GOLD), point(), GOLD)},
      {"flag-6", nineTails()},
      {"old-flag", staff("") + ink("M16 8Q30 2 40 10T60 10L54 18L61 25L52 30L58 40L46 37L42 46L34 38L28 45L24 37L16 43z",
                                   "url(#v-b89c84-806450-4c3828)") +
                       fill(disc(30, 26, 3.4) + "M42 18L47 24L41 27z", INK, .8)},
      {"tiger-flag", flag(TIGER.light, glyph(TIGER.glyph, 39, 26, 30, "url(#v-8c98a8-2c3440)"), point(), TIGER.dark)},
      {"dragon-flag", flag(DRAGON.light, glyph(DRAGON.glyph, 39, 26, 30, GOLD), point(), GOLD)},
      {"tortoise-flag", flag(TORTOISE.light, glyph(TORTOISE.glyph, 39, 26, 30, GREEN_JADE), point(), GREEN_JADE)},
      // Adornments
      {"jade-1", cord() + ink(disc(32, 33, 21), GREEN_JADE) + inked(disc(32, 33, 7), "#2c1a12", 1.8) +
                     line("M17 27Q21 16 32 15", "#ffffff", 2.6, .8) + fringe(56)},
      {"jade-2", cord() + at(4, 16, cloud(0, 0, 56, GREEN_JADE)) + fringe(46)},
      {"jade-3", cord() + ink("M30 12Q8 14 9 36Q12 52 26 54Q18 42 26 32Q32 24 30 12z", GREEN_JADE) +
                     ink("M34 54Q56 52 55 30Q52 14 38 12Q46 24 38 34Q32 42 34 54z", WHITE_JADE) +
                     fill(disc(24, 20, 2) + disc(41, 47, 2), INK) + fringe(57)},
      {"jade-4", pendant(GREEN_JADE, mark("unicorn", WHITE_JADE))},
      {"jade-5", pendant(WHITE_JADE, mark(DRAGON.glyph, GREEN_JADE, 26))},
      {"jade-6", pendant("url(#v-ffe4f0-e890b8-94386c)", mark("eagle-emblem", GOLD, 30)) + spark(50, 12, 8)},
      {"carved-1", carved(GREEN_JADE, at(20, 26, cloud(0, 0, 24, WHITE_JADE)), BRONZE_PLATE)},
      {"carved-2", carved("url(#v-a8e8ff-3c90c8-184c80)", line("M21 28Q28 22 34 28T44 28M21 35Q28 29 34 35T44 35M25 41Q30 37 35 41", "#ffffff", 2.2), SILVER)},
      {"carved-3", carved("url(#v-4c5c98-1c2450)", mark("moon", "url(#v-ffffff-fff0b0)", 22), SILVER)},
      {"carved-4", carved("url(#v-e06048-841c14)", icon("battle", 32, 31, 20), GOLD)},
      {"carved-5", carved("url(#v-ffc070-e05020)", mark("eagle-emblem", "url(#v-ffffff-ffe08a)", 25), GOLD)},
      {"carved-6", carved("url(#v-fff0c0-e0c080)", inked("M18 40L26 24L31 33L37 20L46 40z", GREEN_JADE, 1.2) +
                                                       line("M19 43Q26 39 32 43T45 43", "#3c84c4", 2.6), GOLD) + spark(50, 10, 8)},
      {"raw-jade-1", rawJade(GREEN_JADE)},
      {"raw-jade-2", rawJade(WHITE_JADE)},
      {"raw-jade-3", rawJade(BLACK_JADE)},
      // Chests and their like
      {"armoury-1", armoury(WOOD, "url(#v-a87848-5c3818)", SWORD)},
      {"armoury-2", armoury("url(#v-a05c34-5c2c14)", BRONZE_PLATE, SWORD)},
      {"armoury-3", armoury("url(#v-5c7c9c-283c58)", SILVER, SWORD)},
      {"armoury-4", armoury("url(#v-c8402c-741410)", GOLD, SWORD)},
      {"armoury-5", armoury(GREEN_JADE, GOLD, SWORD) + spark(54, 10, 7)},
      {"armoury-6", armoury("url(#v-9048c0-3c1060)", GOLD, glyph("dragon-head", 32, 34, 20, RED)) + spark(54, 8, 8) + spark(10, 46, 5)},
      {"silver-chest", casket("url(#v-5c7c9c-283c58)", SILVER, heap("silver"))},
      {"gold-chest", casket("url(#v-c8402c-741410)", GOLD, heap("gold"))},
      {"jade-chest", casket("url(#v-6c4a34-38200f)", GREEN_JADE, heap("jade"))},
      {"steel-crate", casket(WOOD, IRON, heap("steel"))},
      {"timber-cart", cart()},
      {"grain-sack", sack()},
      {"spirit-flask", flask()},
      {"coupon-purse", purse()},
      {"torn-manual", slips(true, "")},
      {"book-of-arms", slips(false, ink(disc(32, 32, 15), RED) + icon("battle", 32, 32, 22))},
      {"reforging-stone", stone("url(#v-d0dce4-8498a8-44545f)", runes("#dffcff"))},
      {"fine-stone", stone("url(#v-c880f0-6c30a8-300c5c)", runes("#ffe890")) + spark(50, 14, 9) + spark(12, 50, 6)},
      {"prayer-sticks", sticks()},
      {"star-dial", dial()}};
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

}  // namespace

std::string goods(const std::string& name) {
  static const Drawings ALL = all();
  const auto found = ALL.find(name);
  return found == ALL.end() ? "" : found->second;
}

}  // namespace skin
