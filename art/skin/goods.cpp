#include "goods.h"

namespace skin {
namespace {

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

Drawings inBag() {
  const std::string SWORD = at(23, 25, turned(45, sword(IRON, GOLD)), 18 / 64.);
  return {
      {"armoury-1", armoury(WOOD, "url(#v-a87848-5c3818)", SWORD)},
      {"armoury-2", armoury("url(#v-a05c34-5c2c14)", BRONZE_PLATE, SWORD)},
      {"armoury-3", armoury("url(#v-5c7c9c-283c58)", SILVER, SWORD)},
      {"armoury-4", armoury("url(#v-c8402c-741410)", GOLD, SWORD)},
      {"armoury-5", armoury(GREEN_JADE, GOLD, SWORD) + spark(54, 10, 7)},
      {"armoury-6", armoury("url(#v-9048c0-3c1060)", GOLD, glyph("dragon-head", 32, 34, 20, RED)) +
                        spark(54, 8, 8) + spark(10, 46, 5)},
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
      {"fine-stone", stone("url(#v-c880f0-6c30a8-300c5c)", runes("#ffe890")) + spark(50, 14, 9) +
                         spark(12, 50, 6)},
      {"prayer-sticks", sticks()},
      {"star-dial", dial()}};
}

}  // namespace

std::string goods(const std::string& name) {
  static const Drawings ALL = [] {
    Drawings all = inBag();
    all.merge(gear());
    all.merge(jewels());
    return all;
  }();
  const auto found = ALL.find(name);
  return found == ALL.end() ? "" : found->second;
}

}  // namespace skin
