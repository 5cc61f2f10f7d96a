// The six battlefields, 1280x800, seen from above at a slant. The armies' line rises from the lower
// left to the upper right corner; what stands on the ground keeps away from it.
#include <algorithm>
#include "art.h"

namespace places {
namespace {

constexpr double W = 1280, H = 800, FREE = 215;  // from the line to the first things, across it
using Box = std::array<double, 4>;               // along and across: from, to

// A place by its way along the armies' line, and across it to the lower right.
Pt on(double along, double across) {
  return {W / 2 + .89 * (along + across), H / 2 + .445 * (across - along)};
}
string area(const Box& b) {
  return poly({on(b[0], b[2]), on(b[1], b[2]), on(b[1], b[3]), on(b[0], b[3])});
}
string filled(const string& id, const string& far, const string& near) {
  return "<defs>" + grad(id, {{0, far}, {1, near}}) +
         "</defs><rect width=\"1280\" height=\"800\" fill=\"url(#" + id + ")\"/>";
}

// Bare ground: soft patches, stones, tufts, and the worn band on which armies meet.
string soil(const string& far, const string& near, const string& worn, unsigned seed, int tufts) {
  Rng r(seed);
  string o = filled("soil", far, near);
  for (int i = 0; i < 46; i++)
    o += glow(r.in(0, W), r.in(0, H), r.in(90, 260), r.in(40, 120), i % 2 ? "warm" : "dark",
              r.in(.08, .2));
  string band, ruts;
  for (int k = 0; k < 3; k++) {
    Line edge;
    const double half = 150 - k * 42;
    for (double a = -900; a <= 900; a += 90) edge.push_back(on(a, -half + r.in(-16, 16)));
    for (double a = 900; a >= -900; a -= 90) edge.push_back(on(a, half + r.in(-16, 16)));
    band += shape(curve(edge), worn, 0, "fill-opacity=\".2\"");
  }
  for (int i = 0; i < 40; i++) {
    const double a = r.in(-850, 850), c = r.in(-120, 120), l = r.in(30, 110);
    ruts += curve({on(a, c), on(a + l / 2, c + r.in(-5, 5)), on(a + l, c + r.in(-3, 3))}, false);
  }
  o += band + stroke(ruts, mix(worn, "#1c1008", .45), 2.2, .28);
  std::vector<std::array<double, 3>> stones, lights;
  for (int i = 0; i < 130; i++) {
    const double x = r.in(0, W), y = r.in(0, H), size = r.in(1, 3.6);
    stones.push_back({x, y, size}), lights.push_back({x - size * .3, y - size * .4, size * .5});
  }
  o += shape(discs(stones), mix(near, "#1c1410", .4), 0, "fill-opacity=\".5\"") +
       shape(discs(lights), mix(far, "#ffffff", .4), 0, "fill-opacity=\".6\"");
  for (int i = 0; i < tufts; i++) {
    const Pt p{r.in(0, W), r.in(0, H)};
    o += grassTufts(p.x - 16, p.y - 8, p.x + 16, p.y + 8, 4, mix(near, "#1c2410", .4), seed + i);
  }
  return o;
}

struct Thing {
  double y;
  string picture;
};
using Things = std::vector<Thing>;
string standing(Things& all) {  // the near ones over the far ones
  std::stable_sort(all.begin(), all.end(), [](auto& a, auto& b) { return a.y < b.y; });
  string o;
  for (auto& thing : all) o += thing.picture;
  return o;
}
// Trees on both sides, thicker away from the armies. Those below must not reach up to them.
void wood(Things& all, const std::vector<Tree>& kinds, int count, double size, unsigned seed,
          double shade = 0) {
  Rng r(seed);
  for (int i = 0; i < count; i++) {
    const double high = size * r.in(.7, 1.2), away = 420 * std::sqrt(r.next());
    const bool isBelow = i % 2;
    const Pt p = on(r.in(-560, 560), isBelow ? FREE + high * .95 + away : -FREE - 20 - away);
    if (p.x < -60 || p.x > W + 60 || p.y < -20 || p.y > H + high) continue;
    all.push_back({p.y, tree(kinds[r.pick(static_cast<int>(kinds.size()))], p.x, p.y, high,
                             seed + static_cast<unsigned>(i), shade)});
  }
}
void stones(Things& all, std::initializer_list<std::array<double, 3>> places, const string& c) {
  for (auto [along, across, size] : places) {
    const Pt p = on(along, across);
    all.push_back({p.y, rocks(p.x, p.y, size, unsigned(size + along + 2000), c)});
  }
}
View beside(double along, double across, double size) {  // a house there, in line with the armies
  const Pt p = on(along, across);
  return iso(p.x, p.y, size);
}
void house(Things& all, double along, double across, const Hall& h, const Style& s, double size) {
  const View v = beside(along, across, size);
  string o;
  shadow(o, v, {0, 0, 0}, h.w, h.d);
  hall(o, v, {0, 0, 0}, h, s);
  all.push_back({v.oy, o});
}
string edges(double strength = 1) {
  return "<radialGradient id=\"edge\" cx=\".5\" cy=\".5\" r=\".75\"><stop offset=\".55\" "
         "stop-color=\"#120a0a\" stop-opacity=\"0\"/><stop offset=\"1\" stop-color=\"#120a0a\" "
         "stop-opacity=\"" +
         num(.62 * strength) +
         "\"/></radialGradient><rect width=\"1280\" height=\"800\" fill=\"url(#edge)\"/>";
}

string plain() {
  string o = soil("#b9bd62", "#8a9a48", "#e6cf8e", 3, 90);
  string rows;
  for (const Box& b : {Box{-330, -120, -560, -360}, Box{-90, 130, -560, -360},
                       Box{-140, 90, 400, 590}, Box{120, 330, 400, 590}}) {  // fields of grain
    o += shape(area({b[0] - 8, b[1] + 8, b[2] - 8, b[3] + 8}), "#8a7a3c") +
         shape(area(b), b[0] < 0 ? "#dcb64a" : "#a9c05a", 1.4);
    for (double c = b[2] + 9; c < b[3]; c += 13) rows += poly({on(b[0], c), on(b[1], c)}, false);
  }
  o += stroke(rows, "#7a6a24", 3.4, .5);
  Things all;
  house(all, 240, -400, {70, 46, 32, 30}, style(2), .95);
  house(all, 330, -330, {54, 40, 28, 26}, style(1), .9);
  house(all, -300, 440, {70, 46, 32, 30}, style(2), .95);
  wood(all, {Tree::broad, Tree::broad, Tree::blossom}, 46, 84, 5);
  return o + standing(all) + edges(.7);
}

string mountain() {
  string o = soil("#c3ac84", "#94835f", "#e4d0a4", 8, 40);
  // An abyss below, and rock that rises above, both in ledges along the armies' way.
  Rng r(4);
  const auto ledge = [&](double across, double side, const string& fill, double width) {
    Line l;
    for (double a = -900; a <= 900; a += 60) l.push_back(on(a, across + r.in(-20, 20)));
    l.push_back(on(900, side)), l.push_back(on(-900, side));
    return shape(poly(l), fill, width);
  };
  string cracks;
  const char* deep[] = {"#7a6a50", "#5c5446", "#45504e", "#3a5258", "#5f7f84"};
  for (int i = 0; i < 5; i++) o += ledge(300 + i * 46, 1200, deep[i], i < 3 ? 2.4 : 0);
  const char* high[] = {"#a8946e", "#b8a682", "#c9b996", "#dccfae"};
  for (int i = 0; i < 4; i++) {
    const double across = -275 - i * 95;
    Line l, foot;
    for (double a = -900; a <= 900; a += 50) {
      const double at = across + r.in(-20, 20);
      l.push_back(on(a, at));
      const Pt p = on(a, at);
      foot.push_back({p.x, p.y + 44});
      if (r.next() < .8) cracks += poly({p, {p.x + r.in(-4, 4), p.y + r.in(14, 40)}}, false);
    }
    Line wall = l;
    wall.insert(wall.end(), foot.rbegin(), foot.rend());
    l.push_back(on(900, -1300)), l.push_back(on(-900, -1300));
    o += shape(poly(wall), mix(high[i], "#2a1c18", .5), 2.2) + shape(poly(l), high[i], 2.2);
    o += stroke(cracks, "#2a1c14", 2, .5);
    cracks.clear();
  }
  for (int i = 0; i < 9; i++) {
    const Pt p = on(-500 + i * 130, 560 + (i % 3) * 60);
    o += glow(p.x, p.y, 220, 66, "white", .3);
  }
  Things all;
  wood(all, {Tree::pine}, 40, 96, 9);
  std::erase_if(all, [](const Thing& thing) { return thing.y > H * .62; });
  stones(all,
         {{-420, 262, 60},
          {-150, 270, 44},
          {110, 262, 66},
          {330, 268, 46},
          {-330, -240, 40},
          {60, -244, 56},
          {260, -238, 36}},
         "#a2937c");
  return o + standing(all) + edges(.8);
}

// A ship from above and behind, its bow to the upper right.
string ship(double along, double across, double s, const string& sail) {
  const auto at = [&](double a, double c, double up = 0) {
    Pt p = on(along + a * s, across + c * s);
    return Pt{p.x, p.y - up * s};
  };
  const Line hull{at(-80, -26), at(50, -26), at(100, 0), at(50, 26), at(-80, 26)};
  Line low;
  for (Pt p : hull) low.push_back({p.x, p.y + 16 * s});
  const Pt m = at(4, 0), wake = at(0, 10);
  string o = glow(wake.x, wake.y + 16 * s, 130 * s, 62 * s, "dark", .8) +
             shape(poly(low), "#5a3018", 2.2) + shape(poly(hull), "#b98650", 2.2);
  string planks;
  for (double c : {-14., 0., 14.}) planks += poly({at(-78, c), at(64, c)}, false);
  o += stroke(planks, "#6b4424", 1.6, .7) + stroke(poly(hull), "#e3b04b", 2.2);
  o += shape(poly({at(-78, -20, 22), at(-40, -20, 22), at(-40, 20, 22), at(-78, 20, 22)}),
             "#2f6a70", 2) +
       shape(poly({at(-78, 20, 22), at(-40, 20, 22), at(-40, 20), at(-78, 20)}), "#a8452c", 2) +
       shape(poly({at(-40, 20, 22), at(-40, -20, 22), at(-40, -20), at(-40, 20)}), "#c9663c", 2);
  o += stroke(poly({m, {m.x, m.y - 104 * s}}, false), ink::line, 7 * s) +
       stroke(poly({m, {m.x, m.y - 104 * s}}, false), "#a5713c", 4 * s);
  for (int i = 0; i < 4; i++) {
    const double top = 100 - i * 21, w = 30 + i * 3;
    o += shape(poly({at(4 - w * .3, -w, top), at(4 + w * .3, w, top),
                     at(4 + w * .3, w + 2, top - 21), at(4 - w * .3, -w - 2, top - 21)}),
               i % 2 ? mix(sail, "#ffdf9a", .2) : sail, 1.8);
  }
  return o;
}

string river() {  // a bridge of joined decks between two fleets
  Rng r(12);
  string o = filled("water", "#5f9fa6", "#2c6474");
  for (int i = 0; i < 30; i++)
    o += glow(r.in(0, W), r.in(0, H), r.in(100, 260), r.in(30, 80), i % 2 ? "white" : "dark",
              r.in(.08, .22));
  o += ripples(0, 0, W, H, 260, 3);
  const double half = 208;
  Line side{on(-900, half), on(900, half), on(900, half), on(-900, half)};
  side[2].y += 34, side[3].y += 34;
  for (int i = 0; i < 5; i++) {
    const Pt p = on(-640 + i * 320, half + 30);
    o += glow(p.x, p.y + 10, 240, 60, "dark", .7);
  }
  o += shape(poly(side), "#5a3520", 2.4) + shape(area({-900, 900, -half, half}), "#c39a64", 2.4);
  string seams, joints;
  for (double a = -880; a < 900; a += 24) {
    const double tone = r.next();
    if (tone < .5)
      o += shape(area({a, a + 24, -half, half}), tone < .25 ? "#7a4f2a" : "#ffe4ae", 0,
                 "fill-opacity=\".14\"");
    seams += poly({on(a, -half), on(a, half)}, false);
    const double c = r.in(-150, 150);
    joints += poly({on(a, c), on(a + 24, c)}, false);
  }
  o += stroke(seams, "#6b4424", 1.8, .6) + stroke(joints, "#5a3520", 2, .6);
  for (double a : {-640., -320., 0., 320., 640.})
    o += shape(area({a - 6, a + 6, -half, half}), "#8a5c34", 1.6);
  for (double c : {-half, half}) {  // a rail with posts and shields
    string rail = poly({on(-900, c), on(900, c)}, false);
    o += stroke(rail, ink::line, 11) + stroke(rail, "#a5713c", 7) + stroke(rail, "#e8c07a", 1.8);
    for (double a = -860; a < 900; a += 80) {
      const Pt p = on(a, c);
      o += shape(discs({{p.x, p.y - 4, 10}}), int(a / 80) % 2 ? "#a33326" : "#2f6a70", 1.8) +
           shape(discs({{p.x - 1, p.y - 5, 3.6}}), "#ffd25c", 1);
    }
  }
  Things all;
  for (auto [along, across, s] : std::vector<std::array<double, 3>>{{-230, -400, 1.1},
                                                                    {60, -460, 1.25},
                                                                    {330, -390, 1.05},
                                                                    {-330, 420, 1.1},
                                                                    {-40, 470, 1.3},
                                                                    {250, 430, 1.15},
                                                                    {-120, -640, 1.},
                                                                    {120, 660, 1.2}}) {
    const Pt p = on(along, across);
    all.push_back({p.y, ship(along, across, s, across < 0 ? "#b8402c" : "#e3c795")});
  }
  return o + standing(all) + edges(.7);
}

string forest() {
  string o = soil("#8fa04e", "#5f7a3a", "#cdbf7a", 21, 150);
  for (int i = 0; i < 6; i++) {
    const Pt p = on(-560 + i * 220, (i % 2 ? 70 : -70));
    o += glow(p.x, p.y, 170, 70, "white", .26);
  }
  Things all;
  wood(all, {Tree::broad, Tree::pine, Tree::broad, Tree::bamboo}, 120, 150, 22, .12);
  wood(all, {Tree::autumn, Tree::bamboo}, 26, 90, 23);
  stones(all, {{-260, 250, 40}, {220, -236, 44}, {420, 246, 36}}, "#84876e");
  return o + standing(all) + edges(1);
}

string wall() {  // a court of stone before the halls of a city
  Rng r(30);
  string o = filled("stone", "#cdb78c", "#a48c66"), joints;
  for (double a = -900; a < 900; a += 60)
    for (double c = -900; c < 900; c += 60) {
      const double tone = r.next();
      if (tone < .45)
        o += shape(area({a, a + 60, c, c + 60}), tone < .22 ? "#6b5236" : "#fff0c8", 0,
                   "fill-opacity=\".16\"");
    }
  for (double k = -900; k < 900; k += 60)
    joints += poly({on(k, -900), on(k, 900)}, false) + poly({on(-900, k), on(900, k)}, false);
  o += stroke(joints, "#5f4a30", 1.8, .5);
  for (double c : {-190., 190.})
    o += stroke(poly({on(-900, c), on(900, c)}, false), "#8f3a2a", 9, .7);
  Things all;
  const Style s = style(3, "#2f6a70"), red = style(3, "#a8452c");
  for (auto [along, across, size] : std::vector<std::array<double, 3>>{
           {-270, -430, 1.2}, {20, -440, 1.5}, {320, -420, 1.2}, {-120, -660, 1.3}})
    house(all, along, across, {92, 120, 46, 40, size > 1.4 ? 2 : 1}, s, size);
  for (auto [along, across, size] : std::vector<std::array<double, 3>>{
           {-330, 500, 1.15}, {-20, 540, 1.35}, {300, 500, 1.15}, {140, 720, 1.3}})
    house(all, along, across, {92, 120, 46, 40}, red, size);
  for (double a = -560; a <= 560; a += 140)
    for (double c : {-250., 300.}) {
      const Pt p = on(a, c);
      all.push_back({p.y, int(a / 140) % 2
                              ? fire(p.x, p.y - 8, 17)
                              : banner(p.x, p.y, 74, c < 0 ? "#2f5c8f" : "#a33326", "")});
    }
  return o + standing(all) + edges(.7);
}

string camp() {
  string o = soil("#4a5266", "#333a50", "#7c7a80", 40, 60);
  Things all;
  Rng r(41);
  for (auto [along, across, size] : std::vector<std::array<double, 3>>{{-330, -330, 104},
                                                                       {-150, -400, 120},
                                                                       {60, -340, 108},
                                                                       {240, -410, 124},
                                                                       {420, -330, 100},
                                                                       {-250, -560, 120},
                                                                       {0, -600, 130},
                                                                       {-400, 400, 108},
                                                                       {-190, 440, 124},
                                                                       {40, 400, 110},
                                                                       {250, 450, 126},
                                                                       {430, 400, 104},
                                                                       {-60, 620, 130},
                                                                       {170, 640, 130}}) {
    const Pt p = on(along, across);
    all.push_back({p.y, tent(p.x, p.y, size, across < 0 ? "#3f5c80" : "#9a4a30")});
  }
  for (double a = -440; a <= 440; a += 220)
    for (double c : {-262., 300.}) {
      const Pt p = on(a + c * .2, c);
      o += glow(p.x, p.y + 8, 260, 120, "fire", .5);
      all.push_back({p.y, fire(p.x, p.y, 22)});
    }
  for (double a = -330; a <= 330; a += 220)
    for (double c : {-270., 330.}) {
      const Pt p = on(a, c);
      all.push_back({p.y, banner(p.x, p.y, 92, c < 0 ? "#2f5c8f" : "#8f2418", "")});
    }
  return o + standing(all) +
         "<rect width=\"1280\" height=\"800\" fill=\"#101a3c\" fill-opacity=\".16\"/>" + edges(1.1);
}

}  // namespace

string battlefield(Ground g) {
  switch (g) {
    case Ground::plain:
      return plain();
    case Ground::mountain:
      return mountain();
    case Ground::river:
      return river();
    case Ground::forest:
      return forest();
    case Ground::wall:
      return wall();
    default:
      return camp();
  }
}

}  // namespace places
