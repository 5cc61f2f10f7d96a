// What is on the head: helmets, hats, crowns, buns, ribbons. The number in Look::gear chooses
// within the kind.
#include "art.h"
namespace people {

static const char* SHADE = "#1a0c16";
static S hatOr(const Look& k, const S& usual) { return k.hat.empty() ? usual : k.hat; }
static S gold(std::string_view d, double w = 2) { return shape(d, "url(#gold)", w); }
static S gem(double x, double y, double r, std::string_view c) {
  return disc(x, y, r + 1.8, "url(#gold)", 1.6) + disc(x, y, r, c, .8) +
         f("<circle cx='{}' cy='{}' r='{}' fill='#fff' opacity='.75'/>", x - r * .35, y - r * .35,
           r * .32);
}
// hair that covers the skull, with a parting line on the brow
static S cap(const Look& k, bool soft = false) {
  S o = shape(soft ? "M-41 0C-56 -58 -26 -88 8 -86C50 -84 70 -44 58 4C57 22 51 34 45 38Q49 14 44 "
                     "-8Q38 -30 10 -42Q-4 -50 -14 -46Q-34 -34 -36 -14Q-38 -6 -41 0Z"
                   : "M-39 -8C-52 -56 -26 -82 8 -81C48 -80 68 -42 58 -2C57 10 52 20 47 24L42 2Q42 "
                     "-16 34 -30Q14 -52 -14 -46Q-32 -40 -36 -26Z",
              k.hair);
  for (auto d : {"M-14 -48Q-10 -66 6 -78", "M2 -48Q18 -62 24 -74", "M18 -42Q36 -52 42 -62",
                 "M34 -30Q48 -34 54 -40"})
    o += line(d, k.hairL, 2.2);
  return o;
}
static S topknot(const Look& k, double x = 10, double y = -88, double r = 14) {
  return shape(f("M{} {}C{} {} {} {} {} {}Z", x - r, y + 8, x - r * 1.5, y - r * 1.8, x + r * 1.7,
                 y - r * 1.8, x + r, y + 8),
               k.hair) +
         line(f("M{} {}Q{} {} {} {}", x - r * .4, y + 2, x - r * .2, y - r, x + r * .4, y - r),
              k.hairL, 2);
}
static S plume(const Look& k) {
  return shape(
             "M6 -104C22 -140 66 -132 76 -96C84 -66 74 -40 84 -22C64 -26 60 -46 60 -60C58 -82 36 "
             "-100 6 -98Z",
             k.plume) +
         line("M20 -110Q56 -114 66 -82Q70 -62 70 -44M34 -118Q66 -112 74 -76", lite(k.plume, .35),
              2.2);
}

static S helmet(const Look& k) {
  int g = k.gear;
  S o;
  if (g == Crown)  // a crown and the hair tied up
    return cap(k) + topknot(k, 10, -90, 15) +
           gold(
               "M-14 -76L-22 -104L-6 -96L2 -120L10 -100L20 -120L28 -96L42 -102L34 -74Q10 -86 -14 "
               "-76Z") +
           gem(11, -88, 5, k.plume) + line("M-30 -84L-16 -86M36 -88L54 -92", INK, 7) +
           line("M-30 -84L-16 -86M36 -88L54 -92", "#f3d27a", 3.6);
  if (g == Hood) {  // a hood of cloth with a gilded front
    S c = hatOr(k, k.h.country == Free ? k.second : k.cloth),
      d = "M-44 -22C-58 -64 -34 -100 6 -102C50 -102 70 -62 58 -8Q8 -48 -44 -22Z";
    return shape("M48 -50C78 -30 74 30 88 78L66 70L54 84C60 40 52 0 44 -20Z", dark(c, .15)) +
           line("M62 -16Q66 30 74 66", dark(c, .5), 2.4) + shape(d, c) +
           clip("dome", d,
                line("M-30 -40Q-24 -80 6 -100M14 -42Q16 -76 20 -102M36 -32Q44 -66 34 -96",
                     dark(c, .5), 3) +
                    wash("M34 -110Q54 -60 44 0H80V-110Z", SHADE, .35)) +
           gold("M-46 -16Q-46 -28 -44 -34Q8 -60 58 -28L60 -10Q8 -44 -46 -16Z", 2.4) +
           gold("M-10 -30C-32 -40 -36 -62 -28 -78Q-20 -64 -10 -84Q0 -64 10 -76Q16 -52 -10 -30Z") +
           gem(-9, -48, 5.5, k.plume);
  }
  if (g == Plume || g == Crescent) o += plume(k);
  if (g == Horns)
    o += gold("M40 -62C70 -66 88 -92 82 -122C104 -92 92 -44 50 -36Z") +
         gold("M-38 -58C-62 -66 -72 -90 -64 -114C-86 -90 -78 -44 -44 -34Z");
  // far cheek, dome, ridges
  o += shape("M-44 -20L-36 -24C-38 0 -41 14 -34 36L-43 26C-50 8 -50 -6 -44 -20Z", k.metal, 2.2);
  S dome =
      g == Flames
          ? "M-46 -18C-58 -60 -34 -84 -2 -106Q4 -116 8 -106C44 -86 66 -60 57 -12Q6 -42 -46 -18Z"
          : "M-46 -18C-56 -66 -36 -98 4 -99C44 -99 66 -66 57 -12Q6 -42 -46 -18Z";
  o += shape(dome, k.helm.empty() ? "url(#metal)" : k.helm) +
       clip("dome", dome,
            wash("M30 -110Q50 -60 40 0H80V-110Z", "#1a0c16", .34) +
                wash("M-34 -40Q-34 -76 -10 -90Q-22 -66 -22 -38Z", "#fff", .4) +
                line("M-22 -30Q-26 -70 4 -100M28 -28Q34 -70 4 -100", "#00000066", 2));
  if (k.h.quality > 2) o += gold("M-4 -34Q-8 -70 2 -100L8 -100Q6 -70 8 -34Z", 1.8);
  // near cheek guard and brow band
  o += shape("M34 -24L57 -16C62 10 58 34 46 52L27 42C37 22 38 -2 34 -24Z", "url(#metal)") +
       line("M40 -14C44 10 42 26 34 40", k.trim, 2.4);
  for (int i = 0; i < 3; i++)
    o += f("<circle cx='{}' cy='{}' r='1.8' fill='#fbe7a8'/>", 50 - i * 1.5, -2 + i * 14);
  o += gold("M-48 -14Q-46 -22 -45 -29Q6 -54 58 -25Q60 -16 59 -8Q6 -38 -48 -14Z", 2.4) +
       line("M-42 -21Q6 -45 54 -17", "#7a4f1f", 1.4);
  // the sign on the brow
  if (g == Flames)
    o += gold(
             "M-10 -28C-34 -40 -46 -62 -42 -84Q-30 -66 -20 -62Q-24 -76 -18 -90Q-12 -74 -6 -68Q-2 "
             "-80 6 -88Q8 -72 4 -62Q14 -68 24 -82Q26 -56 -2 -28Z") +
         gem(-8, -42, 5, k.plume);
  else if (g == Crescent)
    o += gold("M-8 -26C-24 -34 -30 -50 -24 -66Q-18 -54 -8 -52Q4 -54 10 -66Q14 -48 -8 -26Z") +
         gem(-8, -41, 5, "#2f9a78");
  else
    o += gold("M-8 -24L-20 -42L-8 -66L5 -42Z") +
         gem(-8, -43, 5, g == Feathers ? "#2b5f93" : "#b8322a");
  if (g != Flames) o += gold("M-3 -98Q4 -108 0 -120Q6 -126 9 -120Q6 -108 12 -98Z", 1.8);
  return o;
}

static S scholar(const Look& k) {
  S c = hatOr(k, k.second), o = cap(k), hat;
  switch (k.gear) {
    case SilkCap:  // folded silk cap with ribbons
      hat = "M-41 -30C-50 -74 -30 -112 14 -112C54 -110 66 -76 55 -24Q8 -54 -41 -30Z";
      o += shape("M50 -40Q70 0 62 70L76 66Q84 10 58 -46Z", c, 2) + shape(hat, c) +
           clip("hat", hat,
                line("M-22 -36Q-22 -80 -4 -112M2 -42Q2 -84 10 -114M26 -40Q32 -80 26 -112",
                     dark(c, .4), 2.6) +
                    wash("M30 -120Q46 -60 40 0H80V-120Z", "#1a0c16", .3));
      return o +
             shape("M-43 -26Q-42 -36 -41 -41Q8 -64 56 -34L57 -20Q8 -50 -43 -26Z", dark(c, .5),
                   2.2) +
             gem(-8, -47, 5.5, "#3fa87f");
    case WingedHat:  // tall black hat of an official, with wings
      hat = "M-36 -34L-32 -76Q-30 -84 -12 -86L-8 -112Q14 -122 40 -110L46 -30Q8 -54 -36 -34Z";
      o += shape("M44 -56Q80 -70 104 -58Q84 -44 46 -46Z", "#2a2022", 2) +
           shape("M-34 -56Q-66 -68 -84 -56Q-66 -44 -36 -46Z", "#2a2022", 2) +
           shape(hat, "#2e2426") + line("M-12 -86Q14 -92 42 -84", "#6a565a", 2);
      return o + gold("M-40 -28L-38 -39Q8 -60 50 -36L51 -24Q8 -50 -40 -28Z") +
             gem(-8, -46, 4.5, "#f1e2c0");
    case SmallCrown:  // small crown and pin
      return o + topknot(k, 8, -86, 13) +
             gold("M-10 -78L-14 -100L-2 -94L8 -110L18 -94L30 -100L27 -78Q8 -84 -10 -78Z") +
             line("M-26 -84L44 -94", INK, 6) + line("M-26 -84L44 -94", "#e9c86a", 3) +
             gem(8, -88, 4, k.plume);
    default:  // wrapped cloth with a jade plate
      hat = "M-42 -24C-52 -70 -26 -94 8 -93C48 -92 64 -60 56 -18Q10 -50 -42 -24Z";
      return o + topknot(k, 14, -96, 14) + shape("M50 -30L84 -6L76 18L46 -16Z", c, 2) +
             shape(hat, c) + line("M-34 -40Q4 -72 50 -44M-34 -56Q4 -84 44 -62", dark(c, .4), 2.4) +
             shape("M-17 -58h18v18h-18z", "#6fbf9a", 2) +
             line("M-13 -53h10M-13 -46h10", "#2a6a4c", 1.6);
  }
}

static S flower(double x, double y, double r, std::string_view c) {
  S o;
  for (int i = 0; i < 5; i++)
    o += disc(x + r * .75 * std::cos(i * 1.257 - .5), y + r * .75 * std::sin(i * 1.257 - .5),
              r * .55, c, 1.3);
  return o + disc(x, y, r * .36, "#f7d25a", .9);
}
static S pendant(double x, double y, std::string_view c) {
  return line(f("M{} {}v22", x, y), "#e9c86a", 1.8) + disc(x, y + 8, 2.6, "#f8e6a8", 1) +
         disc(x, y + 16, 2.6, c, 1) + disc(x, y + 24, 3.4, "#f8e6a8", 1);
}
static S ladyHair(const Look& k) {
  S o, side = shape("M-38 -26Q-50 10 -42 52Q-40 66 -46 80Q-34 66 -35 48Q-40 16 -34 -16Z", k.hair,
                    1.8) +
              shape("M44 -8Q54 30 46 66Q46 80 54 92Q40 82 40 60Q46 30 38 6Z", k.hair, 1.8);
  switch (k.gear) {
    case Loops:  // two high loops, phoenix pin
      o += shape(
               "M4 -76C-40 -96 -44 -138 -14 -142C8 -142 12 -108 8 -84L-2 -84C0 -104 -2 -126 -14 "
               "-126C-26 -122 -20 -102 10 -88Z",
               k.hair) +
           shape(
               "M8 -76C60 -90 70 -132 42 -140C20 -142 8 -112 8 -84L18 -84C20 -104 28 -126 40 "
               "-124C50 -118 40 -98 8 -88Z",
               k.hair);
      o += cap(k, true) +
           gold(
               "M-10 -62C-28 -66 -38 -80 -36 -94Q-24 -82 -14 -82Q-10 -96 0 -102Q4 -88 8 -82Q20 -84 "
               "30 -94Q28 -74 10 -62Z") +
           gem(-1, -74, 4.5, k.plume) + pendant(48, -34, k.plume);
      break;
    case SideBun:  // a bun at the side and flowers
      o += topknot(k, 30, -86, 23) + cap(k, true) + flower(46, -58, 14, "#e8788a") +
           flower(28, -74, 10, "#f6d8d0") + pendant(54, -46, "#d1495a") +
           line("M-4 -92L66 -112", INK, 5.5) + line("M-4 -92L66 -112", "#e9c86a", 3);
      break;
    case WarCrown:  // war crown and a high tail
      o += shape(
               "M14 -84C50 -130 96 -100 92 -50C90 -10 104 20 88 62C92 20 70 0 70 -40C70 -70 44 -80 "
               "14 -74Z",
               k.hair) +
           line("M34 -98Q78 -100 80 -46Q80 0 92 30", k.hairL, 2.2) + cap(k, true);
      o += gold("M-6 -74L-12 -98L4 -92L12 -112L22 -92L38 -94L32 -72Q12 -80 -6 -74Z") +
           gem(13, -88, 4, k.plume) +
           gold("M-38 -28Q-34 -38 -30 -42Q6 -58 42 -26L44 -16Q8 -48 -38 -28Z", 1.8) +
           gem(-10, -44, 4.5, k.plume);
      break;
    case Combs:  // a tall roll with combs
      o += shape("M-22 -70C-40 -120 0 -146 30 -134C62 -124 56 -86 40 -68Z", k.hair) +
           line("M-12 -80Q-18 -116 14 -128M8 -80Q10 -110 36 -118M26 -78Q36 -96 44 -104", k.hairL,
                2.2) +
           cap(k, true);
      o += gold("M-22 -72Q8 -92 42 -70L38 -60Q8 -80 -18 -62Z") + gem(8, -80, 4, "#3fa87f") +
           flower(-26, -62, 10, "#f4e4d8") + pendant(50, -38, "#3fa87f") +
           pendant(58, -30, "#3fa87f");
      break;
    default:  // loose hair, ribbon and a small crown
      o += shape("M40 -70Q90 -80 96 -40L78 -50Q70 -50 44 -56Z", k.cloth, 2) +
           shape("M42 -64Q84 -40 82 10L70 -8Q66 -36 38 -54Z", k.cloth, 2) + cap(k, true) +
           topknot(k, 20, -84, 15) + gold("M2 -78Q20 -90 38 -76L36 -66Q20 -78 4 -68Z", 1.8) +
           flower(42, -60, 9, k.plume);
  }
  return o + side + pendant(47, 18, k.plume) +
         (k.lips > 1 ? wash("M-9 -36C-14 -31 -13 -24 -9 -20C-5 -24 -4 -31 -9 -36Z", "#c2362a") +
                           wash("M-17 -30l4 3l-4 2ZM-1 -30l-4 3l4 2Z", "#c2362a")
                     : S());
}

static S wild(const Look& k) {
  S o;
  const S fur = "#8a6a48";
  S hair = shape(
               "M-42 0L-50 -20L-46 -34L-60 -48L-44 -56L-46 -76L-26 -74L-20 -94L0 -84L14 -100L26 "
               "-82L46 -88L48 -68L68 -62L60 -42L74 -24L60 -14L66 10L54 16L50 34L42 8Q42 -16 32 "
               "-30L20 -26L10 -40L-4 -28L-14 -42L-26 -28L-36 -30Q-38 -14 -42 0Z",
               k.hair) +
           line("M-20 -50L-24 -70M4 -50L8 -78M28 -42L40 -66M44 -20L58 -30", k.hairL, 2.4);
  switch (k.gear) {
    case HornedFur: {  // fur cap with horns
      for (int s : {-1, 1})
        o += shape(f("M{} -50C{} -60 {} -90 {} -116C{} -80 {} -44 {} -30Z", 6 + s * 42, 6 + s * 66,
                     6 + s * 76, 6 + s * 62, 6 + s * 100, 6 + s * 84, 6 + s * 46),
                   "#e8dcc0") +
             line(f("M{} -54q{} 8 {} 14M{} -72q{} 6 {} 12", 6 + s * 60, s * 6, s * 14, 6 + s * 70,
                    s * 5, s * 12),
                  "#9a8660", 2);
      o += shape("M-42 -24C-52 -70 -30 -92 6 -92C44 -92 62 -66 54 -18Q8 -44 -42 -24Z", "#6a4a32") +
           line("M6 -90V-40", "#3a2618", 2.4);
      S edge = "M-50 -12";
      for (int i = 0; i <= 11; i++)
        edge += f("L{} {}L{} {}", -50 + i * 9.6, -18 - std::sin(i * .285) * 22 + (i > 7 ? 2 : 0),
                  -45 + i * 9.6, -8 - std::sin(i * .285 + .14) * 20);
      return o + shape(edge + "L64 -34Q6 -72 -52 -36Z", fur, 2.2) +
             shape("M44 -12Q70 10 58 50L40 40Q44 10 38 -12Z", fur, 2.2);
    }
    case FoxCap:  // rider's cap of fur, with a fox tail
      o += shape(
               "M40 -56C84 -70 104 -30 92 10C90 40 98 52 84 74C70 50 74 24 70 4C66 -16 56 -26 42 "
               "-26Z",
               "#c9803f") +
           wash("M94 30C90 46 96 54 84 72Q74 54 74 38Z", "#f6ead2") +
           line("M56 -48Q84 -40 82 -4Q80 14 84 30", "#8a4e22", 2.4) + hair;
      o += shape("M-42 -30C-46 -76 -22 -104 8 -106C40 -104 62 -74 54 -28Q6 -56 -42 -30Z", k.cloth) +
           line("M-24 -48Q-18 -86 8 -104M8 -52V-104M38 -46Q34 -84 8 -104", "#e0b25a", 3);
      return o +
             shape(
                 "M-50 -14L-54 -26L-47 -30L-50 -42L-38 -42L-36 -54L-22 -50L-16 -62L-2 -54L8 -64L18 "
                 "-54L32 -60L36 -48L52 -50L52 -38L64 -34L57 -24L62 -12L50 -14L42 -22L32 -20L22 "
                 "-30L10 -26L-2 -34L-12 -28L-24 -30L-30 -20L-40 -22Z",
                 fur, 2.4) +
             gold("M-9 -36L-20 -50L-9 -68L4 -50Z") + gem(-9, -51, 4.5, "#3fa87f");
    case BoneCord:  // bone on a cord
      return hair + line("M-44 -16Q4 -50 54 -14", INK, 8) +
             line("M-44 -16Q4 -50 54 -14", "#a02b1e", 4.4) +
             shape("M-20 -44Q-10 -52 2 -44Q6 -34 -2 -30L-4 -22H-13L-16 -30Q-24 -34 -20 -44Z",
                   "#f1e8d0", 2) +
             wash("M-16 -39h5v5h-5zM-6 -39h5v5h-5z", INK);
    default:  // shaved sides and a tail
      return shape(
                 "M20 -78C60 -110 100 -70 84 -20C92 20 80 40 70 56C76 20 62 0 62 -30C60 -56 40 -66 "
                 "16 -62Z",
                 k.hair) +
             shape(
                 "M-30 -44C-36 -74 -10 -86 10 -84C40 -82 54 -62 48 -40Q20 -62 -4 -52Q-20 -50 -30 "
                 "-44Z",
                 k.hair) +
             line("M-10 -60Q4 -74 20 -76M10 -60Q24 -70 36 -68", k.hairL, 2.2) +
             gold("M26 -84L46 -66L36 -54L16 -74Z") + disc(46, 24, 6, "none", 5) +
             f("<circle cx='46' cy='24' r='6' fill='none' stroke='#f1c65a' stroke-width='2.6'/>");
  }
}

static S young(const Look& k) {
  S tail = shape(
               "M12 -82C50 -126 92 -96 88 -50C86 -14 100 10 86 50C84 14 66 0 68 -36C68 -64 44 -76 "
               "14 -70Z",
               k.hair) +
           line("M34 -96Q74 -94 76 -46Q76 0 86 20", k.hairL, 2.2);
  S fringe =
      shape(
          "M-40 -2Q-54 -56 -14 -76Q30 -92 54 -46Q62 -20 50 24Q46 0 40 -14Q36 -26 24 -36Q26 -20 34 "
          "-8Q14 -18 6 -38Q4 -22 8 -14Q-8 -24 -12 -42Q-22 -30 -24 -10Q-32 -22 -30 -34Q-38 -20 -40 "
          "-2Z",
          k.hair) +
      line("M-6 -52Q4 -68 20 -74M16 -48Q28 -58 40 -56M-22 -46Q-24 -56 -14 -66", k.hairL, 2.2);
  switch (k.gear) {
    case Coronet:
      return tail + fringe +
             gold("M-2 -72L-8 -94L6 -90L14 -108L22 -90L36 -92L30 -70Q14 -78 -2 -72Z") +
             gem(14, -84, 4, k.plume);
    case Headband:
      return tail + shape("M48 -34Q84 -24 98 10L84 8Q70 -10 46 -18Z", k.plume, 2) + cap(k) +
             shape("M-42 -22Q6 -56 54 -24L54 -10Q6 -44 -41 -10Z", k.plume, 2.2) +
             gem(-9, -36, 5, "#f7d25a");
    case Knot:
      return topknot(k, 10, -86, 16) + fringe +
             shape("M-4 -82Q10 -90 26 -80L24 -70Q10 -80 -2 -72Z", k.plume, 2) +
             shape("M24 -78Q56 -80 64 -50L52 -56Q42 -66 22 -70Z", k.plume, 2);
    default:
      return tail + fringe +
             gold("M-40 -20Q-38 -28 -34 -32Q6 -54 52 -26L54 -16Q6 -46 -40 -20Z", 2) +
             gold("M-9 -28C-24 -38 -26 -52 -22 -62Q-12 -52 -8 -66Q-2 -52 8 -60Q10 -44 -9 -28Z",
                  1.8) +
             gem(-9, -43, 3.8, k.plume);
  }
}

static S master(const Look& k) {
  switch (k.gear) {
    case WoodenPin:
      return cap(k) + topknot(k, 8, -88, 15) + line("M-22 -86L42 -94", INK, 6.5) +
             line("M-22 -86L42 -94", "#a8703a", 3.6);
    case Lotus:
      return cap(k) +
             shape(
                 "M-12 -74C-22 -96 -16 -112 -6 -118Q-2 -108 2 -106Q4 -118 12 -124Q18 -112 20 "
                 "-106Q26 -112 34 -114Q40 -94 28 -74Q8 -84 -12 -74Z",
                 "#f1e2c0") +
             line("M2 -106Q-2 -90 2 -80M20 -106Q20 -90 16 -80", "#b99c66", 2) +
             gem(8, -86, 4, "#3fa87f");
    case StrawHat:
      return cap(k) +
             shape("M-92 -18Q-30 -62 4 -112Q10 -118 16 -112Q52 -60 112 -16Q10 -52 -92 -18Z",
                   "#d2a85c") +
             line(
                 "M8 -112Q-20 -62 -60 -32M10 -112Q0 -62 -14 -40M12 -112Q28 -62 42 -38M14 -112Q44 "
                 "-62 84 -28",
                 "#8a6428", 2) +
             line("M-76 -27Q10 -60 96 -25", "#8a6428", 2);
    default:
      return shape("M30 -40C58 -44 64 -10 56 10L64 34L46 28Q44 0 36 -20Z", k.hair) +
             shape("M-38 -24L-48 -8L-42 8L-37 0Z", k.hair, 1.8) +
             wash("M-20 -50Q-8 -60 8 -58Q-6 -54 -14 -44Z", "#fff", .6) +
             f("<circle cx='-10' cy='-34' r='2.6' fill='#b8322a'/>");
  }
}

// cloth wound around the head, knotted at the side
static S turban(const Look& k) {
  S c = hatOr(k, k.cloth), folds = dark(c, .45),
    d = "M-44 -14C-60 -62 -32 -98 8 -98C52 -98 70 -58 58 -6Q8 -44 -44 -14Z";
  return cap(k) +
         shape("M50 -34C84 -40 98 -16 92 12L80 2L72 14C74 -6 64 -16 48 -16Z", dark(c, .12), 2.2) +
         shape("M48 -26C72 -10 74 20 66 50L56 38L44 46C52 20 52 0 42 -12Z", c, 2.2) + shape(d, c) +
         clip("wound", d,
              line("M-52 -34Q0 -82 62 -40M-50 -50Q2 -100 60 -60M-44 -22Q10 -64 60 -24M-30 -78Q10 "
                   "-112 50 -82",
                   folds, 2.6) +
                  wash("M34 -110Q54 -60 44 0H80V-110Z", SHADE, .3)) +
         disc(50, -26, 9, c, 2.2) + line("M45 -30Q51 -24 55 -30", folds, 1.8);
}
// a lion's head of silver with a white mane
static S lion(const Look& k) {
  const S fur = "#f4f1ea";
  const S d = "M-44 -22C-56 -66 -36 -98 4 -99C44 -99 66 -66 56 -14Q6 -46 -44 -22Z";
  S mane =
      "M-44 -26L-64 -34L-52 -46L-70 -64L-50 -68L-56 -92L-36 -88L-32 -112L-14 -102L2 -122L14 "
      "-106L36 -118L40 -98L64 -102L60 -80L84 -76L72 -56L96 -42L78 -30L100 -6L78 -4L94 24L72 "
      "20L80 50L60 42L58 64L44 46L40 -20Z";
  return shape(mane, fur, 2.4) +
         line(
             "M60 -46L82 -42M62 -28L84 -10M58 -8L78 16M54 14L66 40M54 -66L70 -72M40 -82L50 -92M16 "
             "-96L26 -108M-8 -96L-2 -110M-30 -82L-40 -92M-44 -62L-58 -66M-46 -44L-56 -40",
             "#b9b2a4", 2.4) +
         shape(d, "url(#metal)") +
         clip("dome", d, wash("M30 -110Q50 -60 40 0H80V-110Z", SHADE, .3)) +
         gold("M-30 -40Q-38 -66 -22 -76Q-8 -70 -6 -64Q6 -74 20 -70Q26 -50 12 -36L-4 -26L-18 -30Z") +
         wash("M-24 -56L-12 -50L-20 -47ZM10 -56L-2 -50L8 -46Z", "#2a1208") +
         line("M-8 -50V-40M-14 -36Q-8 -32 0 -36", "#6a3f18", 2.4) +
         gold("M-48 -14Q-46 -22 -45 -29Q6 -54 58 -25Q60 -16 59 -8Q6 -38 -48 -14Z", 2.4) +
         shape("M34 -24L57 -16C62 10 58 34 46 52L27 42C37 22 38 -2 34 -24Z", "url(#metal)") +
         line("M40 -14C44 10 42 26 34 40", k.trim, 2.4);
}

// a pirate's kerchief, with feathers stuck into it
static S kerchief(const Look& k) {
  S one = shape("M0 0C-14 -26 -10 -62 14 -84C22 -56 18 -22 8 0Z", "#f1ece0", 2) +
          wash("M2 -52C2 -66 8 -76 14 -84C18 -70 18 -58 15 -46Z", k.plume) +
          line("M4 0Q4 -40 13 -78", "#6a5a44", 1.8),
    c = hatOr(k, k.cloth);
  return group("translate(36 -60) rotate(34)", one) + group("translate(24 -66) rotate(8)", one) +
         shape("M30 -40C60 -44 72 -10 66 20L80 50L62 44L54 62Q44 20 36 -10Z", k.hair) +
         shape("M50 -22Q86 -20 98 8L82 6Q70 -4 48 -8Z", c, 2.2) + cap(k) +
         shape("M-42 -16C-52 -60 -30 -88 6 -88C46 -88 66 -56 56 -10Q8 -46 -42 -16Z", c) +
         line("M-40 -26Q6 -62 56 -22M-34 -52Q6 -84 48 -50", dark(c, .4), 2.4) +
         disc(47, 24, 6, "none", 5) +
         f("<circle cx='47' cy='24' r='6' fill='none' stroke='#f1c65a' stroke-width='2.6'/>");
}

// a king's: a board with strings of jade before the brow and behind
static S beads(const Look& k) {
  S o = cap(k) + shape("M-32 -52Q-30 -92 4 -94Q42 -92 46 -48Q8 -70 -32 -52Z", "#2a2022", 2.4) +
        gold("M-38 -34Q-38 -46 -34 -52Q8 -72 48 -46L50 -32Q8 -58 -38 -34Z") +
        gem(-6, -53, 5, k.plume) + line("M-20 -76L60 -84", INK, 6) +
        line("M-20 -76L60 -84", "#f3d27a", 3.2);
  for (int i = 0; i < 9; i++) {
    double x = i < 5 ? -58 + i * 12 : 52 + (i - 5) * 10, y = -100 - (x + 66) * .05;
    o += line(f("M{} {}v62", x, y), "#8a5a24", 1.4);
    for (int n = 0; n < 5; n++)
      o += disc(x, y + 12 + n * 12, 3.4, n % 2 ? "#f4ead2" : i % 2 ? "#3fa87f" : "#c2362a", 1.2);
  }
  return o + shape("M-72 -106L84 -118L92 -104L-66 -91Z", "#2a2022", 2.6) +
         line("M-68 -94L90 -107", "#f3cf74", 3.2) + line("M-64 -103L80 -114", "#6a565a", 1.8);
}

S gear(const Look& k) {
  if (k.gear == Beads) return beads(k);
  if (k.gear == Kerchief) return kerchief(k);
  if (k.gear == Turban) return turban(k);
  if (k.gear == Lion) return lion(k);
  return k.gear < SilkCap     ? helmet(k)
         : k.gear < Loops     ? scholar(k)
         : k.gear < HornedFur ? ladyHair(k)
         : k.gear < Coronet   ? wild(k)
         : k.gear < WoodenPin ? young(k)
                              : master(k);
}
}  // namespace people
