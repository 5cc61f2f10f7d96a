// A hero on horseback on the map, 64 x 64, in eight directions: balls and rods in space, seen from
// above at a slant.
#include <algorithm>
#include "art.h"
namespace people {

S marchPicture(int dir, int frame) {
  struct V {
    double f, s, u;
  };  // forwards, sideways, up
  double a = dir * M_PI / 4, gx = -std::sin(a), gy = std::cos(a);
  auto X = [&](V v) { return v.f * gx + v.s * gy; };
  auto D = [&](V v) { return v.f * gy - v.s * gx; };
  auto Y = [&](V v) { return D(v) * .52 - v.u * .92; };
  struct Part {
    double depth;
    S svg;
  };
  std::vector<Part> parts;
  auto rod = [&](V p, V q, double w, const S& col, double push = 0) {
    S d = f("M{} {}L{} {}", X(p), Y(p), X(q) + .01, Y(q));
    parts.push_back({(D(p) + D(q)) / 2 + push, line(d, INK, w + 2.4) + line(d, col, w) +
                                                   group(f("translate({} {})", -w * .16, -w * .18),
                                                         line(d, lite(col, .28), w * .36))});
  };
  auto face = [&](std::initializer_list<V> l, const S& col, double push = 0) {
    S d;
    double z = 0;
    for (V v : l) {
      d += f("{}{} {}", S(d.empty() ? "M" : "L"), X(v), Y(v));
      z += D(v) / l.size();
    }
    parts.push_back({z + push, shape(d + "Z", col, 1.5)});
  };
  const S c = "#d0342a", coat = "#f2ece0", mane = "#a89c8c", metal = "#e2b657";
  double wind = frame, step = frame == 0 ? 0 : frame == 1 ? 1 : -1, b = frame ? .8 : 0;
  for (int i = 0; i < 4; i++) {
    double x = i < 2 ? 10 : -10, s = i % 2 ? 3.4 : -3.4,
           k = ((i == 0 || i == 3) ? 1 : -1) * step * 5;
    rod({x, s, 13 + b}, {x + k * .5 + 1, s, 7}, 3.6, dark(coat, .12), -2);
    rod({x + k * .5 + 1, s, 7}, {x + k, s, 1 + std::max(0.0, k) * .3}, 2.2, dark(coat, .35), -2);
  }
  rod({-9, 0, 17 + b}, {9, 0, 17 + b}, 12.5, coat, -.5);
  rod({11, 0, 20 + b}, {16, 0, 30 + b}, 6.6, coat, gy * 1.5);
  rod({10, 0, 25 + b}, {13.5, 0, 32 + b}, 3, mane, gy * 1.5 + .2);
  rod({16, 0, 31 + b}, {23, 0, 26 + b}, 5, coat, gy * 3);
  rod({-14, 0, 20 + b}, {-18 - wind * .8, 0, 10}, 2.6, mane);
  for (double s : {-1.6, 1.6})
    rod({15, s, 34 + b}, {15.5, s * 1.2, 36 + b}, 1.4, coat, gy * 3 - .1);
  rod({0, -3.4, 18.5 + b}, {0, 3.4, 18.5 + b}, 11.5, c, .2);
  double h = 24 + b;
  for (double s : {-1.0, 1.0}) {
    rod({1, s * 4.5, h - 1}, {4, s * 7, h - 7}, 3, dark(c, .5), .3);
    rod({0, s * 4.6, h + 8}, {6, s * 3.4, h + 4}, 3, lite(c, .12), .5);
  }
  rod({0, 0, h + 1}, {0, 0, h + 7}, 8.6, metal, .4);
  face({{-3, -5, h + 10},
        {-3, 5, h + 10},
        {-10 - wind, 6.4, h - 1 + wind},
        {-11 - wind, 0, h - 3},
        {-10 - wind, -6.4, h - 1 + wind}},
       c, -gy * 3);
  // head: a ball with the face on its front
  V m{.5, 0, h + 16};
  double x = X(m), y = Y(m);
  S o, skin = "#f2c79c", dome = metal;
  o += disc(x, y, 6.6, dome, 1.7);
  if (gy > -.5) {
    double fx = x + gx * 2.6, fy = y + 1.6 + std::max(0.0, gy) * .4,
           w = 3.4 + 1.9 * std::max(0.0, gy);
    o += f("<ellipse cx='{}' cy='{}' rx='{}' ry='4.4' fill='{}'/>", fx, fy, w, skin);
    for (int s : {-1, 1})
      if (double e = std::cos(a - s * .5); e > .1 || std::fabs(gx) > .9)
        if (std::fabs(gx) < .9 || s * gx > 0)
          o += f("<ellipse cx='{}' cy='{}' rx='.9' ry='1.5' fill='#1a0c06'/>",
                 fx + s * 2.1 * std::max(.35, gy) + gx * .8, fy + .2);
  }
  o +=
      shape(f("M{} {}Q{} {} {} {}L{} {}Q{} {} {} {}Z", x - 6.8, y - 1, x + gx * 2, y - 3.4 + gy * 2,
              x + 6.8, y - 1, x + 6.4, y - 3.4, x + gx * 2, y - 6 + gy * 2, x - 6.4, y - 3.4),
            "#e2b657", 1.1);
  o += shape(f("M{} {}q{} -9 {} -2q{} 4 {} 7q{} -5 {} -5Z", x, y - 6, -gx * 4 - 2, -gx * 9 - 3,
               -gx * 2, -gx * 3, gx * 4, gx * 8 + 3),
             "#c2362a", 1.3);
  parts.push_back({D(m) + 1.2 + std::max(0.0, gy), o});
  // the banner stands behind the saddle and always shows its cloth
  V q{-5, 4, h}, t{-6, 4, h + 31};
  double bx = X(t), by = Y(t),
         wv = frame == 1   ? 1.4
              : frame == 2 ? -1.4
                           : 0,
         side = gx > .1 ? -1 : 1;
  S pole = f("M{} {}L{} {}", X(q), Y(q), bx, by);
  parts.push_back(
      {D(q) - 2 * gy,
       line(pole, INK, 3) + line(pole, "#d9a952", 1.3) +
           shape(f("M{} {}q{} {} {} 0l{} 6l{} 6q{} {} {} 0Z", bx, by + 1, side * 7, -2 - wv,
                   side * 14, -side * 3, side * 3, -side * 7, -2 + wv, -side * 14),
                 c, 1.5) +
           disc(bx + side * 5, by + 6.4, 2.2, "#f3dfae", .8) + disc(bx, by, 1.5, "#e2b657", 1)});
  std::stable_sort(parts.begin(), parts.end(),
                   [](const Part& l, const Part& r) { return l.depth < r.depth; });
  S all = "<ellipse cx='0' cy='0' rx='16' ry='8' fill='#1a0c06' opacity='.3'/>";
  for (auto& p : parts) all += p.svg;
  return svg(64, 64, "-34 -60 68 68", all);
}
}  // namespace people
