// Where things lie on the world map, in degrees, laid onto 4096 by 4096; and the roads between the
// cities.
#include "land.h"
#include <algorithm>

namespace places {
Pt place(double lon, double lat) { return {(lon - 100.5) * 178, (41.5 - lat) * 195}; }
Line places(const std::vector<Pt>& l) {
  Line out;
  for (auto& p : l) out.push_back(place(p.x, p.y));
  return out;
}
Line rugged(const Line& l, int times, double k,
            unsigned seed) {  // halves every stretch and pushes the middle aside
  Rng r(seed);
  Line a = l;
  for (int n = 0; n < times; n++) {
    Line b;
    for (size_t i = 0; i + 1 < a.size(); i++) {
      double dx = a[i + 1].x - a[i].x, dy = a[i + 1].y - a[i].y, q = r.in(-k, k);
      b.push_back(a[i]);
      b.push_back({(a[i].x + a[i + 1].x) / 2 - dy * q, (a[i].y + a[i + 1].y) / 2 + dx * q});
    }
    b.push_back(a.back());
    a = b;
  }
  return a;
}
const std::vector<City>& cities() {
  using enum Country;
  static const std::vector<City> all = [] {
    std::vector<City> c{{112.4, 34.7, 6, wei, "洛阳"},   {108.9, 34.4, 6, wei, "长安"},
                        {113.9, 33.9, 5, wei, "许昌"},   {114.6, 36.4, 6, wei, "邺"},
                        {116.4, 39.7, 4, wei, "蓟"},     {112.5, 37.8, 4, wei, "晋阳"},
                        {116.5, 37.4, 3, wei, "平原"},   {118.9, 36.5, 4, wei, "北海"},
                        {115.4, 35.5, 3, wei, "濮阳"},   {117.9, 34.3, 5, wei, "下邳"},
                        {114.5, 32.7, 3, wei, "汝南"},   {116.9, 32.6, 4, wei, "寿春"},
                        {112.4, 33.0, 4, wei, "宛"},     {105.7, 34.7, 3, wei, "天水"},
                        {102.7, 37.9, 3, free, "武威"},  {107.5, 35.9, 2, wei, "安定"},
                        {113.0, 36.2, 2, wei, "上党"},   {119.0, 40.0, 2, free, "北平"},
                        {122.6, 40.4, 3, free, "襄平"},  {104.1, 30.7, 6, shu, "成都"},
                        {107.0, 33.0, 5, shu, "汉中"},   {105.3, 31.8, 3, shu, "梓潼"},
                        {106.6, 29.5, 4, shu, "江州"},   {109.5, 31.0, 4, shu, "永安"},
                        {103.6, 25.6, 3, shu, "建宁"},   {101.8, 27.6, 2, free, "越嶲"},
                        {106.6, 27.2, 2, shu, "牂牁"},   {112.1, 32.0, 5, wei, "襄阳"},
                        {112.2, 30.4, 5, wu, "江陵"},    {111.2, 28.9, 3, wu, "武陵"},
                        {113.0, 28.1, 4, wu, "长沙"},    {111.6, 26.3, 2, wu, "零陵"},
                        {113.1, 25.7, 2, wu, "桂阳"},    {114.4, 30.4, 3, wu, "江夏"},
                        {116.0, 29.6, 4, wu, "柴桑"},    {117.3, 31.3, 3, wu, "庐江"},
                        {118.8, 32.0, 6, wu, "建业"},    {120.5, 31.3, 4, wu, "吴"},
                        {120.5, 29.9, 4, wu, "会稽"},    {118.3, 27.1, 2, free, "建安"},
                        {115.9, 27.9, 2, wu, "庐陵"},    {113.3, 23.2, 4, wu, "南海"},
                        {109.3, 23.4, 2, free, "郁林"},  {106.0, 22.0, 3, free, "交趾"},
                        {113.3, 35.0, 4, wei, "虎牢关"}, {110.4, 34.5, 4, wei, "潼关"},
                        {107.1, 34.3, 2, wei, "陈仓"},   {105.9, 32.6, 4, shu, "剑阁"},
                        {112.9, 39.2, 4, wei, "雁门关"}, {103.9, 36.1, 2, free, "金城"},
                        {115.2, 34.6, 3, wei, "陈留"},   {116.6, 35.0, 2, wei, "小沛"},
                        {119.6, 33.1, 2, wei, "广陵"},   {116.4, 38.5, 3, wei, "南皮"},
                        {114.7, 38.3, 2, wei, "常山"},   {121.1, 37.3, 2, wei, "东莱"},
                        {110.9, 30.3, 2, shu, "夷陵"},   {113.9, 29.2, 2, wu, "赤壁"},
                        {116.5, 28.6, 3, wu, "豫章"},    {120.7, 28.5, 2, free, "临海"},
                        {111.2, 23.9, 2, wu, "苍梧"},    {109.9, 22.3, 2, free, "合浦"},
                        {101.5, 25.6, 2, free, "云南"},  {104.3, 33.0, 2, shu, "阴平"},
                        {120.6, 40.4, 2, free, "柳城"}};
    for (auto& x : c) {
      Pt p = place(x.x, x.y);
      x.x = p.x, x.y = p.y;
    }
    return c;
  }();
  return all;
}
// The shore, and round the land's other sides outside the map.
const Line& coast() {
  static const Line all = [] {
    Line l =
        rugged(places({{124.5, 39.9}, {123.2, 39.6}, {121.6, 38.8}, {121.3, 39.2}, {122.0, 39.8},
                       {121.0, 39.9}, {119.7, 39.5}, {118.2, 39.1}, {117.7, 38.5}, {118.9, 37.7},
                       {119.2, 37.2}, {120.7, 37.8}, {122.6, 37.3}, {120.9, 36.5}, {119.5, 35.3},
                       {119.4, 34.7}, {120.6, 33.5}, {121.8, 31.8}, {121.9, 30.9}, {121.0, 30.5},
                       {122.0, 29.7}, {121.6, 28.4}, {120.6, 27.4}, {119.7, 26.0}, {118.6, 24.6},
                       {117.0, 23.5}, {115.0, 22.7}, {113.5, 22.3}, {111.5, 21.6}, {110.3, 20.9},
                       {109.6, 21.5}, {108.1, 21.6}, {106.9, 20.6}, {106.4, 19.4}}),
               4, .17, 5);
    l.insert(l.end(), {{-200, 4400}, {-200, -200}, {4400, -200}});
    return l;
  }();
  return all;
}
bool isOnLand(const City& a, const City& b) {  // all the way
  for (double t = 0; t <= 1; t += .05)
    if (!inside(coast(), {a.x + (b.x - a.x) * t, a.y + (b.y - a.y) * t})) return false;
  return true;
}
std::vector<Road> roads() {  // two cities are joined when no third one lies nearer to both
  std::vector<Road> out;
  auto& c = cities();
  auto far = [&](size_t a, size_t b) { return std::hypot(c[a].x - c[b].x, c[a].y - c[b].y); };
  for (size_t a = 0; a < c.size(); a++)
    for (size_t b = a + 1; b < c.size(); b++) {
      bool free = isOnLand(c[a], c[b]);
      for (size_t k = 0; k < c.size() && free; k++)
        free = k == a || k == b || std::max(far(a, k), far(b, k)) >= far(a, b) * .97;
      if (free)
        out.push_back({int(a), int(b),
                       rugged({{c[a].x, c[a].y}, {c[b].x, c[b].y}}, 3, .13, unsigned(a * 91 + b))});
    }
  return out;
}
double distance(Pt p, Pt a, Pt b) {  // to a stretch of a line
  const double dx = b.x - a.x, dy = b.y - a.y, all = dx * dx + dy * dy;
  const double t = all > 0 ? std::clamp(((p.x - a.x) * dx + (p.y - a.y) * dy) / all, 0., 1.) : 0.;
  return std::hypot(a.x + dx * t - p.x, a.y + dy * t - p.y);
}
const Land& land() {
  static const Land all = [] {
    Land l;
    l.coast = coast();
    l.rivers = {
        {22, places({{100, 36},
                     {103.8, 36.2},
                     {105.3, 37.6},
                     {106.5, 39},
                     {107.5, 40.5},
                     {110, 40.4},
                     {111.2, 39.4},
                     {110.5, 37},
                     {110.3, 35},
                     {112.5, 35.15},
                     {114.5, 35.05},
                     {116, 36.1},
                     {117.5, 37.2},
                     {119.1, 37.9}})},
        {30, places({{100, 27},
                     {102, 26.3},
                     {103.4, 28},
                     {105, 28.7},
                     {106.4, 29.9},
                     {108.5, 30.6},
                     {110.5, 30.7},
                     {111.9, 29.9},
                     {113.1, 29.4},
                     {114.4, 30},
                     {115.8, 30.1},
                     {117.2, 30.6},
                     {118.3, 31.6},
                     {119.5, 32.3},
                     {121, 32},
                     {122.2, 31.6}})},
        {13,
         places(
             {{106.1, 33.4}, {109, 32.6}, {111, 32.5}, {112.5, 31.5}, {112.9, 30.8}, {114.4, 30}})},
        {12, places({{113, 32.4}, {115, 32.2}, {117, 33}, {118.5, 33.3}, {120.9, 33.6}})},
        {14, places({{105, 24.8}, {108, 23.9}, {110.5, 23.5}, {113, 22.8}, {113.6, 22.1}})},
        {12, places({{104.6, 35.2}, {107, 34.7}, {109, 34.8}, {110.3, 35}})},
        {10, places({{112.5, 25.9}, {112.4, 27.4}, {112.7, 29}, {113.1, 29.4}})},
        {10, places({{115, 26}, {115.4, 28}, {116.2, 29.1}, {115.8, 30.1}})}};
    for (auto& r : l.rivers) {
      r.way = rugged(r.way, 3, .13, unsigned(r.width));
      while (r.way.size() > 2 && !inside(l.coast, r.way[r.way.size() - 2]))
        r.way.pop_back();  // ends at the sea
    }
    auto ways = roads();
    auto clear = [&](Pt p, double room) {
      for (auto& c : cities())
        if (std::hypot(c.x - p.x, (c.y + 10 - p.y) * 1.3) < room + 50 + c.size * 9) return false;
      for (auto& r : ways)
        for (size_t i = 0; i + 1 < r.way.size(); i++)
          if (distance(p, r.way[i], r.way[i + 1]) < room * .62) return false;
      for (auto& r : l.rivers)
        for (auto& q : r.way)
          if (std::hypot(q.x - p.x, q.y - p.y) < room * .5 + r.width) return false;
      return inside(l.coast, p) && inside(l.coast, {p.x + room, p.y}) &&
             inside(l.coast, {p.x, p.y + room * .4});
    };
    Rng r(19);
    struct Chain {
      double width;
      std::vector<Pt> way;
    };
    for (auto& c :
         std::vector<Chain>{{70, {{103.5, 33.9}, {107, 33.9}, {111.6, 33.8}}},
                            {70, {{113.6, 35.4}, {113.9, 37.2}, {115.3, 39.6}, {117.6, 40.8}}},
                            {60, {{111, 36}, {111.4, 39}}},
                            {60, {{105.9, 32.4}, {110.7, 31.6}}},
                            {150, {{101.2, 25.4}, {101.7, 29}, {102.3, 32}, {102.2, 35}}},
                            {110, {{100.7, 39}, {103.4, 36.9}}},
                            {90, {{108.9, 29.6}, {109.5, 28}, {109.7, 25.8}}},
                            {70, {{110.4, 25.1}, {112.3, 24.9}, {114.8, 24.8}, {116.3, 25.4}}},
                            {80, {{116.4, 26}, {117.4, 28.3}}},
                            {50, {{114.4, 31.5}, {116.4, 30.9}}},
                            {50, {{114.2, 26.1}, {114.3, 28.9}}},
                            {50, {{116.8, 36}, {118.4, 35.7}}},
                            {100, {{103.6, 27.3}, {107.6, 26.1}}},
                            {90, {{105.4, 24.2}, {108.6, 24.6}}},
                            {60, {{106.4, 37}, {106.3, 35.3}}},
                            {50, {{119.2, 28.6}, {120.4, 28.8}}},
                            {60, {{107.6, 38.4}, {109.6, 37.4}}},
                            {60, {{119.6, 41.2}, {121, 41.3}}},
                            {40, {{120.4, 37.1}, {121.6, 37.2}}}}) {
      Line w = places(c.way);
      for (size_t i = 0; i + 1 < w.size(); i++) {
        double len = std::hypot(w[i + 1].x - w[i].x, w[i + 1].y - w[i].y);
        for (double t = 0; t < len; t += 2600 / (c.width + 18)) {
          double size = r.in(84, 200);
          Pt p{w[i].x + (w[i + 1].x - w[i].x) * t / len + r.in(-1, 1) * c.width,
               w[i].y + (w[i + 1].y - w[i].y) * t / len + r.in(-1, 1) * c.width};
          if (clear(p, size * .5)) l.marks.push_back({p, size, 0, unsigned(r.next() * 1e6)});
        }
      }
    }
    for (int i = 0; i < 9000; i++) {  // woods, thicker in the south; hills here and there
      Pt p{r.in(0, worldSize), r.in(0, worldSize)};
      double size = r.in(44, 76), thick = .1 + .4 * p.y / worldSize;
      double patch = std::sin(p.x / 170 + std::sin(p.y / 210) * 2) *
                     std::cos(p.y / 190 + std::sin(p.x / 260) * 2);
      if (r.next() > thick * 2 || patch < .42 - thick * .4 || !clear(p, size * .5)) continue;
      bool free = true;
      for (auto& m : l.marks)
        free = free && std::hypot(m.at.x - p.x, (m.at.y - p.y) * 1.5) > (m.kind ? 34 : m.size * .5);
      if (free) l.marks.push_back({p, size, r.next() < .1 ? 2 : 1, unsigned(r.next() * 1e6)});
    }
    std::sort(l.marks.begin(), l.marks.end(), [](auto& a, auto& b) { return a.at.y < b.at.y; });
    return l;
  }();
  return all;
}
bool inside(const Line& l, Pt p) {
  bool in = false;
  for (size_t i = 0, j = l.size() - 1; i < l.size(); j = i++)
    if ((l[i].y > p.y) != (l[j].y > p.y) &&
        p.x < (l[j].x - l[i].x) * (p.y - l[i].y) / (l[j].y - l[i].y) + l[i].x)
      in = !in;
  return in;
}
}  // namespace places
