// The main city and the resource area as wide pictures, 1280x800, with the places where buildings
// stand.
#include <algorithm>
#include "art.h"

namespace places {
constexpr double step = 230, plot = 172;  // a city lot and a resource plot, in ground units
static View city() { return iso(640, 262, 1); }

static string backdrop(unsigned seed) {  // mountains and mist along the upper edge
  string o = "<defs>" + grad("bd", {{0, "#4f8494"}, {.5, "#e3cf9c"}, {1, "#fbe6b4"}}) +
             "</defs><rect width=\"1280\" height=\"260\" fill=\"url(#bd)\"/>" +
             glow(260, 70, 420, 150, "white", .6);
  return o + mountains({0, 1280, 150, 130, 150, "#3f7f86", "#f3e0ae", "#e9efc4", .8}, seed) +
         mist(0, 146, 1280, 24, .9, 1) +
         mountains({0, 1280, 188, 96, 190, "#3f6f58", "#b9b878", "#d9d690", .7}, seed + 4) +
         mist(0, 190, 1280, 18, .6, 2);
}
static string meadow(double y, unsigned seed) {
  Rng r(seed);
  Line l;
  for (double x = 0; x <= 1280; x += 64) l.push_back({x, y + r.in(-9, 9)});
  l.push_back({1280, 800});
  l.push_back({0, 800});
  string o = "<defs>" + grad("mw", {{0, "#b9b770"}, {.35, "#97a052"}, {1, "#6a7a3c"}}) + "</defs>" +
             shape(poly(l), "url(#mw)");
  for (int i = 0; i < 26; i++)
    o += glow(r.in(0, 1280), r.in(y + 20, 800), r.in(70, 190), r.in(26, 70),
              i % 2 ? "warm" : "dark", .22);
  return o + grassTufts(0, y + 10, 1280, 800, 260, "#5d6f34", seed);
}
static string woods(const std::vector<std::array<double, 4>>& spots,
                    unsigned seed) {  // x, y, radius, count
  Rng r(seed);
  std::vector<std::pair<Pt, int>> t;
  for (auto [x, y, q, n] : spots)
    for (int i = 0; i < n; i++) {
      double a = r.in(0, 6.28), k = std::sqrt(r.next()) * q;
      t.push_back({{x + std::cos(a) * k, y + std::sin(a) * k * .5}, r.pick(7)});
    }
  std::sort(t.begin(), t.end(), [](auto& a, auto& b) { return a.first.y < b.first.y; });
  string o;
  static const Tree kinds[] = {Tree::pine, Tree::broad, Tree::pine,  Tree::broad,
                               Tree::pine, Tree::broad, Tree::autumn};
  for (auto& [p, k] : t) o += tree(kinds[k], p.x, p.y, 38 + p.y * .035, unsigned(p.x * 7));
  return o;
}
static string river(const Line& way, double width, unsigned seed) {
  Rng r(seed);
  string d = curve(way, false), lines;
  for (size_t i = 0; i + 1 < way.size(); i++)
    for (int k = 0; k < 7; k++) {
      double t = r.next(), dx = way[i + 1].x - way[i].x, dy = way[i + 1].y - way[i].y,
             q = r.in(-.28, .28) * width, n = std::hypot(dx, dy);
      lines += "M" + num(way[i].x + dx * t - dy / n * q) + " " +
               num(way[i].y + dy * t + dx / n * q) + "l" + num(dx / n * r.in(8, 26)) + " " +
               num(dy / n * r.in(8, 26));
    }
  return stroke(d, "#3c4424", width + 20, .3) + stroke(d, "#c9b67c", width + 9) +
         stroke(d, "#3f7a80", width) + stroke(d, "#5a999a", width * .72) +
         stroke(lines, "#d9ecd4", 1.6, .55);
}

Place cityPlace(Building b) {
  static const double at[][2] = {{0, 0},    {0, 1},  {2, 0},  {1, 1}, {1, 0},
                                 {1, 3.06}, {1, -1}, {-1, 1}, {0, 2}};
  auto [i, j] = at[int(b)];
  Pt p = city().at({i * step, j * step, 0});
  return {p.x, p.y, b == Building::palace ? 1 : 1.12, b == Building::farms};
}
string cityGround() {
  string o = backdrop(3) + meadow(176, 5);
  View v = city();
  double lo = -.62 * step, hi = 2.56 * step;
  o += river({{-40, 520}, {60, 566}, {150, 640}, {330, 708}, {470, 770}, {520, 840}}, 40, 2);
  o += woods({{60, 318, 80, 30},
              {60, 226, 90, 22},
              {400, 192, 70, 18},
              {880, 192, 70, 18},
              {1230, 240, 70, 24},
              {1240, 350, 46, 14},
              {1190, 690, 100, 46},
              {1010, 770, 70, 16},
              {60, 760, 80, 20}},
             4);
  // the road out of the south gate, over the river
  auto way = [&](double a, double b, double w, const string& c) {
    quad(o, v, {400 - w, a, 0}, {400 + w, a, 0}, {400 + w, b, 0}, {400 - w, b, 0}, c, 0);
  };
  way(600, 900, 21, "#a98f5c");
  way(600, 900, 16, "#d2b983");
  box(o, v, {376, 662, 2}, {48, 82, 7}, "#bfae8c");
  for (double x : {376., 420.}) {
    box(o, v, {x, 662, 9}, {4, 82, 6}, "#a83a28");
    for (double y : {660., 700., 740.}) box(o, v, {x - 1, y, 9}, {6, 6, 12}, "#d6c8aa");
  }
  // fields and a farm outside the east wall
  for (auto [x, y, w, d] : std::vector<std::array<double, 4>>{{650, 150, 76, 44},
                                                              {650, 206, 76, 52},
                                                              {738, 150, 60, 50},
                                                              {738, 214, 60, 44},
                                                              {650, 272, 70, 40}})
    crop(o, v, {x, y, 0}, w, d, int(x + y) % 4 ? "#e0b84c" : "#a9b74c");
  hall(o, v, {770, 296, 0}, {34, 24, 17, 19, 1, 2, 0, 4, 7}, style(1));
  // streets: earth, then paved ways between the lots
  auto plane = [&](double x0, double y0, double x1, double y1, const string& c, double w = 0) {
    quad(o, v, {x0, y0, 0}, {x1, y0, 0}, {x1, y1, 0}, {x0, y1, 0}, c, w);
  };
  string s;
  box(o, v, {lo, lo, -6}, {hi - lo, hi - lo, 6}, "#a98f62");
  for (int i = 0; i < 3; i++)
    for (int j = 0; j < 3; j++)
      plane((i - .4) * step, (j - .4) * step, (i + .4) * step, (j + .4) * step,
            (i + j) % 2 ? "#a3a160" : "#aca866");
  for (double k : {-.5, .5, 1.5, 2.46}) {
    plane(k * step - 15, lo, k * step + 15, hi, "#cdb384");
    plane(lo, k * step - 15, hi, k * step + 15, "#cdb384");
  }
  Rng r(8);
  for (double k : {-.5, .5, 1.5, 2.46})
    for (double x = lo + 4; x < hi - 12; x += 13)
      for (double e : {-7., 7.}) {
        if (r.next() < .6)
          s += poly({v.at({x, k * step + e, 0}), v.at({x + r.in(5, 12), k * step + e, 0})}, false);
        if (r.next() < .6)
          s += poly({v.at({k * step + e, x, 0}), v.at({k * step + e, x + r.in(5, 12), 0})}, false);
      }
  o += stroke(s, "#6b4c2c", 1.2, .4);
  // the back walls stand behind everything, the front walls are low
  const string stone = "#b5a283";
  rampart(o, v, {lo, lo, 0}, {hi - lo, 12, 34}, stone);
  rampart(o, v, {lo, lo, 0}, {12, hi - lo, 34}, stone);
  for (int i = 0; i < 46; i++) {  // people in the streets
    double k = std::array{-.5, .5, 1.5, 2.36}[size_t(r.pick(4))] * step + r.in(-9, 9),
           t = r.in(lo + 20, hi - 24);
    Pt p = v.at(i % 2 ? V3{k, t, 0} : V3{t, k, 0});
    o += person(p.x, p.y, 17, unsigned(r.next() * 999));
  }
  // small houses, gardens and a pond on the lots without a building of their own
  std::vector<std::array<double, 3>> filler;
  for (auto [i, j] : {Pt{2, 1}, {1, 2}})
    for (double a : {-58., 4., 62.})
      for (double b : {-54., 6., 60.})
        filler.push_back({i * step + a + r.in(-6, 6), j * step + b + r.in(-6, 6), r.next()});
  std::sort(filler.begin(), filler.end(),
            [](auto& a, auto& b) { return a[0] + a[1] < b[0] + b[1]; });
  for (auto [x, y, k] : filler) {
    Pt p = v.at({x, y, 0});
    if (k < .28)
      o += tree(k < .1 ? Tree::blossom : Tree::broad, p.x, p.y, 46, unsigned(x));
    else
      shadow(o, v, {x, y, 0}, 44, 32),
          hall(o, v, {x, y, 0}, {29 + k * 8, 21, 17, 17, k > .82 ? 2 : 1, 3, k > .6 ? .5 : 0, 4, 6},
               style(k > .5 ? 2 : 1, k > .5 ? "#5f7078" : ""));
  }
  {
    Line pond;
    for (int i = 0; i < 12; i++)
      pond.push_back(v.at({2 * step + (66 + 9 * std::sin(i * 2.)) * std::cos(i * M_PI / 6),
                           2 * step + (62 + 8 * std::cos(i * 3.)) * std::sin(i * M_PI / 6), 0}));
    o += shape(curve(pond), "#4d8f94", 1.6) + stroke(curve(pond), "#e0cf9c", 4, .8);
    Pt c = v.at({2 * step, 2 * step, 0});
    o += glow(c.x - 20, c.y - 8, 60, 20, "white", .4);
    for (auto [x, y] : {Pt{-70, -6}, {-44, 20}, {52, 16}})
      o += shape(discs({{c.x + x, c.y + y, 5}, {c.x + x + 9, c.y + y + 3, 4}}), "#6f9c56", 1) +
           shape(discs({{c.x + x + 3, c.y + y - 3, 2.6}}), "#f0a0a8", .8);
    terrace(o, v, {2 * step, 2 * step, 0}, 44, 44, 8, style(3));
    hall(o, v, {2 * step, 2 * step, 8}, {30, 30, 20, 24, 1, 2, 1, 7, 9}, style(3));
    Pt w = v.at({2 * step - 84, 2 * step + 40, 0}), q = v.at({2 * step + 80, 2 * step - 50, 0});
    o += tree(Tree::willow, w.x, w.y, 60, 3) + tree(Tree::willow, q.x, q.y, 56, 4);
  }
  return o;
}
// Drawn over the buildings: the near walls, the south gate and a frame of shade.
string cityFront() {
  string o;
  View v = city();
  double lo = -.62 * step, hi = 2.56 * step;
  Style st = style(2, "#4b6570"), red = style(3, "#2b5560");
  const string stone = "#b5a283";
  auto tower = [&](double x, double y) {
    rampart(o, v, {x - 17, y - 17, 0}, {34, 34, 46}, stone);
    hall(o, v, {x, y, 46}, {28, 28, 15, 22, 1, 2, 1, 6, 9}, st);
  };
  tower(hi - 6, lo + 6);
  rampart(o, v, {hi - 12, lo + 20, 0}, {12, hi - lo - 34, 28}, stone);
  tower(lo + 6, hi - 6);
  rampart(o, v, {lo + 20, hi - 12, 0}, {hi - lo - 34, 12, 28}, stone);
  red.stone = stone;
  gate(o, v, {2 * step - 60, hi - 4, 0}, 92, 30, 46, red, 1);
  tower(hi - 6, hi - 6);
  return o + "<defs>" +
         grad("cf", {{0, "#120a0a20"}, {.12, "#120a0a00"}, {.86, "#120a0a00"}, {1, "#120a0a66"}}) +
         "</defs><rect width=\"1280\" height=\"800\" fill=\"url(#cf)\"/>";
}

Place areaPlot(int i) {
  Pt p = iso(640, 206, 1).at({(i % 4) * plot, (i / 4) * plot, 0});
  return {p.x, p.y, 1.42};
}
string areaGround() {
  string o = backdrop(9) + meadow(176, 15);
  View v = iso(640, 206, 1);
  o += river({{1330, 470}, {1230, 520}, {1150, 600}, {1010, 660}, {930, 740}, {860, 850}}, 54, 3);
  o += woods({{80, 260, 110, 46},
              {300, 200, 100, 26},
              {980, 200, 110, 28},
              {1220, 260, 90, 36},
              {90, 640, 110, 44},
              {270, 750, 110, 28},
              {1210, 730, 80, 30}},
             14);
  string way, ruts;  // lanes between the plots
  for (int k = 0; k < 5; k++) {
    double t = (k - .5) * plot;
    way += poly({v.at({t, -plot / 2, 0}), v.at({t, plot * 3.5, 0})}, false) +
           poly({v.at({-plot / 2, t, 0}), v.at({plot * 3.5, t, 0})}, false);
  }
  o += stroke(way, "#6b5a30", 25, .4) + stroke(way, "#cdb07a", 20) + stroke(way, "#dfc690", 9, .7);
  Rng r(31);
  for (int i = 0; i < 26; i++) {
    double k = (r.pick(5) - .5) * plot + r.in(-5, 5), t = r.in(-70, 590);
    Pt p = v.at(i % 2 ? V3{k, t, 0} : V3{t, k, 0});
    o += person(p.x, p.y, 18, unsigned(r.next() * 999));
  }
  for (int i = 0; i < 16; i++) {
    Place p = areaPlot(i);
    View w = iso(p.x, p.y, 1);
    shadow(o, w, {0, 0, 0}, 142, 142);
    box(o, w, {-69, -69, 0}, {138, 138, 5}, "#a58452");
    quad(o, w, {-63, -63, 5}, {63, -63, 5}, {63, 63, 5}, {-63, 63, 5},
         i % 3 ? "#b39a5e" : "#aa9a58", .8);
    string d;
    for (double y = -52; y < 60; y += 11) d += poly({w.at({-58, y, 5}), w.at({58, y, 5})}, false);
    o += stroke(d, "#7a5a30", 2.4, .35);
    for (double x : {-67., 67.})
      for (double y : {-67., 67.}) {
        Pt q = w.at({x, y, 5});
        o += shape(discs({{q.x, q.y - 2, 4}}), "#c9bda0", 1.1);
      }
  }
  return o;
}
}  // namespace places
