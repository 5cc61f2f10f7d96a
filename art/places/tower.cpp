// The trial tower: one storey after the other, each with five landings on a zig-zag stair.
#include "art.h"
#include "art/people/art.h"

namespace places {
namespace {

constexpr double W = towerSize.w, H = towerSize.h, WALL = 40;
const string PILLAR = "#a5391f", WOOD = "#b98148", TILE = "#2f5f68";

string plate(double x, double y, double w, double h, const string& fill, double line = 1.4) {
  return shape(poly({{x, y}, {x + w, y}, {x + w, y + h}, {x, y + h}}), fill, line);
}

string arch(double x, double foot, double w, double h) {
  const double r = w / 2;
  return "M" + num(x - r) + " " + num(foot) + "V" + num(foot - h + r) + "A" + num(r) + " " +
         num(r) + " 0 0 1 " + num(x + r) + " " + num(foot - h + r) + "V" + num(foot) + "Z";
}

string wall() {
  string o =
      "<defs>" +
      grad("wall", {{0, "#3a150f"}, {.28, "#6a2c1e"}, {.72, "#6a2c1e"}, {1, "#3a150f"}}, true) +
      "</defs>" + plate(WALL, -10, W - 2 * WALL, H + 20, "url(#wall)", 2);
  string boards;
  for (double x = WALL + 26; x < W - WALL; x += 26) boards += poly({{x, 0}, {x, H}}, false);
  o += stroke(boards, "#3a140d", 1.6, .55);
  for (const double x : {WALL, W - WALL}) {
    o += plate(x - 9, -10, 18, H + 20, PILLAR, 2) +
         stroke(poly({{x - 4, 0}, {x - 4, H}}, false), "#ffb98a", 2.4, .5);
  }
  return o;
}

constexpr double DEPTH = 12, INNER = 36,
                 OUTER = 62;  // of a landing: towards the stairs, away from them

// Steps between two landings, as broad as they are deep, with a rail at their outer side.
string flight(Pt from, Pt to) {
  constexpr int STEPS = 8;
  constexpr double RAIL = 26, BROAD = 15;
  const double run = (to.x - from.x) / STEPS, rise = (to.y - from.y) / STEPS;
  string o = shape(poly({{from.x, from.y + 8},
                         {to.x, to.y + 8},
                         {to.x, to.y + 26},
                         {from.x, from.y + 26}}),
                   "#120a0a", 0, "fill-opacity=\".35\""),
         posts;
  for (int i = STEPS - 1; i >= 0; --i) {  // the lower ones stand before the upper ones
    const double x = from.x + run * i, y = from.y + rise * (i + 1);
    o += shape(poly({{x, y + DEPTH},
                     {x + run, y + DEPTH},
                     {x + run, y + DEPTH - rise + 3},
                     {x, y + DEPTH - rise + 3}}),
               "#8a5630", 1.1) +
         shape(poly({{x, y + DEPTH},
                     {x + run, y + DEPTH},
                     {x + run, y + DEPTH - BROAD},
                     {x, y + DEPTH - BROAD}}),
               i % 2 ? "#e0b078" : "#d2a068", 1.1);
    if (i % 2 == 0)
      posts += poly({{x + run / 2, y + DEPTH}, {x + run / 2, y + DEPTH - RAIL}}, false);
  }
  const string rail = poly({{from.x, from.y + DEPTH - RAIL}, {to.x, to.y + DEPTH - RAIL}}, false);
  return o + stroke(posts + rail, ink::line, 5.2) + stroke(posts + rail, PILLAR, 3);
}

// A balcony on brackets before a door. Whoever stands there has the outer side.
string landing(Pt at, double inwards) {
  const double in = at.x + inwards * INNER, out = at.x - inwards * OUTER, front = at.y + DEPTH;
  string o = shape(poly({{in, front},
                         {out, front},
                         {out + inwards * 14, front + 46},
                         {in - inwards * 14, front + 46}}),
                   "#120a0a", 0, "fill-opacity=\".32\"");  // its shade on the wall
  o += shape(arch(at.x, at.y, 60, 70), "url(#gold)", 1.6) +
       shape(arch(at.x, at.y, 49, 63), "#1c0e0b", 1.4) +
       shape(arch(at.x + inwards * 2, at.y, 38, 56), "#8a3222", 1.2) +
       stroke(poly({{at.x + inwards * 2, at.y}, {at.x + inwards * 2, at.y - 56}}, false), ink::line,
              2) +
       shape(discs({{at.x - 5, at.y - 26, 2.6}, {at.x + 8, at.y - 26, 2.6}}), ink::gold, 1);
  for (const double x : {in - inwards * 16, at.x, out + inwards * 16}) {  // what holds it
    o += shape(
        poly({{x - 6, front + 8}, {x + 6, front + 8}, {x + 3, front + 26}, {x - 3, front + 26}}),
        "#8a4a2a", 1.4);
  }
  return o +
         shape(poly({{in, at.y}, {in, front}, {out, front}, {out + inwards * 6, at.y}}), "#e0b078",
               1.6) +
         stroke(poly({{in, at.y + 4}, {out + inwards * 4, at.y + 4}}, false) +
                    poly({{in, at.y + 8}, {out + inwards * 2, at.y + 8}}, false),
                "#8a5630", 1, .7) +
         plate(std::min(in, out), front, INNER + OUTER, 9, WOOD, 1.8) +
         stroke(poly({{in, front + 2.4}, {out, front + 2.4}}, false), "#ffe0a8", 1.6, .7);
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

Pt towerLanding(int step) { return {step % 2 != 0 ? W - 124 : 124, 434 - 78. * step}; }

string towerStorey() {
  string o = wall();
  // The first landing is reached from below, the last one leads up: both ways end under the eaves.
  for (int step = 5; step >= -1; --step) {
    const double inwards = step % 2 == 0 ? 1 : -1;
    const Pt from = towerLanding(step), to = towerLanding(step + 1);
    o += flight({from.x + inwards * INNER, from.y}, {to.x - inwards * INNER, to.y});
    if (step >= 0 && step < 5) o += landing(from, inwards);
  }
  return o + eaves(0) + eaves(H);
}

// An open door with light behind it, 90 by 90; its foot stands at (45, 80).
string towerLight() {
  return glow(45, 52, 45, 48, "fire", .9) + shape(arch(45, 80, 46, 61), "#ffd27a", 1.4) +
         glow(45, 62, 22, 26, "white", .95) +
         shape("M22 80V44L31 50V80ZM68 80V44L59 50V80Z", "#7c2a1a", 1.2);
}

// Somebody on his way up, 60 by 84, with his banner.
string towerClimber() {
  return banner(14, 83, 62, "#d9a02c", "") +
         group(people::troopPicture(people::Spearman, people::Shu, people::Run, 1), -12, -3, .98);
}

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
