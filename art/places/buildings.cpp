// The nine buildings of the city.
#include <algorithm>
#include "art.h"

namespace places {
Size buildingSize(Building b) {
  static const Size all[] = {{400, 400}, {260, 280}, {300, 240}, {280, 290}, {290, 240},
                             {320, 252}, {260, 230}, {270, 220}, {270, 230}};
  return all[int(b)];
}
static void yard(string& o, const View& v, double w, double d, const string& c) {
  shadow(o, v, {0, 0, 0}, w * .98, d * .98);
  box(o, v, {-w / 2, -d / 2, 0}, {w, d, 4}, c, 1.3);
  Rng r{unsigned(w * 7 + d)};
  string lines, grass;
  for (double y = -d / 2 + 14; y < d / 2 - 4; y += 14) {  // worn flagstones
    for (double x = -w / 2 + 4; x < w / 2 - 12;) {
      double e = std::min(w / 2 - 4, x + r.in(12, 60));
      if (r.next() < .7) lines += poly({v.at({x, y, 4}), v.at({e, y, 4})}, false);
      if (r.next() < .6)
        lines += poly({v.at({e, y, 4}), v.at({e, std::min(d / 2 - 2, y + 14), 4})}, false);
      x = e;
    }
  }
  for (int i = 0; i < 26; i++) {  // grass along the edge
    double t = r.next(), side = r.pick(2);
    Pt p = v.at(side ? V3{w / 2 + 1, (t - .5) * d, 0} : V3{(t - .5) * w, d / 2 + 1, 0});
    for (int k = -1; k < 2; k++)
      grass += "M" + num(p.x) + " " + num(p.y + 1) + "q" + num(k * 1.) + " -3 " + num(k * 3.) +
               " " + num(-r.in(4, 8));
  }
  o +=
      stroke(lines, "#4a3018", 1, .3) + stroke(grass, "#46562a", 2.4) + stroke(grass, "#7d8c44", 1);
}
static void fence(string& o, const View& v, V3 a, V3 b, const Style& s) {
  int n = int(std::hypot(b.x - a.x, b.y - a.y) / 13);
  string d, e;
  for (int i = 0; i <= n; i++) {
    double t = double(i) / n;
    V3 p{a.x + (b.x - a.x) * t, a.y + (b.y - a.y) * t, a.z};
    d += poly({v.at(p), v.at({p.x, p.y, p.z + 15})}, false);
  }
  for (double z : {6., 12.})
    e += poly({v.at({a.x, a.y, a.z + z}), v.at({b.x, b.y, b.z + z})}, false);
  o += stroke(e + d, ink::line, 4.4 * v.s) + stroke(e, mix(s.post, "#ffdf9a", .15), 2 * v.s) +
       stroke(d, mix(s.post, "#ffdf9a", .35), 2.2 * v.s);
}
static void awning(string& o, const View& v, V3 p, double w, double d,
                   const string& c) {  // a market stall
  for (double x : {0., w})
    for (double y : {0., d}) {
      string l = poly({v.at({p.x + x, p.y + y, p.z}), v.at({p.x + x, p.y + y, p.z + 26})}, false);
      o += stroke(l, ink::line, 4.6 * v.s) + stroke(l, "#a5713c", 2.2 * v.s);
    }
  int n = 6;
  for (int i = 0; i < n; i++) {
    double a = p.x - 3 + (w + 6) * i / n, b = p.x - 3 + (w + 6) * (i + 1) / n;
    quad(o, v, {a, p.y - 3, p.z + 34}, {b, p.y - 3, p.z + 34}, {b, p.y + d, p.z + 24},
         {a, p.y + d, p.z + 24}, i % 2 ? "#f3e3bd" : c, .9);
    quad(o, v, {a, p.y + d, p.z + 24}, {b, p.y + d, p.z + 24}, {b, p.y + d, p.z + 19},
         {a, p.y + d, p.z + 19}, mix(i % 2 ? "#f3e3bd" : c, "#24120d", .2), .9);
  }
  box(o, v, {p.x, p.y + d + 4, p.z}, {w, 8, 9}, "#9a6a3a", 1);  // the counter with its wares
  for (int row = 0; row < 2; row++)
    for (int i = 0; i < 8; i++) {
      Pt q = v.at({p.x + 3 + i * (w - 6) / 7, p.y + d + 6 + row * 4, p.z + 11});
      const char* k[] = {"#d8502e", "#e8b23c", "#6f9c46"};
      o += shape(discs({{q.x, q.y, 2.8 * v.s}}), k[i / 3 % 3], .7);
    }
}

string building(Building b, int level) {
  Size z = buildingSize(b);
  View v = iso(z.w / 2, z.h * .68, 1);
  Style s = style(level);
  const string sand = level == 3 ? "#cdb78c" : "#b5935f";
  string o;
  auto at = [&](double x, double y) { return v.at({x, y, 4}); };
  auto put = [&](Tree t, double x, double y, double size) {
    Pt p = at(x, y);
    o += tree(t, p.x, p.y, size, unsigned(x * 3 + y + 500));
  };
  auto flagpole = [&](double x, double y, double h, const string& c, const string& t) {
    Pt p = at(x, y);
    o += banner(p.x, p.y, h, c, t);
  };
  switch (b) {
    case Building::palace: {
      Style gold = style(level, level == 3 ? "#d68b28" : "");
      yard(o, v, 196, 190, sand);
      terrace(o, v, {0, -14, 4}, 172, 134, 8 + 5. * level, s, 52);
      double h = 12 + 5. * level;
      if (level > 1) terrace(o, v, {0, -18, h}, 146, 106, 11, s, 46), h += 11;
      put(Tree::pine, -84, -70, 64);
      hall(o, v, {-4, -20, h},
           {level == 1 ? 104. : 116., level == 1 ? 66. : 76., level == 3 ? 23. : 27.,
            level == 3 ? 35. : 42., level, 5, .5, 9, 14},
           gold);
      if (level > 1)
        for (double x : {-72., 64.}) {
          Pt p = at(x, 80);
          o += fire(p.x, p.y - 12, 11);
        }
      flagpole(-90, 88, 82, "#a33326", "帝");
      if (level == 3) flagpole(82, 88, 82, "#a33326", "汉");
      put(Tree::blossom, 88, 52, 50);
      break;
    }
    case Building::workshop:
      yard(o, v, 128, 128, sand);
      if (level == 3) hall(o, v, {-34, -36, 4}, {42, 40, 34, 26, 2, 2, 1, 6, 8}, s);
      hall(o, v, {8, -18, 4}, {84, 56, 28, 32, 1, 3, level == 1 ? 0. : .5, 6, 11}, s);
      box(o, v, {34, -34, 4}, {15, 15, 60. + level * 8}, "#8d6a58", 1.3);
      {
        string d;
        for (double up = 10; up < 60 + level * 8; up += 6)
          d += poly({v.at({34, -19, up}), v.at({49, -19, up})}, false) +
               poly({v.at({49, -19, up}), v.at({49, -34, up})}, false);
        o += stroke(d, "#3c1c14", 1, .5);
      }
      box(o, v, {32, -36, 62. + level * 8}, {19, 19, 5}, "#a8806a", 1.3);
      {
        Pt p = v.at({41, -26, 70. + level * 8});
        o += glow(p.x, p.y, 18, 12, "fire") + glow(p.x + 9, p.y - 16, 18, 13, "white", .6) +
             glow(p.x + 22, p.y - 32, 24, 15, "white", .45);
      }
      box(o, v, {-34, 34, 4}, {20, 16, 13}, "#6f5a50");
      {
        Pt p = v.at({-24, 42, 20});
        o += fire(p.x, p.y, 10);
      }
      {
        Pt p = at(12, 48);
        o += shape("M" + num(p.x - 13) + " " + num(p.y - 15) +
                       "h27q-3 6 -9 6v5l6 5h-19l5 -5v-5q-8 0 -10 -6Z",
                   "#8f9ca6", 1.5);
      }
      goods(o, v, {46, 44, 4}, 3);
      if (level > 1) goods(o, v, {56, 12, 4}, 4);
      break;
    case Building::drill:
      yard(o, v, 156, 132, sand);
      if (level > 1) terrace(o, v, {-6, -44, 4}, 96, 38, 10, s, 24);
      hall(o, v, {-6, -46, level > 1 ? 14. : 4.}, {74, 26, 24, 24, level == 3 ? 2 : 1, 3, .5, 6, 9},
           s);
      {
        Line ring;
        for (int i = 0; i < 24; i++)
          ring.push_back(at(6 + 46 * std::cos(i * M_PI / 12), 22 + 32 * std::sin(i * M_PI / 12)));
        o += shape(poly(ring), "#e0c795", 1) + stroke(poly(ring), "#a33326", 2.4, .7);
      }
      for (int i = 0; i < 3; i++) {
        Pt p = at(-24 + i * 30., 14);
        string d = poly({{p.x, p.y}, {p.x, p.y - 30}}, false) +
                   poly({{p.x - 10, p.y - 24}, {p.x + 10, p.y - 20}}, false);
        o += stroke(d, ink::line, 6) + stroke(d, "#c99a58", 3.4) +
             shape(discs({{p.x, p.y - 33, 5}}), "#e3c58a", 1.2);
      }
      goods(o, v, {-62, 4, 4}, 3);
      goods(o, v, {60, -16, 4}, 3);
      for (int i = 0; i < level + 1; i++) {
        Pt p = at(-18 + i * 24., 44);
        o += person(p.x, p.y, 20, unsigned(i * 6 + 1));
      }
      flagpole(-72, 58, 74, "#2f5c8f", "武");
      flagpole(70, 56, 74, "#a33326", "练");
      if (level == 3) {
        Pt p = at(6, 60);
        o += shape(discs({{p.x, p.y - 16, 13}}), "#b8322a", 1.6) +
             shape(discs({{p.x - 2, p.y - 17, 9}}), "#f1e2c0", 1.2);
      }
      break;
    case Building::market:
      yard(o, v, 150, 128, sand);
      hall(o, v, {-10, -40, 4}, {88, 34, 27, 26, level, 4, .5, 6, 10}, s);
      awning(o, v, {-64, 14, 4}, 40, 24, "#c8402c");
      awning(o, v, {14, 8, 4}, 42, 24, level == 1 ? "#8a6a3a" : "#2f7d6a");
      if (level > 1) awning(o, v, {-22, 38, 4}, 40, 20, "#d2912e");
      goods(o, v, {-56, 52, 4}, 0);
      goods(o, v, {50, 46, 4}, 2);
      for (int i = 0; i < 2 + level; i++) {
        Pt p = at(-46 + i * 24., 58 - i * 4.);
        o += person(p.x, p.y, 19, unsigned(i * 7 + level));
      }
      if (level == 3)
        for (double x : {-52., -10., 32.}) {
          Pt p = v.at({x, -16, 32});
          o += lantern(p.x, p.y, 8);
        }
      put(Tree::willow, 66, -34, 62);
      break;
    case Building::barracks:
      yard(o, v, 142, 134, sand);
      if (level > 1) rampart(o, v, {-68, -66, 4}, {136, 8, 24}, s.stone);
      hall(o, v, {-16, -34, 4}, {88, 34, 26, 26, level == 3 ? 2 : 1, 4, level == 1 ? 0. : .5, 6, 9},
           s);
      hall(o, v, {-18, 24, 4}, {72, 28, 24, 23, 1, 3, level == 1 ? 0. : .5, 6, 9}, s);
      if (level > 1) {
        rampart(o, v, {44, -20, 4}, {22, 22, 54}, s.stone);
        hall(o, v, {55, -9, 58}, {20, 20, 13, 18, 1, 2, 1, 5, 8}, s);
      }
      goods(o, v, {46, 36, 4}, 3);
      flagpole(-64, 60, 78, "#a33326", "军");
      {
        Pt p = at(22, 62);
        o += fire(p.x, p.y - 8, 10);
      }
      break;
    case Building::farms:
      shadow(o, v, {0, 0, 0}, 164, 142);
      box(o, v, {-82, -70, 0}, {164, 140, 3}, "#93974e", 1.2);
      hall(o, v, {-36, -42, 3}, {56, 32, 22, 24, level == 3 ? 2 : 1, 3, level == 1 ? 0. : .5, 5, 9},
           s);
      if (level > 1) {
        hall(o, v, {30, -48, 3}, {26, 26, 28, 22, 1, 2, 1, 5, 7}, style(level - 1));
      }
      crop(o, v, {-76, -10, 3}, 64, 32, "#e8bd48");
      crop(o, v, {0, -16, 3}, 74, 36, level == 1 ? "#a5a544" : "#f0cf5c");
      crop(o, v, {-76, 30, 3}, 64, 34, "#a9b74c");
      crop(o, v, {0, 28, 3}, 74, 36, "#e8bd48");
      goods(o, v, {-10, -26, 3}, 0);
      put(Tree::broad, 68, -52, 54);
      break;
    case Building::mine:
      shadow(o, v, {0, 0, 0}, 130, 116);
      box(o, v, {-66, -60, 0}, {132, 120, 3}, "#a08058", 1.2);
      o += hill(z.w / 2 + 4, z.h * .72, 178, 112 + 8. * level, 4);
      {
        double x = z.w / 2 - 12, y = z.h * .745;
        o += shape("M" + num(x - 21) + " " + num(y) + "v-34q21 -17 42 0v36Z", "#150a08", 2) +
             glow(x, y - 12, 17, 17, "fire", .8);
        string d = poly({{x - 22, y + 2}, {x - 22, y - 38}}, false) +
                   poly({{x + 22, y + 4}, {x + 22, y - 36}}, false) +
                   poly({{x - 28, y - 39}, {x + 28, y - 37}}, false);
        o += stroke(d, ink::line, 10) + stroke(d, level == 3 ? "#c99a3c" : "#a5713c", 6.5) +
             stroke(d, "#e6bf80", 1.5, .7);
        string rail = poly({{x - 8, y}, {x - 46, y + 26}}, false) +
                      poly({{x + 8, y + 2}, {x - 30, y + 32}}, false);
        o += stroke(rail, ink::line, 3.6) + stroke(rail, "#b8b0a4", 1.6);
        o += shape(poly({{x - 50, y + 6}, {x - 22, y + 12}, {x - 27, y + 27}, {x - 45, y + 23}}),
                   "#7a4f2a", 1.7) +
             shape(discs({{x - 43, y + 5, 6}, {x - 35, y + 4, 7}, {x - 27, y + 9, 5}}), "#8fa0ac",
                   1.2) +
             shape(discs({{x - 44, y + 25, 4}, {x - 28, y + 29, 4}}), "#4a3a30", 1.5);
      }
      if (level > 1) hall(o, v, {66, -6, 3}, {28, 28, 22, 20, level == 3 ? 2 : 1, 2, 1, 5, 7}, s);
      goods(o, v, {18, 48, 3}, 4);
      if (level == 3) {
        Pt p = v.at({-50, 44, 3});
        o += fire(p.x, p.y - 10, 10);
      }
      break;
    case Building::lumber:
      yard(o, v, 144, 122, "#a8875a");
      put(Tree::pine, -60, -50, 78);
      put(Tree::pine, -30, -56, 88);
      put(Tree::pine, 56, -52, 74);
      hall(o, v, {6, -26, 4}, {78, 36, 25, 27, level == 3 ? 2 : 1, 3, level == 1 ? 0. : .5, 5, 10},
           s);
      goods(o, v, {-62, 30, 4}, 1);
      goods(o, v, {12, 26, 4}, 5);
      if (level > 1) goods(o, v, {-12, 50, 4}, 1);
      {
        Pt p = at(56, 44);
        o += shape("M" + num(p.x - 8) + " " + num(p.y - 10) + "v10q8 6 16 0v-10Z", "#8a5a30", 1.4) +
             shape("M" + num(p.x - 8) + " " + num(p.y - 10) + "q8 -6 16 0q-8 6 -16 0Z", "#e3bd80",
                   1.2) +
             stroke(poly({{p.x + 2, p.y - 12}, {p.x + 16, p.y - 28}}, false), ink::line, 5) +
             stroke(poly({{p.x + 2, p.y - 12}, {p.x + 16, p.y - 28}}, false), "#c99a58", 2.6) +
             shape(poly({{p.x - 4, p.y - 15},
                         {p.x + 6, p.y - 20},
                         {p.x + 8, p.y - 10},
                         {p.x, p.y - 7}}),
                   "#cfd8dc", 1.3);
      }
      if (level == 3) fence(o, v, {-70, 60, 4}, {70, 60, 4}, s);
      break;
    case Building::houses:
      yard(o, v, 140, 132, level == 1 ? "#a5935a" : "#b9a06c");
      put(Tree::willow, -58, -52, 66);
      hall(o, v, {16, -44, 4}, {46, 30, 22, 24, level == 3 ? 2 : 1, 3, level == 1 ? 0. : .5, 5, 9},
           s);
      hall(o, v, {-40, -6, 4}, {40, 28, 21, 23, 1, 2, 0, 4, 8}, style(std::max(1, level - 1)));
      hall(o, v, {40, 4, 4}, {36, 30, 22, 23, 1, 2, level == 1 ? 0. : .5, 5, 8}, s);
      if (level > 1) hall(o, v, {-8, 38, 4}, {44, 28, 22, 23, 1, 3, .5, 5, 8}, s);
      goods(o, v, {44, 48, 4}, 2);
      fence(o, v, {-66, 62, 4}, {-20, 62, 4}, s);
      put(level == 3 ? Tree::blossom : Tree::broad, -54, 42, 46);
      break;
  }
  return o;
}

}  // namespace places
