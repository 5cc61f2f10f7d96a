// Effects of light, fire and smoke, one frame each; `t` runs from 0 to 1 over the whole effect.
#include <algorithm>
#include <cmath>
#include <map>

#include "skin.h"

namespace skin {
namespace {

constexpr double TURN = 2 * M_PI;

double swell(double t) { return std::sin(M_PI * std::clamp(t, 0., 1.)); }  // comes and goes

struct Light {  // the colours of one effect
  Paint glow, bright, dark;
};
constexpr Light SUN{"url(#r-fffbe0-ffd05ca0-ff9a2c00)", "#fff3b8", "#ffb02e"},
    WATER{"url(#r-f4ffff-7cd0f0a0-3c88d000)", "#e8fcff", "#5cb8ec"},
    SPIRIT{"url(#r-fff4ff-d88cf8a0-8c3cd000)", "#fff0ff", "#c878f0"},
    BLOOD{"url(#r-fff0c0-ff7c3ca0-c8201000)", "#ffe8a8", "#ff5c2c"};

std::string flash(double m, double r, const Light& light, double strength) {
  return r > .5 && strength > .01 ? fill(disc(m, m, r), light.glow, strength) : "";
}

std::string beams(double m, double r, double turn, int count, const Light& light, double strength) {
  Shape all;
  for (int i = 0; i < count; ++i) {
    const double a = turn + TURN * i / count, half = TURN / count * .19,
                 far = r * (i % 2 ? 1 : .72);
    all +=
        join("M", m, " ", m, "L", m + far * std::cos(a - half), " ", m + far * std::sin(a - half),
             "L", m + far * std::cos(a + half), " ", m + far * std::sin(a + half), "z");
  }
  return fill(all, light.glow, strength);
}

std::string hoop(double x, double y, double r, double flat, double width, const Light& light,
                 double strength) {
  if (r < .5 || strength < .01) return "";
  const auto ring = [&](Paint paint, double w) {
    return join("<ellipse cx='", x, "' cy='", y, "' rx='", r, "' ry='", r * flat,
                "' fill='none' stroke='", paint, "' stroke-width='", w, "' opacity='", strength,
                "'/>");
  };
  return ring(light.dark, width) + ring(light.bright, width * .4);
}

// Sparks that fly from the middle; `lift` lets them rise.
std::string sparks(double s, double t, int count, unsigned seed, const Light& light,
                   double lift = 0) {
  Chance chance{seed};
  std::string all;
  for (int i = 0; i < count; ++i) {
    const double a = chance(0, TURN), far = chance(.2, .48) * s, late = chance(0, .35),
                 big = chance(.02, .05) * s;
    const double age = std::clamp((t - late) / (1 - late), 0., 1.), way = std::sqrt(age) * far;
    if (age <= 0 || age >= 1) continue;
    all += fill(star(s / 2 + way * std::cos(a) * (lift > 0 ? .7 : 1),
                     s / 2 + way * std::sin(a) * (1 - lift) - lift * s * .45 * age,
                     big * swell(age) + .2, 4, .25),
                i % 3 ? light.bright : light.dark);
  }
  return all;
}

std::string burst(double s, double t, const Light& light) {
  const double m = s / 2;
  return flash(m, s * (.18 + .3 * std::sqrt(t)), light, 1 - t) +
         beams(m, s * .5 * std::sqrt(t), t * .8, 14, light, swell(t)) +
         hoop(m, m, s * .46 * std::pow(t, .6), 1, s * .05 * (1 - t), light, 1 - t) +
         sparks(s, t, 26, 5, light);
}

std::string pillar(double s, double t, const Light& light) {
  const double m = s / 2, foot = s * .84, half = s * .2 * swell(t * 1.1), strength = swell(t);
  std::string arrows;
  for (int i = 0; i < 3; ++i) {
    const double age = std::fmod(t * 1.6 + i / 3., 1), y = foot - age * s * .7, a = s * .1;
    arrows += line(join("M", m - a, " ", y, "L", m, " ", y - a * .8, "L", m + a, " ", y),
                   light.bright, s * .028, swell(age) * strength);
  }
  return join("<g opacity='", strength, "'>",
              fill(box(m - half, s * .04, half * 2 + .1, foot - s * .04, half * .3),
                   "url(#h-ffc84000-ffe08c90-fffbe0e0-ffe08c90-ffc84000)"),
              "</g>") +
         hoop(m, foot, s * .42 * std::sqrt(t), .26, s * .035 * (1 - t) + .3, light, 1 - t) +
         hoop(m, foot, s * .3 * swell(t), .26, s * .02, light, strength) + arrows +
         sparks(s, t, 30, 9, light, .8);
}

std::string fire(double s, double t) {
  Chance chance{17};
  std::string smoke, flames;
  const double strength = std::min(1., std::min(t, 1 - t) * 5);
  for (int i = 0; i < 16; ++i) {
    const double age = std::fmod(t * 1.5 + i / 16., 1),
                 x = s / 2 + chance(-.16, .16) * s + age * s * .08;
    smoke += fill(disc(x, s * .66 - age * s * .52, s * (.06 + .1 * age)),
                  "url(#r-5a4a40c0-3a2e2860-2a201c00)", swell(age) * strength);
  }
  for (int i = 0; i < 26; ++i) {
    const double age = std::fmod(t * 2.5 + i / 26., 1), x = s / 2 + chance(-.25, .25) * s,
                 y = s * .88 - age * s * .42, r = s * .09 * (1 - age * .7);
    const Shape tongue =
        join("M", x, " ", y - r * 2.2, "Q", x + r * 1.2, " ", y - r * .3, " ", x + r * .7, " ",
             y + r * .6, "Q", x, " ", y + r * 1.2, " ", x - r * .7, " ", y + r * .6, "Q",
             x - r * 1.2, " ", y - r * .3, " ", x, " ", y - r * 2.2, "z");
    flames +=
        fill(tongue, age < .4 ? "url(#v-ff9c2c-ffe88c-fffbe0)" : "url(#v-c8301c-ff7c24-ffc850)",
             swell(age * .8 + .2) * strength * .85);
  }
  return smoke + fill(disc(s / 2, s * .78, s * .32), BLOOD.glow, .6 * strength) + flames;
}

std::string swirl(double s, double t, const Light& light) {  // drops that circle, closing in
  std::string drops;
  const double m = s / 2;
  for (int i = 0; i < 36; ++i) {
    const double a = TURN * (i / 12. + t * 1.5) + i * .05,
                 r = s * (.44 - (i / 12) * .1) * (1 - t * .35);
    drops +=
        fill(disc(m + r * std::cos(a), m + r * std::sin(a), s * (.008 + .018 * (i % 12) / 12.)),
             i % 2 ? light.bright : light.dark, swell(t * .9 + .08));
  }
  return flash(m, s * .4, light, swell(t) * .8) + drops + sparks(s, t, 16, 3, light);
}

std::string frame(double s, double t,
                  const Light& light) {  // light that runs round a square, endlessly
  const double a = s * .1, side = s - 2 * a, length = side * 4;
  const Shape way = join("M", a, " ", a, "h", side, "v", side, "h", -side, "z");
  std::string trail;
  for (const double start : {0., .5})
    for (int i = 0; i < 10; ++i) {
      const double part = length * .2 * (1 - i / 10.) + 2;
      trail += join("<path d='", way, "' fill='none' stroke='", i < 5 ? light.dark : light.bright,
                    "' stroke-width='", s * (.012 + i * .002), "' opacity='.35' stroke-dasharray='",
                    part, " ", length - part, "' stroke-dashoffset='", part - length * (t + start),
                    "'/>");
    }
  return blurred(s * .02, trail) + trail;
}

std::string halo(double s, double t, const Light& light) {  // the same round a circle
  const double m = s / 2, r = s * .42;
  std::string trail;
  for (int k = 0; k < 2; ++k)
    for (int i = 0; i < 14; ++i) {
      const double a = TURN * (t + k * .5) - i * .13;
      trail += fill(disc(m + r * std::cos(a), m + r * std::sin(a), s * .055 * (1 - i / 14.)),
                    i < 4 ? light.bright : light.dark, 1 - i / 15.);
    }
  return line(disc(m, m, r), light.dark, s * .05, .35) + blurred(s * .03, trail) + trail;
}

}  // namespace

Picture effect(const std::string& kind, double t, double s) {
  using Draw = std::string (*)(double, double);
  static const std::map<std::string, Draw> KINDS{
      {"burst", [](double w, double k) { return burst(w, k, SUN); }},
      {"spirit", [](double w, double k) { return burst(w, k, SPIRIT); }},
      {"clash", [](double w, double k) { return burst(w, k, BLOOD); }},
      {"pillar", [](double w, double k) { return pillar(w, k, SUN); }},
      {"prayer", [](double w, double k) { return pillar(w, k, SPIRIT); }},
      {"fire", fire},
      {"wash", [](double w, double k) { return swirl(w, k, WATER); }},
      {"stars", [](double w, double k) { return swirl(w, k, SPIRIT); }},
      {"frame", [](double w, double k) { return frame(w, k, SUN); }},
      {"halo", [](double w, double k) { return halo(w, k, SUN); }}};
  const auto found = KINDS.find(kind);
  return {s, s, found == KINDS.end() ? "" : found->second(s, t)};
}

}  // namespace skin
