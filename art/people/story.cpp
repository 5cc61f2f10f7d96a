// Things that tell of somebody's life.
#include "art.h"
namespace people {

static S gold(std::string_view d, double w = 2) { return shape(d, "url(#gold)", w); }

// around the head of whoever has awakened
S halo() {
  S flames;
  for (int i = 0; i < 24; i++)
    flames +=
        group(f("rotate({})", i * 15), shape(i % 2 ? "M-11 -104Q-12 -128 4 -144Q2 -126 11 -104Z"
                                                   : "M-9 -104Q-8 -118 2 -128Q3 -116 9 -104Z",
                                             i % 2 ? "#ffcf5a" : "#f08a3a", 1.6));
  return group("translate(2 -16)",
               "<radialGradient id='halo'><stop offset='.3' stop-color='#fffbe4'/><stop offset='1' "
               "stop-color='#f6b64a'/></radialGradient>" +
                   flames +
                   "<circle r='104' fill='url(#halo)' stroke='#1a0c06' stroke-width='9'/>"
                   "<circle r='104' fill='none' stroke='url(#gold)' stroke-width='6'/>"
                   "<circle r='90' fill='none' stroke='#c8802a' stroke-width='2'/>");
}

// behind the shoulder
S behindBack(const Look& k) {
  switch (k.back) {
    case Quiver: {
      S o;
      for (int i = 0; i < 5; i++) {
        double x = -14 + i * 7, top = -74 - i % 2 * 12;
        o += line(f("M{} -10V{}", x, top), INK, 4.6) + line(f("M{} -10V{}", x, top), "#c9a468", 2) +
             shape(f("M{} {}l-7 -8v-24l7 8l7 -8v24Z", x, top + 10), i % 2 ? "#f1ece0" : k.plume,
                   1.6);
      }
      return group("translate(92 92) rotate(24)",
                   o + shape("M-21 -26H21L16 170H-16Z", "#6a3a20", 2.6) +
                       gold("M-23 -28H23V-10H-23ZM-19 60H19V72H-19Z"));
    }
    case Zither: {  // of black lacquer, with seven strings
      S o = shape(
                "M-22 -140Q0 -152 22 -140L24 -96Q16 -90 22 -80L20 40Q12 50 18 62L16 190H-16L-18 "
                "62Q-12 50 -20 40L-22 -80Q-16 -90 -24 -96Z",
                "#3a1e1c", 3) +
            gold("M-18 -124H18V-116H-18Z", 1.4);
      for (int i = 0; i < 5; i++) o += line(f("M{} -118V180", -12 + i * 6), "#f3e2b4", 1.3);
      return group("translate(98 84) rotate(26)", o);
    }
    case Flags: {  // a general's, as on the stage
      S one = line("M0 40V-130", INK, 6) + line("M0 40V-130", "#d9a952", 3) +
              woven("M2 -124Q44 -112 88 -52Q40 -44 2 -30Z", k.cloth, 2.6) +
              line("M8 -112Q42 -100 76 -56Q40 -52 8 -42", "#f3cf74", 3.4) +
              disc(0, -134, 5, "url(#gold)", 1.6);
      return both(group("translate(66 112) rotate(44)", one) +
                  group("translate(48 106) rotate(16)", one));
    }
    case Sash: {  // a dancer's, in the air
      const S silk = lite(k.plume, .3);
      return both(
          shape("M44 150C108 140 150 84 136 16C126 -30 82 -36 84 -8C88 12 112 4 106 -14C124 0 "
                "122 52 94 84C78 102 62 110 44 114Z",
                silk, 2.4) +
          line("M54 132C104 120 138 70 126 18Q120 -8 106 -14", dark(silk, .3), 2.2) +
          shape("M52 150C118 168 150 236 142 312C138 356 160 376 184 362C168 400 122 392 118 "
                "340C122 262 104 200 48 184Z",
                silk, 2.4) +
          line("M56 166C112 184 134 250 130 318Q128 356 150 374", dark(silk, .3), 2.2));
    }
  }
  return "";
}

// on the belt
S hanging(const Look& k) {
  switch (k.hanging) {
    case Sandals: {  // of straw
      S one = shape("M-13 0Q-17 34 -11 62Q0 74 11 62Q17 34 13 0Q0 -10 -13 0Z", "#d9b25c", 2.4) +
              line("M-10 12H10M-12 24H12M-12 36H12M-11 48H11", "#8f6a2a", 2) +
              line("M-11 20Q0 2 11 20M0 8V-10", "#8f3a24", 3.4);
      return line("M-30 268L-40 292M-28 268L-14 296", "#8f6a2a", 3) +
             group("translate(-44 300) rotate(10)", one) +
             group("translate(-14 306) rotate(-8)", one);
    }
    case Bells: {
      S o;
      for (int i = 0; i < 5; i++) {
        double x = -52 + i * 26, y = 292 + (i == 0 || i == 4 ? -2 : i == 2 ? 14 : 8);
        o += line(f("M{} 272V{}", x, y), "#c2362a", 3) + disc(x, y + 10, 11, "url(#gold)", 2.2) +
             line(f("M{} {}h16M{} {}v6", x - 8, y + 9, x, y + 12), "#5a3414", 2.2);
      }
      return o;
    }
    case Bottle:
      return line("M-42 268L-46 290", "#c2362a", 3.4) +
             shape(
                 "M-51 290H-41Q-40 300 -36 304Q-30 316 -37 324Q-22 334 -24 352Q-28 374 -46 374Q-66 "
                 "374 -69 352Q-70 334 -56 324Q-62 314 -56 304Q-52 300 -51 290Z",
                 "#c8803a", 2.6) +
             wash("M-60 346Q-58 334 -48 332Q-54 342 -54 356Z", "#fff", .5) +
             line("M-55 324Q-46 330 -38 324", "#c2362a", 4);
    case Chain: {  // of iron: it holds ships together
      S o;
      for (int i = 0; i < 9; i++) {
        double t = i / 8.0, x = -78 + t * 150, y = 282 + std::sin(t * M_PI) * 52;
        o += f("<g transform='translate({} {}) rotate({})'>", x, y, 62 * std::cos(t * M_PI)) +
             "<rect x='-13' y='-7' width='26' height='14' rx='7' fill='none' stroke='#1a0c06' "
             "stroke-width='9'/><rect x='-13' y='-7' width='26' height='14' rx='7' fill='none' "
             "stroke='#8d959a' stroke-width='5'/></g>";
      }
      return o;
    }
  }
  return "";
}

// in the other hand, around 0,0
S keepsake(const Look& k) {
  switch (k.rest) {
    case Child:  // in a red blanket
      return shape(
                 "M-68 -4C-66 -34 -30 -38 0 -34C40 -32 66 -18 64 8C60 34 20 38 -10 34C-44 34 "
                 "-68 24 -68 -4Z",
                 "#c2362a", 3) +
             line("M-24 -32Q-8 0 -22 32M8 -32Q24 2 8 32M34 -24Q46 4 34 26", "#f3cf74", 3.4) +
             disc(-44, -2, 21, "#f8dcc0", 2.4) +
             wash("M-64 -8Q-60 -26 -42 -24Q-26 -22 -24 -8Q-42 -18 -64 -8Z", "#2a1a1c") +
             line("M-54 0q4 4 8 0M-38 0q4 4 8 0M-47 10q4 3 7 0", "#5a2416", 2.2) +
             "<circle cx='-55' cy='7' r='4' fill='#e2553f' opacity='.4'/><circle cx='-31' "
             "cy='7' r='4' fill='#e2553f' opacity='.4'/>";
    case Book: {  // bamboo slips on cords
      S slips;
      for (int i = 0; i < 9; i++) {
        const double x = -54 + i * 12, y = -42 + std::fabs(i - 4.) * 1.6;
        slips += shape(f("M{} {}h12v84h-12Z", x, y), "#e4c98a", 1.8) +
                 line(f("M{} {}v60", x + 6, y + 12), "#5a4426", 2);
      }
      return slips + line("M-54 -22Q0 -32 54 -22M-54 24Q0 14 54 24", "#a02b1e", 2.6);
    }
    case MastersFan:
      return group("scale(.72)", weapon(Fan, k));
  }
  return "";
}

// A head with shoulders, and what he is known by: the weapon behind, the rest before him.
S portrait(const Look& k) {
  static const int tops[] = {-240, -240, -240, -110, -100, 0,   -60,  -150, -180, -180,
                             -20,  -240, -130, -100, -225, -70, -140, -40,  -60};
  const S held = group(f("translate({} -56) rotate(-12) scale(.72) translate(0 {})",
                         k.weapon == Axe ? -94 : -76, -tops[k.weapon]),
                       weapon(k.weapon, k));
  S known = keepsake(k);
  if (known.empty() && k.hanging) known = group("translate(30 -322)", hanging(k));
  return (k.halo ? halo() : S()) + held + bust(k) + group("translate(72 52) scale(.62)", known);
}
}  // namespace people
