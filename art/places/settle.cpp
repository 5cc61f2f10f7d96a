// The cities of the world map, the buildings of the resource area, and the two parts they share
// with the city.
#include <algorithm>
#include "art.h"

namespace places {
void crop(string& o, const View& v, V3 p, double w, double d,
          const string& c) {  // rows of grain in a banked field
  box(o, v, {p.x, p.y, p.z}, {w, d, 5}, "#8a6238", 1.2);
  for (double y = 6; y < d - 1; y += 7) {
    string a;
    for (double x = 4; x < w - 2; x += 3.2) {
      Pt q = v.at({p.x + x, p.y + y, p.z + 5});
      double h = (8 + std::fmod(x * 7 + y * 3, 4)) * v.s;
      a += "M" + num(q.x) + " " + num(q.y) + "q0 " + num(-h * .6) + " " + num(2 * v.s) + " " +
           num(-h);
    }
    o += stroke(a, mix(c, "#2a2410", .5), 3 * v.s) + stroke(a, c, 1.7 * v.s);
  }
}
string hill(double x, double y, double w, double h,
            unsigned seed) {  // the rock the mine is cut into
  Rng r(seed);
  string o = glow(x + 14, y, w * .62, h * .2, "dark");
  Line l{{x - w * .5, y},
         {x - w * .44, y - h * .36},
         {x - w * .3, y - h * .5},
         {x - w * .2, y - h * .86},
         {x - w * .02, y - h},
         {x + w * .12, y - h * .84},
         {x + w * .24, y - h * .8},
         {x + w * .34, y - h * .42},
         {x + w * .46, y - h * .3},
         {x + w * .5, y},
         {x, y + h * .1}};
  Line lit{l[0],
           l[1],
           l[2],
           l[3],
           l[4],
           {x - w * .04, y - h * .7},
           {x - w * .14, y - h * .52},
           {x - w * .1, y - h * .3},
           {x - w * .22, y - h * .14},
           {x - w * .2, y + h * .04}};
  Line top{l[3], l[4], l[5], l[6], {x + w * .1, y - h * .7}, {x - w * .04, y - h * .7}};
  return o + shape(poly(l), "#6a5d54", 1.8) + shape(poly(lit), "#9b8a76") +
         shape(poly(top), "#c2b08e") +
         shape(poly({l[1], l[2], {x - w * .28, y - h * .3}, {x - w * .4, y - h * .16}}),
               "#b5a386") +
         shape(poly({l[6], l[7], {x + w * .2, y - h * .3}, {x + w * .12, y - h * .55}}),
               "#857668") +
         stroke(poly(l), ink::line, 1.8) + tree(Tree::pine, x - w * .3, y - h * .46, 34, seed) +
         tree(Tree::pine, x + w * .28, y - h * .66, 30, seed + 1);
}

string cityIcon(int size, Country c) {  // a walled city that grows from a camp of huts to a capital
  size = std::clamp(size, 1, 6);
  double w = 66 + size * 17., d = 58 + size * 13., h = 9 + size * 2.4, top = 4 + h;
  View v = iso(150, 122, .86);
  int level = size < 3 ? 1 : size < 5 ? 2 : 3;
  Style s = style(level, level == 1
                             ? ""
                             : mix(lookOf(c).cloth.plain, level == 3 ? "#ffd27a" : "#dfe6e8", .14)),
        small = style(std::max(1, level - 1));
  string o, ground = size < 3 ? "#b0935e" : "#c8b084",
            stone = size < 2   ? "#94693c"
                    : size < 4 ? "#a8977a"
                               : "#c8b795";
  Line l;
  for (int i = 0; i < 20; i++)
    l.push_back(v.at({w * .74 * std::cos(i * M_PI / 10), d * .76 * std::sin(i * M_PI / 10), 0}));
  o += shape(curve(l), "#2a1a0c", 0, "fill-opacity=\".22\"");
  rampart(o, v, {-w / 2, -d / 2, 0}, {w, 5, h}, stone);
  rampart(o, v, {-w / 2, -d / 2, 0}, {5, d, h}, stone);
  quad(o, v, {-w / 2 + 5, -d / 2 + 5, 0}, {w / 2 - 5, -d / 2 + 5, 0}, {w / 2 - 5, d / 2 - 5, 0},
       {-w / 2 + 5, d / 2 - 5, 0}, ground, 1);
  auto tower = [&](double x, double y) {
    box(o, v, {x - 7, y - 7, 0}, {14, 14, top + 5}, stone);
    if (size > 2) hall(o, v, {x, y, top + 5}, {13, 13, 7, 12, 1, 1, 1, 4, 6}, s);
  };
  if (size > 1) tower(-w / 2 + 3, -d / 2 + 3);
  for (int i = 0; i < size; i++) {
    double x = -w * .36 + (i % 3) * w * .36, y = -d * .34 + (i / 3) * d * .6;
    if (i != 4) hall(o, v, {x, y, 0}, {19, 14, 9, 12, 1, 2, 0, 3, 5}, small);
  }
  if (size > 1) tower(w / 2 - 3, -d / 2 + 3);
  hall(o, v, {0, -2, size > 3 ? 6. : 0.},
       {24 + size * 5., 18 + size * 3.6, 14 + size * 1., 17 + size * 1.5,
        size < 3   ? 1
        : size < 6 ? 2
                   : 3,
        3, size == 1 ? 0. : .5, 5, 8},
       s);
  if (size > 1) tower(-w / 2 + 3, d / 2 - 3);
  rampart(o, v, {w / 2 - 5, -d / 2 + 9, 0}, {5, d - 14, h}, stone);
  rampart(o, v, {-w / 2 + 9, d / 2 - 5, 0}, {w - 14, 5, h}, stone);
  gate(o, v, {0, d / 2 - 2, 0}, 26 + size * 1.5, 12, h + 5, s, size > 2 ? 1 : 0);
  if (size > 1) tower(w / 2 - 3, d / 2 - 3);
  Pt p = v.at({w / 2 - 3, d / 2 - 3, top + (size > 2 ? 22. : 4.)});
  return o + flag(p.x, p.y, 42 + size * 3., c);
}
string plotBuilding(Plot k, int level) {
  View v = iso(80, 84, .78);
  Style s = style(level);
  string o;
  switch (k) {
    case Plot::field:
      crop(o, v, {-46, -40, 0}, 42, 78, "#e8bd48");
      crop(o, v, {2, -4, 0}, 44, 42, level > 1 ? "#f0cf5c" : "#a9b74c");
      hall(o, v, {24, -26, 0}, {34, 22, 17, 19, 1, 2, level == 1 ? 0. : .5, 4, 7}, s);
      break;
    case Plot::timber:
      for (auto [x, y] : {Pt{-34, -34}, {-4, -40}, {30, -38}}) {
        Pt p = v.at({x, y, 0});
        o += tree(Tree::pine, p.x, p.y, 62, unsigned(x + 90));
      }
      hall(o, v, {14, -4, 0}, {40, 26, 18, 20, 1, 2, level == 1 ? 0. : .5, 4, 8}, s);
      goods(o, v, {-40, 22, 0}, 1);
      if (level > 1) goods(o, v, {6, 32, 0}, 5);
      break;
    case Plot::iron:
      o += hill(82, 86, 112, 66 + 5. * level, 7) +
           shape("M58 88v-20q13 -11 26 0v22Z", "#150a08", 1.6) + glow(71, 80, 11, 10, "fire", .8) +
           stroke("M57 90v-24M85 92v-24M53 65h37", ink::line, 7) +
           stroke("M57 90v-24M85 92v-24M53 65h37", "#b8803c", 4.4);
      goods(o, v, {8, 40, 0}, 4);
      if (level > 1) hall(o, v, {40, 16, 0}, {22, 22, 16, 15, level - 1, 2, 1, 4, 6}, s);
      break;
    case Plot::homes:
      hall(o, v, {8, -26, 0}, {40, 24, 18, 20, level == 3 ? 2 : 1, 3, level == 1 ? 0. : .5, 4, 7},
           s);
      hall(o, v, {-24, 16, 0}, {32, 22, 17, 18, 1, 2, 0, 4, 7}, s);
      if (level > 1) hall(o, v, {28, 18, 0}, {28, 22, 17, 18, 1, 2, .5, 4, 7}, s);
      goods(o, v, {4, 40, 0}, 2);
      break;
    case Plot::camp:
      hall(o, v, {6, -22, 0}, {52, 24, 18, 20, level == 3 ? 2 : 1, 3, level == 1 ? 0. : .5, 4, 7},
           s);
      {
        Pt p = v.at({-26, 16, 0}), q = v.at({14, 34, 0}), f = v.at({-46, -26, 0});
        o += banner(f.x, f.y, 56, "#a33326", "") + tent(p.x, p.y, 38, "#b8402c") +
             (level > 1 ? tent(q.x, q.y, 34, "#2f5c8f") : string());
      }
      goods(o, v, {44, 14, 0}, 3);
      break;
  }
  return group(o, 0, 20);
}

string plotStore(int kind, int level) {
  View v = iso(80, 84, .78);
  string o;
  hall(o, v, {4, -18, 0},
       {level == 1 ? 46. : 60., 34, level == 3 ? 26. : 20., 24, 1, 2, level == 1 ? 0. : .5, 5, 9},
       style(level));
  goods(o, v, {-36, 28, 0}, kind);
  if (level > 1) goods(o, v, {14, 36, 0}, kind);
  return group(o, 0, 20);
}

string emptyPlot() {
  View v = iso(80, 84, .78);
  const V3 corners[] = {{-44, -42, 0}, {44, -42, 0}, {44, 42, 0}, {-44, 42, 0}};
  Line ground, rope;
  string o, stakes;
  for (const V3& c : corners) {
    ground.push_back(v.at(c));
    rope.push_back(v.at({c.x, c.y, 13}));
    stakes += poly({v.at(c), v.at({c.x, c.y, 18})}, false);
  }
  o += shape(poly(ground), "#c79a5c", 0, "fill-opacity=\".35\"") + stroke(stakes, ink::line, 7) +
       stroke(stakes, "#c99a58", 4) + stroke(poly(rope), ink::line, 3.2) +
       stroke(poly(rope), "#f1e2c0", 1.6);
  goods(o, v, {-14, 4, 0}, 5);
  return group(o, 0, 20);
}

string palace(int rank) {
  const View v = iso(80, 84, .78);
  const Style s = style(3, rank == 3 ? "#d68b28" : rank == 2 ? "#2c7d78" : "#4b6570");
  string o;
  terrace(o, v, {0, 0, 0}, 84, 72, 8, style(3), 26);
  hall(o, v, {-2, -4, 8}, {62, 40, rank == 3 ? 17. : 20., 24, rank > 1 ? 2 : 1, 4, .5, 6, 9}, s);
  for (const double x : {-38., 36.}) {
    const Pt p = v.at({x, 34, 8});
    o += rank == 3 ? fire(p.x, p.y - 6, 7) : lantern(p.x, p.y - 8, 8);
  }
  return group(o, 0, 20);
}
}  // namespace places
