// Things that stand about: banners, flags, tents, fires, lanterns, chests and goods.
#include <algorithm>
#include "art.h"

namespace places {
const art::CountryLook& lookOf(Country c) {
  constexpr int NUMBERS[] = {1, 2, 3, 0, 5, 6, 7, 8, 9};  // of geography's countries
  return art::COUNTRIES[NUMBERS[int(c)]];
}

string banner(double x, double y, double h, const string& c,
              const string& t) {  // a long war banner on a tall pole
  double w = h * .26, top = y - h, l = std::clamp(h * .008, .8, 2.2), b = h * .62;
  auto cloth = [&](double in) {
    double x0 = x + 2 + in, x1 = x + w - in, y0 = top + h * .06 + in, y1 = y0 + b - 2 * in;
    return "M" + num(x0) + " " + num(y0) + "Q" + num((x0 + x1) / 2) + " " + num(y0 + h * .02) +
           " " + num(x1) + " " + num(y0) + "Q" + num(x1 + w * .16) + " " + num((y0 + y1) / 2) +
           " " + num(x1 - w * .05) + " " + num(y1 - h * .07) + "L" + num((x0 + x1) / 2) + " " +
           num(y1) + "L" + num(x0 - w * .03) + " " + num(y1 - h * .07) + "Q" + num(x0 + w * .13) +
           " " + num((y0 + y1) / 2) + " " + num(x0) + " " + num(y0) + "Z";
  };
  string o = stroke(poly({{x, y}, {x, top}}, false), ink::line, h * .022 + l * 2) +
             stroke(poly({{x, y}, {x, top}}, false), "#8a5a30", h * .022);
  o += shape("M" + num(x) + " " + num(top - h * .07) + "l" + num(h * .018) + " " + num(h * .045) +
                 "l" + num(-h * .018) + " " + num(h * .03) + "l" + num(-h * .018) + " " +
                 num(-h * .03) + "Z",
             "url(#gold)", l);
  o += shape(cloth(0), "url(#gold)", l) + shape(cloth(w * .055), c) +
       shape(cloth(w * .055), "url(#side)");
  o += stroke(poly({{x - w * .08, top + h * .055}, {x + w * 1.06, top + h * .055}}, false),
              ink::line, h * .02 + l * 2) +
       stroke(poly({{x - w * .08, top + h * .055}, {x + w * 1.06, top + h * .055}}, false),
              "#e3b04b", h * .02);
  return t.empty() ? o : o + text(t, x + w * .54, top + h * .36, w * .68, "#ffe9b0");
}
string flag(double x, double y, double h, Country k) {  // a small flag streaming to the right
  double w = h * .72, b = h * .44, t = y - h, l = std::clamp(h * .03, .9, 1.8);
  string cloth = "M" + num(x) + " " + num(t) + "q" + num(w * .3) + " " + num(-b * .22) + " " +
                 num(w * .55) + " 0t" + num(w * .5) + " " + num(b * .04) + "l" + num(-w * .17) +
                 " " + num(b * .48) + "l" + num(w * .13) + " " + num(b * .5) + "q" + num(-w * .25) +
                 " " + num(b * .12) + " " + num(-w * .5) + " 0t" + num(-w * .51) + " 0Z";
  return stroke(poly({{x, y}, {x, t - h * .06}}, false), ink::line, h * .05 + l * 2) +
         stroke(poly({{x, y}, {x, t - h * .06}}, false), "#e3b04b", h * .05) +
         shape(cloth, lookOf(k).cloth.plain, l) + shape(cloth, "url(#side)") +
         (k == Country::free  // or anybody's
              ? ""
              : text(lookOf(k).word, x + w * .42, t + b * .8, b * .84, "#fff0c4"));
}
string person(
    double x, double y, double h,
    unsigned seed) {  // townsfolk: a robe, a sash, a head, some with a straw hat or a load
  static const char* robes[] = {"#3f6a8a", "#a8452c", "#d9b878", "#4f7a5a", "#7a4f6a", "#e8dcc0"};
  const char* c = robes[seed % 6];
  double l = std::clamp(h * .05, .7, 1.6), d = seed / 6 % 2 ? 1 : -1;
  string o = glow(x + h * .08, y, h * .34, h * .09, "dark");
  o += shape(sized("M-.1 -.68Q-.26 -.3 -.2 0h.42Q.26 -.3 .1 -.68Z", x, y, h), c, l);
  o += stroke(sized("M-.17 -.38h.35", x, y, h), mix(c, "#2a120c", .6), h * .07) +
       shape(discs({{x, y - h * .8, h * .14}}), "#e9c39b", l);
  if (seed / 12 % 3 == 0)
    return o +
           shape(poly({{x - h * .26, y - h * .82}, {x, y - h * 1.04}, {x + h * .26, y - h * .82}}),
                 "#d9b060", l);
  o += shape(sized("M-.15 -.8q0 -.2 .15 -.2t.15 .2q-.15 -.08 -.3 0Z", x, y, h), "#241814", l * .6);
  return seed / 12 % 3 == 1
             ? o + shape(discs({{x + d * h * .27, y - h * .45, h * .15}}), "#c99a58", l)
             : o;
}
// A distant host: spears, helmets and bodies in three strokes, a flag here and there.
string troops(double x0, double x1, double y, double s, const string& coat, unsigned seed) {
  Rng r(seed + 70);
  string spears, bodies, flags;
  std::vector<std::array<double, 3>> heads, lights;
  for (int row = 0; row < 2; row++)
    for (double x = x0 + row * s * .4; x < x1; x += s * r.in(.72, .9)) {
      double by = y + row * s * .35;
      if (r.next() < .7)
        spears += poly({{x + s * .3, by}, {x + s * .34, by - s * r.in(1.7, 2.1)}}, false);
      bodies += sized("M-.34 0Q-.36 -.8 0 -.84Q.36 -.8 .34 0Z", x, by, s);
      heads.push_back({x, by - s * .98, s * .22});
      lights.push_back({x - s * .06, by - s * 1.04, s * .1});
      if (r.next() < .09)
        flags += sized(
            "M0 0V-3.1M0 -3.1Q.5 -3.3 .9 -3Q1.3 -2.8 1.7 -3V-2.1Q1.2 -1.9 .9 -2.1Q.5 -2.4 0 -2.2",
            x, by, s);
    }
  return stroke(spears, "#2a1a12", std::max(1.2, s * .1)) + shape(flags, coat, 1.1) +
         shape(bodies, coat, 1) + shape(discs(heads), "#6f7c84", 1) +
         shape(discs(lights), "#e6ecec");
}

// A spearman of the guard, seen from behind; s is his height to the shoulder.
string guard(double x, double y, double s, const string& c) {
  double l = std::max(1., s * .022);
  auto p = [&](std::initializer_list<double> v) {  // M, then quadratic curves, in parts of s
    string d;
    int i = 0;
    for (auto k = v.begin(); k != v.end(); k += 2, i++)
      d += (i == 0 ? "M" : i % 2 ? "Q" : " ") + num(x + k[0] * s) + " " + num(y - k[1] * s);
    return d + "Z";
  };
  string pole = poly({{x + s * .36, y}, {x + s * .36, y - s * 1.9}}, false);
  string o = glow(x, y, s * .55, s * .1, "dark") + stroke(pole, ink::line, s * .045 + 2 * l) +
             stroke(pole, "#a5713c", s * .045);
  o += shape(p({.36, 2.2, .45, 2.02, .36, 1.86, .27, 2.02, .36, 2.2}), "#e6ecec", l) +
       shape(p({.36, 1.88, .48, 1.78, .4, 1.68, .32, 1.74, .36, 1.88}), "#c8362a", l * .7);
  o += shape(p({-.16, .14, -.2, .05, -.17, 0, -.05, -.03, -.02, .14}), "#2a1a14", l) +
       shape(p({.16, .14, .2, .05, .17, 0, .05, -.03, .02, .14}), "#2a1a14", l);
  o += shape(p({-.12, 1,   -.36, .96, -.36, .74, -.3, .4,  -.38, .12, 0,
                .02,  .38, .12,  .3,  .4,   .36, .74, .36, .96,  .12, 1}),
             c, l);  // cloak
  o += shape(p({-.12, 1, -.36, .96, -.36, .74, -.3, .4, -.38, .12, -.3, .09, -.22, .08, -.12, .5,
                -.12, 1}),
             "#ffdf9a", 0, "fill-opacity=\".3\"");
  o += stroke(sized("M-.36 -.17Q0 -.07 .36 -.17", x, y, s), "#e3b04b", s * .035);
  o += shape(p({-.12, .98, -.42, 1.02, -.4, .78, -.26, .8, -.12, .98}), "#7d8a92", l) +
       shape(p({.12, .98, .42, 1.02, .4, .78, .26, .8, .12, .98}), "#59666e", l);
  o += shape(p({-.18, .96, -.2, 1.38, 0, 1.38, .2, 1.38, .18, .96, 0, .9, -.18, .96}), "#66747c",
             l) +
       shape(p({-.14, 1, -.15, 1.3, -.02, 1.33, -.07, 1.2, -.05, .97}), "#dfe5e2") +
       stroke(sized("M-.19 -1.03Q0 -.96 .19 -1.03", x, y, s), "#e3b04b", s * .04);
  return o + shape(p({0, 1.34, -.14, 1.5, .02, 1.66, .16, 1.5, 0, 1.34}), "#c8362a", l);
}

string tent(double x, double y, double s, const string& c) {
  double l = std::clamp(s * .012, .9, 2.);
  Pt top{x, y - s * .78}, a{x - s * .55, y - s * .04}, b{x + s * .12, y + s * .08},
      e{x + s * .6, y - s * .08}, k{x - s * .02, y - s * .7};
  string o = glow(x + s * .1, y, s * .85, s * .17, "dark", .8);
  o += shape("M" + num(top.x) + " " + num(top.y) + "Q" + num(x + s * .2) + " " + num(y - s * .35) +
                 " " + num(e.x) + " " + num(e.y) + "L" + num(b.x) + " " + num(b.y) + "Z",
             mix(c, "#1a0c10", .5), l);
  o += shape("M" + num(top.x) + " " + num(top.y) + "Q" + num(x - s * .2) + " " + num(y - s * .35) +
                 " " + num(a.x) + " " + num(a.y) + "L" + num(b.x) + " " + num(b.y) + "Q" +
                 num(x + s * .02) + " " + num(y - s * .4) + " " + num(top.x) + " " + num(top.y) +
                 "Z",
             mix(c, "#ffe0a0", .22), l);
  o += shape(sized("M-.12 -.42L-.34 0L-.1 .045Z", x, y, s), "#2a120c", l * .8) +
       shape(sized("M-.12 -.42L-.34 0L-.27 .01Z", x, y, s), "#e9c98c");
  for (double t : {.16, .3})
    o += stroke("M" + num(a.x + (x - a.x) * t) + " " + num(a.y - s * t * .58) + "L" +
                    num(b.x - s * t * .1) + " " + num(b.y - s * t * 1.02),
                "#f0c45c", s * .02, t < .2 ? .9 : .0);
  return o + shape(discs({{k.x + s * .02, k.y - s * .09, s * .035}}), "url(#gold)", l);
}
string flames(double x, double y, double s) {
  auto flame = [&](double k, const string& c) {
    return shape("M" + num(x) + " " + num(y - s * k) + "q" + num(s * k * .12) + " " +
                     num(s * k * .3) + " " + num(s * k * .3) + " " + num(s * k * .5) + "q" +
                     num(s * k * .14) + " " + num(s * k * .42) + " " + num(-s * k * .3) + " " +
                     num(s * k * .5) + "q" + num(-s * k * .48) + " " + num(-s * k * .1) + " " +
                     num(-s * k * .28) + " " + num(-s * k * .52) + "q" + num(s * k * .2) + " " +
                     num(-s * k * .16) + " " + num(s * k * .28) + " " + num(-s * k * .48) + "Z",
                 c);
  };
  return flame(1.05, "#d9481c") + flame(.78, "#ff9a2e") + flame(.45, "#ffe48a");
}
string fire(double x, double y, double s) {  // in a bowl on three legs
  string legs =
      poly({{x - s * .3, y + s * .5}, {x, y - s * .02}, {x + s * .3, y + s * .5}}, false) +
      poly({{x, y + s * .55}, {x, y}}, false);
  return glow(x, y - s * .4, s * 3, s * 2.4, "fire", .75) + stroke(legs, ink::line, s * .13) +
         stroke(legs, "#6b4a2c", s * .06) + flames(x, y, s) +
         shape(sized("M-.34 -.04h.68l-.13 .22h-.42Z", x, y, s), "#4a3a30", std::max(1., s * .05));
}
string lantern(double x, double y, double s) {
  return glow(x, y, s * 1.9, s * 1.9, "fire", .7) +
         stroke(poly({{x, y - s}, {x, y + s * .9}}, false), "#e3b04b", s * .09) +
         shape(sized("M0 -.55c.75 0 .75 1.1 0 1.1c-.75 0 -.75 -1.1 0 -1.1Z", x, y, s), "#d8402a",
               std::max(.8, s * .07)) +
         glow(x - s * .08, y, s * .34, s * .5, "warm") +
         shape(sized("M-.24 -.62h.48v.14h-.48ZM-.24 .46h.48v.14h-.48Z", x, y, s), "#e3b04b",
               s * .05);
}
string chest(int grade, bool open) {  // wood and iron, bronze, jade and silver, lacquer and gold
  static const string body[] = {"#8a5a30", "#7a4a2a", "#2f7d6a", "#a02b1e"},
                      band[] = {"#7f858a", "#c9873a", "#d5dee2", "#ffd25c"};
  int g = std::clamp(grade, 1, 4) - 1;
  View v{58, 74, 1, .93, .2, -.62, .3, 1};
  const string &c = body[g], &m = band[g];
  string o = glow(66, 84, 54, 13, "dark");
  auto strap = [&](V3 a, V3 b, double w, const string& k) {
    quad(o, v, a, {a.x + w, a.y, a.z}, {b.x + w, b.y, b.z}, b, k, 1.5);
  };
  auto lid = [&](double z, double lean) {  // a rounded lid; lean opens it backwards
    auto at = [&](double x, double t) {
      double a = t * M_PI;
      return v.at({x, -18 * std::cos(a) * -1 * (lean ? .35 : 1) - (lean ? 25 : 0),
                   z + (lean ? 18 - 18 * std::cos(a) + 4 : std::sin(a) * 17)});
    };
    double seen = lean ? 1 : .6;  // the closed lid shows no more than this of its round
    auto arc = [&](double x, double t1) {
      Line l;
      for (int i = 0; i <= 10; i++) l.push_back(at(x, t1 * i / 10));
      return l;
    };
    auto strip = [&](double x0, double x1) {
      Line l = arc(x0, seen), r = arc(x1, seen);
      l.insert(l.end(), r.rbegin(), r.rend());
      return poly(l);
    };
    o += shape(poly(arc(32, 1)), mix(c, "#1a0c10", .4), 2) +
         shape(strip(-32, 32), mix(c, "#ffdf9a", .16), 2) + shape(strip(-32, 32), "url(#side)");
    if (!lean) o += stroke(poly({at(-30, .42), at(30, .42)}, false), "#fff0c8", 3, .35);
    for (double x : {-32., -4., 25.}) o += shape(strip(x, x + 7), m, 1.5);
  };
  if (open) {
    lid(27, 1);
    o += glow(62, 40, 60, 42, "warm", .95);
    quad(o, v, {-32, -18, 27}, {32, -18, 27}, {32, 18, 27}, {-32, 18, 27}, "#3a1c10", 2);
    Rng r{unsigned(grade)};
    std::vector<std::array<double, 3>> coins;
    for (int i = 0; i < 34; i++) {
      double t = i / 34.;
      Pt p = v.at({r.in(-27, 27) * (1 - t * .45), r.in(-12, 14) * (1 - t * .5), 28 + t * 11});
      coins.push_back({p.x, p.y, 4.2});
    }
    for (auto& k : coins)
      o += shape(discs({k}), "#ffcf4a", 1.1) +
           shape(discs({{k[0] - .8, k[1] - .9, 1.7}}), "#fff3b8");
    const char* gems[] = {"#e2553c", "#5fc0d8", "#7fd08a"};
    for (int i = 0; i < g + 1 && i < 3; i++) {
      double x = 44 + i * 17, y = 42 - (i % 2) * 6;
      o += shape(poly({{x - 6, y}, {x - 3, y - 5}, {x + 3, y - 5}, {x + 6, y}, {x, y + 7}}),
                 gems[i], 1.3) +
           shape(poly({{x - 3, y - 5}, {x + 3, y - 5}, {x, y}}), "#ffffff", 0,
                 "fill-opacity=\".55\"");
    }
  }
  quad(o, v, {32, 18, 0}, {32, -18, 0}, {32, -18, 27}, {32, 18, 27}, mix(c, "#1a0c10", .45), 2);
  quad(o, v, {-32, 18, 0}, {32, 18, 0}, {32, 18, 27}, {-32, 18, 27}, c, 2);
  o += stroke(poly({v.at({-31, 18, 9}), v.at({31, 18, 9})}, false) +
                  poly({v.at({-31, 18, 18}), v.at({31, 18, 18})}, false),
              "#1a0c06", 1.2, .4);
  for (double x : {-32., 25.}) strap({x, 18, 0}, {x, 18, 27}, 7, m);
  quad(o, v, {-32, 18, 22}, {32, 18, 22}, {32, 18, 27}, {-32, 18, 27}, mix(m, "#fff3d0", .25), 1.5);
  quad(o, v, {32, 18, 22}, {32, -18, 22}, {32, -18, 27}, {32, 18, 27}, mix(m, "#1a0c10", .4), 1.5);
  if (!open) lid(27, 0);
  Pt k = v.at({0, 19, 22});
  o += shape("M" + num(k.x - 8) + " " + num(k.y - 8) + "h16v11q-8 9 -16 0Z", "url(#gold)", 1.8) +
       shape(discs({{k.x, k.y - 1, 2.4}}) + "M" + num(k.x - 1) + " " + num(k.y) + "h2v5h-2Z",
             ink::line);
  return group(o, 0, 14);
}
void goods(string& o, const View& v, V3 p, int kind) {
  Pt c = v.at(p);
  double s = v.s, l = 1.3 * std::min(1., s + .2);
  auto cyl = [&](double x, double y, double r, double h, const string& k) {
    o += shape("M" + num(x - r) + " " + num(y - h) + "q" + num(-r * .3) + " " + num(h * .5) + " " +
                   num(r * .15) + " " + num(h) + "q" + num(r * .85) + " " + num(r * .6) + " " +
                   num(r * 1.7) + " 0q" + num(r * .45) + " " + num(-h * .5) + " " + num(r * .15) +
                   " " + num(-h) + "Z",
               k, l) +
         shape("M" + num(x - r * .7) + " " + num(y - h * .9) + "q" + num(-r * .2) + " " +
                   num(h * .5) + " " + num(r * .2) + " " + num(h * .8) + "h" + num(r * .4) + "v" +
                   num(-h * .8) + "Z",
               "#fff0c8", 0, "fill-opacity=\".3\"") +
         "<ellipse cx=\"" + num(x) + "\" cy=\"" + num(y - h) + "\" rx=\"" + num(r) + "\" ry=\"" +
         num(r * .42) + "\" fill=\"" + mix(k, "#1a0c06", .45) +
         "\" stroke=\"#1a0c06\" stroke-width=\"" + num(l) + "\"/>";
  };
  if (kind == 0)
    for (auto [x, y] : {Pt{0, -7}, {-8, 0}, {7, 1}})
      o += shape("M" + num(c.x + (x - 7) * s) + " " + num(c.y + y * s) + "q" + num(-3 * s) + " " +
                     num(-11 * s) + " " + num(5 * s) + " " + num(-13 * s) + "l" + num(-1 * s) +
                     " " + num(-4 * s) + "h" + num(6 * s) + "l" + num(-1 * s) + " " + num(4 * s) +
                     "q" + num(8 * s) + " " + num(2 * s) + " " + num(5 * s) + " " + num(13 * s) +
                     "q" + num(-7 * s) + " " + num(4 * s) + " " + num(-14 * s) + " 0Z",
                 "#d9b878", l);
  if (kind == 1)
    for (int row = 0; row < 3; row++)
      for (int i = 0; i < 4 - row; i++) {
        V3 a{p.x, p.y + (i + row * .5) * 8 - 12, p.z + 4 + row * 7.}, b{p.x + 38, a.y, a.z};
        Pt q = v.at(a), w = v.at(b);
        o += stroke(poly({q, w}, false), ink::line, 8 * s + 2 * l) +
             stroke(poly({q, w}, false), "#95683a", 8 * s) +
             stroke(poly({{q.x, q.y - 2 * s}, {w.x, w.y - 2 * s}}, false), "#c79a5c", 2 * s) +
             shape(discs({{w.x, w.y, 4.3 * s}}), "#e3bd80", l) +
             stroke(discs({{w.x, w.y, 2 * s}}), "#95683a", .9 * s);
      }
  if (kind == 2)
    cyl(c.x - 7 * s, c.y - 3 * s, 5.5 * s, 13 * s, "#a55a2c"),
        cyl(c.x + 6 * s, c.y - 2 * s, 6 * s, 15 * s, "#4f7a72"),
        cyl(c.x, c.y + 5 * s, 5 * s, 11 * s, "#c98a4a");
  if (kind == 3) {
    for (int i = 0; i < 5; i++) {
      double x = c.x + (i - 2) * 8 * s, y = c.y + (i - 2) * 3.5 * s;
      string d = poly({{x, y}, {x + 3 * s, y - 34 * s}}, false);
      o += stroke(d, ink::line, 2 * s + 2 * l) + stroke(d, "#a5713c", 2 * s) +
           shape(sized("M3 -47l3.4 9l-3.4 5l-3.4 -5Z", x, y, s), "#dfe6e8", l) +
           shape(discs({{x + 3 * s, y - 32 * s, 2.4 * s}}), "#c8362a", l * .6);
    }
    string d = poly({{c.x - 21 * s, c.y - 24 * s}, {c.x + 22 * s, c.y - 6 * s}}, false);
    o += stroke(d, ink::line, 3 * s + 2 * l) + stroke(d, "#7a4f2a", 3 * s);
  }
  if (kind == 4)
    for (int i = 0; i < 9; i++) {
      double x = c.x + ((i * 7) % 25 - 12) * s, y = c.y + (i / 3 * 4 - 10) * s;
      o += shape(poly({{x - 5 * s, y},
                       {x - 3 * s, y - 6 * s},
                       {x + 3 * s, y - 7 * s},
                       {x + 6 * s, y - 1 * s},
                       {x + 1 * s, y + 3 * s}}),
                 i % 3 ? "#6f7f8a" : "#c98a4a", l) +
           shape(poly({{x - 3 * s, y - 6 * s}, {x + 3 * s, y - 7 * s}, {x, y - 2 * s}}), "#e6eef0",
                 0, "fill-opacity=\".6\"");
    }
  if (kind == 5)
    for (int i = 0; i < 5; i++)
      box(o, v, {p.x, p.y - 8, p.z + i * 3.4}, {34 - i % 2 * 4., 16, 3},
          i % 2 ? "#c9995a" : "#b5834a", .9);
}
}  // namespace places
