// What the world map shows of the land: rivers, and where mountains, woods and hills stand.
#include "land.h"
#include <algorithm>

namespace places {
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
        {22, onMap({{100, 36},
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
        {30, onMap({{100, 27},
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
         onMap(
             {{106.1, 33.4}, {109, 32.6}, {111, 32.5}, {112.5, 31.5}, {112.9, 30.8}, {114.4, 30}})},
        {12, onMap({{113, 32.4}, {115, 32.2}, {117, 33}, {118.5, 33.3}, {120.9, 33.6}})},
        {14, onMap({{105, 24.8}, {108, 23.9}, {110.5, 23.5}, {113, 22.8}, {113.6, 22.1}})},
        {12, onMap({{104.6, 35.2}, {107, 34.7}, {109, 34.8}, {110.3, 35}})},
        {10, onMap({{112.5, 25.9}, {112.4, 27.4}, {112.7, 29}, {113.1, 29.4}})},
        {10, onMap({{115, 26}, {115.4, 28}, {116.2, 29.1}, {115.8, 30.1}})}};
    for (auto& r : l.rivers) {
      r.way = rugged(r.way, 3, .13, unsigned(r.width));
      while (r.way.size() > 2 && !inside(l.coast, r.way[r.way.size() - 2]))
        r.way.pop_back();  // ends at the sea
    }
    auto& ways = roads();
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
      Line w = onMap(c.way);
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
      Pt p{r.in(0, WORLD_SIZE), r.in(0, WORLD_SIZE)};
      double size = r.in(44, 76), thick = .1 + .4 * p.y / WORLD_SIZE;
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
}  // namespace places
