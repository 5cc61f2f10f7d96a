// The horse under the rider, and the siege engine with its man.
#include <algorithm>
#include "troop.h"
namespace people {

static Pt at(Pt p, double angle, double len) {
  double a = angle * M_PI / 180;
  return {p.x + std::sin(a) * len, p.y + std::cos(a) * len};
}
static S leg(Pt p, double a, double b, const S& col) {
  Pt k = at(p, a, 11), e = at(k, b, 11);
  S d = f("M{} {}L{} {}L{} {}", p.x, p.y, k.x, k.y, e.x, e.y),
    up = f("M{} {}L{} {}", p.x, p.y, k.x, k.y);
  return line(up, INK, 9.6) + line(d, INK, 7) + line(up, col, 6.8) + line(d, col, 4.2) +
         group(f("translate({} {}) rotate({})", e.x, e.y, -b),
               shape("M-2.8 -1H2.800L4 4H-3.400Z", "#2a1a16", 1.3));
}

S rider(const Team& c, Pose p, Move m, int i) {
  S coat = c.isLed ? "#f2ead8" : "#8a4e2c", mane = c.isLed ? "#a8452c" : "#2a1a16", o;
  double a = 2 * M_PI * i / moveFrames[m], bob = 0, tilt = 0, neck = 0,
         l[4][2] = {{6, -4}, {-4, -8}, {-4, 6}, {8, 0}};
  if (m == Idle) {
    bob = std::sin(a) * .7;
    neck = std::sin(a) * 4;
  }
  if (m == Run) {
    bob = -2.5 * std::sin(a);
    tilt = 5 * std::cos(a);
    neck = 8 + 6 * std::sin(a);
    for (int k = 0; k < 4; k++) {
      double q = a + (k < 2 ? 0 : 2.5) + (k % 2) * .7;
      l[k][0] = 6 + 46 * std::sin(q);
      l[k][1] =
          l[k][0] - (k < 2 ? 1 : .8) * 62 * std::max(0.0, std::cos(q + .3)) + (k < 2 ? 0 : 10);
    }
  }
  if (m == Attack) {
    static const double t[] = {0, -9, -16, 7, 4, 0};
    tilt = t[i];
    bob = tilt < 0 ? -2 : 1;
    neck = -tilt;
    for (int k = 0; k < 2; k++)
      if (tilt < 0) {
        l[k][0] = 50 - k * 16 - tilt;
        l[k][1] = -20 - k * 10;
      } else if (i == 3 || i == 4) {
        l[k][0] = 34 - k * 12;
        l[k][1] = 20;
        l[k + 2][0] = -28 + k * 8;
        l[k + 2][1] = -30;
      }
  }
  if (m == Hurt) {
    tilt = i ? -8 : -4;
    neck = -14;
    l[0][0] = 30;
    l[0][1] = -20;
  }
  if (m == Win) {
    static const double t[] = {0, -12, -22, -12};
    tilt = t[i];
    neck = -tilt * .5;
    if (i)
      for (int k = 0; k < 2; k++) {
        l[k][0] = 66 - k * 20;
        l[k][1] = -14 - k * 14;
      }
  }
  S dk = dark(coat, .3);
  o += f("<g transform='translate(-4 {}) rotate({} -14 -20)'>", bob, tilt);
  o += leg({13, -24}, l[1][0], l[1][1], dk) + leg({-15, -24}, l[3][0], l[3][1], dk);
  o += group(f("translate(-20 -31) rotate({})", p.sway * .6),
             shape("M2 -3C-10 -6 -14 6 -12 14C-14 18 -12 22 -14 26C-6 22 -4 14 -4 8Q-2 4 4 4Z",
                   mane, 1.7));
  // neck and head turn around the withers
  S nk = shape("M-8 3C-2 -10 2 -20 8 -27L18 -22C15 -14 14 -4 10 6Z", coat, 1.9) +
         shape("M-9 0C-6 -12 0 -24 9 -31Q6 -22 5 -18Q2 -8 -3 2Z", mane, 1.5) +
         shape("M7 -27Q10 -33 15 -30L28 -17Q30 -12 26 -10Q22 -9 19 -13L11 -17Q6 -20 7 -27Z", coat,
               1.9) +
         shape("M8 -28L9 -35L13 -30Z", coat, 1.5) +
         "<circle cx='15.5' cy='-24' r='1.5' fill='#1a0c06'/>" +
         line("M19 -27L15 -16M15 -17Q6 -8 -4 -6", "#d9a952", 1.7) +
         line("M25 -13l1.5 .5", INK, 1.2) + shape("M12 -30L17 -33L18 -27Z", c.plume, 1.2);
  o += group(f("translate(14 -31) rotate({})", neck), nk);
  o += leg({-13, -24}, l[2][0], l[2][1], coat);
  o += shape(
           "M-22 -30C-22 -39 -10 -37 0 -36C10 -38 20 -38 21 -29C22 -20 12 -18 4 -18C-6 -17 -12 -19 "
           "-17 -19Q-22 -22 -22 -30Z",
           coat, 1.9) +
       wash("M-20 -24Q0 -18 20 -25Q14 -18 4 -18.500Q-12 -18 -20 -24Z", "#1a0c16", .35) +
       wash("M-18 -33Q-14 -37 -8 -36Q-12 -33 -18 -30Z", "#fff", .25);
  o += leg({15, -24}, l[0][0], l[0][1], coat);
  o += shape("M-12 -38Q0 -35 11 -38L13 -22Q0 -17 -14 -22Z", c.cloth, 1.7) +
       line("M-13 -24.500Q0 -19.5 12.5 -24.5", "#e2b657", 1.7) +
       line("M13 -30Q20 -29 21 -27M-13 -30Q-19 -30 -22 -28", "#d9a952", 1.8);
  // the man, smaller, without legs of his own but one over the saddle
  if (m == Attack && i < 3) p.lean = -8;
  p.x = 0;
  p.y = 0;
  p.lean *= .6;
  S knee = line("M-1 -39L6 -31L3 -22", INK, 8) + line("M-1 -39L6 -31", dark(c.cloth, .4), 5.2) +
           line("M6 -31L3 -22", "#4a3024", 4.8) + shape("M0 -24H6L10 -20H0Z", "#3a241c", 1.3);
  o += group("translate(0 -18) scale(.8)", soldier(Cavalry, c, p, true)) + knee;
  return o + "</g>";
}

S engine(const Team& c, Move m, int i) {
  double a = 2 * M_PI * i / moveFrames[m], turn = m == Run ? i * 30.0 : 0, beam = -62,
         shake = m == Run ? std::sin(a * 2) * .8 : 0;
  bool stone = true;
  S o, wood = "#9a6a3c", dk = "#6a4426";
  if (m == Idle) beam += std::sin(a) * 1.5;
  if (m == Attack) {
    static const double b[] = {-66, -72, -30, 26, 20, -40};
    beam = b[i];
    stone = i < 3;
  }
  if (m == Hurt) {
    shake = i ? -3 : 2;
    beam = -50;
  }
  if (m == Win) {
    beam = -62 + (i % 2) * 6;
  }
  auto beamLine = [&](double x1, double y1, double x2, double y2, double w, const S& col) {
    S d = f("M{} {}L{} {}", x1, y1, x2, y2);
    return line(d, INK, w + 3) + line(d, col, w) +
           group("translate(-.5 -.8)", line(d, lite(col, .3), w * .25));
  };
  // the man behind it
  Pose p = pose(Infantry, m == Attack ? Idle : m, i);
  p.star = 0;
  if (m == Run) {
    p.au = 80;
    p.al = 86;
    p.bu = 74;
    p.bl = 84;
    p.lean = 24;
  }
  if (m == Attack) {
    p.au = i < 2 ? 60 : 140;
    p.al = i < 2 ? 40 : 150;
    p.lean = i < 2 ? 14 : -4;
  }
  o += group("translate(-31 0) scale(.62)", soldier(Siege, c, p, false));
  o += f("<g transform='translate(7 {}) rotate({})'>", -std::fabs(shake), shake);
  o += beamLine(-22, -15, 28, -15, 6, dk) + beamLine(-10, -16, 4, -42, 4.6, dk) +
       beamLine(20, -16, 5, -42, 4.6, dk);
  S arm = beamLine(0, 16, 0, -34, 4.4, wood) +
          line("M-2.5 -10H2.500M-2.5 -16H2.500M-2.5 8H2.5", "#e8d2a0", 1.8) +
          shape("M-7 -34H7Q6 -25 0 -25Q-6 -25 -7 -34Z", dk, 1.7) +
          shape("M-7 12H7V23H-7Z", "#7d8488", 1.8) +
          (stone ? disc(0, -37, 6, "#8d8a84", 1.8) +
                       wash("M-4 -39Q-1 -43 3 -41Q-1 -40 -2 -36Z", "#fff", .5)
                 : S());
  o += group(f("translate(5 -42) rotate({})", beam), arm) + disc(5, -42, 4, "#d9a952", 1.6);
  o += beamLine(-22, -13, 28, -13, 5.4, wood) + beamLine(-12, -14, 5, -41, 3.6, wood) +
       beamLine(22, -14, 5, -41, 3.6, wood) + disc(5, -42, 3, "#d9a952", 1.5);
  o += shape("M-10 -18H20V-9Q5 -5 -10 -9Z", c.cloth, 1.6) +
       line("M-9 -11Q5 -7 19 -11", "#e2b657", 1.4);
  for (double x : {-16.0, 22.0}) {
    S spokes;
    for (int s = 0; s < 3; s++)
      spokes += group(f("rotate({})", s * 60 + turn), line("M0 -7V7", dk, 2.2));
    o += f("<g transform='translate({} -8)'>", x) + disc(0, 0, 8.6, wood, 2) +
         disc(0, 0, 6, "#c99a5c", 1.3) + spokes + disc(0, 0, 2.4, "#d9a952", 1.2) + "</g>";
  }
  o += "</g>";
  if (m == Attack && i > 2) {
    double x = i == 3 ? 26 : i == 4 ? 36 : 60, y = i == 3 ? -70 : -62;
    o += disc(x, y, 5.4, "#8d8a84", 1.8) +
         line(f("M{} {}l-9 5M{} {}l-8 2", x - 8, y + 3, x - 7, y - 3), "#fff6d0", 1.4);
  }
  if (m == Win)
    o += group(f("translate(12 -62) rotate({})", std::sin(a) * 5),
               line("M0 10V-16", INK, 3) +
                   shape(f("M1 -16Q9 -20 18 -14L15 {}L18 -3Q9 -8 1 -4Z", -9 + std::sin(a) * 2),
                         c.cloth, 1.5));
  return o;
}
}  // namespace people
