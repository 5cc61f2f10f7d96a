// The main city and the resource area as wide pictures, 1280x800, with the places where buildings
// stand.
#include <algorithm>
#include "art.h"

namespace places {
constexpr double plot = 123.6;  // from one to the next, in ground units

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

// Where the game puts the pictures of the nine kinds of buildings, and where each stands inside.
struct Site {
  Building kind;
  double x, y, footX, footY, scale;
  int level;
};
static const Site sites[] = {{Building::houses, 493, 269, 625, 398, .8, 3},
                             {Building::lumber, 175, 222, 330, 345, .8, 2},
                             {Building::farms, 309, 356, 440, 492, .75, 2},
                             {Building::barracks, 505, 450, 640, 592, .78, 3},
                             {Building::mine, 707, 494, 850, 668, .85, 2},
                             {Building::palace, 638, 135, 860, 366, .85, 3},
                             {Building::workshop, 699, 378, 904, 548, .75, 3},
                             {Building::drill, 185, 425, 292, 560, .7, 3},
                             {Building::market, 357, 524, 470, 692, .75, 3}};

Pt cityCorner(int type) { return {sites[type - 1].x, sites[type - 1].y}; }
Size citySize(int type) {
  const Site& s = sites[type - 1];
  const Size z = buildingSize(s.kind);
  return {s.footX - s.x + z.w / 2 * s.scale, s.footY - s.y + z.h * .32 * s.scale};
}
string cityBuilding(int type) {
  const Site& s = sites[type - 1];
  const Size z = buildingSize(s.kind);
  return group(building(s.kind, s.level), s.footX - s.x - z.w / 2 * s.scale,
               s.footY - s.y - z.h * .68 * s.scale, s.scale);
}

string cityGround() {
  const View v = iso(600, 150, 1);
  const double far = 1250;
  string o = backdrop(3) + meadow(150, 5);
  o +=
      woods({{60, 300, 110, 40}, {240, 200, 90, 26}, {1000, 190, 90, 26}, {1210, 290, 110, 44}}, 4);
  const auto plane = [&](double x0, double y0, double x1, double y1, const string& c) {
    quad(o, v, {x0, y0, 0}, {x1, y0, 0}, {x1, y1, 0}, {x0, y1, 0}, c, 0);
  };
  plane(0, 0, far, far, "#a6a25e");
  Rng r(8);
  for (int i = 0; i < 30; i++)
    o += glow(r.in(0, 1280), r.in(260, 800), r.in(60, 170), r.in(24, 60), i % 2 ? "warm" : "dark",
              .2);
  o += grassTufts(0, 300, 1280, 800, 200, "#6f7436", 12);

  // Streets run between the buildings: from, to and place of each, along one way or the other.
  struct Street {
    double at, from, to;
    bool across;
  };
  const std::vector<Street> streets{{385, 150, far, true},  {586, 0, far, true},
                                    {434, 212, far, false}, {200, 12, far, false},
                                    {662, 385, far, false}, {542, 12, 385, false}};
  const auto paved = [&](double width, const string& c) {
    for (const auto& [at, from, to, across] : streets)
      across ? plane(from, at - width, to, at + width, c)
             : plane(at - width, from, at + width, to, c);
  };
  paved(17, "#8d7a48");
  paved(14, "#cdb384");
  string slabs;
  for (const auto& [at, from, to, across] : streets)
    for (double x = from + 4; x < to - 12; x += 12)
      for (double e : {-7., 0., 7.})
        if (r.next() < .55) {
          const double end = x + r.in(5, 11);
          slabs += across ? poly({v.at({x, at + e, 0}), v.at({end, at + e, 0})}, false)
                          : poly({v.at({at + e, x, 0}), v.at({at + e, end, 0})}, false);
        }
  o += stroke(slabs, "#6b4c2c", 1.1, .4);

  // The walls stand behind everything.
  const string stone = "#b5a283";
  rampart(o, v, {-12, -12, 0}, {far, 12, 34}, stone);
  rampart(o, v, {-12, -12, 0}, {12, far, 34}, stone);
  const Style roofs = style(2, "#4b6570");
  for (auto [x, y] : {Pt{-4, 300}, {-4, 600}, {300, -4}, {600, -4}, {-4, -4}}) {
    rampart(o, v, {x - 16, y - 16, 0}, {32, 32, 46}, stone);
    hall(o, v, {x, y, 46}, {27, 27, 14, 20, 1, 2, 1, 6, 9}, roofs);
  }

  // People, small houses and gardens fill what the streets and the nine buildings leave free.
  struct Thing {
    Pt at;
    double x, y, kind;
  };
  std::vector<Thing> things;
  for (const auto& [at, from, to, across] : streets)
    for (double k = from + 20; k < to - 20; k += r.in(18, 60)) {
      const double x = across ? k : at + r.in(-9, 9), y = across ? at + r.in(-9, 9) : k;
      things.push_back({v.at({x, y, 0}), x, y, -1});
    }
  for (double i = 34; i < far; i += 46)
    for (double j = 34; j < far; j += 46) {
      const double x = i + r.in(-6, 6), y = j + r.in(-6, 6), kind = r.next();
      const Pt p = v.at({x, y, 0});
      const bool isFree =
          std::ranges::all_of(streets,
                              [&](const Street& s) {
                                const double along = s.across ? x : y,
                                             off = std::abs((s.across ? y : x) - s.at);
                                return off > 38 || along < s.from - 20;
                              }) &&
          std::ranges::all_of(sites, [&](const Site& s) {
            const double half = buildingSize(s.kind).w / 2 * s.scale + 34;
            return std::abs(p.x - s.footX) / half + std::abs(p.y - s.footY) / (half * .5) > 1.06;
          });
      if (isFree && p.x > -40 && p.x < 1320 && p.y < 860) things.push_back({p, x, y, kind});
    }
  std::ranges::sort(things, {}, [](const Thing& t) { return t.at.y; });
  for (const auto& [p, x, y, k] : things) {
    if (k < 0) {
      o += person(p.x, p.y, 15, unsigned(x * 3 + y));
    } else if (k < .3) {
      static const Tree trees[] = {Tree::blossom, Tree::broad, Tree::pine, Tree::willow};
      o += tree(trees[int(k * 13.3) % 4], p.x, p.y, 42 + k * 30, unsigned(x));
    } else {
      shadow(o, v, {x, y, 0}, 38, 30);
      hall(o, v, {x, y, 0}, {26 + k * 7, 20, 15, 16, k > .86 ? 2 : 1, 3, k > .6 ? .5 : 0, 4, 6},
           style(k > .55 ? 2 : 1, k > .72   ? "#5f7078"
                                  : k > .55 ? "#4f6a62"
                                            : ""));
    }
  }
  return o + "<defs>" +
         grad("cf", {{0, "#120a0a40"}, {.14, "#120a0a00"}, {.84, "#120a0a00"}, {1, "#120a0a70"}}) +
         "</defs><rect width=\"1280\" height=\"800\" fill=\"url(#cf)\"/>";
}

// Sixteen plots, on whose places the game puts its buildings.
static const View fields{625, 296, 1, .89, .445, -.89, .445};

string areaGround(unsigned seed) {
  string o = backdrop(9 + seed) + meadow(176, 15 + seed);
  const View& v = fields;
  o += river({{1330, 470}, {1230, 520}, {1150, 600}, {1010, 660}, {930, 740}, {860, 850}}, 54, 3);
  o += woods({{80, 260, 110, 46},
              {300, 200, 100, 26},
              {980, 200, 110, 28},
              {1220, 260, 90, 36},
              {90, 640, 110, 44},
              {270, 750, 110, 28},
              {1210, 730, 80, 30}},
             14 + seed);
  string way;  // lanes between the plots
  for (int k = 0; k < 5; k++) {
    double t = (k - .5) * plot;
    way += poly({v.at({t, -plot / 2, 0}), v.at({t, plot * 3.5, 0})}, false) +
           poly({v.at({-plot / 2, t, 0}), v.at({plot * 3.5, t, 0})}, false);
  }
  o += stroke(way, "#6b5a30", 20, .4) + stroke(way, "#cdb07a", 16) + stroke(way, "#dfc690", 7, .7);
  Rng r(31);
  for (int i = 0; i < 26; i++) {
    double k = (r.pick(5) - .5) * plot + r.in(-5, 5), t = r.in(-50, 420);
    Pt p = v.at(i % 2 ? V3{k, t, 0} : V3{t, k, 0});
    o += person(p.x, p.y, 18, unsigned(r.next() * 999));
  }
  for (int i = 0; i < 16; i++) {
    const Pt p = v.at({(i % 4) * plot, (i / 4) * plot, 0});
    const View w{p.x, p.y, 1, v.ax, v.ay, v.bx, v.by};
    shadow(o, w, {0, 0, 0}, 104, 104);
    box(o, w, {-50, -50, 0}, {100, 100, 5}, "#a58452");
    quad(o, w, {-45, -45, 5}, {45, -45, 5}, {45, 45, 5}, {-45, 45, 5},
         i % 3 ? "#b39a5e" : "#aa9a58", .8);
    string d;
    for (double y = -37; y < 44; y += 9) d += poly({w.at({-41, y, 5}), w.at({41, y, 5})}, false);
    o += stroke(d, "#7a5a30", 2, .35);
    for (double x : {-48., 48.})
      for (double y : {-48., 48.}) {
        const Pt q = w.at({x, y, 5});
        o += shape(discs({{q.x, q.y - 2, 3.4}}), "#c9bda0", 1.1);
      }
  }
  return o;
}

// A walled court with a terrace for each of its nineteen palaces, on whose places the game puts
// them.
string courtGround() {
  constexpr Pt feet[] = {{622, 287}, {403, 286}, {513, 340}, {736, 346}, {292, 342},
                         {845, 396}, {402, 395}, {515, 407}, {954, 454}, {291, 458},
                         {843, 505}, {401, 515}, {955, 560}, {735, 563}, {511, 569},
                         {292, 572}, {843, 616}, {624, 626}, {404, 628}};
  const View& v = fields;
  const V3 corner{-1.75 * plot, -.7 * plot, 0};
  const double width = 6.4 * plot, depth = 5.5 * plot;
  string o = backdrop(13) + meadow(176, 23) +
             woods({{60, 240, 90, 36}, {980, 200, 110, 30}, {1200, 300, 110, 44}}, 19);
  quad(o, v, corner, {corner.x + width, corner.y, 0}, {corner.x + width, corner.y + depth, 0},
       {corner.x, corner.y + depth, 0}, "#c2a97c", 0);
  Rng r(17);
  string slabs;
  for (double y = corner.y + 16; y < corner.y + depth; y += 16)
    for (double x = corner.x; x < corner.x + width - 40; x += r.in(20, 46))
      if (r.next() < .6) slabs += poly({v.at({x, y, 0}), v.at({x + r.in(12, 34), y, 0})}, false);
  o += stroke(slabs, "#6b4c2c", 1.1, .35);
  for (int i = 0; i < 24; i++)
    o += glow(r.in(0, 1280), r.in(300, 800), r.in(60, 170), r.in(24, 60), i % 2 ? "warm" : "dark",
              .22);
  const string stone = "#b5a283";
  rampart(o, v, {corner.x - 12, corner.y - 12, 0}, {width, 12, 34}, stone);
  rampart(o, v, {corner.x - 12, corner.y - 12, 0}, {12, depth, 34}, stone);
  for (int i = 0; i < 26; i++) {  // along the ways between the palaces
    const double way = (r.pick(5) + .5) * plot + r.in(-4, 4), along = r.in(-40, 560);
    const Pt p = v.at(i % 2 ? V3{way, along, 0} : V3{along, way, 0});
    o += person(p.x, p.y, 17, unsigned(r.next() * 999));
  }
  for (const Pt& foot : feet) {
    const View w{foot.x, foot.y, 1, v.ax, v.ay, v.bx, v.by};
    shadow(o, w, {0, 0, 0}, 100, 100);
    box(o, w, {-48, -48, 0}, {96, 96, 5}, "#a08c68");
  }
  constexpr Tree kinds[] = {Tree::blossom, Tree::pine, Tree::willow};
  constexpr Pt gardens[] = {{1.9, .9}, {1.6, 1.3},  {2.1, 1.5},  {1.6, 2.1},  {2.3, 2.3},
                            {4.2, 3}, {4.1, 3.6}, {-.9, 3.3}, {-1.1, 3.9}, {.2, 4.3}};
  for (int i = 0; const Pt& place : gardens) {
    const Pt p = v.at({place.x * plot, place.y * plot, 0});
    o += tree(kinds[i++ % 3], p.x, p.y, 58, unsigned(p.x));
  }
  return o;
}
}  // namespace places
