// From the shoulders down: cloak, armour, robe, furs, legs, and the arms with the weapon.
#include "art.h"
namespace people {

static S gold(std::string_view d, double w = 2) { return shape(d, "url(#gold)", w); }
static const char* SHADE = "#1a0a18";

static S cloak(const Look& k) {
  if (k.dress == Furs || k.dress == Bare || (k.dress == LightArmour && k.h.quality < 3) ||
      (k.dress == Robe && k.woman))
    return "";
  S d =
      "M-40 92C-104 100 -128 150 -140 230C-154 340 -168 520 -186 690Q-120 716 -60 700L60 704Q130 "
      "716 196 684C172 520 156 340 144 230C130 150 106 100 44 92Z";
  S col = k.dress == Robe ? k.second : k.coat;
  return woven(d, dark(col, .22)) +
         clip("cloak", d,
              wash("M-70 120C-100 300 -100 500 -120 720H120C100 500 100 300 70 120Z", SHADE, .5) +
                  line("M-110 190Q-130 420 -150 700M112 190Q134 420 160 700", dark(col, .6), 3) +
                  line("M-186 690Q-120 716 -60 700L60 704Q130 716 196 684", "#e0b25a", 14));
}

static S legs(const Look& k) {
  S boot =
      "M14 560C10 610 20 660 16 704Q14 728 20 734H86Q96 728 88 716Q70 704 66 690C72 640 76 600 72 "
      "560Z";
  S o = shape("M6 420L10 590H74L84 420Z", dark(k.cloth, .45)) + shape(boot, "#3a2620") +
        wash("M52 570Q58 640 50 730H84Q94 728 86 716Q70 704 66 690Q74 620 70 566Z", SHADE, .35) +
        gold("M10 556H76L74 576H12Z", 2);
  if (k.dress != Furs)
    o += shape("M20 590H66L62 672Q42 690 24 672Z", "url(#metal)", 2.2) +
         line("M43 594V676", k.trim, 3);
  return both(o);
}

static S belt(const Look& k, double y = 262) {
  S o = shape(f("M-62 {}Q0 {} 62 {}L64 {}Q0 {} -64 {}Z", y - 12, y, y - 12, y + 12, y + 26, y + 12),
              k.h.quality > 3 ? "#7a1f1a" : "#4a2a1e");
  o += line(f("M-58 {}Q0 {} 58 {}M-60 {}Q0 {} 60 {}", y - 7, y + 5, y - 7, y + 7, y + 20, y + 7),
            k.trim, 2);
  for (int s : {-1, 1}) o += gold(f("M{} {}h10v13h-10Z", s * 40 - 5, y - 5.0), 1.5);
  return o +
         gold(f("M-24 {}Q-16 {} 0 {}Q16 {} 24 {}Q18 {} 0 {}Q-18 {} -24 {}Z", y + 4, y - 14, y - 13,
                y - 14, y + 4, y + 24, y + 26, y + 24, y + 4),
              2.4) +
         disc(0, y + 6, 9, k.h.quality > 2 ? k.plume : "#6a4a2a", 2) +
         line(f("M-17 {}q4 -8 8 -8M17 {}q-4 -8 -8 -8M-14 {}q6 6 10 5M14 {}q-6 6 -10 5", y + 3,
                y + 3, y + 13, y + 13),
              "#6a3f18", 2);
}

S pauldron(const Look& k) {  // on the right of the picture
  S o;
  int n = k.h.quality > 2 ? 3 : 2;
  for (int i = n; i-- > 0;) {
    double y = i * 20, x = i * 5;
    S d = f("M52 {}C84 {} {} {} {} {}Q{} {} 66 {}Z", 98 + y * .7, 86 + y, 124 + x, 98 + y, 136 + x,
            150 + y, 104 + x, 162 + y, 146 + y);
    o += shape(d, i                 ? "url(#metal)"
                  : k.h.quality > 4 ? "url(#gold)"
                                    : "url(#metal)") +
         line(f("M{} {}Q{} {} 68 {}", 133 + x, 146 + y, 104 + x, 157 + y, 142 + y), k.trim, 3);
  }
  if (k.h.quality > 3)  // a beast on the shoulder
    o += gold(
             "M72 108C78 92 108 90 118 108L130 112L122 122Q124 140 108 146L98 136L86 146Q70 140 72 "
             "122L62 114Z") +
         wash("M77 108L92 117L88 122Q80 120 77 108ZM115 109L102 117L105 122Q112 120 115 109Z",
              "#2a1208") +
         wash("M84 115l5 2l-2 3ZM109 115l-5 2l2 3Z", "#ff7a3a") +
         line("M74 104Q86 102 96 114Q106 102 118 106M91 124Q96 128 102 124M80 128Q96 136 112 128",
              "#5a3414", 2.4) +
         wash("M84 129l3 9l5 -7ZM101 131l5 7l3 -9Z", "#fff6dc");
  else
    o += line("M74 112Q96 100 118 116", "#ffffff88", 3);
  return o;
}

static S breast(const Look& k) {  // what covers the middle of the plates
  if (k.h.quality < 3)
    return line("M-62 152Q0 170 64 152M-58 204Q0 220 60 204", k.trim, 3.4) +
           shape("M-50 100L-38 100L44 268H30ZM52 100L40 100L-42 268H-28Z", "#5a3420", 2);
  S straps = band(-52, 112, -22, 160, "#7a2a1e", 12) + band(54, 112, 24, 160, "#7a2a1e", 12) +
             band(-24, 206, -54, 244, "#7a2a1e", 10) + band(26, 206, 56, 244, "#7a2a1e", 10);
  switch (k.chest) {
    case 0:  // one polished mirror
      return straps + disc(1, 182, 42, "url(#gold)", 2.6) + disc(1, 182, 32, "url(#metal)", 2) +
             wash("M-24 176Q-20 156 4 154Q-12 164 -14 184Z", "#fff", .6) +
             disc(1, 182, 12, "url(#gold)", 2) + disc(1, 182, 6, k.plume, 1.6) +
             line("M-26 204Q0 222 28 204", "#00000055", 3);
    case 1:  // a tiger's face
      return gold(
                 "M-56 138Q-30 126 -14 136L0 130L16 136Q32 126 58 138Q62 176 40 200L28 226L2 "
                 "240L-26 226L-38 200Q-60 176 -56 138Z",
                 2.6) +
             wash("M-42 158L-10 174L-16 184Q-36 182 -42 158ZM44 158L12 174L18 184Q38 182 44 158Z",
                  "#2a1208") +
             wash("M-28 171l12 5l-5 5ZM30 171l-12 5l5 5Z", "#ffb03a") +
             line(
                 "M-48 148Q-20 148 -4 168M50 148Q22 148 6 168M-8 192Q1 200 10 192L1 184ZM-30 206Q0 "
                 "216 32 206M-6 142v14M8 142v14M1 138v16",
                 "#6a3a14", 3) +
             wash("M-24 208l6 18l8 -15ZM26 208l-6 18l-8 -15Z", "#fff6dc") +
             line("M-8 224Q1 228 10 224", "#6a3a14", 2.6);
    case 2:  // folded plates
      return shape("M-64 128Q0 150 66 128L60 176Q1 210 -58 176Z", "url(#metal)") +
             line("M-60 172Q1 204 62 172M1 142V192", k.trim, 4) +
             line("M-56 138Q-30 148 -14 150", "#ffffffaa", 4) +
             shape("M-56 182Q1 216 58 182L54 214Q1 246 -52 214Z", "url(#metal)") +
             line("M-52 210Q1 240 54 210", k.trim, 4) + gold("M1 140L20 164L1 192L-18 164Z") +
             disc(1, 165, 7, k.plume, 1.8);
    default:  // a gilded cloud and cords
      return straps +
             gold(
                 "M-46 160C-60 140 -30 124 -16 140C-10 122 14 122 18 140C34 124 62 140 48 160C64 "
                 "172 46 196 26 188C20 206 -18 206 -24 188C-46 196 -62 172 -46 160Z",
                 2.6) +
             line(
                 "M-34 164C-40 150 -22 146 -20 158M36 164C42 150 24 146 22 158M-12 176C-14 190 16 "
                 "190 14 176",
                 "#7a4f1f", 3) +
             disc(1, 164, 13, "#3fa87f", 2.2) +
             wash("M-6 160Q-3 154 4 154Q0 158 -2 163Z", "#fff", .7) +
             line("M1 204V238", k.plume, 5);
  }
}

// a skirt of plates, with a cloth between
static S plates(const Look& k) {
  S panel = "M4 268L70 262C92 330 104 400 112 478Q70 500 20 492Z";
  return woven("M-34 268H34L44 560Q0 580 -44 560Z", k.cloth) +
         line("M-40 548Q0 566 40 548", "#e0b25a", 6) +
         both(shape(panel, k.metal) + f("<path d='{}' fill='url(#scale)'/>", panel) +
              wash("M62 264C88 330 100 400 108 480L84 490Q82 360 44 266Z", SHADE, .3) +
              line("M112 478Q70 500 20 492L4 268", k.trim, 5));
}

static S armour(const Look& k) {
  bool light = k.dress == LightArmour;
  S o;
  if (k.woman) {
    S d = "M-60 300C-84 420 -104 570 -112 704Q-50 726 0 718Q60 728 116 702C104 560 84 420 60 300Z";
    o += woven(d, k.second) +
         clip("under", d,
              wash("M30 300Q70 500 56 740H130L70 300Z", SHADE, .3) +
                  line("M-50 400Q-70 560 -76 720M40 400Q58 560 62 720M-14 500Q-24 600 -26 720",
                       dark(k.second, .4), 3) +
                  line("M-112 704Q-50 726 0 718Q60 728 116 702", k.cloth, 30) +
                  line("M-112 686Q-50 708 0 700Q60 710 114 684", "#e0b25a", 4));
  }
  o += plates(k);
  // trunk
  S t = k.woman ? "M-70 118Q-34 100 0 106Q34 100 74 118C76 160 62 190 54 214Q50 240 60 270Q0 284 "
                  "-60 270Q-50 240 -52 214C-62 190 -72 160 -70 118Z"
                : "M-82 116Q-34 98 0 104Q34 98 84 116C88 170 70 210 62 272Q0 288 -62 272C-70 210 "
                  "-86 170 -82 116Z";
  o += shape(t, light ? k.cloth : k.metal) +
       f("<path d='{}' fill='url(#{})'/>", t, S(light ? "motif" : "scale"));
  S in = wash("M30 100Q60 190 40 290H100V100Z", SHADE, .34) +
         wash("M-84 100H-50Q-60 190 -48 290H-90Z", "#fff", .16);
  if (light)
    in += shape("M-58 100C-54 150 -50 190 -46 250H48C52 190 56 150 60 100Z", "url(#metal)") +
          line("M-50 150H54M-48 184H52M-46 218H50", k.trim, 3) +
          wash("M-50 104L-44 246H-26L-30 104Z", "#fff", .3);
  if (light && k.h.quality > 3)
    in += gold(
              "M-50 196C-40 176 -20 184 -14 194C-10 176 14 176 18 194C24 184 44 176 52 196L48 "
              "212Q0 196 -46 212Z",
              2.2) +
          disc(2, 192, 7, k.plume, 2);
  o += clip("trunk", t, in);
  if (!light) o += breast(k);
  o += belt(k);
  // collar or scarf
  if (light || k.h.quality < 3)
    o += shape(
             "M-34 88Q-54 96 -62 118Q-20 150 8 152Q44 148 74 118Q64 94 46 84Q30 112 6 114Q-18 112 "
             "-34 88Z",
             light ? k.plume : k.cloth) +
         line("M-44 112Q0 140 52 110M-24 106Q0 122 30 108", dark(light ? k.plume : k.cloth, .4), 2);
  else
    o += gold(
             "M-34 84Q-58 96 -66 118Q-20 146 6 146Q44 144 78 118Q68 92 48 80Q32 108 6 110Q-18 108 "
             "-34 84Z") +
         line("M-52 116Q0 142 62 114", "#7a4f1f", 2);
  return o;
}

static S robe(const Look& k) {
  S in = k.woman ? "#f6ead2" : k.old ? "#efe4cc" : "#f1e2c0", o;
  S skirt =
      "M-58 262C-84 380 -112 560 -124 706Q-60 730 0 722Q70 732 128 704C112 560 88 380 60 262Z";
  o += woven(skirt, k.cloth) +
       clip("skirt", skirt,
            wash("M20 260Q60 480 50 740H140L60 260Z", SHADE, .3) +
                line("M-40 290Q-70 500 -78 720M30 290Q50 500 52 722M-8 290Q-20 500 -22 720",
                     dark(k.cloth, .4), 3) +
                line("M-126 704Q-60 728 0 720Q70 730 130 702", k.second, 26) +
                line("M-124 690Q-60 714 0 706Q70 716 128 688", "#e0b25a", 3));
  o += shape("M-24 268H24L34 600Q0 614 -34 600Z", k.second) +
       line("M-30 592Q0 606 30 592", "#e0b25a", 4);
  S t = k.woman ? "M-66 120Q-30 100 4 106Q38 100 70 120C72 160 58 190 52 214L58 276Q0 288 -58 "
                  "276L-50 214C-58 190 -68 160 -66 120Z"
                : "M-90 120Q-34 98 0 104Q34 98 92 120C92 180 72 214 64 278Q0 292 -64 278C-72 214 "
                  "-90 180 -90 120Z";
  o += woven(t, k.cloth) +
       clip("trunk", t,
            wash("M36 100Q62 190 40 290H100V100Z", SHADE, .32) +
                wash("M-90 110H-54Q-64 190 -50 290H-90Z", "#fff", .12) +
                line("M-52 170Q-40 230 -46 270M58 160Q44 220 46 270", dark(k.cloth, .4), 2.4));
  // crossed collars
  o += shape("M44 80L62 92Q40 170 -34 246L-52 236Q14 160 44 80Z", k.second) +
       line("M54 92Q34 166 -42 240", "#e0b25a", 2.4) +
       shape("M38 82L48 88Q24 160 -10 196L-18 182Q18 140 38 82Z", in, 2);
  o += shape("M-30 82L-46 94Q-30 170 44 246L60 234Q2 164 -14 98Z", k.second) +
       line("M-38 94Q-22 166 52 240", "#e0b25a", 2.4) +
       shape("M-24 84L-30 92Q-18 140 8 172L14 160Q-4 130 -12 98Z", in, 2);
  if (k.h.quality > 3 && !k.woman)
    o += gold("M-96 122Q-70 98 -44 94L-56 128Q-78 134 -98 150Z", 2) +
         gold("M98 122Q72 98 58 92L68 128Q84 134 100 150Z", 2);
  // sash, knot and jade
  o +=
      shape("M-58 234Q0 248 58 234L62 282Q0 296 -62 282Z", k.woman ? k.plume : dark(k.second, .2)) +
      line("M-58 246Q0 260 58 246M-60 270Q0 284 60 270", "#e0b25a", 2.4);
  o += line("M16 280V330", "#e0b25a", 3) + disc(16, 338, 11, "#7fcca4", 2.2) +
       disc(16, 338, 3.5, k.cloth, 1.4) + shape("M10 350L6 392L16 386L26 392L22 350Z", k.plume, 2) +
       gold("M-12 246H12V276H-12Z") + disc(0, 261, 6, "#3fa87f", 1.6);
  if (k.woman && k.h.quality > 2)
    o += line("M-26 118Q4 160 38 116", "#f3d27a", 3.4) + disc(4, 142, 6, k.plume, 1.8) +
         disc(-12, 133, 3.4, "#fff4d8", 1.2) + disc(20, 133, 3.4, "#fff4d8", 1.2);
  return o;
}

static S muscles(const Look& k) {
  S t = "M-88 112Q-34 96 0 102Q34 96 90 112C94 170 72 214 62 276Q0 290 -62 276C-72 214 -92 170 -88 "
        "112Z",
    in = wash("M30 96Q66 190 40 290H100V96Z", k.skinD, .6) +
         line(
             "M-60 170Q-30 196 -2 176Q30 196 64 168M-1 180V262M-34 214Q0 224 34 212M-32 240Q0 250 "
             "32 238",
             dark(k.skinD, .2), 3);
  if (k.mark == Scars)
    for (auto cut : {"M-66 128L-34 160", "M-52 126L-60 152", "M24 122L58 148", "M44 168L20 204",
                     "M-44 196L-14 226", "M-20 196L-40 222", "M10 226L44 240", "M-8 130L8 152"})
      in += line(cut, "#7a2a22", 7) + line(cut, "#f4c4ac", 2.8);
  return shape(t, k.skin) + clip("trunk", t, in);
}

static S bare(const Look& k) {
  S o = plates(k) + muscles(k);
  if (k.mark == Bandage)  // after a beating
    for (auto strip : {"M-84 128L66 214", "M-78 152L62 238", "M86 126L-66 236"})
      o += line(strip, INK, 21) + line(strip, "#efe6d2", 17) + line(strip, "#cfc2a6", 1.6);
  if (k.mark == Bandage)
    o += wash("M-30 150Q-14 146 -6 162Q-18 176 -34 166ZM22 176Q36 172 42 186Q30 196 18 190Z",
              "#b0332a", .75);
  return o + belt(k);
}

static S furs(const Look& k) {
  S o = shape(
            "M-62 264L-90 440L-66 428L-56 462L-34 438L-16 470L2 440L22 470L38 436L62 462L70 "
            "428L94 438L64 264Z",
            "#7a5a3c") +
        line("M-50 300L-60 410M-10 300L-14 430M34 300L42 420", "#4a3220", 3) + muscles(k);
  S pelt =
      "M-92 106L-40 90L-50 128L-36 150L-52 176L-38 204L-54 232L-44 280L-66 278C-76 214 -96 170 -92 "
      "106Z";
  o += both(shape(pelt, "#8a6a48") +
            line("M-78 124L-72 160M-62 118L-64 150M-70 190L-66 226", "#5a4028", 2.6));
  o += shape(
           "M-96 118L-84 94L-70 102L-52 82L-38 96L-28 84L-14 112L6 122L26 108L40 82L54 96L68 84L80 "
           "102L94 96L98 120L80 116L76 134L58 120L50 138L34 124L24 142L6 132L-10 142L-22 124L-38 "
           "138L-48 120L-66 134L-74 116Z",
           "#a5855c") +
       line("M-60 104L-52 118M-34 104L-30 118M34 106L32 118M60 104L56 116", "#6a4e30", 2.4);
  o += line("M-30 126Q4 182 42 126", "#3a2014", 3);
  for (int i = 0; i < 5; i++)
    o += shape(f("M{} {}l4 22l6 -20Z", -19 + i * 10,
                 146 + (i == 2  ? 10
                        : i % 2 ? 6
                                : -1)),
               "#f4ead0", 1.8);
  return o + belt(k, 262) + shape("M20 272L12 340L26 330L36 342L36 272Z", k.cloth, 2.2);
}

S body(const Look& k, bool cloakOnly) {
  if (cloakOnly) return cloak(k);
  if (k.dress == Robe)
    return shape("M-60 700Q-64 728 -30 732H-4L-6 700ZM60 700Q64 728 40 732H8L6 700Z", "#2a1a16") +
           robe(k) + hanging(k);
  return (k.legs ? legs(k) : S()) +
         (k.dress == Furs   ? furs(k)
          : k.dress == Bare ? bare(k)
                            : armour(k)) +
         hanging(k);
}

// --- arms: shoulder, elbow, hand
struct Pt {
  double x, y;
};
static S fist(const Look& k, double turn) {
  return f("<g transform='rotate({})'>", turn) +
         shape("M-15 -10Q-15 -17 -6 -17H9Q17 -16 17 -8V9Q16 17 8 17H-7Q-16 16 -15 8Z", k.skin,
               2.4) +
         wash("M-14 4Q0 10 16 2V9Q16 16 8 16H-7Q-15 15 -14 8Z", k.skinD, .45) +
         line("M-14 -4H7M-14 3H8M-13 10H7", k.skinD, 2) +
         shape("M-13 -16Q0 -22 13 -15Q17 -9 10 -7Q0 -10 -12 -7Q-17 -11 -13 -16Z", lite(k.skin, .12),
               2) +
         "</g>";
}
static S arm(const Look& k, Pt a, Pt e, Pt h, bool wide) {
  S up = f("M{} {}L{} {}", a.x, a.y, e.x, e.y), low = f("M{} {}L{} {}", e.x, e.y, h.x, h.y);
  double w = k.woman ? 32 : 42 + k.bulk * 6;
  if (wide) {
    double s = a.x < 0 ? -1 : 1, dx = h.x - e.x, dy = h.y - e.y, l = std::hypot(dx, dy);
    dx /= l;
    dy /= l;
    double px = h.x - dx * 10, py = h.y - dy * 10;
    double bx = h.x + s * 22, by = std::max(h.y, e.y - 30) + 112, wx = px - dy * s * 4,
           wy = py - 18;
    S forearm;
    if (h.y < e.y - 30) {
      forearm = tube(low, w * .56, k.skin);
      bx = h.x - s * 20;
      by = e.y + 70;
    }  // a raised hand: the sleeve falls back
    S hem = f("M{} {}Q{} {} {} {}", wx, wy, wx - s * 10, (wy + by) / 2 + 10, bx, by);
    S d =
        f("M{} {}C{} {} {} {} {} {}Q{} {} {} {}Q{} {} {} {}Q{} {} {} {}Q{} {} {} {}Z", a.x - s * 30,
          a.y - 22, a.x + s * 6, a.y - 22, a.x + s * 30, a.y + 10, e.x + s * 24, e.y, e.x + s * 30,
          e.y + 70, bx, by, wx - s * 10, (wy + by) / 2 + 10, wx, wy, e.x - s * 10, e.y - 14,
          e.x - s * 18, e.y - 26, a.x - s * 12, a.y + 30, a.x - s * 30, a.y - 22);
    return forearm + woven(d, lite(k.cloth, .07)) +
           clip(s > 0 ? "slvA" : "slvB", d,
                wash(f("M{} {}Q{} {} {} {}L{} {}L{} {}Z", e.x - s * 18, e.y - 26, e.x - s * 4,
                       e.y + 30, bx, by + 6, wx, wy, e.x - s * 20, e.y - 30),
                     SHADE, .22) +
                    line(f("M{} {}Q{} {} {} {}M{} {}Q{} {} {} {}", a.x + s * 2, a.y + 10,
                           e.x + s * 10, e.y - 40, e.x + s * 4, e.y + 4, e.x + s * 12, e.y + 6,
                           e.x + s * 10, e.y + 50, bx + s * 10, by - 12),
                         dark(k.cloth, .45), 2.6) +
                    line(hem, k.second, 26) + line(hem, "#e0b25a", 5)) +
           line(hem, INK, 2.4);
  }
  if (k.dress == Furs || k.dress == Bare)
    return tube(up + f("L{} {}", h.x, h.y), w - 2, k.skin) +
           band(a.x * .45 + e.x * .55, a.y * .45 + e.y * .55, a.x * .34 + e.x * .66,
                a.y * .34 + e.y * .66, "#d9a952", w + 2) +
           tube(f("M{} {}L{} {}", e.x * .5 + h.x * .5, e.y * .5 + h.y * .5, e.x * .2 + h.x * .8,
                  e.y * .2 + h.y * .8),
                w - 2, k.dress == Furs ? "#7a5a3c" : "#5a2a20");
  double b = .3, c = .82;
  return tube(up + f("L{} {}", h.x, h.y), w, dark(k.cloth, .12)) +
         tube(f("M{} {}L{} {}", e.x * (1 - b) + h.x * b, e.y * (1 - b) + h.y * b,
                e.x * (1 - c) + h.x * c, e.y * (1 - c) + h.y * c),
              w - 8, k.metal) +
         band(e.x * .8 + h.x * .2, e.y * .8 + h.y * .2, e.x * .72 + h.x * .28,
              e.y * .72 + h.y * .28, k.trim, w - 2) +
         band(e.x * .3 + h.x * .7, e.y * .3 + h.y * .7, e.x * .22 + h.x * .78,
              e.y * .22 + h.y * .78, k.trim, w - 7);
}

S arms(const Look& k) {
  bool wide = k.dress == Robe, pole = k.weapon == Spear || k.weapon == Glaive ||
                                      k.weapon == Halberd || k.weapon == Staff || k.weapon == Axe ||
                                      k.weapon == Serpent || k.weapon == Fork;
  double sx = k.woman ? 66 : 86;
  S o;
  Pt a{-sx, 132}, e{-sx - 26, 218}, h{-sx - 36, 150};
  double turn = -3;
  if (k.weapon == Fan || k.weapon == Tablet) {
    e = {-sx - 22, 226};
    h = {-58, 214};
    turn = -16;
  } else if (k.weapon == Flute) {
    e = {-sx - 20, 226};
    h = {-46, 236};
    turn = 58;
  } else if (!pole) {
    e = {-sx - 30, 204};
    h = {-sx - 20, 250};
    turn = k.weapon == Bow ? 4 : -14;
  }
  Pt e2{sx + (wide ? 22.0 : 34.0), wide ? 220.0 : 212.0},
      h2{wide ? 56.0 : 72.0, wide ? 258.0 : 266.0};
  double turn2 = wide ? 80 : 60;
  if (k.pose == 1 && pole && k.weapon != Staff && k.rest <= Own) {
    turn = -32;
    h = {-62, 204};
    e = {-sx - 34, 210};
    h2 = {18, 314};
    e2 = {sx + 34, 226};
    turn2 = turn;
  } else if (k.weapon == Torch || k.weapon == Knives || k.weapon == Gourd ||
             (k.pose == 1 && (k.weapon == Sword || k.weapon == Sabre || k.weapon == Hammer ||
                              k.weapon == ShortHalberd || k.weapon == Rod))) {
    e = {-sx - 50, 176};
    h = {-sx - 46, 92};
    turn = k.weapon == Sabre ? 6 : k.weapon == Sword || k.weapon == Rod ? -8 : 0;
  }
  // the resting arm: on the hip, on a sheathed sword, or with a scroll
  S thing;
  bool both = turn2 == turn;
  if (k.rest == Twin) {
    e2 = {-e.x, e.y}, h2 = {-h.x, h.y};
    turn2 = -turn;
    thing = group(f("translate({} {}) rotate({})", h2.x, h2.y, turn2), flip(weapon(k.weapon, k)));
  } else if (k.rest == Child) {  // on the forearm, in a red blanket
    e2 = {sx + 26, 224}, h2 = {-8, 262};
    turn2 = 80;
    thing = group("translate(44 196) rotate(-34)", keepsake(k));
  } else if (k.rest == Book) {  // bamboo slips on cords
    e2 = {sx + 26, 220}, h2 = {38, 250};
    turn2 = 80;
    thing = group("translate(30 206) rotate(-8)", keepsake(k));
  } else if (k.rest == Offering) {
    e = {-sx - 24, 216}, h = {-56, 238};
    e2 = {sx + 24, 216}, h2 = {62, 238};
    turn = -80, turn2 = 80;
    thing = shape("M-74 218H80L68 238H-62Z", "#7a2a1c", 2.6) + gold("M-80 210H86V220H-80Z", 1.8);
  } else if (k.rest == MastersFan) {
    e2 = {sx + 26, 222}, h2 = {62, 236};
    turn2 = 14;
    thing = group("translate(62 236) rotate(14)", keepsake(k));
  } else if (k.rest && !both && wide) {
    h2 = {34, 222};
    e2 = {sx + 24, 214};
    turn2 = 76;
    thing = group("translate(28 222) rotate(68)",
                  shape("M-13 -40H13V40H-13Z", "#e8d29c", 2.4) +
                      line("M-13 -28H13M-13 -14H13M-13 14H13M-13 28H13", "#a87a44", 2) +
                      line("M-6 -38V38M4 -38V38", "#c9a468", 1.6) +
                      shape("M-15 -5H15V5H-15Z", k.plume, 2));
  } else if (k.rest && !both && pole && k.dress != Furs)
    o += group("translate(78 262) rotate(-38)",
               shape("M-9 0H9L7 190Q0 204 -7 190Z", k.h.quality > 3 ? "#6a1f1c" : "#3a2a26") +
                   gold("M-10 0H10V18H-10ZM-9 70H9V82H-9ZM-8 168H8L6 192Q0 202 -6 192Z") +
                   gold("M-20 -8H20V2H-20Z") + shape("M-6 -46H6V-8H-6Z", "#2e2220") +
                   disc(0, -50, 9, "url(#gold)"));
  S rest = arm(k, {sx, 132}, e2, h2, wide),
    hand2 = thing + group(f("translate({} {})", h2.x - 4, h2.y), fist(k, turn2));
  S shoulder = k.dress == Armour ? pauldron(k)
               : k.dress == LightArmour
                   ? shape("M52 104C84 90 112 104 120 150Q96 166 70 148Z", "url(#metal)") +
                         line("M117 146Q96 160 72 144", k.trim, 3)
                   : S();
  if (k.woman) shoulder = group("translate(0 10) scale(.84 .94)", shoulder);
  S held =
      k.rest == Offering
          ? S()
          : group(f("translate({} {}) rotate({}) translate(0 {})", h.x, h.y, turn, both ? 62 : 0),
                  weapon(k.weapon, k));
  S held2 = both ? rest + shoulder + arm(k, a, e, h, wide) + held + hand2
                 : rest + hand2 + shoulder + arm(k, a, e, h, wide) + held;
  return o + held2 + group(f("translate({} {})", h.x, h.y), fist(k, turn)) + flip(shoulder);
}

// below the head: a stout man is broader there
static S trunk(const Look& k, const S& a) {
  return group(f("translate(0 -14) scale({} 1)", k.stout), a);
}
static S sized(const Look& k, const S& a) {
  return group(f("translate({} {}) scale({} {})", 0, 76 * (1 - k.size), k.size * k.wide, k.size),
               a);
}
static S behind(const Look& k) {
  return trunk(k, cloak(k) + behindBack(k)) + sized(k, behindHead(k));
}
static S wholeHead(const Look& k) {  // large ears are seen before the hair
  return sized(k, head(k) + gear(k) + (k.ears > 1 ? ear(k) : S()));
}
S bust(const Look& k) {
  return behind(k) +
         trunk(k, body(k, false) + (k.dress == Armour ? pauldron(k) + flip(pauldron(k)) : S())) +
         wholeHead(k);
}
S figure(const Look& k) {
  S h = wholeHead(k), a = trunk(k, arms(k));
  bool over = k.dress == Robe && k.weapon != Staff;  // a fan is in front of a beard
  return (k.halo ? halo() : S()) + behind(k) + trunk(k, body(k, false)) + (over ? h + a : a + h);
}
}  // namespace people
