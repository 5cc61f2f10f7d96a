// The trial tower: one storey after the other, each with five landings on a zig-zag stair.
#include "art.h"

namespace places {
namespace {

constexpr double W = towerSize.w, H = towerSize.h, WALL = 40;
const string LACQUER = "#5b2519", PILLAR = "#a5391f", WOOD = "#b98148", TILE = "#2f5f68";

string plate(double x, double y, double w, double h, const string& fill, double line = 1.4) {
  return shape(poly({{x, y}, {x + w, y}, {x + w, y + h}, {x, y + h}}), fill, line);
}

string arch(double x, double foot, double w, double h) {
  const double r = w / 2;
  return "M" + num(x - r) + " " + num(foot) + "V" + num(foot - h + r) + "A" + num(r) + " " +
         num(r) + " 0 0 1 " + num(x + r) + " " + num(foot - h + r) + "V" + num(foot) + "Z";
}

string wall() {
  string o = plate(WALL, -10, W - 2 * WALL, H + 20, LACQUER, 2);
  string boards;
  for (double x = WALL + 26; x < W - WALL; x += 26) boards += poly({{x, 0}, {x, H}}, false);
  o += stroke(boards, "#3a140d", 1.6, .55);
  for (const double y : {96., 252., 408.}) {  // beams, with a light upper edge
    o += plate(WALL, y, W - 2 * WALL, 9, "#7a3320", 1.2) +
         stroke(poly({{WALL + 2, y + 2}, {W - WALL - 2, y + 2}}, false), "#e2a064", 1.2, .5);
  }
  for (const double x : {WALL, W - WALL}) {
    o += plate(x - 9, -10, 18, H + 20, PILLAR, 2) +
         stroke(poly({{x - 4, 0}, {x - 4, H}}, false), "#ffb98a", 2.4, .5);
  }
  return o;
}

string flight(Pt from, Pt to) {
  constexpr int STEPS = 9;
  constexpr double RAIL = 25;
  string steps, posts;
  for (int i = 0; i <= STEPS; ++i) {
    const double t = double(i) / STEPS, x = from.x + (to.x - from.x) * t,
                 y = from.y + (to.y - from.y) * t;
    steps += plate(x - 7, y - 3, 14, 6, i % 2 ? "#d9a468" : "#c99256", 1);
    if (i % 3 == 0) posts += poly({{x, y}, {x, y - RAIL}}, false);
  }
  const string beam = poly({{from.x, from.y + 4}, {to.x, to.y + 4}}, false),
               rail = poly({{from.x, from.y - RAIL}, {to.x, to.y - RAIL}}, false);
  return stroke(beam, ink::line, 11) + stroke(beam, "#7d4a28", 8) + steps +
         stroke(posts + rail, ink::line, 5) + stroke(posts + rail, PILLAR, 2.8);
}

string landing(Pt at) {
  string o = shape(arch(at.x, at.y, 58, 68), "url(#gold)", 1.6) +
             shape(arch(at.x, at.y, 46, 61), "#1c0e0b", 1.4) +
             shape(arch(at.x, at.y, 40, 57), "#6e2418", 0) +
             stroke(poly({{at.x, at.y}, {at.x, at.y - 57}}, false), ink::line, 2) +
             shape(discs({{at.x - 6, at.y - 26, 2.6}, {at.x + 6, at.y - 26, 2.6}}), ink::gold, 1);
  for (const double side : {-1., 1.})  // what holds it
    o +=
        stroke(poly({{at.x + side * 38, at.y + 4}, {at.x + side * 22, at.y + 24}}, false),
               ink::line, 7) +
        stroke(poly({{at.x + side * 38, at.y + 4}, {at.x + side * 22, at.y + 24}}, false), WOOD, 4);
  return o + plate(at.x - 54, at.y, 108, 10, WOOD, 1.8) +
         stroke(poly({{at.x - 52, at.y + 2.4}, {at.x + 52, at.y + 2.4}}, false), "#ffe0a8", 1.6,
                .7);
}

// Its ridge touches the storey above; the stair goes on behind it.
string eaves(double y) {
  const auto at = [&](double x, double down) { return num(x) + " " + num(y + down); };
  const string edge = "M" + at(6, -2) + "Q" + at(40, 22) + " " + at(W / 2, 25) + "Q" +
                      at(W - 40, 22) + " " + at(W - 6, -2);
  string ribs;
  for (int i = 1; i < 24; ++i) {
    const double t = i / 24., top = 34 + (W - 68) * t, foot = 6 + (W - 12) * t,
                 down = 25 - 26 * std::pow(std::abs(2 * t - 1), 3);
    ribs += "M" + at(top, -32) + "Q" + at((top + foot) / 2, -8) + " " + at(foot, down);
  }
  return shape("M" + at(WALL, 20) + "H" + num(W - WALL) + "V" + num(y + 52) + "H" + num(WALL) + "Z",
               "#120a0a", 0, "fill-opacity=\".4\"") +
         shape("M" + at(32, -32) + "H" + num(W - 32) + "Q" + at(W - 26, -12) + " " + at(W - 6, -2) +
                   "Q" + at(W - 40, 22) + " " + at(W / 2, 25) + "Q" + at(40, 22) + " " + at(6, -2) +
                   "Q" + at(26, -12) + " " + at(32, -32) + "Z",
               TILE, 2.4) +
         stroke(ribs, "#16343c", 3, .8) + stroke(ribs, "#7fb0ae", 1, .6) +
         stroke(edge, ink::line, 8) + stroke(edge, "url(#gold)", 5) +
         plate(26, y - 37, W - 52, 8, "#d8b070", 1.8) + lantern(WALL - 16, y + 26, 11) +
         lantern(W - WALL + 16, y + 26, 11);
}

}  // namespace

Pt towerLanding(int step) { return {step % 2 ? W - 124 : 124, 434 - 78. * step}; }

string towerStorey() {
  constexpr double EDGE = 54;
  string o = wall();
  // The first landing is reached from below, the last one leads up: both ways end under the eaves.
  for (const double turn : {-38., H - 38})
    o += flight({towerLanding(1).x - EDGE, turn + 78}, {towerLanding(0).x + EDGE, turn});
  for (int step = 0; step < 5; ++step) {
    const Pt from = towerLanding(step), to = step < 4 ? towerLanding(step + 1) : Pt{W - 124, 44};
    const double side = to.x > from.x ? 1 : -1;
    o += flight({from.x + side * EDGE, from.y}, {to.x - side * EDGE, to.y});
  }
  for (int step = 0; step < 5; ++step) o += landing(towerLanding(step));
  return o + eaves(0) + eaves(H);
}

// An open door with light behind it, 90 by 90; its foot stands at (45, 80).
string towerLight() {
  return glow(45, 52, 45, 48, "fire", .9) + shape(arch(45, 80, 46, 61), "#ffd27a", 1.4) +
         glow(45, 62, 22, 26, "white", .95) +
         shape("M22 80V44L31 50V80ZM68 80V44L59 50V80Z", "#7c2a1a", 1.2);
}

// Somebody on his way up, 60 by 84, with his banner.
string towerClimber() { return banner(12, 83, 50, "#d9a02c", "") + guard(34, 83, 34, "#2f6f58"); }

// Evening behind it, far above the valley.
string towerSky(double w, double h) {
  string o =
      "<defs>" +
      grad("dusk",
           {{0, "#1d2a4c"}, {.35, "#4f4472"}, {.62, "#b8605c"}, {.8, "#f0a664"}, {1, "#ffd890"}}) +
      "</defs>" + shape("M0 0H" + num(w) + "V" + num(h) + "H0Z", "url(#dusk)");
  o += glow(w * .12, h * .74, w * .5, h * .3, "warm", .8) +
       mountains({0, w, h * .9, h * .3, 130, "#5d5478", "#e8b080", "#ffc890", .8, .3}, 5) +
       mist(0, h * .86, w, 40, .8, 1) +
       mountains({0, w, h + 30, h * .3, 170, "#2c3c56", "#c08868", "#f0a870", 1, .6}, 12) +
       mist(0, h * .97, w, 40, .7, 2);
  for (auto [x, y, s] :
       std::vector<std::array<double, 3>>{{.1, .16, 150}, {.9, .3, 130}, {.08, .5, 110}})
    o += cloud(w * x, h * y, s, unsigned(s), "#d8a0a0", .5);
  return o;
}

}  // namespace places
