// Signs of events, daily matters and contests, drawn on a field of 64 by 64.
#include <cmath>
#include <map>

#include "skin.h"

namespace skin {
namespace {

constexpr auto STEEL = "url(#v-ffffff-c4d0d8-7c8e9a)", SHAFT = "url(#h-d8945c-8a4a24-5c2c12)",
               DARK = "url(#v-4c5468-242838-10121c)", TILES = "url(#v-5c8c94-2f545e-1a333c)";

std::string gift() {
  return ink("M8 29H56V60H8z", RED) + fill("M8 29H56V34H8z", "#4c0c08", .5) +
         ink("M3 19H61V31H3z", "url(#v-ffac88-e04c34-a82418)") + ink("M27 19H37V60H27z", GOLD) +
         ink("M31 19Q14 21 12 10Q14 0 25 5Q31 9 31 19zM33 19Q50 21 52 10Q50 0 39 5Q33 9 33 19z",
             GOLD) +
         thin("M29 17Q22 14 20 9M35 17Q42 14 44 9", 1.4) + lit("M6 21H25V24H6z", .5);
}

std::string pickaxe() {
  return turned(42, ink("M29 8H35V66H29z", SHAFT) +
                        ink("M-2 24Q10 4 32 3Q54 4 66 24Q50 15 32 15Q14 "
                            "15 -2 24z",
                            STEEL) +
                        lit("M10 14Q20 7 32 6V8Q20 9 10 14z", .8) + ink("M26 2H38V17H26z", GOLD));
}

std::string horn() {
  return ink("M4 14Q8 4 17 9Q21 14 20 22Q24 38 36 34Q48 28 50 10L63 13Q65 46 40 56Q16 60 8 36Q4 24 "
             "4 "
             "14z",
             "url(#v-fff4d6-dcb078-8c5a2c)") +
         ink("M49 6L65 9L64 18L48 15z", GOLD) + ink("M3 12Q8 2 18 7Q19 12 15 15Q8 14 4 19z", GOLD) +
         ink("M24 38L34 36L38 55L28 54z", RED) +
         line("M26 60Q22 66 14 64M36 60Q40 68 48 64", "#d8301c", 3) +
         lit("M52 20Q50 34 42 40Q48 30 49 19z", .6);
}

std::string axe() {
  return turned(
      38,
      ink("M29 -4H35V68H29z", SHAFT) + ink("M34 2Q48 -2 56 -10Q66 14 55 38Q46 28 34 26z", STEEL) +
          ink("M30 4L14 0Q9 14 14 27L30 23z", STEEL) + lit("M55 -4Q61 14 54 32Q56 14 52 -1z", .9) +
          ink("M26 7H38V12H26zM26 17H38V22H26z", GOLD) + ink("M27 40H37V52H27z", RED));
}

std::string mask() {
  const std::string horns = ink("M14 16Q-2 8 3 -6Q10 4 24 8z", "url(#v-fff4d6-d0a060)");
  return horns + join("<g transform='matrix(-1 0 0 1 64 0)'>", horns, "</g>") +
         ink("M11 12Q32 2 53 12Q58 36 46 52Q32 66 18 52Q6 36 11 12z",
             "url(#v-f08050-b83420-64140c)") +
         ink("M32 5L38 18L32 30L26 18z", GOLD) +
         ink("M15 25Q22 19 29 28Q22 34 15 25zM49 25Q42 19 35 28Q42 34 49 25z", "#ffe89c") +
         fill(disc(23, 27, 2.6) + disc(41, 27, 2.6), INK) +
         ink("M18 42Q32 34 46 42Q43 55 32 55Q21 55 18 42z", "#2a0c08") +
         fill("M21 42L25 49L28 40zM43 42L39 49L36 40zM29 40H35L32 46z", "#fff4d6") +
         line("M12 36L20 38M52 36L44 38", "#ffd766", 2.6);
}

std::string calendar() {
  return ink("M8 12H56V60H8z", PAPER) + ink("M8 9H56V25H8z", RED) +
         ink("M17 3H22V15H17zM42 3H47V15H42z", GOLD) +
         line("M15 34H49M15 43H49M15 52H38", "#b08a58", 2) + ink(star(41, 46, 11), GOLD);
}

std::string hourglass() {
  return ink("M15 9H49Q50 24 36 32Q50 40 49 55H15Q14 40 28 32Q14 24 15 9z",
             "url(#h-eafcff-a8d8e8-5c98b0)") +
         fill("M20 19H44Q40 27 32 30Q24 27 20 19zM19 54Q22 44 32 42Q42 44 45 54z",
              "url(#v-ffe08a-e8902c)") +
         line("M32 29V44", "#f0a83c", 2) + ink("M9 3H55V11H9zM9 53H55V61H9z", GOLD) +
         lit("M19 13Q19 22 27 28Q23 20 23 13z", .8);
}

std::string pagoda() {
  std::string body = ink("M8 63V56H56V63z", "url(#v-d8c8a8-8c7858)");
  for (int i = 0; i < 4; ++i) {
    const double y = 45 - i * 13, half = 25 - i * 4.4;
    body +=
        ink(join("M", 32 - half * .62, " ", y + 12, "V", y, "H", 32 + half * .62, "V", y + 12, "z"),
            RED) +
        fill(join("M", 32 - half * .2, " ", y + 12, "V", y + 4, "H", 32 + half * .2, "V", y + 12,
                  "z"),
             "#ffd98a") +
        ink(join("M", 32 - half, " ", y + 1, "Q", 32 - half * .6, " ", y - 1, " ", 32 - half * .5,
                 " ", y - 7, "H", 32 + half * .5, "Q", 32 + half * .6, " ", y - 1, " ", 32 + half,
                 " ", y + 1, "L", 32 + half * .8, " ", y + 4, "H", 32 - half * .8, "z"),
            TILES) +
        line(join("M", 32 - half * .8, " ", y + 2.8, "H", 32 + half * .8), "#ffd766", 1.5);
  }
  return body + ink("M29.500 -1L32 -9L34.500 -1z", GOLD);
}

std::string shackles() {
  const auto ring = [](double x, double y) {
    return line(disc(x, y, 11), INK, 10.5) + line(disc(x, y, 11), "#9cacb8", 6) +
           line(disc(x, y, 12.5), "#f4fbff", 1.4, .8);
  };
  const auto link = [](double x, double y, double turn) {
    return join("<g transform='translate(", x, " ", y, ") rotate(", turn, ")'>",
                line(box(-6, -3.5, 12, 7, 3.5), INK, 6),
                line(box(-6, -3.5, 12, 7, 3.5), "#b8c4cc", 2.8), "</g>");
  };
  return ring(15, 43) + ring(49, 43) + link(17, 24, -70) + link(24, 14, -35) + link(40, 14, 35) +
         link(47, 24, 70) + link(32, 11, 0) + ink("M11 51H19V59H11zM45 51H53V59H45z", GOLD);
}

std::string hat() {
  return ink("M15 41Q1 47 -3 38Q-1 30 15 35zM49 41Q63 47 67 38Q65 30 49 35z", DARK) +
         ink("M13 45V27Q15 22 21 22Q22 6 32 6Q42 6 43 22Q49 22 51 27V45Q32 52 13 45z", DARK) +
         line("M21 23Q32 28 43 23", "#8c98b8", 1.8, .8) +
         ink("M12 41Q32 48 52 41V48Q32 55 12 48z", GOLD) + ink(box(26, 27, 12, 12, 3), JADE) +
         lit("M25 12Q28 9 31 9Q26 13 25 20z", .5);
}

std::string pearl() {
  return ink("M32 -4Q38 8 35 13Q48 8 50 0Q62 14 57 26Q62 28 64 24Q67 62 32 64Q-3 62 0 24Q2 28 7 "
             "26Q2 14 14 0Q16 8 "
             "29 13Q26 8 32 -4z",
             "url(#v-ffe070-f07c24-c02c14)") +
         ink(disc(32, 39, 19), "url(#r-ffffff-a8f0f0-3c98b8)") +
         line("M20 44Q26 34 32 40T44 36", "#2c7898", 2.6, .7) + lit(disc(25, 31, 5), .9) +
         spark(44, 28, 6);
}

std::string gong() {
  return ink("M6 62V8H12V62zM52 62V8H58V62zM2 4H62V11H2z", "url(#v-d8583c-8c2418)") +
         line("M22 11V20M42 11V20", "#ffd766", 2.6) + ink(disc(32, 37, 19), BRONZE) +
         line(disc(32, 37, 13), "#6b3f17", 1.8, .8) + ink(disc(32, 37, 6.5), GOLD) +
         lit("M18 32Q21 22 31 21Q22 25 21 34z", .7);
}

std::string bubble() {
  return ink("M6 10Q6 4 12 4H52Q58 4 58 10V38Q58 44 52 44H32L16 58L19 44H12Q6 44 6 38z", PAPER) +
         fill(disc(20, 24, 4.5) + disc(32, 24, 4.5) + disc(44, 24, 4.5), "#b8402c");
}

std::string tablet() {  // an order to march, carved and tasselled
  return ink("M20 4Q32 -4 44 4L48 12V46Q32 56 16 46V12z", "url(#v-ffe9a8-e0a040-94581c)") +
         line("M21 14Q32 8 43 14V43Q32 49 21 43z", "#6b3f17", 1.8) +
         brush("令", 32, 28, 25, "url(#v-c8301c-7c140c)", 0, false) + ink(disc(32, 53, 4), JADE) +
         line("M32 57V68M28 57L26 66M36 57L38 66", "#d8301c", 2.6);
}

std::string tree() {  // that bears coins
  std::string coins;
  for (auto [x, y] : {std::pair{16, 18}, {32, 10}, {48, 18}, {23, 30}, {41, 30}})
    coins += ink(disc(x, y, 6.5), GOLD) + fill(box(x - 2, y - 2, 4, 4, 0), "#7a3a10");
  return ink("M28 64Q31 48 28 36H36Q33 48 37 64z", SHAFT) +
         ink("M32 -3Q44 -4 47 5Q60 6 59 18Q64 30 53 36Q46 43 37 39Q32 44 27 39Q18 43 11 36Q0 30 5 "
             "18Q4 6 17 5Q20 -4 "
             "32 -3z",
             JADE) +
         coins + ink("M14 60H50V66H14z", RED);
}

std::string wheel() {
  std::string parts;
  for (int i = 0; i < 8; ++i) {
    const double a = i * M_PI / 4, b = a + M_PI / 4;
    parts += fill(join("M32 34L", 32 + 25 * std::cos(a), " ", 34 + 25 * std::sin(a),
                       "A25 25 0 0 1 ", 32 + 25 * std::cos(b), " ", 34 + 25 * std::sin(b), "z"),
                  i % 2 ? "#ffe6a8" : "#c83c28");
  }
  return ink(disc(32, 34, 29), GOLD) + parts + line(disc(32, 34, 25), INK, 1.8) +
         ink(disc(32, 34, 7), GOLD) + ink("M26 -2H38L32 12z", RED);
}

std::string egg() {
  return ink("M32 2Q52 12 54 38Q52 62 32 62Q12 62 10 38Q12 12 32 2z", GOLD) +
         line("M11 34L19 28L26 37L33 28L40 37L47 28L53 34", "#a83818", 3) +
         lit("M22 16Q27 9 32 8Q24 16 20 28Q19 21 22 16z", .8);
}

std::string drill() {  // two staves crossed behind a shield
  return turned(45, ink("M29 -6H35V70H29z", SHAFT)) + turned(-45, ink("M29 -6H35V70H29z", SHAFT)) +
         ink("M12 12Q32 2 52 12Q54 42 32 58Q10 42 12 12z", "url(#v-78b4dc-2f6ca0-143c64)") +
         line("M17 16Q32 8 47 16Q48 38 32 51Q16 38 17 16z", "#ffe9a8", 2) +
         ink(star(32, 29, 11), GOLD);
}

}  // namespace

std::string token(const std::string& name) {
  static const std::map<std::string, std::string> ALL{{"gift", gift()},
                                                      {"pickaxe", pickaxe()},
                                                      {"horn", horn()},
                                                      {"axe", axe()},
                                                      {"mask", mask()},
                                                      {"calendar", calendar()},
                                                      {"hourglass", hourglass()},
                                                      {"pagoda", pagoda()},
                                                      {"shackles", shackles()},
                                                      {"hat", hat()},
                                                      {"pearl", pearl()},
                                                      {"gong", gong()},
                                                      {"bubble", bubble()},
                                                      {"tablet", tablet()},
                                                      {"cointree", tree()},
                                                      {"wheel", wheel()},
                                                      {"egg", egg()},
                                                      {"drill", drill()}};
  const auto found = ALL.find(name);
  return found == ALL.end() ? "" : found->second;
}

}  // namespace skin
