// What each chapter of the campaign is remembered for, at the upper edge of its map.
#include <map>
#include "brush.h"

namespace places {
namespace {

string camp(double x, double y, const string& cloth, const string& flag, unsigned seed, int tents) {
  Rng r(seed);
  string o = glow(x, y + 10, 60 + 22 * tents, 44, "dark", .5);
  for (int i = 0; i < tents; i++)
    o += tent(x + (i - (tents - 1) / 2.) * 62, y + (i % 2) * 20 + r.in(-4, 4), 52, cloth);
  for (double side : {-1., 1.}) o += banner(x + side * (tents * 31 + 12), y + 26, 92, flag, "");
  return o + troops(x - tents * 24, x + tents * 24, y + 44, 12, flag, seed);
}
string burning(double x, double y, double k,
               unsigned seed) {  // flames and their smoke over a place
  Rng r(seed);
  string o;
  for (int i = 0; i < 9; i++)
    o += glow(x + r.in(-90, 130) * k + i * 9 * k, y - (60 + i * 20) * k, (44 + i * 9) * k,
              (26 + i * 5) * k, "dark", .5);
  for (int i = 0; i < 8; i++)
    o += flames(x + r.in(-78, 78) * k, y + r.in(-26, 32) * k, r.in(20, 38) * k);
  return o;
}
string fleet(double x, double y, int ships, double step, double k, bool isChained) {
  string o;
  for (int i = 0; i < ships; i++) {
    if (isChained && i > 0)
      o += stroke("M" + num(x + (i - .62) * step) + " " + num(y + 6) + "q" + num(step * .12) +
                      " 12 " + num(step * .24) + " 0",
                  "#2a1a12", 3);
    o += junk(x + i * step, y + (i % 2) * 5, k);
  }
  return o;
}

string yellowTurbans() {
  string o = glow(560, 190, 330, 110, "warm", .8) + hillock({560, 236}, 200);
  o += camp(400, 190, "#d9a826", "#d9a826", 3, 4) + camp(760, 196, "#c98f1e", "#d9a826", 5, 4);
  o += group(building(Building::palace, 1), 500, 60, .42);  // the altar of their faith
  for (double x : {500., 540., 600., 640.}) o += banner(x, 212, 120, "#e0b02c", "");
  o += fire(574, 214, 24) + troops(300, 900, 262, 13, "#c9971f", 9);
  return o;
}
string burningLuoyang() {
  string o = glow(540, 170, 420, 170, "fire", .95);
  for (double x : {330., 700.}) o += group(cityIcon(4, Country::free), x - 110, 70, .8);
  o += group(cityIcon(6, Country::free), 320, -20, 1.45) + burning(540, 170, 1.7, 4);
  o += burning(340, 190, .8, 7) + burning(800, 190, .8, 9);
  for (int i = 0; i < 22; i++)
    o += person(300 + i * 24 + (i % 3) * 5, 276 + (i % 4) * 4, 19, unsigned(i * 7 + 3));
  return o;
}
string twoCamps() {
  string o =
      camp(300, 176, "#b8862f", "#c9a032", 3, 5) + camp(880, 180, "#3f5c80", "#2f5c8f", 4, 5);
  for (double x : {470., 540., 700., 770.}) {  // towers of earth
    o += glow(x, 216, 44, 12, "dark") +
         shape(poly({{x - 30, 214}, {x - 14, 140}, {x + 14, 140}, {x + 30, 214}}), "#a5824c", 2) +
         shape(poly({{x - 30, 214}, {x - 14, 140}, {x - 2, 140}, {x - 8, 214}}), "#ffe9a0", 0,
               "fill-opacity=\".35\"") +
         shape(poly({{x - 20, 140}, {x - 20, 122}, {x + 20, 122}, {x + 20, 140}}), "#6b4a2c", 2) +
         banner(x - 2, 124, 46, x < 640 ? "#c9a032" : "#2f5c8f", "");
  }
  return o + burning(1060, 190, .6, 6);
}
string fireFleet() {
  string o = fleet(250, 150, 7, 92, .8, true) + fleet(300, 214, 7, 92, .95, true);
  for (int i = 0; i < 6; i++) o += burning(310 + i * 112, 176 + (i % 2) * 44, .5, unsigned(i + 2));
  o += glow(600, 180, 460, 120, "fire", .55) + fleet(960, 196, 3, 74, .62, false);
  return o;
}
string brocadeCity() {
  string o;
  for (const auto& [x, y] : {Pt{190, 60}, {300, 96}, {410, 60}, {520, 100}})
    o += group(plotBuilding(Plot::field, 3), x, y);
  o += group(cityIcon(6, Country::shu), 770, 24, .95);
  for (double x : {660., 700., 740.}) o += tree(Tree::blossom, x, 250, 66, unsigned(x));
  return o;
}
string snowPass() {
  string o;
  View v = front(600, 214, 1.05);
  rampart(o, v, {-300, -16, 0}, {600, 32, 66}, "#b7b2a6");
  gate(o, v, {0, 0, 0}, 190, 60, 84, style(3, "#7a4a3c"), 2);
  for (double x : {330., 400., 800., 870.})
    o += banner(x, 170, 84, x < 600 ? "#2f7d4a" : "#2f5c8f", "");
  return o + camp(230, 236, "#3f8a5c", "#2f7d4a", 6, 3) +
         camp(980, 240, "#3f5c80", "#2f5c8f", 8, 3);
}
string palisade(double x0, double x1, double y, double h, unsigned seed) {  // pointed trunks
  Rng r(seed);
  string o = glow((x0 + x1) / 2, y, (x1 - x0) * .55, 12, "dark", .7);
  for (double x = x0; x < x1; x += 11) {
    const double top = y - h * r.in(.86, 1.1), w = 5.2;
    const string wood = mix("#7a5230", "#a8784a", r.next());
    o += shape(poly({{x - w, y}, {x - w, top + 9}, {x, top}, {x + w, top + 9}, {x + w, y}}), wood,
               1.6) +
         stroke(poly({{x - 2, top + 12}, {x - 2, y - 3}}, false), "#ffe0a8", 1.4, .4);
  }
  return o + stroke(poly({{x0 - 6, y - h * .45}, {x1 + 2, y - h * .45}}, false), ink::line, 7) +
         stroke(poly({{x0 - 6, y - h * .45}, {x1 + 2, y - h * .45}}, false), "#8a5c34", 4);
}
string outlaws() {  // their cave under a steep hill, behind a fence
  string o = glow(600, 210, 340, 110, "dark", .4);
  for (const auto& [x, y, w] : std::vector<std::array<double, 3>>{
           {700, 196, 190}, {500, 200, 180}, {602, 226, 252}, {786, 232, 130}, {416, 234, 120}})
    o += peak({x, y}, w, unsigned(x) + 3);
  for (const auto& [x, y, size] : std::vector<std::array<double, 3>>{{452, 196, 60},
                                                                     {500, 168, 50},
                                                                     {704, 160, 52},
                                                                     {752, 190, 64},
                                                                     {420, 232, 70},
                                                                     {790, 232, 74}})
    o += tree(Tree::pine, x, y, size, unsigned(x));
  o += shape("M548 240Q544 200 560 182H644Q660 200 656 240Z", "#14100e", 4) +
       glow(602, 226, 50, 40, "fire", .95) +
       stroke("M556 240V186M648 240V186M546 186H658", ink::line, 13) +
       stroke("M556 240V186M648 240V186M546 186H658", "#8a5c34", 8) + fire(602, 232, 24);
  o += palisade(400, 530, 256, 42, 4) + palisade(680, 806, 256, 42, 5);
  for (double x : {530., 674.}) o += banner(x, 258, 92, "#2a2420", "");
  return o + camp(270, 236, "#5a4a40", "#2a2420", 3, 2) +
         camp(930, 238, "#6b4a38", "#2a2420", 4, 2);
}
string ruins() {
  string o;
  for (const auto& [x, y, k] :
       std::vector<std::array<double, 3>>{{210, 90, .8}, {790, 80, .85}, {450, 20, 1.15}})
    o += group(cityIcon(k > 1 ? 6 : 4, Country::free), x, y, k) +
         burning(x + 150 * k, y + 100 * k, k, unsigned(x));
  for (double x : {440., 500., 790., 850.}) o += rocks(x, 252, 60, unsigned(x));
  return o;
}
string nightRaid() {
  return fleet(240, 150, 9, 84, .8, true) + fleet(290, 216, 8, 84, .9, true) +
         burning(560, 170, .6, 2) + burning(760, 220, .5, 5);
}

}  // namespace

string sight(unsigned chapter) {
  static const std::map<unsigned, string (*)()> SIGHTS{
      {1, yellowTurbans}, {2, burningLuoyang}, {3, twoCamps}, {4, fireFleet},  {5, brocadeCity},
      {6, snowPass},      {101, outlaws},      {102, ruins},  {104, nightRaid}};
  return SIGHTS.at(chapter)();
}
}  // namespace places
