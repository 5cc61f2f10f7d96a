// Signs of events, daily matters and contests, drawn on a field of 64 by 64.
#include <cmath>
#include <map>

#include "skin.h"

namespace skin {
namespace {

constexpr auto STEEL = "url(#v-ffffff-c4d0d8-7c8e9a)", SHAFT = "url(#h-d8945c-8a4a24-5c2c12)",
               STONE = "url(#v-d8c8a8-a08c6c-6c5a44)", DARK = "url(#v-4c5468-242838-10121c)",
               TILES = "url(#v-5c8c94-2f545e-1a333c)";

std::string gift() {
  return ink("M8 29H56V60H8z", RED) + fill("M8 29H56V34H8z", "#4c0c08", .5) +
         ink("M3 19H61V31H3z", "url(#v-ffac88-e04c34-a82418)") + ink("M27 19H37V60H27z", GOLD) +
         ink("M31 19Q14 21 12 10Q14 0 25 5Q31 9 31 19zM33 19Q50 21 52 10Q50 0 39 5Q33 9 33 19z",
             GOLD) +
         thin("M29 17Q22 14 20 9M35 17Q42 14 44 9", 1.4) + lit("M6 21H25V24H6z", .5);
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

std::string sunrise() {
  constexpr double X = 32, Y = 38, NEAR = 23;
  Shape rays;
  for (int i = 0; i < 9; ++i) {
    const double a = M_PI * (1 + i / 8.), far = i % 2 ? 31 : 35;
    rays += "M";
    for (const auto& [turn, r] : {std::pair(-.13, NEAR), {0., far}, {.13, NEAR}}) {
      rays += join(X + r * std::cos(a + turn), " ", Y + r * std::sin(a + turn), " ");
    }
    rays += "z";
  }
  return ink(rays, GOLD) + ink(disc(X, Y, 19), "url(#v-ffe48a-ff8c2c-d8341c)") +
         lit("M19 34Q22 24 32 22Q25 27 23 35z", .8) +
         ink("M3 43Q10 36 17 43T32 43T47 43T61 43Q58 59 42 61H22Q6 59 3 43z",
             "url(#v-8fd4e0-3c8cb0-1f5478)") +
         line("M13 50Q18 46 23 50T33 50T43 50M26 56Q30 53 34 56T42 56", "#e8fbff", 2, .8);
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

std::string sphere() {  // rings in which the sky's course is read
  const auto ring = [](double rx, double ry, double turn) {
    const std::string way = join("<ellipse cx='32' cy='27' rx='", rx, "' ry='", ry,
                                 "' fill='none' transform='rotate(", turn, " 32 27)' stroke='");
    return way + join(INK, "' stroke-width='8'/>") + way + "#e6a84c' stroke-width='3.6'/>" + way +
           "#fff0b8' stroke-width='1.2'/>";
  };
  return ink("M27 46H37L40 56H52V63H12V56H24z", BRONZE) + ring(26, 26, 0) + ring(25, 9, -22) +
         ring(9, 25, 18) + ink(disc(32, 27, 6), "url(#r-fff0a0-f08c28)");
}

std::string sprout() {
  return ink("M8 48Q10 36 32 36Q54 36 56 48L50 63H14z", "url(#v-a8683c-5c3014)") +
         ink("M30 46Q34 34 30 22L35 21Q39 34 35 46z", JADE) +
         ink("M32 26Q8 26 4 4Q28 2 32 26z", "url(#v-d8ff98-6cc044-2c7c28)") +
         ink("M34 24Q36 2 60 2Q62 22 34 24z", "url(#v-d8ff98-6cc044-2c7c28)") +
         thin("M14 12Q24 16 30 24M52 9Q42 12 36 21", 1.4) + spark(54, 32, 6);
}

std::string laurel() {
  std::string half;
  for (int i = 0; i < 6; ++i) {
    const double a = M_PI * (.62 + i * .17), x = 32 + 25 * std::cos(a), y = 33 + 25 * std::sin(a);
    half +=
        join("<g transform='translate(", x, " ", y, ") rotate(", a * 180 / M_PI + 65, ")'>",
             ink("M-10 0Q-2 -9 11 0Q-2 9 -10 0z", i % 2 ? JADE : "url(#v-d8ff98-6cc044-2c7c28)"),
             "</g>");
  }
  return half + join("<g transform='matrix(-1 0 0 1 64 0)'>", half, "</g>") +
         ink("M22 52H42L46 64L32 59L18 64z", RED) + ink(star(32, 32, 14), GOLD);
}

std::string column() {  // of men who wait
  std::string men;
  for (int i = 0; i < 3; ++i)
    men += at(34 - i * 17, -2 + i * 9,
              line("M25 40V2", INK, 5) + line("M25 40V2", "#d8a468", 2) +
                  ink("M25 -6L29 4H21z", STEEL) +
                  ink("M2 46Q2 30 12 30Q22 30 22 46z", "url(#v-6cb0dc-245c8c)") +
                  ink(disc(12, 22, 7.5), "#f0c498") + ink("M3 21Q4 10 12 10Q20 10 21 21z", STEEL) +
                  ink("M12 4L15 11H9z", RED));
  return men;
}

std::string stage() {  // on which two men fight
  return ink("M3 44H61L57 62H7z", STONE) + ink("M1 36H63V46H1z", RED) +
         line("M4 41H60", "#ffd766", 1.8) + line("M8 36V6M56 36V6", INK, 6) +
         line("M8 36V6M56 36V6", "#c98c4c", 2.8) +
         ink("M10 6H54V27L48 22L43 28L37 22L32 28L26 22L21 28L16 22L10 27z", GOLD) +
         words("武", 32, 15, 16, "#8c1c10", "middle", false) +
         ink(disc(8, 4, 4) + disc(56, 4, 4), RED);
}

std::string banners() {  // of several lords in one army
  const auto one = [](double x, double turn, Paint cloth) {
    return join("<g transform='translate(", x, " 0) rotate(", turn, " 8 62)'>",
                line("M8 0V64", INK, 6), line("M8 0V64", "#c98c4c", 2.8),
                ink("M10 4H32L27 13L32 22H10z", cloth), ink("M8 -6L12 2L8 6L4 2z", GOLD), "</g>");
  };
  return one(20, -24, BLUE) + one(26, 24, JADE) + one(22, 0, RED);
}

std::string turban() {  // by which the rebels know each other
  return ink("M8 64Q10 50 24 47H40Q54 50 56 64z", "url(#v-9c7048-5c3c20)") +
         ink("M16 24Q14 46 32 50Q50 46 48 24z", "#f0c498") +
         ink("M48 22L62 32L56 36L60 44L46 32z", "url(#v-ffe060-e0981c)") +
         ink("M12 27Q8 4 32 4Q56 4 52 27Q32 17 12 27z", "url(#v-fff080-f0b828-b87414)") +
         thin("M16 18Q32 8 48 20M20 11Q34 4 46 12", 1.6) + thin("M21 30L28 32M43 30L36 32", 3) +
         fill(disc(26, 35, 1.8) + disc(38, 35, 1.8), INK) +
         fill("M24 43Q32 37 40 43Q32 47 24 43z", "#2c1a14");
}

std::string beacon() {  // lit when another realm attacks
  return ink("M14 63L20 34H44L50 63z", STONE) + thin("M18 48H46M26 41V48M38 41V48M32 48V56", 1.3) +
         ink("M14 26H22V30H28V26H36V30H42V26H50V37H14z", STONE) +
         ink("M32 -6Q36 4 44 10Q50 20 42 27H22Q14 20 20 10Q22 15 25 15Q24 4 32 -6z",
             "url(#v-fff080-ff9c2c-d0301c)") +
         fill("M32 9Q38 16 37 26H27Q25 18 32 9z", "#fff6c0") +
         ink("M28 63V54Q32 49 36 54V63z", "#3c1a0c");
}

std::string ruyi() {  // a sceptre that kings give away
  return turned(20,
                outlined("M32 16Q24 34 32 50Q36 58 30 64", "#48a060", 6) +
                    line("M31 18Q24 34 31 50", "#c8f4b8", 1.8, .8) +
                    ink("M32 -6Q42 -10 46 -1Q58 -2 56 10Q52 20 42 16Q36 22 32 18Q28 22 22 16Q12 20 "
                        "8 10Q6 -2 18 -1Q22 -10 32 -6z",
                        JADE) +
                    ink(disc(32, 6, 5), GOLD)) +
         line("M26 60L18 68M28 62L26 70", "#d8301c", 3);
}

std::string throne() {
  return ink("M14 62V12Q18 16 22 8Q28 10 32 -2Q36 10 42 8Q46 16 50 12V62z", GOLD) +
         ink("M20 40V22Q32 12 44 22V40z", RED) +
         ink("M10 38H54V48H10z", "url(#v-ff9a78-cf3a2a-7d1812)") +
         ink("M6 28H16V62H6zM48 28H58V62H48z", GOLD) + ink(disc(32, 28, 5.5), JADE) +
         ink(disc(11, 26, 5) + disc(53, 26, 5), "url(#v-fff6c8-ffd766-e09a2c)");
}

std::string levelGift() {
  return at(0, 8, gift(), .86) +
         ink("M48 0L66 20H57V40H39V20H30z", "url(#v-d0ff90-48b840-1c6c24)") +
         lit("M47 5L36 18H43V37H46z", .45);
}

std::string crates() {
  const auto crate = [](double x, double y, double w) {
    return ink(box(x, y, w, 24, 2), WOOD) +
           thin(join("M", x + 3, " ", y + 3, "l", w - 6, " 18M", x + w - 3, " ", y + 3, "l", 6 - w,
                     " 18"),
                2.4) +
           line(box(x + 2, y + 2, w - 4, 20, 1), "#5c3418", 2);
  };
  return crate(16, 10, 32) + crate(1, 36, 30) + crate(33, 36, 30) +
         ink("M12 12Q14 -4 32 -4Q50 -4 52 12Q32 18 12 12z", "url(#v-f0dca8-b08c54)") +
         ink("M28 -5H36V15H28z", RED);
}

std::string wagon() {  // with what an army needs
  const auto wheel = [](double x) {
    return ink(disc(x, 52, 10), WOOD) + thin(join("M", x - 7, " 52h14M", x, " 45v14"), 2) +
           ink(disc(x, 52, 2.6), GOLD);
  };
  return ink("M2 44Q-2 8 18 6H46Q66 8 62 44z", "url(#v-fff4d8-dcc08c-a07c48)") +
         thin("M18 7Q10 22 13 43M32 6V43M46 7Q54 22 51 43", 1.6) + ink(disc(32, 25, 10), RED) +
         words("资", 32, 25, 14, "#ffe9a8") + ink("M1 40H63V49H1z", SHAFT) + wheel(16) + wheel(48);
}

std::string signpost() {
  return ink("M29 4H35V64H29z", SHAFT) + ink("M6 8H50L60 16L50 24H6z", "url(#v-f0c070-b87830)") +
         ink("M58 29H16L6 37L16 45H58z", "url(#v-e8b060-a86828)") +
         line("M14 16H44M22 37H50", "#5c2c10", 2.6) + ink("M18 60Q32 52 46 60L50 66H14z", JADE);
}

std::string invitation() {
  return turned(-8, ink("M10 6H54V58H10z", "url(#v-f06048-b82818-7c140c)") +
                        line("M14 10H50V54H14z", "#ffd766", 1.8) + brush("请", 32, 32, 32));
}

std::string road() {  // far away, to where the flag stands
  return ink("M-2 62L18 22L28 34L44 6L66 62z", "url(#v-a8c8b8-4c7c74-1c4448)") +
         fill("M44 6L37 19L43 23L47 18L52 24z", "#ffffff", .85) +
         ink("M20 62Q44 54 30 46Q18 40 36 34L40 35Q28 41 40 46Q56 54 42 62z",
             "url(#v-fff0c0-d8a860)") +
         line("M38 34V14", INK, 4.6) + line("M38 34V14", "#fff0c0", 1.8) +
         ink("M39 13L54 18L39 24z", RED);
}

std::string stoneLock() {  // a weight to train with
  return ink("M8 28H56V60H8z", STONE) +
         outlined("M18 28V14Q18 8 24 8H40Q46 8 46 14V28", "#a89878", 7) +
         line("M21 22V14Q21 11 25 11", "#fff0d0", 1.8, .8) +
         ink(box(20, 34, 24, 20, 3), "#5c4c38") + words("力", 32, 44, 16, "#ffe9a8");
}

std::string bricks() {
  std::string wall;
  for (int row = 0; row < 4; ++row)
    for (int i = 0; i < 4 - row % 2; ++i)
      if (row < 3 || i < 2)
        wall += ink(box(2 + i * 15 + row % 2 * 7.5, 52 - row * 11, 14, 10, 1),
                    (i + row) % 2 ? "url(#v-e08c60-9c4c2c)" : "url(#v-d07848-8c3c20)");
  return wall + turned(35, ink("M28 -10H38V6H28z", SHAFT) + ink("M30 4H36V12H30z", GOLD) +
                               ink("M22 10H44L33 36z", STEEL));
}

std::string engine() {
  const auto wheel = [](double x) {
    return ink(disc(x, 54, 9), WOOD) + thin(join("M", x - 6, " 54h12M", x, " 48v12"), 2) +
           ink(disc(x, 54, 2.4), GOLD);
  };
  return outlined("M12 44L32 16L50 44", "#8a5228", 5) + outlined("M46 34L14 4", "#d8945c", 5) +
         ink(disc(11, 2, 8), "url(#r-d8d4c8-7c7468)") +
         ink("M42 28L54 34L48 44L37 37z", "url(#v-a8a49c-54504a)") + ink(disc(32, 18, 4.4), GOLD) +
         ink("M3 42H61V50H3z", SHAFT) + wheel(14) + wheel(50);
}

std::string knocker() {  // on a gate's wing: what lies behind opens
  return ink("M32 2Q44 -4 50 6Q62 8 58 22Q60 38 44 42H20Q4 38 6 22Q2 8 14 6Q20 -4 32 2z", BRONZE) +
         ink("M16 19Q22 13 28 21Q22 26 16 19zM48 19Q42 13 36 21Q42 26 48 19z", "#fff6d0") +
         fill(disc(23, 20, 2.3) + disc(41, 20, 2.3), INK) +
         ink("M27 25Q32 20 37 25L35 31H29z", BRONZE) +
         thin("M14 10Q20 12 22 8M50 10Q44 12 42 8", 1.8) +
         outlined("M20 36Q12 62 32 63Q52 62 44 36", "#ffd766", 4.6);
}

std::string seal() {
  return ink("M20 22Q14 6 32 5Q50 6 44 22z", JADE) + ink("M10 22H54V42H10z", JADE) +
         lit("M13 25H51V29H13z", .5) + ink("M8 42H56V56H8z", RED) + line("M13 49H51", "#ffe9a8", 2);
}

std::string flag() {
  return line("M14 4V61", INK, 8) + line("M14 4V61", "#c98c4c", 3.6) +
         ink("M16 8Q30 2 40 10T60 10L52 25L60 42Q48 48 38 41T16 41z", RED) +
         words("令", 33, 25, 25, "#ffe9a8") + ink("M14 0l5 7h-10z", GOLD);
}

std::string plan() {  // drawn on silk
  return ink("M8 8H56V56H8z", "url(#v-d8e8e0-b0c8c4-84a4a4)") +
         line("M14 14H50V50H14zM14 26H50M14 38H50M26 14V50M38 14V50", "#2c5c70", 1, .7) +
         line("M18 46L32 18L46 46zM24 34H40", "#1c3c50", 2) +
         ink(box(2, 2, 60, 9, 4), "url(#v-6c94c0-284c7c)") +
         ink(box(2, 53, 60, 9, 4), "url(#v-6c94c0-284c7c)") +
         line("M8 3V10M56 3V10M8 54V61M56 54V61", "#ffd766", 2.6);
}

std::string charter() {  // by which a legion is founded
  return ink("M8 6H56V58H8z", "url(#v-e05038-a82418-6c100c)") +
         line("M12 10H52V54H12z", "#ffd766", 1.8) + ink("M22 12H42V52H22z", PAPER) +
         brush("军", 32, 24, 17, INK, 0, false) + brush("团", 32, 41, 17, INK, 0, false);
}

std::string tally() {  // two halves that must fit: troops are lent against it
  const std::string half = ink("M12 8H28L32 16L27 24L32 32L27 40L32 48L28 56H12z", COPPER) +
                           line("M16 14V50", "#fff0c0", 1.6, .7);
  return turned(-8, at(-4, 2, half)) +
         turned(8, at(4, 2, join("<g transform='matrix(-1 0 0 1 64 0)'>", half, "</g>"))) +
         words("借", 18, 34, 15, "#fff0c0") + words("兵", 46, 34, 15, "#fff0c0");
}

}  // namespace

std::string token(const std::string& name) {
  static const std::map<std::string, std::string> ALL{{"gift", gift()},
                                                      {"horn", horn()},
                                                      {"axe", axe()},
                                                      {"mask", mask()},
                                                      {"calendar", calendar()},
                                                      {"hourglass", hourglass()},
                                                      {"pagoda", pagoda()},
                                                      {"shackles", shackles()},
                                                      {"hat", hat()},
                                                      {"pearl", pearl()},
                                                      {"sunrise", sunrise()},
                                                      {"gong", gong()},
                                                      {"bubble", bubble()},
                                                      {"tablet", tablet()},
                                                      {"wheel", wheel()},
                                                      {"egg", egg()},
                                                      {"drill", drill()},
                                                      {"sphere", sphere()},
                                                      {"sprout", sprout()},
                                                      {"laurel", laurel()},
                                                      {"column", column()},
                                                      {"stage", stage()},
                                                      {"banners", banners()},
                                                      {"turban", turban()},
                                                      {"beacon", beacon()},
                                                      {"ruyi", ruyi()},
                                                      {"throne", throne()},
                                                      {"level-gift", levelGift()},
                                                      {"crates", crates()},
                                                      {"wagon", wagon()},
                                                      {"signpost", signpost()},
                                                      {"invitation", invitation()},
                                                      {"road", road()},
                                                      {"stone-lock", stoneLock()},
                                                      {"bricks", bricks()},
                                                      {"engine", engine()},
                                                      {"knocker", knocker()},
                                                      {"seal", seal()},
                                                      {"flag", flag()},
                                                      {"plan", plan()},
                                                      {"charter", charter()},
                                                      {"tally", tally()}};
  const auto found = ALL.find(name);
  return found == ALL.end() ? "" : found->second;
}

}  // namespace skin
