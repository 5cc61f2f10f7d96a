// The login picture, and a plain by day and a camp by night, 1280x800, in layers from far to near.
#include <algorithm>
#include "art.h"

namespace places {
constexpr double W = 1280, H = 800;
static string sky(const string& id, const std::vector<std::pair<double, string>>& stops,
                  double bottom) {
  return "<defs>" + grad(id, stops) + "</defs><rect width=\"1280\" height=\"" + num(bottom) +
         "\" fill=\"url(#" + id + ")\"/>";
}
static string birds(double x, double y, double s, int n, unsigned seed, const string& c) {
  Rng r(seed);
  string d;
  for (int i = 0; i < n; i++) {
    double bx = x + i * s * r.in(1.4, 2.4),
           by = y + r.in(-1, 1) * s * 1.2 + std::abs(i - n / 2) * s * .5, k = s * r.in(.6, 1);
    d += sized("M-1 -.3q.6 -.4 1 .35q.5 -.75 1.1 -.45q-.7 .05 -1.05 .75q-.4 -.6 -1.05 -.65Z", bx,
               by, k);
  }
  return shape(d, c);
}
// The calm ground the troops stand on: colour, broad soft patches, a few tufts and stones near the
// edges.
static string field(const string& id, double y, const string& far, const string& mid,
                    const string& near, unsigned seed, bool tufts = true) {
  Rng r(seed);
  Line l;
  for (double x = 0; x <= W; x += 80) l.push_back({x, y + r.in(-5, 5)});
  l.push_back({W, H});
  l.push_back({0, H});
  string o = "<defs>" + grad(id, {{0, far}, {.3, mid}, {1, near}}) + "</defs>" +
             shape(poly(l), "url(#" + id + ")");
  for (int i = 0; i < 16; i++) {
    double t = i / 16., cy = y + 16 + (H - y) * t, w = 130 + 260 * t;
    o += glow(r.in(0, W), cy, w * r.in(.8, 1.5), 14 + 46 * t, i % 2 ? "warm" : "dark",
              .13 + .08 * r.next());
  }
  std::vector<std::array<double, 3>> stones, lights;
  for (int i = 0; i < 70; i++) {
    double t = r.next(), x = r.in(0, W), k = 1 + 2.6 * t;
    stones.push_back({x, y + 14 + (H - y) * t, k});
    lights.push_back({x - k * .3, y + 13.4 + (H - y) * t, k * .5});
  }
  o += shape(discs(stones), mix(near, "#1c1410", .3), 0, "fill-opacity=\".55\"") +
       shape(discs(lights), mix(far, "#ffffff", .3), 0, "fill-opacity=\".6\"");
  if (tufts)
    o += grassTufts(0, y + 12, W, H, 130, mix(mid, "#1c2410", .35), seed) +
         grassTufts(0, H - 130, 240, H, 40, mix(near, "#1c2410", .4), seed + 1) +
         grassTufts(W - 240, H - 130, W, H, 40, mix(near, "#1c2410", .4), seed + 2);
  return o;
}
static string hills(double y, double h, const string& colour,
                    unsigned seed) {  // smooth downs with a lit crest
  Rng r(seed + 50);
  Line l{{-80, y}};
  for (double x = 0; x <= W + 160; x += r.in(90, 190)) l.push_back({x, y - h * r.in(0, 1)});
  string crest = curve(l, false), id = "h" + std::to_string(seed);
  return "<defs>" +
         grad(id,
              {{0, mix(colour, "#fff0b8", .22)}, {.5, colour}, {1, mix(colour, "#f3dfb0", .45)}}) +
         "</defs>" +
         shape(crest + "L1440 " + num(y + h) + "L-80 " + num(y + h) + "Z", "url(#" + id + ")") +
         stroke(crest, mix(colour, "#1c2418", .5), 1.6, .6);
}
static string track(double x, double w, double y, double left,
                    double right) {  // a pale, worn way towards the viewer
  string o;
  for (int i = 0; i < 9; i++) {
    double t = i / 8., k = t * t;
    o += glow(x + ((left + right) / 2 - x) * k, y + 8 + (H - y) * k,
              (w + (right - left - w) * k) * .6, 10 + 90 * k, "mist", .2);
  }
  return o;
}
static string vignette(double k = 1) {
  return "<defs>" +
         grad("vt", {{0, "#120a0a44"}, {.16, "#120a0a00"}, {.82, "#120a0a00"}, {1, "#120a0a88"}}) +
         grad("vs", {{0, "#120a0a48"}, {.14, "#120a0a00"}, {.86, "#120a0a00"}, {1, "#120a0a48"}},
              true) +
         "</defs><g opacity=\"" + num(k) +
         "\"><rect width=\"1280\" height=\"800\" fill=\"url(#vt)\"/><rect width=\"1280\" "
         "height=\"800\" fill=\"url(#vs)\"/></g>";
}
// A pine bough reaching in from the corner, nearly black.
static string bough(double x, double y, double dir, unsigned seed) {
  Rng r(seed);
  string wood = "M" + num(x) + " " + num(y) + "q" + num(dir * 130) + " 46 " + num(dir * 240) +
                " 22t" + num(dir * 150) + " 34M" + num(x + dir * 110) + " " + num(y + 30) + "q" +
                num(dir * 60) + " 50 " + num(dir * 130) + " 62";
  string o = stroke(wood, "#1c1210", 13) + stroke(wood, "#4a2f22", 4, .6), needles, light;
  for (auto [px, py, n] : std::vector<std::array<double, 3>>{{70, 10, 64},
                                                             {165, 40, 80},
                                                             {255, 14, 78},
                                                             {345, 30, 64},
                                                             {405, 58, 46},
                                                             {240, 94, 52},
                                                             {120, 74, 44}})
    for (int i = 0; i < 26; i++) {
      double a = M_PI * (1.02 + i / 26. * .96), q = n * r.in(.7, 1);
      (i % 4 ? needles : light) += "M" + num(x + dir * px) + " " + num(y + py) + "l" +
                                   num(std::cos(a) * q) + " " + num(std::sin(a) * q * .5 + 6);
    }
  return o + stroke(needles, "#15211c", 3.4) + stroke(light, "#3f5a44", 2.6);
}

string login() {
  string o = sky("sky",
                 {{0, "#1f3054"},
                  {.2, "#54487a"},
                  {.4, "#c4625a"},
                  {.54, "#f3a25c"},
                  {.68, "#ffdf9a"},
                  {1, "#caa070"}},
                 800);
  o += glow(330, 360, 760, 300, "fire", .55) + glow(330, 320, 400, 270, "warm", .8) +
       glow(330, 300, 180, 180, "white", .85) + shape(discs({{330, 300, 70}}), "#fff3d0");
  for (auto [x, y, w] : std::vector<std::array<double, 3>>{
           {1010, 150, 260}, {1180, 232, 180}, {150, 214, 220}, {640, 96, 190}})
    o += cloud(x, y, w, unsigned(x), y > 200 ? "#ffd9a0" : "#d99a80", .6);
  o += mountains({0, W, 500, 290, 170, "#7f7390", "#fbd69c", "#ffdca6", .7, .35}, 5) +
       mist(0, 470, W, 50, .8, 1);
  o += mountains({0, W, 550, 350, 230, "#3f506c", "#f0bf88", "#ffbe80", .9, .75}, 12) +
       mist(0, 530, W, 56, .85, 2);
  o += "<g opacity=\".1\">" +
       shape("M330 300L-60 620L120 640ZM330 300L250 640L400 640ZM330 300L620 620L800 560Z",
             "#fff0c0") +
       "</g>";
  hall(o, front(203, 338, .42), {0, 0, 0}, {50, 50, 30, 26, 5, 3, 1, 9, 14},
       style(2, "#4a4258"));  // a pagoda on the height
  o += birds(520, 200, 12, 9, 4, "#3a2c38");
  o += mountains({0, 470, 610, 330, 230, "#1f4450", "#d9a070", "#f0a060", 1}, 24) +
       mountains({850, W, 610, 390, 240, "#1b3c4a", "#d9a070", "#e89458", 1}, 36) +
       mist(0, 600, W, 60, .95, 3);
  Style far = style(2, "#6b5a5c"), s = style(3, "#2b5560");
  s.stone = "#a08468";
  far.wall = "#d0a078";
  far.ridge = "#4a3c40";
  for (auto [x, y, k, n] : std::vector<std::array<double, 4>>{
           {60, 600, .8, 2}, {330, 606, .8, 1}, {950, 606, .8, 1}, {1220, 600, .8, 3}})
    hall(o, front(x, y, k), {0, 0, 0}, {96, 40, 34, 30, int(n), 5, .5, 9, 15}, far);
  o += mist(0, 600, W, 40, .9, 6);
  // the wall with its corner towers, then the gate
  View v = front(640, 684, 1);
  o += troops(-6, W, 608, 17, "#8a3226", 3);
  rampart(o, v, {-700, -20, 0}, {1400, 40, 84}, "#94785f");
  o += "<rect y=\"598\" width=\"1280\" height=\"94\" fill=\"url(#fall)\"/>";
  for (double x : {-450., 450.}) {
    rampart(o, v, {x - 84, -20, 0}, {168, 54, 112}, "#a88a6c");
    hall(o, v, {x, 2, 112}, {124, 36, 38, 40, 2, 5, .5, 12, 20}, s);
  }
  View g = front(640, 704, 1.42);
  gate(o, g, {0, 0, 0}, 330, 70, 122, s, 2);
  o += glow(640, 690, 120, 60, "fire", .5);
  for (double x : {-112., -84., 84., 112.}) {
    Pt p = g.at({x, 40, 112});
    o += lantern(p.x, p.y, 17);
  }
  {
    Pt p = g.at({0, 36, 128});
    o += shape("M" + num(p.x - 62) + " " + num(p.y - 21) + "h124v42h-124Z", "url(#gold)", 2) +
         shape("M" + num(p.x - 56) + " " + num(p.y - 15) + "h112v30h-112Z", "#20323c", 1.4) +
         text("天 下", p.x, p.y + 10, 28, "#ffe377");
  }
  // the road to the gate
  o += field("road", 704, "#b58a5c", "#8a6444", "#3c2820", 8, false);
  o += shape("M560 704L720 704L1010 800L270 800Z", "#d8b07c", 0, "fill-opacity=\".8\"");
  string joints;
  for (double y : {710., 719., 732., 751., 776.}) {
    double t = (y - 704) / 96;
    joints += poly({{560 - 290 * t, y}, {720 + 290 * t, y}}, false);
  }
  for (int i = 1; i < 7; i++)
    joints += poly({{560 + 160. / 7 * i, 704}, {270 + 740. / 7 * i, 800}}, false);
  o += stroke(joints, "#5a3f26", 1.6, .45);
  for (double d : {-1., 1.}) {
    for (auto [x, y, h] : std::vector<std::array<double, 3>>{{150, 716, 190}, {262, 744, 270}})
      o += banner(640 + d * x - (d < 0 ? h * .26 : 0), y, h, "#a33326", "");
    o += fire(640 + d * 196, 728, 24);
    for (int i = 0; i < 4; i++) {
      double t = i / 3., y = 716 + 76 * t * t;
      o += guard(640 + d * (122 + 250 * t * t + 20 * t), y, 34 + 44 * t * t + 8 * t,
                 i % 2 ? "#7a2a22" : "#8a3226");
    }
    o += banner(640 + d * 470 - (d < 0 ? 100 : 0), 812, 390, "#8f2418", "汉");
  }
  o += mist(-60, 730, 260, 30, .4, 9) + mist(1080, 730, 260, 30, .4, 10) + bough(-30, 26, 1, 3) +
       bough(1310, -10, -1, 5);
  Rng r(77);
  string petals, pale;
  for (int i = 0; i < 60; i++) {
    double x = r.in(0, W), y = r.in(120, 790), k = r.in(2.5, 6);
    (i % 3 ? petals : pale) += sized("M0 0q1 -1 1.9 .2q-.6 1 -1.9 -.2Z", x, y, k);
  }
  return o + shape(petals, "#e88a84", 0, "fill-opacity=\".85\"") +
         shape(pale, "#ffd9cc", 0, "fill-opacity=\".9\"") + vignette(.8);
}

string battle(Ground g) {
  string o;
  Rng r{unsigned(g) + 40};
  auto row = [&](Tree t, double x0, double x1, double y, double size, double step, unsigned seed) {
    for (double x = x0; x < x1; x += step * r.in(.6, 1.4))
      o += tree(t, x, y + r.in(-6, 6), size * r.in(.75, 1.2), seed + unsigned(x));
  };
  switch (g) {
    case Ground::plain:
      o = sky("s0", {{0, "#3c7f92"}, {.5, "#a9cdbf"}, {.85, "#fbe6b4"}, {1, "#f3d39a"}}, 420) +
          glow(300, 290, 560, 260, "warm", .8) + glow(300, 280, 110, 110, "white", .9);
      for (double x : {180., 560., 900., 1130.})
        o += cloud(x, 90 + std::fmod(x, 90), 170 + std::fmod(x, 130), unsigned(x), "#fff3d6", .9);
      o += mountains({0, W, 360, 190, 190, "#3f7f86", "#f0dcaa", "#e9efc4", .7, .4}, 3) +
           mist(0, 350, W, 30, .8, 1) + hills(376, 44, "#8fa868", 7) + hills(396, 34, "#a3ab5c", 8);
      for (auto [x, y, k] : std::vector<std::array<double, 3>>{
               {880, 392, .42}, {930, 396, .5}, {990, 392, .42}, {1050, 398, .5}})
        hall(o, front(x, y, k, -.2), {0, 0, 0}, {70, 40, 34, 34, x == 990 ? 2 : 1, 3, .5, 7, 13},
             style(2));
      row(Tree::broad, 10, 330, 408, 62, 34, 1);
      row(Tree::broad, 1080, 1290, 410, 66, 36, 2);
      row(Tree::broad, 380, 860, 398, 28, 50, 5);
      o += troops(60, 330, 404, 13, "#8f3a2a", 5) + troops(560, 800, 402, 12, "#3a5c86", 6);
      o += field("f0", 402, "#cfc270", "#a9a656", "#6f7a3c", 1) + track(820, 36, 404, 120, 560);
      break;
    default:
      o = sky("s5", {{0, "#0e1a2c"}, {.6, "#2c4560"}, {1, "#6b7486"}}, 440) +
          glow(930, 120, 260, 220, "white", .4) + shape(discs({{930, 118, 40}}), "#fbf0cf") +
          shape(discs({{918, 108, 8}, {942, 128, 6}}), "#e3d3a8");
      {
        std::vector<std::array<double, 3>> stars;
        for (int i = 0; i < 110; i++) stars.push_back({r.in(0, W), r.in(0, 270), r.in(.5, 1.6)});
        o += shape(discs(stars), "#fff3d0", 0, "fill-opacity=\".8\"");
      }
      o += cloud(760, 150, 200, 2, "#56708a", .7) + cloud(300, 90, 230, 3, "#3c556e", .8) +
           mountains({0, W, 390, 220, 170, "#2b3d54", "#5f7088", "#8497a8", .9}, 11) +
           "<g opacity=\".35\">" + mist(0, 380, W, 34, .7, 1) + "</g>" +
           mountains({0, W, 420, 90, 240, "#1c2c38", "#34424c", "#4c6070", .6}, 14);
      row(Tree::pine, -10, W, 424, 66, 88, 20);
      o += "<defs>" + grad("nt", {{0, "#14202e00"}, {1, "#14202ec0"}}) +
           "</defs><rect y=\"300\" width=\"1280\" height=\"140\" fill=\"url(#nt)\"/>";
      {
        string stakes;
        for (double x = -6; x < W; x += 13) {
          double h = r.in(30, 40);
          stakes +=
              poly({{x, 430}, {x, 430 - h}, {x + 5, 422 - h}, {x + 10, 430 - h}, {x + 10, 430}});
        }
        o += shape(stakes, "#3c2c26", 1.3) +
             "<rect y=\"406\" width=\"1280\" height=\"5\" fill=\"#5a4030\"/>";
      }
      o += field("f5", 416, "#5a4a40", "#40383a", "#1e2029", 6, false);
      struct Tent {
        double x, y, s;
        const char* c;
      };
      for (auto [x, y, s, c] : std::vector<Tent>{{420, 432, 86, "#8a5a40"},
                                                 {850, 430, 84, "#7a5a48"},
                                                 {270, 446, 118, "#a8452c"},
                                                 {1010, 448, 120, "#3f5c80"},
                                                 {90, 470, 164, "#9a4a30"},
                                                 {1180, 474, 168, "#8f3a2a"}})
        o += tent(x, y, s, c);
      for (auto [x, h] : {Pt{180, 150}, {350, 104}, {930, 104}, {1090, 150}})
        o += banner(x, 460, h, x < 640 ? "#8f2418" : "#2f5c8f", "");
      for (auto [x, y] : {Pt{560, 452}, {720, 452}, {200, 500}, {1084, 502}})
        o += glow(x, y + 18, 230, 42, "fire", .6) + fire(x, y, 24 + (y > 480 ? 8 : 0));
      o += glow(640, 560, 560, 130, "fire", .22);
      break;
  }
  return o + vignette(.7);
}
}  // namespace places
