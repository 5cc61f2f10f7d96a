// Houses from boxes, walls and curved roofs in a parallel projection, lit from the left.
#include <algorithm>
#include "art.h"

namespace places {
View iso(double x, double y, double s) { return {x, y, s}; }
View front(double x, double y, double s, double skew) { return {x, y, s, 1, 0, skew, .3, 1}; }

Style style(int level, const string& tile) {
  static const Style all[3] = {
      {"#a8874c", "#6f5128", "#c7a477", "#63401f", "#8a6236", "#9d8f76", "#4a2c16", 1},
      {"#56707f", "#38505e", "#ecdab4", "#7c2f20", "#b8803c", "#b5a88f", "#5a3318", 2},
      {"#2c7d78", "#e3b04b", "#b73a28", "#6d1811", "#f0c45c", "#d6c8aa", "#ffcf70", 3}};
  Style s = all[std::clamp(level, 1, 3) - 1];
  if (!tile.empty()) s.tile = tile;
  return s;
}
void quad(string& o, const View& v, V3 a, V3 b, V3 c, V3 d, const string& fill, double width) {
  o += shape(poly({v.at(a), v.at(b), v.at(c), v.at(d)}), fill, width * std::min(1., v.s + .25));
}
void box(string& o, const View& v, V3 p, V3 q, const string& colour, double width) {
  double x = p.x + q.x, y = p.y + q.y, z = p.z + q.z;
  quad(o, v, {p.x, p.y, z}, {x, p.y, z}, {x, y, z}, {p.x, y, z}, mix(colour, "#fff3d0", .3), width);
  if (std::abs(v.bx) > .01)
    quad(o, v, {x, y, p.z}, {x, p.y, p.z}, {x, p.y, z}, {x, y, z}, mix(colour, "#24120d", .42),
         width);
  quad(o, v, {p.x, y, p.z}, {x, y, p.z}, {x, y, z}, {p.x, y, z}, colour, width);
}
void shadow(string& o, const View& v, V3 c, double w, double d) {
  Line l;
  for (auto [x, y] : {Pt{-.5, -.5}, {.56, -.56}, {.64, .3}, {.54, .55}, {-.5, .55}})
    l.push_back(v.at({c.x + x * w, c.y + y * d, c.z}));
  o += shape(curve(l), "#1a0c06", 0, "fill-opacity=\".28\"");
}

void roof(string& o, const View& v, V3 c, const Roof& r, const Style& s) {
  double lw = 1.5 * std::min(1., v.s + .25), g = std::max(r.gable, .001);
  auto halfX = [&](double t) { return r.ex - std::min(t, g) / g * (r.ex - r.rx); };
  auto z = [&](double t, double u) {
    return r.h * (.5 * t + .5 * t * t) + r.lift * std::pow(std::abs(u), 4) * std::pow(1 - t, 3);
  };
  // a point of the front (side 0) or right (side 1) slope: u along the eave, t up to the ridge
  auto at = [&](int side, double u, double t, double sign = 1) {
    double x = halfX(t), y = r.ey * (1 - t);
    return v.at(side ? V3{c.x + sign * x, c.y + u * y, c.z + z(t, u)}
                     : V3{c.x + u * x, c.y + sign * y, c.z + z(t, u)});
  };
  auto slope = [&](int side, double top, double sign, const string& fill, bool ribs) {
    Line l, eave;
    for (int i = -8; i <= 8; i++) l.push_back(at(side, i / 8., 0, sign));
    eave = l;
    for (int i = 1; i <= 8; i++) l.push_back(at(side, 1, top * i / 8, sign));
    for (int i = 8; i >= 1; i--) l.push_back(at(side, -1, top * i / 8, sign));
    if (ribs) {  // thickness of the eave with its painted rafters
      Line t = eave;
      for (int i = int(eave.size()) - 1; i >= 0; i--) t.push_back({eave[i].x, eave[i].y + 5 * v.s});
      o += shape(poly(t),
                 s.level == 1 ? mix(fill, "#3c2210", .5) : mix(s.post, "#1a0c06", side ? .5 : .2),
                 lw);
    }
    string d = poly(l);
    o += shape(d, fill, lw);
    if (!ribs) return;
    o += shape(d, "url(#fall)");
    double half = side ? r.ey : r.ex, step = (s.level == 1 ? 5 : 7.5) / std::min(1., v.s + .15);
    int n = std::max(3, int(half / step));
    string lines, lights;
    for (int i = -n + 1; i < n; i++) {
      double q = half * i / n;
      Line rib;
      for (int k = 0; k <= 5; k++) {
        double lim = side                  ? std::min(top, 1 - std::abs(q) / r.ey)
                     : std::abs(q) <= r.rx ? 1
                                           : g * (r.ex - std::abs(q)) / (r.ex - r.rx);
        double t = std::min(lim, top) * k / 5, w = side ? r.ey * (1 - t) : halfX(t);
        rib.push_back(at(side, w > 0 ? std::clamp(q / w, -1., 1.) : 0, t, sign));
      }
      lines += poly(rib, false);
      for (auto& p : rib) p.x -= 1.3 * v.s;
      lights += poly(rib, false);
    }
    o += stroke(lines, mix(s.tile, "#150b08", .65), 1.5 * v.s, .7) +
         stroke(lights, "#fff0c8", .9 * v.s, side ? .12 : .3);
    if (s.level > 1) {  // round tile ends
      std::vector<std::array<double, 3>> ends;
      for (int i = -n; i <= n; i++) {
        Pt p = at(side, double(i) / n, 0, sign);
        ends.push_back({p.x, p.y + 1.5 * v.s, 2.1 * v.s});
      }
      o += shape(discs(ends), side           ? mix(s.ridge, "#24120d", .4)
                              : s.level == 3 ? s.ridge
                                             : mix(s.tile, "#ffffff", .25));
    }
  };
  string side = mix(s.tile, "#140c14", .42), lit = mix(s.tile, "#ffdf9a", .1);
  bool turned = std::abs(v.bx) > .01;
  if (turned) slope(0, 1, -1, side, false), slope(1, g, -1, lit, false), slope(1, g, 1, side, true);
  if (turned && g < .99) {  // the gable triangle over the side slope
    Line l;
    for (double u : {1., -1.})
      l.push_back(v.at({c.x + r.rx, c.y + u * r.ey * (1 - g), c.z + z(g, 1)}));
    l.push_back(v.at({c.x + r.rx, c.y, c.z + r.h}));
    o += shape(poly(l), mix(s.level == 1 ? s.wall : s.post, "#24120d", .25), lw);
    if (s.level == 3) o += stroke(poly({l[0], l[2], l[1]}, false), s.trim, 2.2 * v.s);
  }
  slope(0, 1, 1, lit, true);
  // ridges: dark line, colour, light
  string ridges;
  for (double u : {-1., 1.}) {
    Line l;
    for (int i = 0; i <= 8; i++) l.push_back(at(0, u, i / 8.));
    ridges += poly(l, false);
  }
  if (g > .01 && std::abs(v.bx) > .2) {
    Line l;
    for (int i = 0; i <= 6; i++) l.push_back(at(1, -1, g * i / 6));
    ridges += poly(l, false);
  }
  double w = (s.level == 1 ? 2.6 : 3.4) * v.s;
  Pt a = v.at({c.x - r.rx, c.y, c.z + r.h + 1}), b = v.at({c.x + r.rx, c.y, c.z + r.h + 1});
  string top = poly({a, b}, false);
  if (s.level > 1 && r.rx > 8) {  // curled ridge ends
    double k = (2.4 + 1.3 * s.level) * v.s;
    auto end = [&](Pt p, double q) {
      return "M" + num(p.x) + " " + num(p.y) + "q" + num(q * k) + " " + num(-k * .1) + " " +
             num(q * k * .7) + " " + num(-k * 1.25) + "q" + num(-q * k * .5) + " " + num(-k * .2) +
             " " + num(-q * k * .7) + " " + num(k * .3);
    };
    top += end(a, -1) + end(b, 1);
  }
  o += stroke(ridges, ink::line, w + 2 * lw) + stroke(ridges, s.ridge, w);
  o += stroke(top, ink::line, w * 1.5 + 2 * lw) + stroke(top, s.ridge, w * 1.5) +
       stroke(poly({{a.x, a.y - w * .35}, {b.x, b.y - w * .35}}, false), "#fff3d0", w * .35, .6);
  if (r.rx <= 8 && s.level > 1) {  // finial of a pointed roof
    Pt t = v.at({c.x, c.y, c.z + r.h + 4});
    o += shape(discs({{t.x, t.y, 4.2 * v.s}, {t.x, t.y - 6 * v.s, 2.8 * v.s}}),
               s.level == 3 ? "#ffd870" : s.ridge, lw);
  }
}

// One wall from a to b: posts, lattice windows, a door in the middle, a painted beam and the shade
// of the eave.
static void wall(string& o, const View& v, V3 a, V3 b, double h, const Style& s, int bays, bool lit,
                 bool door) {
  auto at = [&](double u, double t) {
    return v.at({a.x + (b.x - a.x) * u, a.y + (b.y - a.y) * u, a.z + t * h});
  };
  auto part = [&](double u0, double u1, double t0, double t1, const string& fill, double w = 0) {
    o += shape(poly({at(u0, t0), at(u1, t0), at(u1, t1), at(u0, t1)}),
               lit ? fill : mix(fill, "#1c0e12", .4), w);
  };
  double lw = std::min(1., v.s + .2), u = 1. / bays,
         p = std::min(.12 * u, 3.2 / std::hypot(b.x - a.x, b.y - a.y));
  part(0, 1, 0, 1, s.wall, 1.5 * lw);
  part(0, 1, 0, .2, mix(s.wall, s.stone, .6));
  for (int i = 0; i < bays; i++) {
    bool open = door && i == bays / 2;
    double l = i * u + u * .17, r = (i + 1) * u - u * .17;
    if (open) {
      part(l - u * .06, r + u * .06, 0, .76, s.trim, lw);
      part(l, r, 0, .72, "#2a120c", lw * .8);
      if (s.level > 1)
        part(l, l + (r - l) * .3, 0, .72, s.post, lw * .7),
            part(r - (r - l) * .3, r, 0, .72, s.post, lw * .7);
      continue;
    }
    part(l, r, .3, .74, s.level == 3 ? "#ffd27a" : s.window, lw * .8);
    string d;
    for (double k : {.25, .5, .75})
      d += poly({at(l + (r - l) * k, .3), at(l + (r - l) * k, .74)}, false);
    for (double k : {.42, .6}) d += poly({at(l, k), at(r, k)}, false);
    o += stroke(d, s.level == 3 ? s.post : mix(s.wall, s.post, .4), 1.1 * v.s);
  }
  for (int i = 0; i <= bays; i++)
    part(std::max(0., i * u - p), std::min(1., i * u + p), 0, 1, s.post, lw * .8);
  part(0, 1, .84, 1, s.level == 3 ? "#1f5f72" : s.trim, lw * .8);
  if (s.level == 3) {
    string d;
    for (int i = 0; i < bays * 3; i++)
      d += poly({at((i + .25) / bays / 3, .92), at((i + .75) / bays / 3, .92)}, false);
    o += stroke(d, s.trim, 2.4 * v.s);
  }
  o += shape(poly({at(0, .66), at(1, .66), at(1, 1), at(0, 1)}), "#1a0c06", 0,
             "fill-opacity=\".3\"");
}
void hall(string& o, const View& v, V3 c, const Hall& h, const Style& s) {
  double w = h.w, d = h.d, z = c.z,
         tall = h.h * (v.bx < -.2 ? 1.32 : 1);  // seen from above the eaves hide some wall
  for (int i = 0; i < h.storeys; i++) {
    bool last = i + 1 == h.storeys;
    if (std::abs(v.bx) > .01)
      wall(o, v, {c.x + w / 2, c.y + d / 2, z}, {c.x + w / 2, c.y - d / 2, z}, tall, s,
           std::max(1, int(h.bays * d / w + .3)), false, false);
    wall(o, v, {c.x - w / 2, c.y + d / 2, z}, {c.x + w / 2, c.y + d / 2, z}, tall, s, h.bays, true,
         i == 0);
    double over = h.over * (last ? 1 : .9), ex = w / 2 + over, ey = d / 2 + over,
           rise = last ? h.roof : h.roof * .8;
    z += tall - 2;
    double rx = last ? (h.gable > .99 ? std::max(2., ex - ey) : ex * (h.gable < .01 ? 1 : .74))
                     : std::max(2., ex - ey);
    roof(o, v, {c.x, c.y, z}, {ex, ey, rise, rx, last ? h.gable : 1, h.lift}, s);
    double nw = w * .74, nd = std::max(d - (w - nw), d * .5), t = 1 - nd / 2 / ey;
    z += rise * (.5 * t + .5 * t * t) - 1;
    w = nw, d = nd, tall *= .86;
  }
}
void terrace(string& o, const View& v, V3 c, double w, double d, double h, const Style& s,
             double stairs) {
  box(o, v, {c.x - w / 2, c.y - d / 2, c.z}, {w, d, h}, s.stone);
  auto joints = [&](V3 a, V3 b) {
    string l = poly({v.at({a.x, a.y, c.z + h * .5}), v.at({b.x, b.y, c.z + h * .5})}, false);
    int n = std::max(2, int(std::hypot(b.x - a.x, b.y - a.y) / 16));
    for (int i = 1; i < n; i++) {
      double u = double(i) / n, z = i % 2 ? 0 : h * .5;
      l += poly({v.at({a.x + (b.x - a.x) * u, a.y + (b.y - a.y) * u, c.z + z}),
                 v.at({a.x + (b.x - a.x) * u, a.y + (b.y - a.y) * u, c.z + z + h * .5})},
                false);
    }
    o += stroke(l, "#3c2414", .9 * v.s, .45);
  };
  joints({c.x - w / 2, c.y + d / 2, 0}, {c.x + w / 2, c.y + d / 2, 0});
  if (v.bx) joints({c.x + w / 2, c.y + d / 2, 0}, {c.x + w / 2, c.y - d / 2, 0});
  int n = std::max(2, int(h / 4));
  for (int i = 0; stairs > 0 && i < n; i++)
    box(o, v, {c.x - stairs / 2, c.y + d / 2 + i * 4., c.z}, {stairs, 4, h * (n - i) / (n + 1)},
        mix(s.stone, "#fff6dc", .25), .8);
}
void rampart(string& o, const View& v, V3 p, V3 q, const string& stone) {
  box(o, v, p, q, stone);
  Rng r{unsigned(q.x * 3 + q.y)};
  string d;
  for (int k = 1; k < q.z / 9; k++)  // a few courses of brick, not all
    for (double x = r.in(2, 20); x < q.x - 8; x += r.in(16, 46))
      d += poly({v.at({p.x + x, p.y + q.y, p.z + k * 9.}),
                 v.at({p.x + std::min(q.x, x + r.in(6, 14)), p.y + q.y, p.z + k * 9.})},
                false);
  for (int k = 1; v.bx && k < q.z / 9; k++)
    for (double y = r.in(2, 20); y < q.y - 8; y += r.in(16, 46))
      d += poly({v.at({p.x + q.x, p.y + y, p.z + k * 9.}),
                 v.at({p.x + q.x, p.y + std::min(q.y, y + r.in(6, 14)), p.z + k * 9.})},
                false);
  o += stroke(d, "#3c2414", 1.2 * v.s, .45);
  double z = p.z + q.z;
  if (v.bx)
    for (double y = p.y; y + 7 <= p.y + q.y + 1; y += 13)
      box(o, v, {p.x + q.x - 4, y, z}, {4, 7, 7}, stone, 1);
  for (double x = p.x; x + 7 <= p.x + q.x + 1; x += 13)
    box(o, v, {x, p.y + q.y - 4, z}, {7, 4, 7}, stone, 1);
}
void gate(string& o, const View& v, V3 c, double w, double d, double h, const Style& s,
          int storeys) {
  rampart(o, v, {c.x - w / 2, c.y - d / 2, c.z}, {w, d, h}, s.stone);
  auto arch = [&](double r, double top, const string& fill, double lw) {
    Line l{v.at({c.x - r, c.y + d / 2, c.z})};
    for (int i = 0; i <= 12; i++)
      l.push_back(v.at({c.x - r * std::cos(i * M_PI / 12), c.y + d / 2,
                        c.z + top - r + r * std::sin(i * M_PI / 12)}));
    l.push_back(v.at({c.x + r, c.y + d / 2, c.z}));
    o += shape(poly(l), fill, lw * std::min(1., v.s + .2));
  };
  double r = std::min(w * .17, h * .36);
  arch(r + 4, h * .78 + 4, mix(s.stone, "#fff3d0", .35), 1.4);
  arch(r, h * .78, "#1c0e0b", 1.4);
  arch(r * .86, h * .74, s.level == 1 ? "#5a3a1e" : "#7c1d14", 0);
  std::vector<std::array<double, 3>> studs;
  for (int i = -3; i <= 3; i++)
    for (int k = 1; k < 5; k++)
      if (i) {
        Pt p = v.at({c.x + i * r * .24, c.y + d / 2, c.z + k * h * .12});
        studs.push_back({p.x, p.y, std::max(.8, r * .055) * v.s});
      }
  o += shape(discs(studs), s.trim) +
       stroke(poly({v.at({c.x, c.y + d / 2, c.z}), v.at({c.x, c.y + d / 2, c.z + h * .73})}, false),
              ink::line, 1.6 * v.s);
  if (storeys)
    hall(o, v, {c.x, c.y, c.z + h},
         {w * .78, d * .66, h * .42, h * .42, storeys, std::max(3, int(w / 34)), .5, 8, 13}, s);
}
}  // namespace places
