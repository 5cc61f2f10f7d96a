// Ink mountains, mist, clouds, trees, stones, water. Light comes from the left.
#include <algorithm>
#include "art.h"

namespace places {
string clump(const Discs& c, const string& colour, double line, double light) {
  Discs hi, low;
  string dark, pale;
  for (auto [x, y, r] : c) {
    hi.push_back({x - r * .22, y - r * .26, r * .62}),
        low.push_back({x - r * .06, y - r * .1, r * .86});
    int n = r < 9 ? 0 : int(4 + r * .16);
    for (int i = 0; i < n; i++) {  // scattered by the golden angle
      double a = i * 2.4 + x, q = r * .84 * std::sqrt((i + .5) / n),
             k = std::clamp(r * .13, 1.6, 6.), lx = x + std::cos(a) * q, ly = y + std::sin(a) * q;
      (std::cos(a) + std::sin(a) > .1 ? dark : pale) += "M" + num(lx - k) + " " + num(ly) + "q" +
                                                        num(k) + " " + num(k * 1.3) + " " +
                                                        num(k * 2) + " 0";
    }
  }
  double w = std::clamp(c[0][2] * .05, .8, 2.2);
  return shape(discs(c), mix(colour, "#1a1210", .4), line * 2, "paint-order=\"stroke\"") +
         shape(discs(c), mix(colour, "#1a1210", .34)) + shape(discs(low), colour) +
         shape(discs(hi), mix(colour, "#ffe9a0", light)) +
         (dark.empty() ? ""
                       : stroke(dark, mix(colour, "#14201a", .55), w, .5) +
                             stroke(pale, mix(colour, "#fff3b8", .6), w, .55));
}
string tree(Tree kind, double x, double y, double s, unsigned seed, double shade) {
  Rng r(seed + 11);
  double line = std::clamp(s * .014, .5, 1.5), lean = r.in(-.12, .12) * s;
  string o = s > 150 ? glow(x, y, s * .5, s * .06, "dark")
                     : shape(sized("M-.3 0q.35 -.1 .8 .02q-.4 .12 -.8 -.02Z", x, y, s), "#1a0c06",
                             0, "fill-opacity=\".25\"");
  auto trunk = [&](double w, double h, const string& c) {
    Pt t{x + lean, y - h};
    o += shape("M" + num(x - w) + " " + num(y) + "Q" + num(x - w * .2 - lean * .5) + " " +
                   num(y - h * .5) + " " + num(t.x - w * .4) + " " + num(t.y) + "L" +
                   num(t.x + w * .4) + " " + num(t.y) + "Q" + num(x + w * .9 - lean * .4) + " " +
                   num(y - h * .5) + " " + num(x + w * 1.2) + " " + num(y) + "Z",
               c, line);
    return t;
  };
  if (kind == Tree::bamboo) {
    string stems, leaves;
    for (int i = 0; i < 6; i++) {
      double bx = x + r.in(-.22, .22) * s, tx = bx + r.in(-.14, .2) * s,
             ty = y - r.in(.7, 1.05) * s;
      stems += "M" + num(bx) + " " + num(y) + "Q" + num(bx) + " " + num((y + ty) / 2) + " " +
               num(tx) + " " + num(ty);
      for (int k = 0; k < 9; k++) {
        double t = r.in(.35, 1), px = bx + (tx - bx) * t * t, py = y + (ty - y) * t,
               q = (k % 2 ? 1 : -1) * r.in(.1, .2) * s;
        leaves += "M" + num(px) + " " + num(py) + "q" + num(q * .5) + " " + num(-s * .05) + " " +
                  num(q) + " " + num(s * .06) + "q" + num(-q * .6) + " " + num(s * .01) + " " +
                  num(-q) + " " + num(-s * .06) + "Z";
      }
    }
    return o + stroke(stems, ink::line, s * .035 + line * 1.6) + stroke(stems, "#86a04c", s * .03) +
           shape(leaves, "#47703a", line * .6) +
           shape(leaves, "#9dbb5a", 0, "fill-opacity=\".35\" transform=\"translate(-1,-1)\"");
  }
  if (kind == Tree::pine) {
    Pt t = trunk(s * .045, s * .86, "#5b3a24");
    for (int i = 0; i < 4; i++) {  // flat clouds of needles, widest below
      double k = i / 3., cy = y - s * (.42 + .17 * i),
             cx = x + lean * (.5 + k * .5) + (i % 2 ? 1 : -1) * s * .1 * (1 - k),
             w = s * (.3 - .05 * i);
      Discs c;
      for (int j = -2; j <= 2; j++)
        c.push_back({cx + j * w * .46, cy + std::abs(j) * s * .018 + r.in(-.01, .01) * s,
                     w * (.36 - .06 * std::abs(j))});
      o += clump(c, mix("#2f5a45", "#5c7a4a", r.next() * .5), line);
    }
    (void)t;
    return o;
  }
  string colour = kind == Tree::blossom  ? "#e08a94"
                  : kind == Tree::autumn ? (r.next() < .5 ? "#c8722c" : "#d19a35")
                                         : mix("#4f7438", "#7d9144", r.next());
  colour = mix(colour, "#10241c", shade);
  Pt t = trunk(s * .05, s * .48, mix("#5b3a24", "#140c0a", shade));
  if (s > 150 &&
      kind !=
          Tree::willow) {  // a big crown is made of many clumps, the near ones lower and lighter
    std::vector<Pt> at;
    for (int i = 0; i < 15; i++) {
      double a = i * 2.4, q = s * .3 * std::sqrt((i + .3) / 15);
      at.push_back({t.x + std::cos(a) * q * 1.3, t.y - s * .16 + std::sin(a) * q});
    }
    std::sort(at.begin(), at.end(), [](Pt a, Pt b) { return a.y < b.y; });
    for (auto& p : at) {
      Discs c;
      for (int i = 0; i < 8; i++) {
        double a = i * M_PI / 4 + r.in(-.3, .3), q = s * .085;
        c.push_back(
            {p.x + std::cos(a) * q * 1.25, p.y + std::sin(a) * q * .7, s * r.in(.045, .065)});
      }
      c.push_back({p.x, p.y, s * .08});
      o += clump(c, mix(colour, r.next() < .5 ? "#16301f" : "#b3ac58", r.in(0, .16)), line * .8,
                 .22);
    }
    return o;
  }
  Discs c;
  int n = kind == Tree::willow ? 6 : 9;
  for (int i = 0; i < n; i++) {
    double a = i * 2.4, q = s * .26 * std::sqrt((i + .3) / n);
    c.push_back(
        {t.x + std::cos(a) * q * 1.25, t.y - s * .12 + std::sin(a) * q * .85, s * r.in(.12, .17)});
  }
  std::sort(c.begin(), c.end(), [](auto& a, auto& b) { return a[1] < b[1]; });
  if (kind != Tree::willow) return o + clump(c, colour, line, kind == Tree::blossom ? .5 : .28);
  string fall;
  for (int i = 0; i < 13; i++) {
    double px = t.x + (i - 6) * s * .07,
           py = t.y - s * .12 - std::sqrt(std::max(0., 1 - std::pow((i - 6) / 7., 2))) * s * .1;
    fall += "M" + num(px) + " " + num(py) + "q" + num((i - 6) * s * .022) + " " + num(s * .1) +
            " " + num((i - 6) * s * .014 + s * .02) + " " + num(s * r.in(.3, .46));
  }
  return o + clump(c, colour, line) + stroke(fall, ink::line, s * .05, .7) +
         stroke(fall, colour, s * .034) + stroke(fall, mix(colour, "#ffe9a0", .45), s * .012);
}

string mountains(const Range& g, unsigned seed) {
  Rng r(seed + 3);
  struct Peak {
    double x, h, left, right, p;
  };
  std::vector<Peak> peaks;
  auto add = [&](double x, double h, double w) {
    peaks.push_back({x, h * (1 - g.dip * std::exp(-std::pow((x - 640) / 300, 2))),
                     w * r.in(.7, 1.2), w * r.in(.7, 1.2), r.in(.95, 1.35)});
  };
  for (double x = g.x0 - g.width * .3; x < g.x1 + g.width * .4; x += g.width * r.in(.7, 1.25)) {
    double h = g.height * r.in(.5, 1), w = g.width * r.in(.75, 1.1);
    add(x, h, w);
    add(x + w * r.in(.25, .5), h * r.in(.55, .8), w * .6);  // shoulders
    add(x - w * r.in(.25, .5), h * r.in(.45, .75), w * .6);
  }
  std::vector<double> rough(512);
  for (auto& v : rough) v = r.in(-1, 1);
  auto wave = [&](double x) {
    double f = x + 5120;
    int i = int(f);
    f -= i;
    return rough[i & 511] * (1 - f) + rough[(i + 1) & 511] * f;
  };
  Line ridge;
  std::vector<int> owner;
  for (double x = g.x0; x <= g.x1 + .1; x += 4) {
    double best = 0;
    int who = -1;
    for (size_t i = 0; i < peaks.size(); i++) {
      auto& p = peaks[i];
      double t = std::abs(x - p.x) / (x < p.x ? p.left : p.right),
             h = t < 1 ? p.h * (1 - std::pow(t, p.p)) * (1 - .35 * t) : 0;
      if (h > best) best = h, who = int(i);
    }
    double k = g.jag * g.height * std::min(1., best / g.height * 2 + .1);
    ridge.push_back({x, g.base - best - k * (wave(x / 23) * .06 + wave(x / 9 + 90) * .03)});
    owner.push_back(who);
  }
  Line body = ridge;
  double foot = g.base + g.height * .12;
  body.push_back({g.x1, foot});
  body.push_back({g.x0, foot});
  string id = "m" + std::to_string(seed) + "_" + std::to_string(int(g.base)),
         dark = mix(g.top, "#0e0a10", .5);
  string o =
      "<defs>" +
      grad(id, {{0, g.top}, {.5, mix(g.top, g.foot, .45)}, {.82, g.foot}, {1, g.foot + "00"}}) +
      grad(id + "l", {{0, g.light + "d0"}, {.8, g.light + "10"}, {1, g.light + "00"}}) +
      grad(id + "d", {{0, dark + "e0"}, {.55, dark + "70"}, {.85, dark + "00"}}) + "</defs>" +
      shape(poly(body), "url(#" + id + ")");
  string cuts, lit;
  for (size_t i = 0; i < peaks.size() && g.jag > .35; i++) {
    int a = -1, b = -1, top = -1;
    for (int k = 0; k < int(ridge.size()); k++)
      if (owner[k] == int(i)) {
        if (a < 0) a = k;
        b = k;
        if (top < 0 || ridge[k].y < ridge[top].y) top = k;
      }
    if (top < 0 || b - a < 5) continue;
    Line face(ridge.begin() + a,
              ridge.begin() + top + 1);  // the lit left face, bounded by an uneven arris
    double x = ridge[top].x, y = ridge[top].y, h = g.base - y;
    while (y < g.base - h * .08) {
      double step = h * r.in(.05, .17);
      x += step * r.in(-.3, .62), y += step;
      face.push_back({x, std::min(y, g.base)});
    }
    lit += poly(face);
    for (int k = a + 1; k < b; k += 3 + r.pick(5)) {  // tapering brush strokes down the slope
      double q = k < top ? -1 : 1, len = r.in(.15, .5) * (g.base - ridge[k].y),
             sx = q * len * r.in(.1, .42), w = len * r.in(.02, .05);
      Pt s{ridge[k].x, ridge[k].y + len * .06}, e{s.x + sx, s.y + len};
      cuts += "M" + num(s.x) + " " + num(s.y) + "Q" + num(s.x + sx * .2 - w) + " " +
              num(s.y + len * .5) + " " + num(e.x) + " " + num(e.y) + "Q" +
              num(s.x + sx * .2 + w * 1.6) + " " + num(s.y + len * .45) + " " + num(s.x) + " " +
              num(s.y) + "Z";
    }
  }
  double w = std::clamp(g.height * .011, .8, 2.2);
  o +=
      shape(lit, "url(#" + id + "l)") + shape(cuts, "url(#" + id + "d)", 0, "fill-opacity=\".55\"");
  return o + "<path d=\"" + poly(ridge, false) + "\" fill=\"none\" stroke=\"url(#" + id +
         "d)\" stroke-width=\"" + num(w) + "\" stroke-linejoin=\"round\"/>";
}
string mist(double x, double y, double w, double h, double opacity, unsigned seed) {
  Rng r(seed + 77);
  string o;
  for (double k = 0; k < w; k += h * r.in(1.2, 2.4))
    o += glow(x + k, y + r.in(-.3, .3) * h, h * r.in(2, 4), h * r.in(.5, .9), "mist",
              opacity * r.in(.55, 1));
  return o;
}
string cloud(double x, double y, double w, unsigned seed, const string& fill,
             double opacity) {  // drifting layers with curled heads
  Rng r(seed + 5);
  string o;
  for (int i = 0; i < 3; i++) {
    double k = w * (i == 1 ? 1 : r.in(.5, .75)), cx = x + (i - 1) * w * r.in(.25, .45),
           cy = y + (i - 1) * w * .05, h = k * .1;
    string d = sized("M-.62 0", cx, cy, k);
    auto q = [&](double a, double b, double c, double e) {
      d += "Q" + num(cx + a * k) + " " + num(cy + b * h) + " " + num(cx + c * k) + " " +
           num(cy + e * h);
    };
    q(-.45, -.25, -.36, -.55);
    q(-.34, -1.5, -.2, -1.35);
    q(-.14, -2.6, .04, -2.2);
    q(.16, -2.5, .2, -1.5);
    q(.33, -1.7, .36, -.7);
    q(.5, -.3, .66, 0);
    q(0, .55, -.62, 0);
    o += shape(d + "Z", i == 1 ? fill : mix(fill, "#8a6a52", .18));
    o += stroke("M" + num(cx - k * .2) + " " + num(cy - h * 1.1) + "q" + num(k * .1) + " " +
                    num(-h * .9) + " " + num(k * .17) + " " + num(-h * .1) + "q" + num(-k * .01) +
                    " " + num(h * .5) + " " + num(-k * .07) + " " + num(h * .2),
                mix(fill, "#8a6a52", .35), std::max(1., w * .007), .7);
  }
  return "<g opacity=\"" + num(opacity) + "\">" + o + "</g>";
}
string rocks(double x, double y, double s, unsigned seed, const string& colour) {
  Rng r(seed + 31);
  string o = glow(x + s * .15, y, s * .8, s * .18, "dark", .6);
  for (int i = 0; i < 3; i++) {
    double cx = x + (i - 1) * s * .34 + r.in(-.06, .06) * s,
           h = s * r.in(.3, .62) * (i == 1 ? 1.25 : .8), w = s * r.in(.2, .3),
           cy = y + (i == 1 ? -s * .05 : 0);
    Pt a{cx - w, cy}, b{cx - w * .75, cy - h * .6}, c{cx - w * .1, cy - h},
        e{cx + w * .65, cy - h * .7}, f{cx + w, cy}, m{cx + w * .12, cy - h * .5};
    o += shape(poly({a, b, c, e, f, {cx, cy + s * .05}}), mix(colour, "#241a18", .3),
               std::clamp(s * .02, .7, 1.7)) +
         shape(poly({a, b, c, m, {cx, cy + s * .05}}), colour) +
         shape(poly({b, c, e, m}), mix(colour, "#fff0c8", .42));
  }
  return o;
}
string grassTufts(double x0, double y0, double x1, double y1, int n, const string& colour,
                  unsigned seed) {
  Rng r(seed + 9);
  string d, e;
  for (int i = 0; i < n; i++) {
    double t = r.next(), x = r.in(x0, x1), y = y0 + (y1 - y0) * t, s = 3 + 8 * t * (y1 - y0) / 300;
    for (int k = -2; k <= 2; k++)
      (k < 0 ? e : d) += "M" + num(x + k * s * .2) + " " + num(y) + "q" + num(k * s * .1) + " " +
                         num(-s * .6) + " " + num(k * s * .45) + " " +
                         num(-s * (1.1 - .15 * std::abs(k)));
  }
  return stroke(d, colour, 1.5, .7) + stroke(e, mix(colour, "#ffe9a0", .45), 1.5, .7);
}
string ripples(double x0, double y0, double x1, double y1, int n, unsigned seed) {
  Rng r(seed + 21);
  string a, b;
  for (int i = 0; i < n; i++) {
    double t = r.next(), x = r.in(x0, x1), y = y0 + (y1 - y0) * t,
           w = (14 + 60 * r.next()) * (.4 + t);
    (i % 2 ? a : b) += "M" + num(x) + " " + num(y) + "q" + num(w * .25) + " " + num(-2 - 2 * t) +
                       " " + num(w * .5) + " 0t" + num(w * .5) + " 0";
  }
  return stroke(a, "#fff2d0", 1.8, .5) + stroke(b, "#14262e", 1.6, .28);
}
}  // namespace places
