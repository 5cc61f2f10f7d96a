// The login picture and the six battle backgrounds, 1280x800, in layers from far to near.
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
// A war junk, about 150 wide, its waterline at 0: battened sails, a cabin at the stern, a row of
// shields.
static string junk() {
  string o = glow(6, 16, 88, 9, "dark") + stroke("M-6 0V-104", ink::line, 6.4) +
             stroke("M-6 0V-104", "#a5713c", 3.4) + stroke("M-40 0V-66", ink::line, 5) +
             stroke("M-40 0V-66", "#a5713c", 2.6);
  o += shape("M34 -40H72V-12H34Z", "#b3543a", 2) +
       shape("M40 -32h7v10h-7zM53 -32h7v10h-7z", "#ffd27a", 1.2) +
       shape("M26 -38Q53 -46 80 -40L70 -54H38Z", "#2f6a70", 2);
  auto sail = [&](double x, double y, double w, double h,
                  const string& c) {  // four panels between battens
    for (int i = 0; i < 4; i++) {
      double a = w * (.62 + .13 * i), b = w * (.62 + .13 * (i + 1)), t = y + h * i / 4,
             u = y + h * (i + 1) / 4;
      o += shape("M" + num(x - w * .25) + " " + num(t) + "L" + num(x + a) + " " + num(t + 3) + "Q" +
                     num(x + b + 4) + " " + num((t + u) / 2) + " " + num(x + b) + " " + num(u + 3) +
                     "L" + num(x - w * .25) + " " + num(u) + "Z",
                 i % 2 ? mix(c, "#ffdf9a", .14) : c, 1.8);
      o += stroke(poly({{x - w * .3, u}, {x + b + 2, u + 3}}, false), "#5a3018", 2.4);
    }
  };
  sail(-40, -62, 22, 48, "#e3c795");
  sail(-6, -100, 44, 80, "#b8402c");
  o += shape("M-78 -18Q-50 -2 0 -2Q48 -2 84 -24L70 10Q64 20 48 20H-46Q-64 16 -78 -18Z", "#7a4526",
             2.2) +
       stroke("M-70 -6Q-40 8 0 8T74 -6", "#e3b04b", 2.6) +
       stroke("M-62 6Q-30 14 0 14T64 6", "#3c1e10", 1.6, .7);
  std::vector<std::array<double, 3>> shields, bosses;
  for (int i = 0; i < 7; i++) {
    double x = -48 + i * 14., y = 1.5 - std::abs(i - 3) * .8;
    shields.push_back({x, y, 5.2}), bosses.push_back({x - .8, y - .8, 1.8});
  }
  return o + shape(discs(shields), "#a33326", 1.4) + shape(discs(bosses), "#ffd25c") +
         shape("M-6 -104q10 -5 20 0t16 -1l-6 6l6 5q-10 4 -18 0t-18 0z", "#e3b04b", 1.4) +
         stroke("M-90 22q14 -6 28 0t28 0t28 0t28 0t28 0t28 0", "#fff2d0", 2.6, .8);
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
    case Ground::mountain:
      o = sky("s1", {{0, "#2f5666"}, {.55, "#a9bdb0"}, {1, "#f6dfae"}}, 440) +
          glow(640, 300, 480, 280, "warm", .85) + cloud(230, 90, 240, 3, "#f6e6c4", .6) +
          cloud(1010, 130, 260, 8, "#f6e6c4", .6);
      o += mountains({0, W, 390, 290, 150, "#5f8f96", "#f0dcae", "#f6efcc", .9, .3}, 2) +
           mist(0, 372, W, 44, .9, 1);
      gate(o, front(640, 420, .62), {0, 0, 0}, 190, 40, 78, style(3, "#3f6a70"), 2);
      o += mountains({0, W, 440, 400, 210, "#23505a", "#bda67c", "#e9c890", 1, .97}, 10) +
           mist(0, 424, W, 36, .85, 2);
      row(Tree::pine, -10, 360, 430, 104, 52, 3);
      row(Tree::pine, 930, 1290, 432, 108, 52, 4);
      o += field("f1", 422, "#d0b884", "#a39468", "#5c5a42", 2, false) +
           track(640, 80, 424, 300, 980);
      for (auto [x, y, s] : std::vector<std::array<double, 3>>{{60, 480, 130},
                                                               {226, 450, 70},
                                                               {1210, 486, 140},
                                                               {1046, 450, 74},
                                                               {28, 790, 150},
                                                               {1250, 800, 160},
                                                               {500, 438, 40},
                                                               {790, 438, 36}})
        o += rocks(x, y, s, unsigned(x), "#96897a");
      o += grassTufts(0, 440, W, H, 60, "#5f6a3c", 5) + bough(-130, 4, 1, 3);
      break;
    case Ground::river:
      o = sky("s2", {{0, "#3f6f80"}, {.6, "#b7d0c4"}, {1, "#fbe2b0"}}, 330) +
          glow(860, 250, 460, 200, "warm", .85) + cloud(300, 90, 210, 4, "#fff3d6", .8) +
          cloud(1020, 70, 170, 9, "#fff3d6", .8);
      o += mountains({0, W, 296, 190, 130, "#3f7f86", "#f0dcae", "#e9efc4", .8, .2}, 6) +
           mist(0, 292, W, 28, .9, 1) + hills(308, 40, "#7f9c62", 9);
      row(Tree::willow, 20, 420, 316, 62, 56, 6);
      row(Tree::broad, 760, 1270, 314, 44, 44, 7);
      o += "<defs>" + grad("wa", {{0, "#e9d6a4"}, {.2, "#8fb5ac"}, {1, "#3c7380"}}) +
           "</defs><rect y=\"312\" width=\"1280\" height=\"180\" fill=\"url(#wa)\"/>" +
           glow(860, 340, 240, 46, "white", .7) + ripples(0, 322, W, 470, 90, 3);
      for (auto [x, y, s] : std::vector<std::array<double, 3>>{
               {700, 344, .6}, {330, 372, 1.15}, {1020, 398, 1.5}})  // war junks
        o += group(junk(), x, y, s);
      o += shape("M0 476Q160 466 320 478T640 474T960 480T1280 472V540H0Z", "#ead39c") +
           field("f2", 504, "#ead39c", "#cdb27a", "#8f7a4c", 3, false) +
           stroke("M0 486Q160 476 320 488T640 484T960 490T1280 482", "#b89a62", 16, .4) +
           stroke("M0 476Q160 466 320 478T640 474T960 480T1280 472", "#fff6dc", 7, .9) +
           grassTufts(0, 700, W, H, 50, "#7d8144", 2);
      for (double x : {36., 1240.}) {
        o += rocks(x, 560, 70, unsigned(x), "#9c917e");
        string reeds;
        for (int i = 0; i < 16; i++)
          reeds += "M" + num(x + (i - 8) * 5) + " 540q" + num((i % 5) - 2.) + " -34 " +
                   num((i - 8) * 2.) + " " + num(-50. - i * 7 % 23);
        o += stroke(reeds, "#3f5230", 4) + stroke(reeds, "#8b9c50", 2.2);
      }
      break;
    case Ground::forest:
      o = sky("s3", {{0, "#3f6352"}, {.5, "#a9c08c"}, {1, "#f3e6ac"}}, 440) +
          glow(560, 250, 420, 330, "white", .75);
      row(Tree::pine, -20, W, 392, 210, 56, 10);
      o += "<rect width=\"1280\" height=\"410\" fill=\"#dfe2a8\" opacity=\".48\"/>" +
           mist(0, 380, W, 44, .7, 1);
      row(Tree::broad, 10, 470, 414, 210, 74, 11);
      row(Tree::broad, 820, 1300, 414, 214, 74, 12);
      o += "<g opacity=\".2\">" +
           shape(
               "M420 0L560 0L420 430L180 430ZM640 0L700 0L640 430L540 430ZM800 0L900 0L980 430L840 "
               "430Z",
               "#fff6c8") +
           "</g>";
      row(Tree::bamboo, -10, 190, 440, 250, 44, 13);
      row(Tree::bamboo, 1090, 1300, 440, 250, 44, 14);
      o += field("f3", 416, "#a3ad5c", "#7d8f48", "#475c30", 4) +
           glow(560, 520, 420, 80, "warm", .6);
      for (double x : {300., 1000.}) o += rocks(x, 440, 46, unsigned(x), "#84876e");
      o += tree(Tree::broad, 10, 570, 640, 3, .5) + tree(Tree::broad, 1280, 590, 680, 8, .55) +
           grassTufts(0, 520, 200, 620, 60, "#2f4a2a", 8) +
           grassTufts(1080, 520, W, 620, 60, "#2f4a2a", 9);
      break;
    case Ground::wall: {
      o = sky("s4", {{0, "#5a4a52"}, {.5, "#c98a5a"}, {1, "#f7cf8a"}}, 440) +
          glow(260, 250, 560, 300, "warm", .9) + cloud(980, 80, 230, 2, "#f3c79a", .6) +
          cloud(380, 60, 170, 3, "#f3c79a", .6);
      o += mountains({0, W, 330, 170, 170, "#6a5f72", "#f0bf88", "#ffcf98", .7, .3}, 4) +
           mist(0, 326, W, 30, .7, 1);
      Style s = style(3, "#2f6a70"), back = style(2, "#7a6a5c");
      for (double x : {160., 340., 900., 1110.})
        hall(o, front(x, 330, .8), {0, 0, 0},
             {100, 40, 40, 32, x == 340 || x == 1110 ? 2 : 1, 5, .5, 9, 15}, back);
      s.stone = "#bfa580";
      View v = front(640, 428, 1);
      o += troops(-6, W, 318, 19, "#8a3226", 4);
      rampart(o, v, {-700, -16, 0}, {1400, 32, 118}, "#a58e6c");
      o += "<rect y=\"310\" width=\"1280\" height=\"122\" fill=\"url(#fall)\"/>";
      for (double x : {-500., 500.}) {
        rampart(o, v, {x - 66, -16, 0}, {132, 44, 136}, "#b39c78");
        hall(o, v, {x, 0, 136}, {104, 30, 30, 34, 1, 5, .5, 10, 16}, s);
      }
      gate(o, v, {0, 8, 0}, 260, 50, 142, s, 2);
      for (double x : {-330., -230., 230., 330.}) {
        Pt p = v.at({x, 14, 118});
        o += banner(p.x, p.y, 96, "#a33326", "");
      }
      o += field("f4", 430, "#d0aa74", "#b08c5c", "#6f5438", 5, false) +
           track(640, 130, 432, 260, 1020) + grassTufts(0, 450, W, H, 40, "#7a6a3c", 6);
      for (double x : {90., 1190.}) {
        string d;
        for (int i = 0; i < 5; i++)
          d += poly({{x - 46 + i * 22., 486}, {x - 16 + i * 22., 440}}, false) +
               poly({{x - 46 + i * 22., 446}, {x - 18 + i * 22., 488}}, false);
        d += poly({{x - 54, 468}, {x + 84, 468}}, false);
        o += stroke(d, ink::line, 9) + stroke(d, "#95683a", 5.4) + stroke(d, "#c99a58", 1.4, .7);
      }
      break;
    }
    case Ground::camp:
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
