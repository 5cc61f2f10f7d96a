// The strokes that all maps are painted with: mountains, woods, rivers, ships.
#include "brush.h"

#include <algorithm>

namespace places {
string washes(const Rock& rock) {
  return "<defs>" +
         grad("pk", {{0, rock.top},
                     {.3, rock.middle},
                     {.6, rock.foot},
                     {.84, rock.paper},
                     {1, rock.paper + "00"}}) +
         grad("pl",
              {{0, rock.light + "d8"}, {.35, "#f3ecc0a8"}, {.75, "#f3dfae50"}, {1, "#f3dfae00"}}) +
         grad("pd", {{0, "#241c1cff"}, {.6, "#3c2c20b0"}, {1, "#3c2c2000"}}) +
         grad("hl", {{0, "#a9a968"}, {.7, "#cdbd84"}, {1, "#d8c48e00"}}) + "</defs>";
}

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
string peak(Pt p, double w, unsigned seed) {  // with one or two lesser ones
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
string wood(Pt p, double s, unsigned seed) {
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
string hillock(Pt p, double s) {
  string d = sized("M-1 0q.55 -.8 1 -.34q.5 -.3 1 .34", p.x, p.y, s);
  return shape(d + "Z", "url(#hl)") + stroke(d, "#4a3c24", 1.8, .6);
}
// Rivers widen on their way; all banks are drawn before all water, so that they flow into each
// other.
string waters(const std::vector<River>& rivers) {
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
string junk(double x, double y, double s) {
  return group(shape("M-46 -2Q-20 8 0 6T50 -10Q44 12 30 16H-28Q-42 12 -46 -2Z", "#7a4526", 2) +
                   stroke("M0 4V-62", ink::line, 4) +
                   shape("M2 -60Q30 -50 34 -12Q16 -8 2 -10Z", "#b8402c", 1.8) +
                   shape("M-3 -52Q-24 -42 -26 -12Q-12 -8 -3 -10Z", "#ead2a0", 1.8) +
                   stroke("M-58 22q14 -5 28 0t28 0t28 0t28 0", "#fff2d0", 2.4, .7),
               x, y, s);
}
}  // namespace places
