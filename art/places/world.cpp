// The world map in blocks, and its fog.
#include <algorithm>
#include "brush.h"

namespace places {
static string compass(double x, double y, double r) {
  string o = stroke(discs({{x, y, r}, {x, y, r * .9}}), "#4a3420", 2.4, .7), dark, light;
  for (int i = 0; i < 8; i++) {
    double a = i * M_PI / 4, k = i % 2 ? .55 : 1.12, s = std::sin(a), c = std::cos(a), q = r * .16;
    dark += poly({{x, y}, {x + s * r * k, y - c * r * k}, {x + q * (s + c), y - q * (c - s)}});
    light += poly({{x, y}, {x + s * r * k, y - c * r * k}, {x + q * (s - c), y - q * (c + s)}});
  }
  return o + shape(dark, "#7a3020", 1.6) + shape(light, "#f1e2c0", 1.6) +
         text("北", x, y - r * 1.22, r * .34, "#f1e2c0");
}

// Planks between two rails, along a road.
static string bridge(Pt at, double angle, double length) {
  const double half = length / 2;
  string planks;
  for (double x = 4 - half; x < half; x += 6) planks += "M" + num(x) + " -9v18";
  return "<g transform=\"translate(" + num(at.x) + " " + num(at.y) + ") rotate(" +
         num(angle * 180 / M_PI) + ")\">" +
         shape(poly({{-half, -10}, {half, -10}, {half, 10}, {-half, 10}}), "#c08a50", 2) +
         stroke(planks, "#5a3418", 1.6, .7) +
         stroke("M" + num(-half - 3) + " -10h" + num(length + 6) + "M" + num(-half - 3) + " 10h" +
                    num(length + 6),
                "#4a2c14", 3.6) +
         "</g>";
}

// Where roads cross rivers.
static const std::vector<string>& bridges() {
  static const std::vector<string> all = [] {
    std::vector<string> built;
    for (const auto& road : roads())
      for (const auto& river : land().rivers)
        for (size_t i = 0; i + 1 < road.way.size(); i++)
          for (size_t k = 0; k + 1 < river.way.size(); k++) {
            const Pt a = road.way[i], b = road.way[i + 1], c = river.way[k], d = river.way[k + 1];
            const Pt along{b.x - a.x, b.y - a.y}, stream{d.x - c.x, d.y - c.y};
            const double turn = along.x * stream.y - along.y * stream.x;
            if (std::abs(turn) < 1e-6) continue;
            const double t = ((c.x - a.x) * stream.y - (c.y - a.y) * stream.x) / turn;
            const double s = ((c.x - a.x) * along.y - (c.y - a.y) * along.x) / turn;
            if (t < 0 || t >= 1 || s < 0 || s >= 1) continue;
            const double sine = std::abs(turn) / std::hypot(along.x, along.y) /
                                std::hypot(stream.x, stream.y);
            built.push_back(bridge({a.x + along.x * t, a.y + along.y * t},
                                   std::atan2(along.y, along.x),
                                   river.width / std::max(sine, .4) + 16));
          }
    return built;
  }();
  return all;
}

string worldBlock(int column, int row) {
  const Land& l = land();
  double x0 = column * 512., y0 = row * 512.;
  auto near = [&](double x, double y, double r) {
    return x + r > x0 - 8 && x - r < x0 + 520 && y + r > y0 - 8 && y - r < y0 + 520;
  };
  static const string coast = poly(l.coast);
  string o = washes() + "<rect x=\"" + num(x0 - 8) + "\" y=\"" + num(y0 - 8) +
             "\" width=\"528\" height=\"528\" fill=\"#7fa39b\"/>";
  Rng r(7);
  for (int i = 0; i < 90; i++) {  // the sea is uneven too
    double x = r.in(2600, 4200), y = r.in(0, 4200), s = r.in(160, 420);
    if (near(x, y, s)) o += glow(x, y, s, s * .5, i % 2 ? "mist" : "dark", .26);
  }
  bool shore = false;
  for (auto& p : l.coast) shore = shore || near(p.x, p.y, 200);
  if (shore)
    for (auto [w, a] : {Pt{120, .16}, {84, .2}, {50, .26}, {22, .5}})
      o += stroke(coast, "#f1e2c0", w, a);
  o += shape(coast, "#dcc592") + (shore ? stroke(coast, "#4a3018", 3.4, .85) : "");
  string tints;
  for (int i = 0; i < 420;
       i++) {  // washes of colour: ochre in the north and west, green in the south
    double x = r.in(0, 4096), y = r.in(0, 4096), s = r.in(110, 330), k = r.next();
    if (near(x, y, s) && inside(l.coast, {x, y}) && inside(l.coast, {x + s * .7, y}) &&
        inside(l.coast, {x, y + s * .5}) && inside(l.coast, {x + s * .5, y + s * .35}))
      tints += glow(x, y, s, s * .62, k < y / 5200 ? "grass" : k < .75 ? "mist" : "ochre", .5);
  }
  o += "<defs><radialGradient id=\"grass\"><stop offset=\"0\" stop-color=\"#8c9c50\" "
       "stop-opacity=\".75\"/><stop offset=\"1\" "
       "stop-color=\"#8c9c50\" stop-opacity=\"0\"/></radialGradient><radialGradient "
       "id=\"ochre\"><stop offset=\"0\" stop-color=\"#b07a3c\" "
       "stop-opacity=\".6\"/><stop offset=\"1\" stop-color=\"#b07a3c\" "
       "stop-opacity=\"0\"/></radialGradient></defs>" +
       tints;
  o += waters(l.rivers);
  string tufts, furrows;
  for (int i = 0; i < 5200; i++) {  // grass strokes and tilled fields fill the plains
    double x = r.in(0, 4096), y = r.in(0, 4096), k = r.in(7, 15);
    int what = r.pick(9);
    if (!near(x, y, 60) || !inside(l.coast, {x, y}) || !inside(l.coast, {x + 60, y})) continue;
    if (what)
      for (int q = -1; q < 2; q++)
        tufts += "M" + num(x + q * k * .3) + " " + num(y) + "q" + num(q * k * .1) + " " +
                 num(-k * .5) + " " + num(q * k * .5) + " " + num(-k * (1 - .2 * std::abs(q)));
    else
      for (int q = 0; q < 5; q++)
        furrows += "M" + num(x - q * 6) + " " + num(y + q * 6) + "q" + num(k) + " " + num(-k * .3) +
                   " " + num(k * 3) + " " + num(k * .4);
  }
  o += stroke(tufts, "#6f6a34", 1.7, .5) + stroke(furrows, "#a5803c", 2.4, .42);
  for (auto& m : l.marks)
    if (near(m.at.x, m.at.y, m.size * 1.3))
      o += m.kind == 0   ? peak(m.at, m.size, m.seed)
           : m.kind == 1 ? wood(m.at, m.size, m.seed)
                         : hillock(m.at, m.size * .7);
  string waves;
  for (int i = 0; i < 900; i++) {
    double x = r.in(2300, 4096), y = r.in(0, 4096);
    if (!near(x, y, 60) || inside(l.coast, {x, y}) || inside(l.coast, {x - 90, y}) ||
        inside(l.coast, {x + 60, y - 60}))
      continue;
    waves += "M" + num(x - 26) + " " + num(y) + "q8 -11 17 -1q8 -13 18 -1q9 -10 17 1";
  }
  o += stroke(waves, "#31545a", 2.2, .5);
  if (near(3640, 3330, 240)) o += compass(3640, 3330, 130);
  for (auto [x, y, s] : std::vector<std::array<double, 3>>{{3900, 1330, 1.2},
                                                           {3960, 2420, 1.3},
                                                           {3300, 3620, 1.1},
                                                           {3480, 560, .9},
                                                           {2300, 3900, 1.1}})
    if (near(x, y, 90)) o += junk(x, y, s);
  static const std::vector<Road> joined = roads();
  for (auto& road : joined)
    if (std::ranges::any_of(road.way, [&](const Pt& p) { return near(p.x, p.y, 120); }))
      o += roadPath(road.way);
  for (const string& bridge : bridges()) o += bridge;
  return o;
}
string roadPath(const Line& way) {
  string d = curve(way, false);
  return stroke(d, "#4a2c14", 11, .55) + stroke(d, "#f3dfae", 7) + "<path d=\"" + d +
         "\" fill=\"none\" stroke=\"#a5713c\" stroke-width=\"2\" stroke-dasharray=\"9 8\"/>";
}
}  // namespace places
