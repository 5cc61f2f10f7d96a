// The expedition's map, and what stands at the stops of a road on it.
#include <algorithm>
#include "brush.h"

namespace places {
namespace {

constexpr double W = 1500, H = 444;
const Line STOPS{{125, 362}, {235, 242}, {335, 372},  {455, 252},  {575, 362},  {685, 232},
                 {805, 342}, {925, 222}, {1045, 352}, {1155, 232}, {1285, 332}, {1405, 202}};

double distance(const Line& way, Pt p) {
  double least = 1e9;
  for (const Pt& each : way)
    least = std::min(least, std::hypot(each.x - p.x, (each.y - p.y) * 1.3));
  return least;
}

Line finely(const Line& way) {
  Line fine;
  for (std::size_t i = 0; i + 1 < way.size(); ++i)
    for (int k = 0; k < 12; ++k) {
      const double t = k / 12.;
      fine.push_back(
          {way[i].x + (way[i + 1].x - way[i].x) * t, way[i].y + (way[i + 1].y - way[i].y) * t});
    }
  return fine;
}

// Green at home, and sand where the sun goes down.
string ground() {
  string o =
      washes() + "<defs>" +
      grad("west", {{0, "#9fae62"}, {.3, "#bdb573"}, {.6, "#dcc088"}, {1, "#e6b878"}}, true) +
      "</defs>" + shape("M0 0H1500V444H0Z", "url(#west)");
  Rng r(41);
  for (int i = 0; i < 44; ++i)
    o += glow(r.in(0, W), r.in(0, H), r.in(90, 240), r.in(40, 100), i % 3 ? "mist" : "warm", .34);
  string dunes, shades;
  for (int i = 0; i < 60; ++i) {
    const double x = r.in(900, W), y = r.in(30, H), s = r.in(40, 110);
    dunes += "M" + num(x - s) + " " + num(y) + "q" + num(s * .7) + " " + num(-s * .3) + " " +
             num(s * 1.1) + " " + num(-s * .12) + "t" + num(s * .8) + " " + num(s * .16);
    shades += "M" + num(x - s * .5) + " " + num(y + 8) + "q" + num(s * .6) + " " + num(-s * .16) +
              " " + num(s) + " 0";
  }
  return o + stroke(dunes, "#a8743c", 2, .5) + stroke(shades, "#fff0c4", 3, .5) +
         grassTufts(0, 30, 820, H, 260, "#66713a", 9);
}

string scenery(const Line& road, const Line& river) {
  Rng r(17);
  std::vector<Mark> marks;
  for (int i = 0; i < 1600; ++i) {
    const Pt p{r.in(-20, W + 20), r.in(40, H + 20)};
    const bool high = i < 700 && p.x > 200;
    const double free = std::min(distance(road, p), distance(river, p) + 10),
                 size = high ? std::min(130., free * 1.05) : r.in(42, 60);
    const bool fits = high ? size > 62 && distance(road, {p.x, p.y - size * .8}) > size * .42
                           : free > 46 && distance(road, {p.x, p.y - 40}) > 40 && p.x < 1000;
    if (!fits) continue;
    if (std::ranges::any_of(marks, [&](const Mark& m) {
          return std::hypot(m.at.x - p.x, (m.at.y - p.y) * 1.6) < (m.size + size) * .36;
        }))
      continue;
    marks.push_back({p, size, high ? 0 : 1, unsigned(i)});
  }
  std::ranges::sort(marks, {}, [](const Mark& m) { return m.at.y; });
  string o;
  for (const Mark& m : marks) o += m.kind ? wood(m.at, m.size, m.seed) : peak(m.at, m.size, m.seed);
  return o;
}

string stand(Pt p) {
  const auto disc = [&](double down, double rx, double ry, const string& fill) {
    return "<ellipse cx=\"" + num(p.x) + "\" cy=\"" + num(p.y + down) + "\" rx=\"" + num(rx) +
           "\" ry=\"" + num(ry) + "\" fill=\"" + fill +
           "\" stroke=\"#1a0c06\" stroke-width=\"1.5\"/>";
  };
  return glow(p.x + 3, p.y + 6, 52, 22, "dark") + disc(3, 36, 16, "#6b3d1a") +
         disc(-1, 36, 16, "url(#gold)") + disc(-1, 28, 11.5, "#5a2418");
}

string treasure(bool open) {
  return glow(65, 80, 48, 13, "dark", .9) + (open ? "" : glow(65, 54, 60, 42, "warm", .9)) +
         group(chest(open ? 2 : 4, open), 20, 4, .7);
}

}  // namespace

string expedition() {
  const Line river =
      rugged({{610, -40}, {590, 60}, {640, 150}, {610, 260}, {660, 360}, {640, 500}}, 2, .1, 4);
  Line way{{-40, 330}};
  way.insert(way.end(), STOPS.begin(), STOPS.end());
  way.push_back({1560, 240});
  const string road = curve(way, false);
  string o = ground() + waters({{30, river}}) + stroke(road, "#4a2c14", 19, .45) +
             stroke(road, "#b98c50", 15) + stroke(road, "#f3dfae", 11) + "<path d=\"" + road +
             "\" fill=\"none\" stroke=\"#a33326\" stroke-width=\"3\" stroke-dasharray=\"11 9\" "
             "stroke-linecap=\"round\"/>" +
             scenery(finely(way), river);
  for (const Pt& stop : STOPS) o += stand(stop);
  return o;
}

// A won place keeps the banner of whoever passed.
string waypoint(const string& kind, bool passed) {
  if (kind == "chest") return treasure(passed);
  const string place = kind == "town"   ? town(3, passed)
                       : kind == "city" ? town(5, passed)
                                        : site(kind, passed);
  return passed ? place + banner(62, 66, 50, "#d9a02c", "") : place;
}

}  // namespace places
