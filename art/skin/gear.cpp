// Weapons, horses, armour, cloaks and flags.
#include "goods.h"

namespace skin {
namespace {

constexpr auto SHAFT = "url(#h-d8945c-8a4a24-5c2c12)";

// --- Weapons, upright, the blade above

std::string grip(Paint cloth, Paint metal) {
  return ink("M29 44H35V62H29z", cloth) + thin("M29 49H35M29 54H35M29 59H35", 1.2) +
         ink("M20 39H44V45H20z", metal);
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
         glyph("dragon", 27, 27, 14, RED);
}

}  // namespace

std::string sword(Paint blade, Paint metal) {
  return ink("M32 -8L37 2V40H27V2z", blade) + thin("M32 0V38", 1.2) + lit("M29 4L31 1V39H29z", .6) +
         grip("url(#v-c8402c-7c1812)", metal) + ink(disc(32, 64, 3.6), metal);
}

Drawings gear() {
  const std::string tigerSkin = fill(
                        "M14 16L28 20L14 24zM50 16L36 20L50 24zM14 30L26 34L14 38zM50 "
                        "30L38 34L50 38zM28 6L32 16L36 6z",
                        "#2c3440"),
                    dragonSkin = scales(DRAGON.light, 7, 6.5);
  std::string shell;
  for (int row = 0; row < 4; ++row)
    for (int i = 0; i < 4; ++i)
      shell += line(star(14 + i * 11 + row % 2 * 5.5, 12 + row * 9.5, 6.4, 3, 1), "#90a4ac", 1.6);
  return {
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
      {"cloak-6", cloak("url(#v-b45cd8-7028a0-340c54)", hemOf("#ffd766") + glyph("dragon", 32, 38, 34, GOLD),
                        fur("url(#v-ffffff-d8c8e8)") + inked(disc(32, 12, 4.4), "#ff5c48", 1.6)) +
                      spark(52, 22, 6)},
      {"tiger-cloak", cloak(TIGER.light, fill("M12 26L22 28L11 31zM52 26L42 28L53 31zM6 50L20 52L6 55zM58 50L44 52L58 55z", "#2c3440") +
                                             glyph(TIGER.glyph, 32, 39, 28, "url(#v-8c98a8-2c3440)"),
                            clasp(SILVER))},
      {"dragon-cloak", cloak(DRAGON.light, hemOf("#ffe08a") + glyph(DRAGON.glyph, 32, 37, 30, GOLD), clasp(GOLD))},
      {"tortoise-cloak", cloak(TORTOISE.light, hemOf("#90d8a0") + glyph(TORTOISE.glyph, 32, 37, 30, GREEN_JADE), clasp(GREEN_JADE))},
      // Flags
      {"flag-1", staff(knob()) + ink("M16 10L58 24L16 40z", "url(#v-ffffff-e0dcd0-a8a090)")},
      {"flag-2", flag("url(#v-7cd090-2c8c50-144c2c)", "", knob())},
      {"flag-3", flag(RED, words("军", 37, 26, 24, "#ffe9a8"), knob())},
      {"flag-4", flag("url(#v-fff0a0-f0b830-b87414)", words("帅", 38, 26, 25, "#a01c10", "middle", false), point(), RED)},
      {"flag-5", flag("url(#v-b82c24-5c0c10)", glyph("dragon", 39, 26, 32, GOLD), point(), GOLD)},
      {"flag-6", nineTails()},
      {"old-flag", staff("") + ink("M16 8Q30 2 40 10T60 10L54 18L61 25L52 30L58 40L46 37L42 46L34 38L28 45L24 37L16 43z",
                                   "url(#v-b89c84-806450-4c3828)") +
                       fill(disc(30, 26, 3.4) + "M42 18L47 24L41 27z", INK, .8)},
      {"tiger-flag", flag(TIGER.light, glyph(TIGER.glyph, 39, 26, 30, "url(#v-8c98a8-2c3440)"), point(), TIGER.dark)},
      {"dragon-flag", flag(DRAGON.light, glyph(DRAGON.glyph, 39, 26, 30, GOLD), point(), GOLD)},
      {"tortoise-flag", flag(TORTOISE.light, glyph(TORTOISE.glyph, 39, 26, 30, GREEN_JADE), point(), GREEN_JADE)}};
}

}  // namespace skin
