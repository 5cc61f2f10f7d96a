// The world map in blocks, its fog, and the chapter maps: ink and colour wash on parchment.
#include <algorithm>
#include "land.h"

namespace places {
static const string washes =
    "<defs>" +
    grad("pk",
         {{0, "#2f6f74"}, {.3, "#5c9080"}, {.6, "#a9ae80"}, {.84, "#dcc592"}, {1, "#dcc59200"}}) +
    grad("pl", {{0, "#bfe0c0d8"}, {.35, "#f3ecc0a8"}, {.75, "#f3dfae50"}, {1, "#f3dfae00"}}) +
    grad("pd", {{0, "#241c1cff"}, {.6, "#3c2c20b0"}, {1, "#3c2c2000"}}) +
    grad("hl", {{0, "#a9a968"}, {.7, "#cdbd84"}, {1, "#d8c48e00"}}) + "</defs>";

static string crag(Pt p, double w,
                   unsigned seed) {  // one blue-green mountain, its foot lost in the paper
  Rng r(seed);
  double h = w * r.in(.7, 1.12), top = r.in(-.1, .1) * w;
  Line l{{p.x - w * .56, p.y},
         {p.x - w * .4, p.y - h * r.in(.16, .3)},
         {p.x - w * .27, p.y - h * r.in(.42, .55)},
         {p.x - w * .13 + top * .5, p.y - h * r.in(.74, .86)},
         {p.x + top, p.y - h},
         {p.x + w * .1 + top, p.y - h * r.in(.78, .88)},
         {p.x + w * .22, p.y - h * r.in(.5, .64)},
         {p.x + w * .37, p.y - h * r.in(.24, .38)},
         {p.x + w * .56, p.y}};
  Line face(l.begin(), l.begin() + 5);
  for (double t : {.22, .45, .7, .95})
    face.push_back({p.x + top + w * (r.in(-.07, .06) + t * .03), p.y - h * (1 - t)});
  string cuts;
  for (int i = 0; i < 9; i++) {
    double t = r.in(.1, .8), side = i % 3 ? 1 : -1, x = p.x + top + side * t * w * r.in(.12, .42),
           y = p.y - h * (1 - t * .9), len = h * r.in(.16, .36);
    cuts += "M" + num(x) + " " + num(y) + "q" + num(side * len * .1 - len * .05) + " " +
            num(len * .5) + " " + num(side * len * .4) + " " + num(len) + "q" +
            num(-side * len * .12) + " " + num(-len * .5) + " " + num(-side * len * .4) + " " +
            num(-len) + "Z";
  }
  return shape(poly(l), "url(#pk)") + shape(poly(face), "url(#pl)") +
         shape(cuts, "#2a2020", 0, "fill-opacity=\".5\"") + "<path d=\"" + poly(l, false) +
         "\" fill=\"none\" stroke=\"url(#pd)\" stroke-width=\"" +
         num(std::clamp(w * .022, 1.4, 3.2)) + "\" stroke-linejoin=\"round\"/>";
}
static string peak(Pt p, double w, unsigned seed) {  // with one or two lesser ones
  Rng r(seed + 5);
  string o;
  if (w > 80) o += crag({p.x + w * r.in(.3, .46), p.y - w * .05}, w * r.in(.5, .68), seed + 1);
  if (w > 80 && r.next() < .6)
    o += crag({p.x - w * r.in(.32, .46), p.y - w * .04}, w * r.in(.42, .6), seed + 2);
  o += crag(p, w, seed);
  return w > 110 && r.next() < .6
             ? o + crag({p.x + r.in(-.3, .3) * w, p.y + w * .07}, w * r.in(.28, .4), seed + 3)
             : o;
}
static string wood(Pt p, double s, unsigned seed) {
  Rng r(seed);
  std::vector<std::array<double, 3>> trees;
  for (int i = 0; i < 4; i++)
    trees.push_back({p.x + r.in(-.55, .55) * s, p.y + r.in(-.22, .22) * s, s * r.in(.5, .68)});
  std::sort(trees.begin(), trees.end(), [](auto& a, auto& b) { return a[1] < b[1]; });
  string o;
  for (auto [x, y, k] : trees) {
    string green = mix("#66804a", "#8f9a58", r.next());
    o += glow(x + 3, y, k * .36, k * .1, "dark", .8) +
         stroke(poly({{x, y}, {x, y - k * .4}}, false), "#4a3020", k * .09);
    if (r.next() < .5)
      o += shape(sized("M0 -1q.12 .42 .3 .74q-.3 .14 -.6 0q.18 -.32 .3 -.74Z", x, y, k),
                 mix(green, "#2f5a45", .45), 1.4) +
           shape(sized("M0 -1q-.12 .42 -.26 .7q.22 .02 .26 -.7Z", x, y, k), "#ffe9a0", 0,
                 "fill-opacity=\".3\"");
    else
      o += shape(discs({{x - k * .15, y - k * .44, k * .2},
                        {x + k * .16, y - k * .42, k * .2},
                        {x, y - k * .62, k * .23}}),
                 ink::line, 0) +
           shape(discs({{x - k * .15, y - k * .44, k * .2 - 1.3},
                        {x + k * .16, y - k * .42, k * .2 - 1.3},
                        {x, y - k * .62, k * .23 - 1.3}}),
                 green) +
           shape(discs({{x - k * .17, y - k * .5, k * .1}, {x - k * .05, y - k * .69, k * .12}}),
                 "#ffe9a0", 0, "fill-opacity=\".42\"");
  }
  return o;
}
static string hillock(Pt p, double s) {
  string d = sized("M-1 0q.55 -.8 1 -.34q.5 -.3 1 .34", p.x, p.y, s);
  return shape(d + "Z", "url(#hl)") + stroke(d, "#4a3c24", 1.8, .6);
}
// Rivers widen on their way; all banks are drawn before all water, so that they flow into each
// other.
static string waters(const std::vector<River>& rivers) {
  string bank, deep, light;
  for (auto& v : rivers) {
    auto band = [&](double k, double more) {
      Line l, back;
      int n = int(v.way.size());
      for (int i = 0; i < n; i++) {
        Pt a = v.way[std::max(0, i - 1)], b = v.way[std::min(n - 1, i + 1)], p = v.way[i];
        double d = std::max(1e-6, std::hypot(b.x - a.x, b.y - a.y)),
               w = (v.width * (.3 + .7 * std::min(1., 2. * i / n)) * k + more) / 2;
        double nx = -(b.y - a.y) / d * w, ny = (b.x - a.x) / d * w;
        l.push_back({p.x + nx, p.y + ny}), back.push_back({p.x - nx, p.y - ny});
      }
      l.insert(l.end(), back.rbegin(), back.rend());
      return curve(l);
    };
    bank += band(1, 6), deep += band(1, 0), light += band(.4, 0);
  }
  return shape(bank, "#6b5230", 0, "fill-opacity=\".75\"") + shape(deep, "#5f979a") +
         shape(light, "#a5cdbd", 0, "fill-opacity=\".75\"");
}
static string junk(double x, double y, double s) {
  return group(shape("M-46 -2Q-20 8 0 6T50 -10Q44 12 30 16H-28Q-42 12 -46 -2Z", "#7a4526", 2) +
                   stroke("M0 4V-62", ink::line, 4) +
                   shape("M2 -60Q30 -50 34 -12Q16 -8 2 -10Z", "#b8402c", 1.8) +
                   shape("M-3 -52Q-24 -42 -26 -12Q-12 -8 -3 -10Z", "#ead2a0", 1.8) +
                   stroke("M-58 22q14 -5 28 0t28 0t28 0t28 0", "#fff2d0", 2.4, .7),
               x, y, s);
}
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

string worldBlock(int column, int row) {
  const Land& l = land();
  double x0 = column * 512., y0 = row * 512.;
  auto near = [&](double x, double y, double r) {
    return x + r > x0 - 8 && x - r < x0 + 520 && y + r > y0 - 8 && y - r < y0 + 520;
  };
  static const string coast = poly(l.coast);
  string o = washes + "<rect x=\"" + num(x0 - 8) + "\" y=\"" + num(y0 - 8) +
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
  return o;
}
string roadPath(const Line& way) {
  string d = curve(way, false);
  return stroke(d, "#4a2c14", 11, .55) + stroke(d, "#f3dfae", 7) + "<path d=\"" + d +
         "\" fill=\"none\" stroke=\"#a5713c\" stroke-width=\"2\" stroke-dasharray=\"9 8\"/>";
}
// The road: three long bends from the lower left to the upper right, in steps of equal length.
static Line chapterWay(unsigned seed, int steps) {
  Line fine, out;
  std::vector<double> len{0};
  for (int i = 0; i <= 400; i++) {
    double t = i / 400., a = t * 3 * M_PI;
    fine.push_back({640 - 455 * std::tanh(1.5 * std::cos(a)) / std::tanh(1.5),
                    668 - 430 * t + 26 * std::sin(t * 38 + seed) * (1 - std::pow(std::cos(a), 4))});
    if (i)
      len.push_back(len.back() + std::hypot(fine[i].x - fine[i - 1].x, fine[i].y - fine[i - 1].y));
  }
  for (int i = 0, k = 0; i < steps; i++) {
    while (k < 400 && len[k] < len.back() * i / std::max(1, steps - 1)) k++;
    out.push_back(fine[k]);
  }
  return out;
}
string chapter(unsigned seed, int stops) {
  Rng r(seed + 900);
  Line way = chapterWay(seed, 90), places = chapterWay(seed, stops);
  string o = washes + "<rect width=\"1280\" height=\"800\" fill=\"#dcc592\"/>";
  for (int i = 0; i < 34; i++)
    o += glow(r.in(0, 1280), r.in(0, 800), r.in(110, 300), r.in(60, 150), i % 3 ? "mist" : "warm",
              .4);
  Line stream = rugged({{-60, 300 + r.in(-30, 30)},
                        {180, 318},
                        {400, 296},
                        {600, 330},
                        {800, 330},
                        {930, 430},
                        {1010, 560},
                        {1120, 690},
                        {1130, 860}},
                       2, .1, seed);
  o += waters({{34, stream}});
  auto room = [&](double x, double y) {
    double d = 1e9;
    for (auto& p : way) d = std::min(d, std::hypot(p.x - x, (p.y - y) * 1.15));
    for (auto& p : stream) d = std::min(d, std::hypot(p.x - x, p.y - y) + 14);
    return d;
  };
  std::vector<Mark> marks;
  for (int i = 0; i < 1500; i++) {
    Pt p{r.in(-20, 1300), r.in(60, 840)};
    double d = room(p.x, p.y);
    bool high = std::sin(p.x / 170 + seed) + std::cos(p.y / 130 + seed * 2) > (i < 500 ? -.5 : 2);
    double s = high ? std::min(170., d * 1.25) : r.in(50, 72);
    bool free =
        d > 40 &&
        (!high || (s > 64 && room(p.x, p.y - s * .55) > s * .34 && room(p.x, p.y - s * .95) > 22));
    if (!high)
      free = free && std::sin(p.x / 90 + seed * 3) * std::cos(p.y / 70 + seed) > .1 &&
             room(p.x, p.y - 36) > 30;
    for (auto& m : marks)
      free = free &&
             std::hypot(m.at.x - p.x, (m.at.y - p.y) * 1.6) > (m.size + s) * (high ? .36 : .34);
    if (free) marks.push_back({p, s, high ? 0 : 1, unsigned(i)});
  }
  std::sort(marks.begin(), marks.end(), [](auto& a, auto& b) { return a.at.y < b.at.y; });
  o += grassTufts(0, 80, 1280, 800, 240, "#7a7038", seed);
  string road = curve(way, false);
  o += stroke(road, "#4a2c14", 27, .45) + stroke(road, "#b98c50", 21) +
       stroke(road, "#f3dfae", 16) + "<path d=\"" + road +
       "\" fill=\"none\" stroke=\"#a33326\" stroke-width=\"3.6\" stroke-dasharray=\"13 11\" "
       "stroke-linecap=\"round\"/>";
  for (auto& m : marks) o += m.kind ? wood(m.at, m.size, m.seed) : peak(m.at, m.size, m.seed);
  for (size_t i = 0; i < places.size();
       i++)  // something to fight for at every third stop, a fortress at the last
    if (i + 1 == places.size() || i % 3 == 2) {
      double k = i + 1 == places.size() ? .74 : .46;
      o += group(cityIcon(i + 1 == places.size() ? 5 : 2 + int(i / 3) % 3, Country(i / 3 % 4)),
                 places[i].x - 150 * k, places[i].y - 14 - 170 * k, k);
    }
  for (auto& p : places)
    o += glow(p.x + 4, p.y + 8, 46, 21, "dark") + "<ellipse cx=\"" + num(p.x) + "\" cy=\"" +
         num(p.y + 3) +
         "\" rx=\"31\" ry=\"16\" fill=\"#6b3d1a\" stroke=\"#1a0c06\" stroke-width=\"2\"/><ellipse "
         "cx=\"" +
         num(p.x) + "\" cy=\"" + num(p.y - 1) +
         "\" rx=\"31\" ry=\"16\" fill=\"url(#gold)\" stroke=\"#1a0c06\" "
         "stroke-width=\"1.6\"/><ellipse cx=\"" +
         num(p.x) + "\" cy=\"" + num(p.y - 1) +
         "\" rx=\"24\" ry=\"11.5\" fill=\"#5a2418\" stroke=\"#1a0c06\" stroke-width=\"1.2\"/>";
  for (auto [x, y, w] : std::vector<std::array<double, 3>>{
           {90, 110, 240}, {1190, 780, 250}, {560, 66, 200}, {50, 785, 200}})
    o += cloud(x, y, w, unsigned(x) + seed, "#f8ecca", .85);
  return o + "<defs>" +
         grad("ca", {{0, "#6b3d1a90"}, {.1, "#6b3d1a00"}, {.9, "#6b3d1a00"}, {1, "#6b3d1a90"}}) +
         grad("cb", {{0, "#6b3d1a90"}, {.07, "#6b3d1a00"}, {.93, "#6b3d1a00"}, {1, "#6b3d1a90"}},
              true) +
         "</defs><rect width=\"1280\" height=\"800\" fill=\"url(#ca)\"/><rect width=\"1280\" "
         "height=\"800\" fill=\"url(#cb)\"/>";
}
}  // namespace places
