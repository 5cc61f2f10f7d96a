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

std::string sparks(double s, double t, int count, unsigned seed,
                   const Light& light) {  // that fly apart
  Chance chance{seed};
  std::string all;
  for (int i = 0; i < count; ++i) {
    const double a = chance(0, TURN), far = chance(.2, .48) * s, late = chance(0, .35),
                 big = chance(.02, .05) * s;
    const double age = std::clamp((t - late) / (1 - late), 0., 1.), way = std::sqrt(age) * far;
    if (age <= 0 || age >= 1) continue;
    all += fill(
        star(s / 2 + way * std::cos(a), s / 2 + way * std::sin(a), big * swell(age) + .2, 4, .25),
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

std::string rising(double s, double t, const Light& light) {  // sparks, without end
  Chance chance{9};
  std::string all;
  for (int i = 0; i < 34; ++i) {
    const double age = std::fmod(t * 1.3 + i * .381, 1), x = s / 2 + chance(-.3, .3) * s,
                 big = chance(.012, .035) * s;
    all += fill(star(x, s * .88 - age * s * .82, big * swell(age) + .2, 4, .25),
                i % 3 ? light.bright : light.dark, swell(t));
  }
  return all;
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
                   "url(#h-ffc84000-ffe08c60-fffbe090-ffe08c60-ffc84000)"),
              "</g>") +
         hoop(m, foot, s * .42 * std::sqrt(t), .26, s * .035 * (1 - t) + .3, light, 1 - t) +
         hoop(m, foot, s * .3 * swell(t), .26, s * .02, light, strength) + arrows +
         rising(s, t, light);
}

// Tongues of fire on a base line, each flickering at its own pace.
Shape flames(double x, double base, double half, double height, int tongues, double t,
             double seed) {
  const double step = 2 * half / tongues;
  Shape all = join("M", x - half, " ", base);
  for (int i = 0; i < tongues; ++i) {
    const double from = x - half + i * step, middle = from + step / 2,
                 hump = std::sin(M_PI * (i + .5) / tongues);
    const double flicker = .72 + .28 * std::sin(TURN * (t * (2 + i % 2) + seed + i * .37));
    const double tip = base - height * (.35 + .65 * hump) * flicker,
                 sway = step * .4 * std::sin(TURN * (t * 2 + i * .3 + seed));
    const double valley = base - height * .3 * (i + 1 < tongues ? hump : 0);
    all += join("Q", from - step * .1, " ", (tip + base) / 2, " ", middle + sway, " ", tip, "Q",
                from + step * 1.1, " ", (tip + base) / 2, " ", from + step, " ", valley);
  }
  return all + join("Q", x + half, " ", base + half * .3, " ", x, " ", base + half * .3, "T",
                    x - half, " ", base, "z");
}

std::string fire(double s, double t) {
  const double strength = std::min(1., std::min(t, 1 - t) * 6), base = s * .84;
  Chance chance{17};
  std::string smoke, embers;
  for (int i = 0; i < 14; ++i) {
    const double age = std::fmod(t * 2 + i / 14., 1),
                 x = s / 2 + chance(-.14, .14) * s + age * s * .1;
    smoke += fill(disc(x, s * .6 - age * s * .46, s * (.07 + .09 * age)),
                  "url(#r-5a4a40d0-3a2e2870-2a201c00)", swell(age) * strength);
  }
  for (int i = 0; i < 16; ++i) {
    const double age = std::fmod(t * 2 + i * .31, 1),
                 x = s / 2 + chance(-.3, .3) * s + std::sin(age * 7 + i) * s * .03;
    embers += fill(disc(x, base - age * s * .62, s * .009 * (1.4 - age)), "#ffc85a",
                   swell(age) * strength);
  }
  const double grown = .4 + .6 * strength;
  return smoke + fill(disc(s / 2, s * .7, s * .29), BLOOD.glow, .55 * strength) +
         faded(strength, fill(flames(s / 2, base, s * .3, s * .56 * grown, 6, t, 0),
                              "url(#v-f0641c-d8341a-a01c10)") +
                             fill(flames(s / 2, base, s * .23, s * .42 * grown, 5, t, .4),
                                  "url(#v-ffb03c-ff8c24-f06c1c)") +
                             fill(flames(s / 2, base, s * .14, s * .26 * grown, 4, t, .7),
                                  "url(#v-fff2a8-ffe070-ffc040)")) +
         embers;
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
