// What stands in the garden of wishes.
#include "art.h"

namespace places {

// Four rows of fruit hang here, two at the top and four below.
string moneyTree() {
  Rng r(8);
  string o = shape("M176 390q14 -60 16 -170q24 -12 46 0q0 110 20 170q-40 -14 -82 0Z", "#6b4326", 2);
  o += shape(
      "M186 250q-50 -10 -84 -70l12 -6q34 46 78 48ZM236 250q56 -14 92 -74l-12 -6q-38 50 -84 52Z",
      "#6b4326", 2);
  o += stroke("M200 380q8 -60 6 -140M222 384q-4 -70 -2 -140M212 300q6 -10 2 -30", "#3c2414", 2, .6);
  constexpr struct {
    double y, left, right;
  } ROWS[] = {{196, 62, 362}, {146, 82, 350}, {98, 108, 312}, {58, 156, 286}};
  for (const auto& row : ROWS) {
    const int count = static_cast<int>((row.right - row.left) / 62) + 1;
    for (int i = 0; i < count; i++) {
      const double x = row.left + (row.right - row.left) * i / std::max(1, count - 1);
      Discs leaves{{x, row.y, 40}};
      for (int k = 0; k < 7; k++) {
        const double a = k * .9 + r.in(-.2, .2);
        leaves.push_back({x + std::cos(a) * 32, row.y + std::sin(a) * 22, r.in(17, 25)});
      }
      o += clump(leaves, mix("#3f7a3a", "#a8a83c", r.in(0, .45)), 1.5, .3);
    }
  }
  return o;
}

string garden() {
  string o = "<defs>" + grad("dusk", {{0, "#7fb0c4"}, {.55, "#f3dfb0"}, {1, "#f6c888"}}) +
             grad("lawn", {{0, "#a9a85a"}, {1, "#5d7436"}}) +
             "</defs><rect width=\"586\" height=\"400\" fill=\"url(#dusk)\"/>";
  o += cloud(90, 70, 120, 3) + cloud(470, 50, 150, 6) + cloud(300, 110, 90, 9);
  o += mountains({0, 586, 270, 130, 120, "#6f93a0", "#f0dcaa", "#e9efc4", .7, .3}, 4);
  o += mist(0, 250, 586, 40, .7, 5);
  o += shape("M0 286Q150 266 300 282T586 276V400H0Z", "url(#lawn)");
  o += tree(Tree::blossom, 52, 318, 110, 2) + tree(Tree::bamboo, 548, 322, 120, 5) +
       tree(Tree::pine, 500, 300, 84, 7);
  o += shape("M150 372Q290 330 436 372Q290 404 150 372Z", "#8a6a42", 1.5);
  o += grassTufts(0, 300, 586, 396, 46, "#465c28", 12) + rocks(150, 380, 30, 3) +
       rocks(440, 384, 24, 8);
  return o;
}

string well() {
  string o = "<defs>" + grad("water", {{0, "#2c6a8c"}, {1, "#8fd8e6"}}) + "</defs>";
  o += shape("M8 62Q8 140 118 142T228 62Z", "#8d8272", 2.5);
  o += stroke("M16 92Q118 134 220 92M60 82l-8 40M118 92v46M176 82l8 40M34 100l16 14M92 118l-2 20",
              "#4c443a", 2, .55);
  o += "<ellipse cx=\"118\" cy=\"58\" rx=\"112\" ry=\"42\" fill=\"#c9bfa8\" stroke=\"" + ink::line +
       "\" stroke-width=\"2.5\"/><ellipse cx=\"118\" cy=\"58\" rx=\"94\" ry=\"32\" "
       "fill=\"url(#water)\" "
       "stroke=\"" +
       ink::line + "\" stroke-width=\"2\"/>";
  o += stroke("M60 52q20 -6 40 0t40 0M104 70q18 -5 36 0t30 0M70 66q8 -3 18 0", "#e8fcff", 2, .7);
  o += shape("M166 56q16 -10 26 0q-12 10 -26 0ZM44 62q12 -8 20 0q-10 8 -20 0Z", "#5d8c3a", 1.4);
  return o;
}

}  // namespace places
