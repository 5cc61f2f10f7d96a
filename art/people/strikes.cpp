// What skills send through the air and what it does where it arrives: one moment each, 200 x 200.
// All fly to the upper right, as the armies stand.
#include <algorithm>
#include "troop.h"
namespace people {

static double swell(double t) { return std::sin(M_PI * std::clamp(t, 0., 1.)); }
static S faded(double alpha, const S& body) {
  char a[8];
  std::snprintf(a, sizeof a, "%.2f", std::clamp(alpha, 0., 1.));
  return S("<g opacity='") + a + "'>" + body + "</g>";
}
static S placed(double x, double y, double turn, double size, const S& body) {
  return group(f("translate({} {}) rotate({}) scale({})", x, y, turn, size), body);
}
static S light(double x, double y, double r, const char* id) {
  return f("<circle cx='{}' cy='{}' r='{}' fill='url(#{})'/>", x, y, r, S(id));
}
static S glows() {
  auto one = [](const char* id, const char* in, const char* out) {
    return f(
        "<radialGradient id='{}'><stop offset='0' stop-color='{}'/><stop offset='.45' "
        "stop-color='{}' stop-opacity='.6'/><stop offset='1' stop-color='{}' "
        "stop-opacity='0'/></radialGradient>",
        S(id), S(in), S(out), S(out));
  };
  return "<defs>" + one("gold", "#fffbe0", "#ffc23c") + one("fire", "#fff2a8", "#f0541c") +
         one("blue", "#f4ffff", "#4cb4ec") + one("dust", "#f1dfb8", "#b8945e") + "</defs>";
}

static const S BLADE =
    shape("M-30 -34Q34 -40 52 0Q34 40 -30 34Q12 24 14 0Q12 -24 -30 -34Z", "#fff3b8", 3) +
    wash("M-14 -32Q32 -32 46 0Q30 -22 -14 -32Z", "#ffffff") +
    wash("M-20 32Q30 34 48 2Q30 26 -20 32Z", "#f5a623", .9);
static const S ARROW = line("M-46 0H30", INK, 7) + line("M-46 0H30", "#c98a4a", 3.6) +
                       shape("M28 -8L52 0L28 8L34 0Z", "#eef4f7", 2.4) +
                       shape("M-52 -9H-34L-28 0L-34 9H-52L-44 0Z", "#e8402c", 2.2);
static const S WAVE = shape(
                          "M-66 46Q-54 -34 4 -48Q50 -56 66 -12Q44 -30 26 -14Q12 4 34 18Q52 28 72 "
                          "24Q66 46 40 48Z",
                          "#2f8fd0", 3) +
                      wash("M-52 42Q-42 -20 6 -34Q-14 -6 8 42Z", "#7fd4f4", .8) +
                      line("M-30 40Q-24 -10 10 -32M-4 42Q-8 10 14 -8", "#d8f6ff", 3.4) +
                      line("M6 -48Q50 -54 66 -14M28 -14Q14 4 36 18", "#ffffff", 6);
static const S ROCK = shape("M-26 -14L-8 -28L16 -24L30 -4L22 20L-4 28L-26 16Z", "#948b80", 3) +
                      wash("M-22 -12L-8 -24L14 -21L2 -6Z", "#d8cdb8", .9) +
                      wash("M26 -2L20 18L-4 25L4 8Z", "#3c302c", .45) +
                      line("M2 -6L4 8L-12 16M2 -6L-20 -10", "#4a3c34", 2);

static S dust(double x, double y, double size, double t, unsigned seed) {
  Rng r(seed, 3);
  S o;
  for (int i = 0; i < 12; i++) {
    double age = std::fmod(t + i / 12., 1);
    o += faded(swell(age) * .9, light(x + r.in(-1, 1) * size, y - age * size * .5 * r(),
                                      size * (.25 + .3 * age), "dust"));
  }
  return o;
}
static S sparks(double x, double y, double size, double t, const char* colour, unsigned seed) {
  Rng r(seed, 4);
  S o;
  for (int i = 0; i < 16; i++) {
    double a = r.in(0, 2 * M_PI), way = size * std::sqrt(t) * r.in(.4, 1), s = r.in(3, 8) * (1 - t);
    o += placed(x + std::cos(a) * way, y + std::sin(a) * way * .8, a * 57, s / 8 + .01,
                wash("M-12 0L0 -3L12 0L0 3Z", i % 3 ? S(colour) : S("#ffffff")));
  }
  return o;
}

static S flying(Strike kind, double t) {
  const double c = 2 * M_PI * t;
  S o;
  switch (kind) {
    case Blades:
      o = light(108, 92, 74, "gold");
      for (int i = 0; i < 3; i++)
        o += faded(.4 + .3 * i, placed(58 + i * 30, 122 - i * 15, -27 + 8 * std::sin(c + i),
                                       .66 + i * .17, BLADE));
      return o;
    case Arrows:
      for (int i = 0; i < 9; i++) {
        double x = 46 + (i % 3) * 48 + (i / 3) * 8, y = 136 - (i % 3) * 22 + (i / 3 - 1) * 38;
        o += placed(x, y + 2 * std::sin(c + i), -27, .72,
                    faded(.6, line("M-92 0H-56M-84 6H-60", "#fff6d0", 3)) + ARROW);
      }
      return o;
    case Fire:
      for (int i = 9; i >= 0; i--)
        o += light(122 - i * 11 + 3 * std::sin(c * 2 + i), 88 + i * 6 + 5 * std::sin(c + i * 2.),
                   52 - i * 4.2, "fire");
      for (int i = 0; i < 3; i++) {
        double w = 1 - i * .27, k = 6 * std::sin(c * 2 + i);
        o += placed(126, 86, -27, w,
                    shape(f("M40 0Q36 34 0 34Q-26 30 -58 {}Q-40 12 -74 {}Q-44 -4 -62 {}Q-26 -32 0 "
                            "-34Q36 -34 40 0Z",
                            20 + k, 2 - k, -18 + k),
                          i == 0   ? "#e8481c"
                          : i == 1 ? "#ff9c2c"
                                   : "#fff0a0",
                          i ? 0 : 3));
      }
      return o;
    case Water:
      o = light(100, 100, 90, "blue");
      for (int i = 0; i < 2; i++)
        o += placed(70 + i * 48, 122 - i * 24 + 4 * std::sin(c + i), -12 + 5 * std::sin(c),
                    .82 + i * .16, WAVE);
      return o + sparks(130, 60, 56, t, "#a8e8ff", 6);
    case Rocks:
      o = dust(64, 132, 52, t, 4);
      for (int i = 0; i < 3; i++)
        o += placed(58 + i * 44, 128 - i * 34 + (i % 2) * 26, 360 * t + i * 70, .9 + (i % 2) * .35,
                    ROCK);
      return o;
    default:
      o = dust(70, 150, 60, t, 8);
      for (int i = 0; i < 3; i++) {  // the far one first
        int frame = (static_cast<int>(t * moveFrames[Run]) + i * 2) % moveFrames[Run];
        Pose p = pose(Cavalry, Run, frame);
        o += placed(130 - i * 34, 104 + i * 36, -10, 1.02,
                    rider({"#d8402a", "#ffe08a"}, p, Run, frame));
      }
      return o + dust(60, 172, 40, t + .5, 9);
  }
}

static S arriving(Strike kind, double t) {
  S o;
  Rng r(12, kind);
  switch (kind) {
    case Blades:
      o = faded(1 - t, light(100, 100, 40 + 60 * t, "gold"));
      for (int i = 0; i < 3; i++) {
        double age = std::clamp(t * 2.2 - i * .5, 0., 1.);
        o += faded(swell(age), placed(100, 100, -50 + i * 62, .7 + age * .8,
                                      shape("M-62 6Q0 -34 62 6Q0 -16 -62 6Z", "#fff6c8", 2.4) +
                                          wash("M-50 2Q0 -28 50 2Q0 -18 -50 2Z", "#ffffff")));
      }
      return o + sparks(100, 100, 92, t, "#ffc23c", 2);
    case Arrows:
      for (int i = 0; i < 11; i++) {
        double x = r.in(34, 166), y = r.in(108, 176),
               age = std::clamp((t - r.in(0, .45)) / .3, 0., 1.), away = (1 - age) * 170;
        if (age <= 0) continue;
        o += faded(
            std::min((y - away - 54) / 30, (1 - t) * 5),
            placed(x - away * .5, y - away - 22, 64, .66, ARROW) +
                (age < 1 ? S() : wash(f("M{} {}q12 -7 24 0q-12 6 -24 0Z", x, y), "#2a1a10", .5)));
      }
      return o;
    case Water:
      for (int i = 0; i < 3; i++)
        if (double age = t - i * .15; age > 0)
          o += faded(1 - age,
                     f("<ellipse cx='100' cy='158' rx='{}' ry='{}' fill='none' stroke='#d8f6ff' "
                       "stroke-width='5'/>",
                       92 * std::sqrt(age), 26 * std::sqrt(age)));
      for (int i = 0; i < 7; i++) {
        double x = 100 + (i - 3) * 20, high = (112 - std::abs(i - 3) * 24) * swell(t * 1.1) + 1;
        o += faded(1.4 - t, shape(f("M{} 160Q{} {} {} {}Q{} {} {} 160Z", x - 15, x - 9, 150 - high,
                                    x + (i - 3) * 7, 160 - high, x + 11, 152 - high * .8, x + 15),
                                  i % 2 ? "#3f9fdc" : "#8fdcf6", 2.2));
      }
      return o + sparks(100, 84, 90, t, "#a8e8ff", 5);
    case Rocks:
      for (int i = 0; i < 5; i++) {
        double x = 42 + i * 29, y = 150 - (i % 2) * 26, age = std::clamp(t * 2 - i * .17, 0., 1.);
        if (age <= 0) continue;
        double up = (1 - age * age) * 150;
        o += faded(std::min((y - 30 - up) / 40, (1 - t) * 4),
                   placed(x - up * .08, y - up, up * 2 + i * 50, .8, ROCK));
      }
      return o + faded(std::min(1., t * 2) * (1.2 - t), dust(100, 160, 56, t, 7));
    default: {  // horses over everything
      int frame = static_cast<int>(t * 12) % moveFrames[Run];
      o = dust(96, 158, 84, t, 3);
      for (int i = 0; i < 2; i++)
        o += faded(swell(t) * 1.5,
                   placed(20 + t * 130 + i * 34, 138 - t * 30 + i * 36, -10, 1.02,
                          rider({"#d8402a", "#ffe08a"}, pose(Cavalry, Run, frame), Run, frame)));
      return o + sparks(110, 130, 84, t, "#ffd76a", 3);
    }
  }
}

S strikePicture(Strike kind, bool hits, double t) {
  return svg(200, 200, "0 0 200 200", glows() + (hits ? arriving(kind, t) : flying(kind, t)));
}
}  // namespace people
