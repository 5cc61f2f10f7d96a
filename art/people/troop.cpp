// Soldiers seen from the side, 90 x 90, drawn from jointed parts. Angles in degrees: limbs 0 =
// down, 90 = forwards; weapons 0 = up.
#include "troop.h"
#include <algorithm>
namespace people {

static Pt at(Pt p, double angle, double len) {
  double a = angle * M_PI / 180;
  return {p.x + std::sin(a) * len, p.y + std::cos(a) * len};
}

// two bones and what is at their end
static Pt limb(S& o, Pt p, double a, double b, double la, double lb, double w, const S& upper,
               const S& lower, bool foot) {
  Pt k = at(p, a, la), e = at(k, b, lb);
  S one = f("M{} {}L{} {}", p.x, p.y, k.x, k.y), two = f("M{} {}L{} {}", k.x, k.y, e.x, e.y);
  S boot = foot ? group(f("translate({} {}) rotate({})", e.x, e.y, -b * .75),
                        shape("M-3.6 -4.5H3.4Q4 -1 7.6 .6Q8.6 3.4 6 3.4H-3.4Q-4.6 0 -3.6 -4.5Z",
                              "#3a241c", 1.5))
                : S();
  o += line(one + two, INK, w + 3) + boot + line(two, lower, w - .6) + line(one, upper, w) +
       line(f("M{} {}L{} {}", p.x - 1, p.y, k.x - 1, k.y), lite(upper, .25), w * .3);
  return e;
}

Pose pose(Troop t, Move m, int i) {
  Pose p;
  double c = 2 * M_PI * i / moveFrames[m];
  bool spear = t == Spearman || t == Cavalry, bow = t == Archer;
  p.au = spear ? 34 : bow ? 30 : 14;
  p.al = spear ? 84 : bow ? 74 : 62;
  p.w = spear ? 7 : bow ? 8 : 34;
  if (t == Wild) {
    p.al = 50;
    p.w = 44;
  }
  if (m == Idle) {
    double b = std::sin(c);
    p.y = b * .8 + .6;
    p.lean = 2 + b;
    p.nod = -b * 2;
    p.au += b * 4;
    p.al += b * 5;
    p.bu += b * 4;
    p.w += b * 2;
    p.sway = b * 7;
    p.fu = 14 + b * 2;
    p.fl = -2 - b * 4;
    p.ru = -12 + b * 2;
    p.rl = -18 - b * 4;
  } else if (m == Run) {
    auto leg = [](double a, double& u, double& l) {
      u = 8 + 42 * std::sin(a);
      l = u - 12 - 58 * std::max(0.0, std::cos(a + .35));
    };
    leg(c, p.fu, p.fl);
    leg(c + M_PI, p.ru, p.rl);
    p.y = -3 * std::fabs(std::cos(c)) + 1.5;
    p.lean = 15;
    p.nod = -6;
    p.sway = 26 + 10 * std::sin(c * 2);
    double s = std::sin(c) * (spear ? 12 : 26);
    p.au = (spear ? -8 : 0) - s;
    p.al = p.au + 74;
    p.bu = s * 1.2;
    p.bl = p.bu + 62;
    p.w = spear ? 62 + s * .2 : bow ? 30 : t == Wild ? 66 - s * .5 : 52 - s * .5;
  } else if (m == Hurt) {
    p.x = i ? -7 : -4;
    p.y = i ? 3 : 0;
    p.lean = i ? -26 : -16;
    p.nod = i ? -20 : -10;
    p.au = i ? 20 : 10;
    p.al = i ? 50 : 40;
    p.bu = 70;
    p.bl = 110;
    p.w = spear ? 38 : i ? 96 : 80;
    p.fu = i ? 44 : 30;
    p.fl = i ? 4 : 10;
    p.ru = -4;
    p.rl = i ? -46 : -26;
    p.sway = -20;
    p.star = 1 + i;
  } else if (m == Win) {
    double u = i == 0 ? 0 : i == 2 ? 1 : .6;
    p.y = i == 0 ? 3 : -5 * u;
    p.lean = -3 - 3 * u;
    p.nod = -8 * u;
    p.au = 84 + 16 * u;
    p.al = 150 + 10 * u;
    p.w = (bow ? 10 : 22) + (i == 3 ? 8 : 0);
    p.bu = -20 - 40 * u;
    p.bl = 30 + 90 * u;
    if (spear) {
      p.au = 34;
      p.al = 90 + 10 * u;
      p.w = t == Cavalry ? 34 : 10;
      p.bu = 110 + 40 * u;
      p.bl = 150 + 20 * u;
    }
    p.fu = i == 0 ? 38 : 14 + 20 * u;
    p.fl = i == 0 ? -22 : -12 - 20 * u;
    p.ru = i == 0 ? 10 : -14;
    p.rl = i == 0 ? -44 : -26 - 26 * u;
    p.sway = 12 - 16 * u;
  } else {
    // x, y, lean, upper arm, lower arm, weapon, front thigh, shin, rear thigh, shin
    static const double cut[6][10] = {
        {-2, 1, -6, -40, 40, -30, 20, 0, -10, -24}, {-4, 2, -16, -130, -170, -70, 34, 6, -6, -34},
        {2, -2, 6, 170, 160, -6, 44, 20, -16, -36}, {9, 3, 24, 74, 84, 104, 50, 4, -38, -52},
        {8, 4, 20, 36, 46, 132, 46, 0, -36, -50},   {3, 2, 6, 14, 50, 70, 24, -2, -20, -30}};
    static const double stab[6][10] = {
        {-2, 1, 0, -24, 60, 76, 18, -4, -12, -26}, {-6, 3, -10, -66, 46, 84, 30, 4, -10, -40},
        {0, 1, 8, -20, 70, 88, 40, 12, -22, -36},  {11, 5, 24, 70, 88, 92, 58, 2, -46, -58},
        {10, 5, 22, 62, 84, 92, 54, 0, -44, -56},  {3, 2, 6, -6, 64, 70, 26, -2, -20, -30}};
    static const double shot[6][10] = {
        {0, 0, 0, 50, 70, 10, 16, -2, -14, -22},  {-1, 1, -4, 84, 88, 0, 22, 2, -18, -26},
        {-2, 2, -8, 90, 90, -4, 26, 4, -20, -28}, {-2, 2, -9, 90, 90, -4, 26, 4, -20, -28},
        {1, 1, 3, 88, 88, 6, 22, 0, -18, -26},    {0, 0, 1, 56, 74, 12, 16, -2, -14, -22}};
    static const double hew[6][10] = {{-2, 3, -4, 30, 90, -30, 34, -20, 6, -40},
                                      {-2, -6, -14, 160, 200, -70, 44, -10, 10, -50},
                                      {4, -12, -2, 176, 186, -34, 50, -10, -10, -70},
                                      {10, 3, 30, 70, 64, 118, 52, 2, -36, -54},
                                      {9, 5, 30, 44, 40, 134, 50, 0, -36, -56},
                                      {3, 2, 8, 26, 60, 30, 26, -2, -18, -30}};
    const double* r = (t == Archer ? shot : spear ? stab : t == Wild ? hew : cut)[i];
    p.x = r[0] - (t == Archer ? 0 : i == 3 || i == 4 ? 17 : i == 2 ? 8 : 3);
    p.y = r[1];
    p.slide = spear && (i == 3 || i == 4) ? 16 : 0;
    p.lean = r[2];
    p.au = r[3];
    p.al = r[4];
    p.w = r[5];
    p.fu = r[6];
    p.fl = r[7];
    p.ru = r[8];
    p.rl = r[9];
    p.nod = -p.lean * .5;
    p.sway = i == 3 ? 34 : 10 - i * 2;
    p.bu = t == Wild ? p.au - 8 : i == 3 ? -50 : 30;
    p.bl = t == Wild ? p.al + 4 : i == 3 ? -20 : 80;
    p.cut = i == 3 || i == 4 ? i : 0;
    if (bow) {
      static const double draw[] = {0, 5, 11, 12, 0, 0};
      p.draw = draw[i];
      p.loose = i == 4;
    }
  }
  return p;
}

// --- weapons in the size of soldiers, upright, held at 0,0
static S arms(Troop t, const Pose& p, const Team& c) {
  auto pole = [](double up, double down) {
    return line(f("M0 {}V{}", -up, down), INK, 4.2) +
           line(f("M0 {}V{}", -up, down), "#8a5a34", 2.2);
  };
  switch (t) {
    case Siege:
      return "";
    case Spearman:
    case Cavalry:
      if (c.isLed)
        return pole(32, 26) + shape("M-3 -28H3V-33H-3Z", "#e2b657", 1.3) +
               shape("M-2 -33Q-5 -46 5 -60Q16 -54 12 -44Q9 -39 11 -36Q6 -34 3 -33Z", "#f3f8fa",
                     1.7) +
               line("M1 -36Q1 -46 6 -54", "#8b9aa5", 1.2) +
               shape("M-2 -30Q-9 -25 -5 -17L-1 -21Z", "#e8402c", 1.2);
      return pole(30, 24) +
             shape("M-2.5 -30Q-7 -25 -4 -19L0 -22L4 -19Q7 -25 2.5 -30Z",
                   c.cloth == "#a33326" ? "#f0d27a" : "#c2362a", 1.3) +
             shape(t == Cavalry ? "M-2 -30Q-6 -40 2 -50Q10 -42 4 -30Z"
                                : "M0 -46Q6 -37 2.4 -30H-2.4Q-6 -37 0 -46Z",
                   "#dbe4ea", 1.5);
    case Archer: {
      S o = line("M2 -21Q13 -12 3 0Q13 12 2 21", INK, 5) +
            line("M2 -21Q13 -12 3 0Q13 12 2 21", "#a8683a", 2.6) +
            line(f("M2 -21L{} 0L2 21", 1 - p.draw), "#fff6dc", 1);
      if (p.draw > 0)
        o += line(f("M{} 0H{}", 1 - p.draw, 22 - p.draw), INK, 2.6) +
             line(f("M{} 0H{}", 1 - p.draw, 22 - p.draw), "#f1e2c0", 1.2) +
             shape(f("M{} -2.6L{} 0L{} 2.6Z", 21 - p.draw, 28 - p.draw, 21 - p.draw), "#dbe4ea",
                   1.1);
      return o;
    }
    case Wild:
      return pole(22, 10) + shape("M1 -22Q9 -27 14 -22Q15 -14 12 -7Q7 -13 1 -12Z", "#cdd6dc", 1.6) +
             shape("M-1 -20L-7 -21L-5 -13L-1 -14Z", "#cdd6dc", 1.4);
    default:
      return shape("M-2 -4Q-3 -18 2 -33Q6 -18 3 -4Z", "#e6eef2", 1.6) +
             line("M.6 -7Q0 -18 2.6 -28", "#8b9aa5", 1) + shape("M-5 -5H6V-2H-5Z", "#d9a952", 1.2) +
             line("M.5 -2V5", INK, 4) + line("M.5 -2V4.5", "#6a3a20", 2);
  }
}

static S head(Troop t, const Team& c, double sway) {
  S skin = t == Wild ? "#b97c52" : "#efc398", hair = t == Wild ? "#6a3a1e" : "#2a1c18", o;
  S tail = group(
      f("translate(-3 -13) rotate({})", -sway * .8),
      t == Wild || t == Siege
          ? S()
          : shape(t == Cavalry ? "M2 1C-4 -12 -18 -12 -23 0C-25 7 -22 12 -25 17C-15 15 -14 7 -12 "
                                 "3C-9 -2 -4 0 2 4Z"
                  : t == Archer
                      ? "M0 2Q-12 -2 -17 8L-12 8L-14 14Q-6 10 0 6Z"
                      : "M2 1C-2 -10 -13 -10 -16 -1C-18 5 -15 8 -17 12C-9 11 -9 5 -7 2Q-4 0 2 4Z",
                  c.plume, 1.5));
  S face = "M-9 -3C-9 -13 10 -14 11 -3C12 3 10 10 3 11C-5 11 -9 6 -9 -3Z";
  o += tail + shape(face, skin, 1.7) + wash("M-9 -2Q0 8 5 10.8Q-6 11 -9 -2Z", "#9a4a2c", .3);
  o += "<ellipse cx='3.4' cy='1.6' rx='1.5' ry='2.3' fill='#1a0c06'/><ellipse cx='9' cy='1.6' "
       "rx='1.1' ry='2.2' fill='#1a0c06'/><circle cx='3' cy='.8' r='.6' fill='#fff'/>" +
       line("M1 -2L5.5 -1M10.4 -2L8 -1", hair, 1.4) +
       line("M5 6.800Q7 7.6 8.6 6.6", "#7a2a1c", 1.1);
  if (t == Wild)
    return o + wash("M0 4L5 5.500L5 7L0 5.500Z", "#c2362a") +
           shape(
               "M-8 6L-12 10L-13 3L-17 1L-13 -4L-16 -10L-9 -10L-8 -16L-2 -13L3 -17L6 -12L11 -12L10 "
               "-6L12 -3Q4 -9 -3 -5Q-4 2 -8 6Z",
               hair, 1.7) +
           shape("M-5 -11Q-12 -14 -11 -22Q-6 -17 0 -14ZM7 -12Q14 -14 15 -22Q9 -18 3 -14Z",
                 "#efe4c8", 1.4) +
           shape("M-10 -5Q1 -13 12 -6L12 -3Q1 -9 -9 -2Z", c.cloth, 1.2);
  if (t == Archer)
    return o + shape("M-10 4C-14 -14 4 -18 11 -8Q12 -5 11 -3Q4 -8 -3 -5Q-4 2 -7 6Z", hair, 1.7) +
           shape("M-11 -3Q0 -12 12 -6L12 -2.500Q0 -7 -10 1Z", c.cloth, 1.4) +
           disc(-2, -15, 4, hair, 1.5);
  S m = t == Spearman ? "#b8a07a" : "#aab6be",
    guard = shape("M-10 -3L-13 9Q-8 13 -2 12Q-5 6 -5 -3Z",
                  t == Shield || t == Cavalry ? m : dark(c.cloth, .2), 1.5) +
            line("M-11 2L-5 3M-12 6L-5 7", INK, .8);
  if (t == Spearman || t == Siege)
    return o + guard +
           shape("M-15 -1Q-6 -12 0 -18Q4 -18 7 -14Q11 -8 16 -3Q0 -9 -15 -1Z",
                 t == Siege ? "#d2a85c" : m, 1.7) +
           line("M-8 -5Q2 -10 11 -6", dark(m, .4), 1) + disc(2, -18, 2, c.plume, 1.2);
  if (c.isLed) {  // two long feathers, and wings at the helmet
    m = "#f0c24e";
    for (double turn : {-14., 8.})
      o += group(f("translate(0 -14) rotate({})", turn - sway * .5),
                 line("M0 0C-4 -16 -12 -30 -30 -30", INK, 6) +
                     line("M0 0C-4 -16 -12 -30 -30 -30", c.plume, 3.4) +
                     line("M-3 -10C-7 -20 -14 -27 -26 -29", "#fff6dc", 1));
    o += shape("M-8 -8Q-20 -12 -22 -22Q-12 -19 -4 -13Z", "#fbe7a8", 1.5);
  }
  return o + guard + shape("M-11 -2C-13 -18 10 -19 12 -5Q2 -10 -11 -2Z", m, 1.7) +
         wash("M-7 -7Q-6 -13 0 -14Q-3 -10 -3 -7Z", "#fff", .6) +
         shape("M-12 -1Q1 -11 13 -4L13 -7.500Q1 -14 -11 -5Z", "#d9a952", 1.3) +
         disc(1, -16, 2, "#d9a952", 1.2);
}

S soldier(Troop t, const Team& c, const Pose& p, bool mounted) {
  S skin = t == Wild ? "#b97c52" : "#efc398", sleeve = t == Wild ? skin : c.cloth,
    leg = t == Wild ? "#7a5a3c" : "#d8c49c", o, torso,
    metal = t == Archer                   ? dark(c.cloth, .1)
            : t == Shield || t == Cavalry ? "#a9b6be"
                                          : lite(c.cloth, .1);
  Pt hip{p.x, -27 + p.y}, neck = at(hip, 180 - p.lean, 21), sh = at(hip, 180 - p.lean, 17.5);
  // far arm and, on it, a shield or the other end of the weapon
  Pt hand = limb(o, {sh.x + 3, sh.y}, t == Archer && p.draw > 0 ? p.au : p.bu,
                 t == Archer && p.draw > 0 ? p.al : p.bl, 9.5, 9, 5, dark(sleeve, .25),
                 dark(skin, .15), false);
  if (!mounted) {
    // feet stay on the ground: the lower foot decides the height
    Pt a = at(at(hip, p.fu, 13), p.fl, 11), b = at(at(hip, p.ru, 13), p.rl, 11);
    double low = std::max(a.y, b.y), up = p.y < -4 ? p.y : 0;
    S lift = f("translate(0 {})", -3.5 + up - low), legs;
    limb(legs, {hip.x - 2, hip.y}, p.ru, p.rl, 13, 11, 7, dark(leg, .25), "#2e1c16", true);
    limb(legs, {hip.x + 2, hip.y}, p.fu, p.fl, 13, 11, 7.4, leg, "#4a3024", true);
    o = legs + o;
    if (t != Wild) sleeve = lite(c.cloth, .22);
    S skirt = f("M-8.5 -3L{} 9Q0 13 {} 9L8.5 -3Z", -11 + std::min(p.ru, p.fu) * .08,
                11 + std::max(p.ru, p.fu) * .08);
    torso += shape(skirt, t == Wild ? "#8a6a48" : dark(c.cloth, .12), 1.7) +
             (t == Wild ? line("M-7 2L-8 8M0 2V9M6 2L8 8", "#5a4028", 1.2)
                        : shape("M-9 -2L-11 6Q-5 9 -1 8L-1 -1Z", metal, 1.3) +
                              line("M-10 2L-1 4", INK, .8));
    o = f("<g transform='{}'>", lift) + o;
  } else
    o = "<g>" + o;
  S trunk = "M-8 1C-10 -8 -10 -15 -8 -19Q0 -23 8 -19C10 -14 10 -6 8 1Q0 4 -8 1Z";
  if (t == Wild)
    torso += shape(trunk, skin, 1.8) +
             shape("M-9 -19Q0 -24 9 -19L3 -8L-8 0Q-10 -10 -9 -19Z", "#8a6a48", 1.4) +
             line("M2 -6Q5 -4 8 -6M2 -2H7", "#7a4428", 1);
  else {
    torso += shape(trunk, metal, 1.8) +
             line("M-9 -13Q0 -9.5 9 -13M-9 -8Q0 -4.5 9 -8M-5 -19V0M0 -20V2M5 -19V0",
                  dark(metal, .5), 1) +
             wash("M-9 -18Q-11 -8 -8 1L-4 2Q-7 -8 -5 -20Z", "#1a0c16", .3) +
             shape("M-7 -20Q0 -15 8 -20L7 -16Q0 -11 -8 -16Z", c.plume, 1.2);
  }
  torso += shape("M-9 -2Q0 1.5 9 -2L9 2Q0 5.5 -9 2Z", "#5a2a1a", 1.3) +
           shape("M2 -1H6V4H2Z", "#e2b657", 1);
  S cape = t == Cavalry ? shape(f("M-4 -19Q{} -16 {} {}Q{} {} -4 0Z", -14 - p.sway * .2,
                                  -15 - p.sway * .5, 2 - p.sway * .3, -8, 6 - p.sway * .1),
                                dark(c.cloth, .1), 1.7)
                        : S();
  if (t == Archer)
    cape = group("translate(-8 -12) rotate(-24)",
                 shape("M-3.5 -10H3.500V10H-3.500Z", "#8a4a2a", 1.5) +
                     line("M-2 -10V-15M1 -10V-16M3 -10V-14", "#f1e2c0", 1.8));
  o += group(f("translate({} {}) rotate({})", hip.x, hip.y, p.lean), cape + torso);
  o += group(f("translate({} {}) rotate({})", neck.x + 1, neck.y - 9, p.lean * .4 + p.nod),
             head(t, c, p.sway));
  // near arm and weapon
  S arm;
  Pt h;
  Pt from{sh.x - 2, sh.y + 1};
  if (t == Archer) {
    Pt bow = p.draw > 0 ? hand : at(at(from, p.au, 9.5), p.al, 9);
    S held = group(f("translate({} {}) rotate({})", bow.x + 2, bow.y, p.w), arms(t, p, c));
    if (p.draw > 0) {
      o += held;
      double d = p.draw;
      h = limb(arm, from, 20 + d * 4, 100 + d * 5, 9.5, 9, 5.4, sleeve, skin, false);
    } else {
      h = limb(arm, from, p.au, p.al, 9.5, 9, 5.4, sleeve, skin, false);
      arm = held + arm;
    }
  } else {
    h = limb(arm, from, p.au, p.al, 9.5, 9, 5.6, sleeve, t == Wild ? skin : "#7a5a40", false);
    arm = group(f("translate({} {}) rotate({}) translate(0 {})", h.x, h.y, p.w, p.slide),
                arms(t, p, c)) +
          arm;
  }
  if (t == Shield) {
    double sx = std::max(hand.x, p.x + 8) + 4;
    o += group(f("translate({} {}) rotate({})", sx, hip.y - 3 - (p.star ? 4 : 0), p.lean * .5),
               shape("M-7 -20Q2 -25 9 -19L10 14Q3 22 -6 17Z", c.cloth, 2) +
                   line("M-5 -17Q2 -21 7 -16.500L8 12.500Q3 18 -4 14Z", "#e2b657", 1.7) +
                   disc(1.5, -2, 5, "#d9a952", 1.5) + disc(1.5, -2, 2, "#5a2a1a", 1) +
                   line("M1.5 -14V-9M1.5 5V11", "#e2b657", 1.6));
  }
  o += arm + disc(h.x, h.y, 3, skin, 1.5);
  if (t != Wild && t != Archer)
    o += group(f("translate({} {}) rotate({})", from.x, from.y, -p.au * .5),
               shape("M-6 -4Q0 -8 6 -3L6 5Q0 8 -6 4Z", metal, 1.5) +
                   line("M-5 3Q0 6 5 3.5", "#e2b657", 1.2));
  return o + "</g>";
}

static S picture(Troop t, const Team& c, Move m, int i, bool mirrored) {
  Pose p = pose(t, m, i);
  S o = "<ellipse cx='0' cy='0' rx='" + S(t == Cavalry || t == Siege ? "32" : "17") +
        "' ry='4' fill='#1a0c06' opacity='.32'/>";
  if (p.cut && t != Archer && t != Siege) {
    bool stab = t == Spearman || t == Cavalry;
    S a = p.cut == 3 ? ".85" : ".35";
    o += f("<g opacity='{}'>", a) +
         (stab ? wash("M10 -44L48 -39L10 -41ZM14 -30L49 -35L14 -33Z", "#fff6d0")
               : wash("M-8 -82Q48 -76 46 -12Q38 -58 -8 -82Z", "#fff6d0")) +
         "</g>";
  }
  o += t == Siege ? engine(c, m, i) : t == Cavalry ? rider(c, p, m, i) : soldier(t, c, p, false);
  if (p.loose)
    o += line("M26 -41H40", INK, 2.8) + line("M26 -41H40", "#f1e2c0", 1.4) +
         line("M10 -43H22M12 -39H20", "#fff6d0", 1);
  if (p.star)
    o +=
        group(f("translate({} -44) scale({})", 8 + p.x, p.star == 1 ? 1 : .7),
              wash("M0 -12L3 -4L11 -7L6 0L12 6L3 4L0 12L-3 4L-11 7L-6 0L-12 -6L-3 -4Z", "#ffdf7a") +
                  wash("M0 -6L2 -2L6 0L2 2L0 6L-2 2L-6 0L-2 -2Z", "#fff"));
  if (mirrored) o = flip(o);
  return c.isLed ? svg(120, 120, "-66.700 -113.300 133.300 133.300", o)
                 : svg(90, 90, "-50 -89 100 100", o);
}

S troopPicture(Troop t, Country n, Move m, int i, bool mirrored) {
  return picture(t, {art::COUNTRIES[n].cloth.plain, n == Wu ? "#f0c65a" : "#c2362a"}, m, i,
                 mirrored);
}

S soldierPicture(Troop t, int country, Move m, int i, bool mirrored) {
  const auto& look = art::COUNTRIES[country].soldier;
  Team c{look.coat, look.plume};
  c.isLed = t == Leader;
  return picture(c.isLed ? Cavalry : t, c, m, i, mirrored);
}
}  // namespace people
