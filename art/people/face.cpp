// The head without its headgear: face, eyes, hair, beard. It looks a little to the left; light
// comes from there.
#include "art.h"
namespace people {

static S eye(const Look& k, double x, double y, double w, int s) {
  double h = k.eye, t = k.tilt, a = x - s * w / 2, b = x + s * w / 2, lash = k.woman ? 3.4 : 2.6;
  S up = f("M{} {}C{} {} {} {} {} {}", a, y + 2.2, x - s * w * .3, y - h, x + s * w * .22,
           y - h - t * .7, b, y - t);
  S all = up + f("C{} {} {} {} {} {}Z", x + s * w * .32, y + h * .62, x - s * w * .2, y + h * .8, a,
                 y + 2.2);
  double r = h * .66 + (k.woman ? 2 : 1.3), ix = x - 1.6 + k.glance, iy = y - h * .08 - t * .2;
  S iris = !k.iris.empty()      ? k.iris
           : k.mark == PaleEyes ? "#5a7f8a"
           : k.woman            ? "#6a3a1e"
                                : "#4a2a18";
  S o = wash(all, "#fff8ea") +
        clip(s > 0 ? "eyeN" : "eyeF", all,
             f("<circle cx='{}' cy='{}' r='{}' fill='#1a0c06'/><circle cx='{}' cy='{}' r='{}' "
               "fill='{}'/><circle cx='{}' cy='{}' r='{}' fill='#120805'/>",
               ix, iy, r, ix, iy + 1, r * .78, iris, ix, iy, r * .42) +
                 wash(f("M{} {}h{}v{}h-{}Z", a < b ? a : b, y - h - t, w, h * .62, w), "#4a2030",
                      .28));
  o += f("<circle cx='{}' cy='{}' r='{}' fill='#fff'/>", ix - r * .35, iy - r * .3, r * .3);
  double bx = b + s * (k.woman ? 3.2 : 1), by = y - t - (k.woman ? 2.6 : 0);
  o += wash(
      f("M{} {}C{} {} {} {} {} {}L{} {}C{} {} {} {} {} {}Z", a, y + 2.6, x - s * w * .3, y - h + .4,
        x + s * w * .22, y - h - t * .7 + .4, b, y - t + .6, bx, by, x + s * w * .26,
        y - h - t * .7 - lash, x - s * w * .32, y - h - lash * .8, a - s * .6, y + 2),
      "#1a0a08");
  o += line(f("M{} {}Q{} {} {} {}", x + s * w * .38, y + h * .3, x + s * w * .1, y + h * .78,
              x - s * w * .2, y + h * .66),
            k.skinD, 1.1);
  return o + line(f("M{} {}Q{} {} {} {}", x - s * w * .36, y - h * .9 - 2, x + s * w * .1,
                    y - h * 1.2 - t * .5 - 4, x + s * w * .5, y - t - h * .5 - 2.4),
                  k.skinD, 1);
}

static S brow(const Look& k, double x, double w, int s) {
  static const double inner[] = {5, 0, 2, -2, 7}, peak[] = {-4, -4, -7, -4, -5},
                      outer[] = {-3, 2, 1, 4, -8};
  double y = (k.woman ? -9 : -12) - k.eye * .55, t = k.woman       ? 2.5
                                                     : k.old       ? 5
                                                     : k.brow == 4 ? 7
                                                                   : 4.8;
  int b = k.brow;
  const S& hair = k.brows.empty() ? k.hair : k.brows;
  if (!k.brows.empty()) t += 2;
  if (k.woman) {  // like a willow leaf
    double i = x - s * w * .5, o = x + s * w * .66, up = b == 1 ? 3 : 6;
    return wash(f("M{} {}Q{} {} {} {}Q{} {} {} {}Q{} {} {} {}Z", i, y + 1, x + s * w * .12,
                  y - up - t, o, y - up * .3, x + s * w * .14, y - up + t * .5, i, y + 1 + t,
                  i - s * 1.5, y + 2, i, y + 1),
                hair);
  }
  double a = x - s * w * .55, e = x + s * w * .68;
  S o = wash(f("M{} {}Q{} {} {} {}Q{} {} {} {}Q{} {} {} {}Z", a, y + inner[b], x + s * w * .1,
               y + peak[b] - t * .3, e, y + outer[b], x + s * w * .12, y + peak[b] + t * .9, a + s,
               y + inner[b] + t, a - s * 1.5, y + inner[b] + t * .6, a, y + inner[b]),
             hair);
  if (k.old || !k.brows.empty())
    o += wash(f("M{} {}q{} 4 {} 26q{} -8 {} -22Z", e - s * 7, y - 1, s * 9, s * 7, -s * 9, -s * 13),
              hair);
  return o;
}

static S beard(const Look& k) {
  const S& h = k.hair;
  S o;
  S tash =
      "M-11 35Q-22 33 -28 44Q-31 52 -34 56Q-24 53 -20 44Q-15 40 -10 40Q-3 40 3 45Q10 54 22 57Q16 "
      "50 13 43Q6 33 -11 35Z";
  S thin =
      "M-12 35.5Q-20 35 -27 46L-33 49Q-22 49 -13 39.5Q-4 42 6 48L18 50Q8 45 3 39Q-4 34 -12 35.5Z";
  S strands;
  auto lines = [&](std::initializer_list<const char*> l) {
    for (auto d : l) strands += line(d, k.hairL, 1.5);
  };
  switch (k.beard) {
    case 1:
      return wash(thin, h);
    case 2:
      return wash(thin, h) + wash("M-15 51Q-9 49 -3 51Q0 62 -6 74Q-12 66 -15 51Z", h);
    case 3:
      lines({"M-8 56Q-10 90 -6 118", "M-3 56Q2 84 0 108"});
      return shape("M38 14C40 34 32 50 26 64Q24 84 30 98Q14 84 14 62Q26 44 33 24Z", h, 1.4) +
             shape("M-20 52Q-8 47 6 52Q14 84 4 112Q-2 126 -8 134Q-12 116 -16 104Q-24 78 -20 52Z", h,
                   1.8) +
             strands + wash(tash, h);
    case 4:
      lines({"M30 30Q34 50 26 70", "M18 50Q18 68 10 84", "M-2 56Q-4 72 -8 86",
             "M-22 48Q-24 60 -24 68"});
      return shape(
                 "M41 -6C50 10 54 34 50 54L42 52L42 72L31 68L26 88L14 80L4 98L-8 84L-20 92L-24 "
                 "74L-34 74L-33 54L-40 50Q-39 36 -36 22Q-31 36 -24 38Q-10 30 6 38Q24 34 33 8Z",
                 h, 2.2) +
             strands +
             (k.mouth == Roaring
                  ? shape("M-26 46Q-10 38 8 46Q12 66 -8 74Q-28 68 -26 46Z", "#5a1216", 2) +
                        wash("M-22 47Q-10 42 4 47L2 52H-20Z", "#f5ead6") +
                        wash("M-20 65Q-8 56 4 64Q-6 73 -20 65Z", "#c8504a")
                  : wash("M-22 45Q-10 40 4 45Q-6 56 -10 55Q-18 54 -22 45Z", "#5a1e16") +
                        wash("M-18 45.5Q-10 43 0 45.5L-1 47.5H-17Z", "#f5ead6")) +
             wash(tash, mix(h, "#000000", .2));
    case 5:
      lines({"M30 40Q30 90 12 138", "M10 58Q10 110 0 152", "M-6 58Q-8 110 -10 160",
             "M-20 54Q-24 90 -20 122"});
      return shape(
                 "M40 0C46 20 44 40 42 62C42 100 30 134 8 156Q-2 166 -8 180Q-16 160 -24 138C-34 "
                 "108 -36 76 -35 46Q-37 34 -36 24Q-31 40 -22 46Q-10 50 4 46Q26 40 34 12Z",
                 h, 2.2) +
             strands + wash("M-17 46Q-10 44 -2 46Q-8 51 -12 50.5Q-15 50 -17 46Z", "#a4523c") +
             wash(tash, mix(h, "#000000", .2));
    case 6:
      return wash("M38 14Q36 46 2 61Q-14 64 -30 42L-34 30Q-26 36 -12 33Q14 38 30 14Z", h, .26) +
             wash(thin, h, .8);
    case 7:
      return wash(tash, h) + wash("M-20 52Q-8 47 4 52Q8 66 -6 78Q-18 68 -20 52Z", h);
  }
  return o;
}

// Two long tail feathers, bowed so that they stay beside the head.
static S pheasant() {
  S one = shape(
              "M2 -94C36 -134 90 -126 110 -76C124 -40 128 0 146 36C118 8 108 -30 96 -68C80 -110 40 "
              "-116 14 -88Z",
              "#d9a441", 2) +
          line("M8 -92C40 -126 86 -118 103 -72Q116 -34 136 18", "#7a2a1a", 2.2);
  for (auto d :
       {"M30 -114l7 13", "M48 -121l4 15", "M66 -119l-1 15", "M82 -109l-6 13", "M97 -92l-10 9",
        "M107 -72l-12 6", "M114 -50l-12 5", "M120 -28l-12 5", "M126 -6l-10 4"})
    one += line(d, "#7a2a1a", 3.2);
  return one + group("translate(14 0) scale(-1 1)", one);
}

S behindHead(const Look& k) {
  S o;
  if (k.gear == Feathers) o += pheasant();
  if (k.woman) {
    o += shape(
        "M-34 -30C-46 10 -44 60 -60 110Q-50 150 -62 186Q-20 150 8 150Q44 160 74 196Q66 140 72 "
        "100C76 40 66 -20 50 -40Z",
        k.hair);
    for (auto d : {"M50 40Q58 90 56 150", "M58 30Q68 90 64 140", "M-40 60Q-46 100 -50 140"})
      o += line(d, k.hairL, 2);
  } else if (k.h.kind == Young || k.h.kind == Barbarian) {
    o += shape(
        "M-30 -20C-42 20 -40 40 -54 72L-40 70L-46 96L-20 84L10 90L44 88L62 102L60 80L78 82C66 50 "
        "66 0 52 -40Z",
        k.hair);
    o += line("M52 20Q56 50 62 70", k.hairL, 2) + line("M44 30Q44 60 50 80", k.hairL, 2);
  } else if (k.old)
    o += shape("M20 -30C60 -10 54 40 66 92L50 88L40 104Q20 80 24 20Z", k.hair);
  else
    o += shape("M10 -40C62 -40 62 20 52 46Q40 56 30 40Z", k.hair);
  return o;
}

S ear(const Look& k) {
  return group(f("translate(40 -4) scale({} {})", std::sqrt(k.ears), k.ears),
               shape("M-1 -2C8 -10 14 0 11 10C9 20 4 26 -2 22Z", k.skin, 2.2) +
                   line("M3 3Q9 2 6 10Q5 14 2 15", k.skinD, 1.6));
}

S head(const Look& k) {
  double j = k.jaw, c = 61 + k.chin, jx = k.woman ? 31 : 34 + j * 5, jy = k.woman ? 27 : 31 + j * 7,
         cw = k.woman ? 0 : 3 + j * 5;
  S d =
      f("M-37 -34C-40 -20 -38 -8 -36 0C-{} 9 -{} 19 -{} 29C-{} 43 -{} {} -{} {}Q-6 {} {} {}C{} {} "
        "{} {} {} {}C41 17 43 0 42 -20C44 -68 -36 -70 -37 -34Z",
        40 + j, 40 + j, 35 + j * 2, 31 + j * 3, 21 + cw, c - 8, 12 + cw * .6, c, c + 3.5,
        1 + cw * .6, c, 14 + cw, c - 4, jx - 6, jy + 12, jx, jy);
  S o;
  // neck and its shadow
  double n = k.woman ? 0 : 5 + k.bulk * 5;
  o += shape(f("M{} 34Q{} 74 {} 96L4 130L{} 96Q{} 70 {} 20Z", -11 - n, -13 - n, -26 - n, 46 + n,
               31 + n, 30 + n),
             k.skin);
  o += wash(f("M{} 46L{} 66Q4 88 {} 82L{} 30Z", -11 - n, -12 - n, 32 + n, 31 + n), k.skinD, .75);
  // ear, face, light and shade
  o += ear(k);
  o += shape(d, "url(#skin)");
  S in = wash("M46 -50V70H-10Q24 54 27 20Q24 4 30 -10Q22 -30 46 -50Z", k.skinD, .42) +
         (k.gear == Bald
              ? S()
              : wash(k.woman ? "M-44 -70H50V-4Q40 -22 28 -33Q6 -48 -12 -42Q-32 -32 -37 -4H-44Z"
                             : "M-44 -70H50V-12Q36 -32 6 -34Q-24 -34 -44 -12Z",
                     k.skinD, .42)) +
         wash("M-38 8Q-30 14 -22 14Q-30 24 -36 22Z", "#fff2d8", .3) +
         f("<g fill='url(#blush)' opacity='{}'><ellipse cx='15' cy='20' rx='15' ry='10'/><ellipse "
           "cx='-30' cy='19' rx='9' ry='9'/></g>",
           S(k.woman ? "1" : ".45"));
  if (k.old)
    in += line(
        "M-33 13Q-27 17 -22 15M2 15Q12 19 22 13M-24 28Q-27 34 -28 40M8 28Q14 34 13 42M-22 -30Q-6 "
        "-33 12 -29",
        k.skinD, 1.4);
  if (k.mark == Scar || k.mark == Scars)
    in += line("M6 -22L18 26", "#9a4a38", 2.6) + line("M6 -22L18 26", "#e8a890", .9);
  if (k.mark == WarPaint)
    in += line("M16 18Q26 20 32 14M18 24Q26 26 31 21M-34 17Q-31 21 -28 20", "#3a4a6a", 2.6);
  if (k.mark == Scars) in += line("M-34 24L-20 34M22 30L36 22", "#9a4a38", 2.4);
  if (k.mark == Tired)
    in += wash("M-35 4Q-26 16 -16 6Q-24 12 -35 4ZM-2 6Q10 20 24 5Q10 13 -2 6Z", "#6a4a6a", .6) +
          wash("M-40 18Q-28 26 -26 44L-34 40ZM36 16Q18 26 18 44L32 34Z", "#8a6a78", .35);
  o += clip("face", d, in);
  // nose
  double q = k.nose;
  o += wash(f("M-9 0Q-7 12 -5 19Q0 {} -6 {}Q-12 {} -15 {}L-12 18Z", 23 + q, 27 + q, 29 + q, 26 + q),
            k.skinD, .62);
  o += line(f("M-18 {}Q-21 {} -17 {}Q-12 {} -8 {}", 20 + q, 25 + q, 27 + q, 28.5 + q, 26 + q),
            dark(k.skinD, .45), k.woman ? 1.3 : 1.9);
  if (!k.woman)
    o += line(f("M-3 {}Q1 {} -3 {}M-15 -2Q-17 4 -16 9", 19 + q, 23 + q, 26 + q), dark(k.skinD, .25),
              1.4);
  o += wash(f("M-14 6Q-13 14 -14.5 {}Q-17 {} -16 12Z", 21 + q, 21 + q), "#fff4dc", .5);
  // mouth
  static const double curl[] = {0, 1.6, -1.8, 2.6, 0};
  static const char* lip[][2] = {{"#a8283a", "#d1495a"},
                                 {"#b23a34", "#dc6a58"},
                                 {"#8e1f35", "#c03650"},
                                 {"#b04a4a", "#e08a7c"}};
  double u = k.woman ? std::fabs(curl[k.mouth]) + .6 : curl[k.mouth],
         my = (k.woman ? 41.5 : 43) + k.chin * .3;
  if (k.woman) {
    o += wash(f("M-20 {}Q-14 {} -11 {}Q-8 {} -1 {}Q-10 {} -20 {}Z", my - u, my - 4.5, my - 3,
                my - 4.5, my - u, my + 2, my - u),
              lip[k.lips][0]) +
         wash(f("M-19 {}Q-10 {} -2 {}Q-9 {} -12 {}Q-17 {} -19 {}Z", my - u * .8, my + 1.5,
                my - u * .8, my + 6, my + 5.5, my + 5, my - u * .8),
              lip[k.lips][1]) +
         wash(f("M-14 {}q3 1.5 5 0q-2 2.5 -5 0Z", my + 2), "#fff", .55);
  } else if (k.beard != 4 && k.beard != 5)
    o += line(f("M-21 {}Q-12 {} 0 {}", my - u * .5, my + 1 + u * .6, my - u), "#5a2416", 2.2) +
         wash(f("M-17 {}Q-10 {} -4 {}Q-10 {} -17 {}Z", my + 2, my + 4, my + 2, my + 7, my + 2),
              "#a4523c", .6) +
         line(f("M-14 {}q4 2 8 0", my + 9.5), k.skinD, 1.4);
  o += eye(k, -25.5, k.woman ? 2 : 0, k.woman ? 16 : 15, -1) +
       eye(k, 10, k.woman ? 2 : 0, k.woman ? 22.5 : 20, 1) + brow(k, -25, 14, -1) +
       brow(k, 11, 20, 1);
  if (k.mark == EyePatch)
    o += line("M-36 -27Q-10 -22 10 -4Q30 12 48 16", INK, 6.4) +
         line("M-36 -27Q-10 -22 10 -4Q30 12 48 16", "#5a3420", 3.2) +
         shape("M-6 -9Q10 -17 26 -8Q29 10 13 17Q-3 14 -6 -9Z", "#2a1a1c", 2.4) +
         line("M-2 -6Q10 -12 22 -5Q24 6 13 12Q0 9 -2 -6Z", k.trim, 1.6);
  return o + beard(k);
}
}  // namespace people
