// From a Hero to its traits, and from the traits to the pictures.
#include "art.h"
namespace people {

Look look(const Hero& h) {
  Look k;
  k.h = h;
  Rng r(h.seed, 11 + h.kind);
  static const char* skins[] = {"#f3cfa6", "#eabb8c", "#dba577", "#c98d5f", "#f6d9b8", "#d98a66"};
  static const char* hairs[] = {"#221a1c", "#3a2218", "#1b1a26", "#4c2c1c", "#30222c"};
  k.woman = h.kind == Lady;
  k.old = h.kind == Master;
  int sk = r.pick(h.kind == General ? 6 : 5);
  k.skin = k.woman               ? (r() < .5 ? "#f8dcc0" : "#f3cda6")
           : h.kind == Barbarian ? (r() < .5 ? "#dba577" : "#c98d5f")
           : h.kind == Young     ? skins[r() < .5 ? 0 : 4]
                                 : skins[sk];
  k.hair = hairs[r.pick(5)];
  if (k.old)
    k.hair = r() < .6 ? "#e9e4d8" : "#b9b4ac";
  else if (h.kind == General && r() < .16)
    k.hair = "#8a8580";
  else if (h.kind == Barbarian && r() < .4)
    k.hair = r() < .5 ? "#7a3a1c" : "#5a3a22";
  k.cloth = art::COUNTRIES[h.country].cloth.plain;
  if (double t = r(); t < .25)
    k.cloth = dark(k.cloth, .3);
  else if (t < .5)
    k.cloth = mix(k.cloth, "#f4e6c8", .16);
  static const char* seconds[] = {"#f1e2c0", "#2c2430", "#6a2a3a", "#c9a45c", "#3c4a5a", "#8a3a24"};
  k.second = seconds[r.pick(6)];
  static const char* metals[6][3] = {
      {"#8a7a68", "#6f6a62", "#7d6a52"}, {"#8d959a", "#7c8478", "#94826a"},
      {"#a4b0b8", "#6d7a88", "#9c8f78"}, {"#b4c0ca", "#5a6474", "#b08a58"},
      {"#c8d2da", "#4a4658", "#c09a58"}, {"#dfe4e6", "#7c2a24", "#d8ac52"}};
  k.metal = metals[h.quality - 1][r.pick(3)];
  k.trim = h.quality > 4   ? "#f3cf74"
           : h.quality > 2 ? "#d9a952"
           : h.quality > 1 ? "#a87a44"
                           : "#6a5038";
  static const char* plumes[] = {"#c2362a", "#e9e0cc", "#d98b2b", "#7a3fa0", "#c2362a", "#2f8a8a"};
  k.plume = plumes[r.pick(6)];
  static const int gears[][2] = {{Plume, SilkCap},     {SilkCap, Loops},    {Loops, HornedFur},
                                 {HornedFur, Coronet}, {WoodenPin, Turban}, {Coronet, WoodenPin}};
  k.gear = gears[h.kind][0] + r.pick(gears[h.kind][1] - gears[h.kind][0]);
  static const int beards[6][8] = {
      {0, 2, 3, 4, 4, 5, 6, 3}, {0, 1, 2, 2, 3, 5, 7, 1}, {0},
      {4, 4, 4, 6, 0, 4, 6, 2}, {5, 5, 3, 5, 3, 5, 3, 5}, {0, 0, 0, 0, 0, 0, 0, 0}};
  k.beard = beards[h.kind][r.pick(8)];
  k.brow = k.woman                ? (r() < .6 ? 2 : 1)
           : h.kind == Barbarian  ? (r() < .6 ? 4 : 0)
           : k.old                ? 3
           : h.kind == Strategist ? 1 + r.pick(2)
           : h.kind == Young      ? r.pick(3)
                                  : (r() < .3   ? 4
                                     : r() < .5 ? 0
                                                : 2);
  k.mouth = r.pick(4);
  k.dress = h.dress >= 0          ? h.dress
            : h.kind == General   ? Armour
            : h.kind == Barbarian ? Furs
            : h.kind == Young     ? (r() < .7 ? LightArmour : Armour)
            : h.kind == Lady      ? (r() < .45 || k.gear == WarCrown ? LightArmour : Robe)
                                  : Robe;
  static const int arms[6][4] = {{Glaive, Spear, Halberd, Sabre}, {Fan, Fan, Sword, Flute},
                                 {Sword, Bow, Spear, Sword},      {Axe, Hammer, Sabre, Axe},
                                 {Staff, Staff, Fan, Staff},      {Spear, Sword, Bow, Halberd}};
  k.weapon = h.weapon >= 0                ? h.weapon
             : k.woman && k.dress == Robe ? (r() < .5 ? Flute : Fan)
                                          : arms[h.kind][r.pick(4)];
  k.motif = r.pick(5);
  k.mark = r() < (h.kind == Barbarian ? .6 : .14) ? (h.kind == Barbarian ? WarPaint
                                                     : k.woman           ? PaleEyes
                                                                         : Scar)
                                                  : NoMark;
  static const char* lacquer[] = {"", "", "#3a2a30", "#7c2a22", "#2c3a44", "#8a6a3a", "#e4dccb"};
  k.helm = lacquer[r.pick(7)];
  k.chest = r.pick(4);
  k.rest = r.pick(2);
  k.lips = r.pick(4);
  k.wide = r.in(.95, 1.04);
  k.jaw = h.kind == Barbarian ? r.in(.7, 1.4) : h.kind == Young ? r.in(-.2, .3) : r.in(0, 1.2);
  k.chin = k.woman ? r.in(-4, -1) : r.in(-2, 4);
  k.eye = k.woman           ? r.in(8.2, 10)
          : h.kind == Young ? r.in(6.6, 8)
          : k.old           ? r.in(4, 5)
                            : r.in(4.8, 6.8);
  k.tilt = k.old ? r.in(-1, 1) : k.woman ? r.in(1.5, 4.5) : r.in(.5, 4);
  const S coats[] = {k.cloth,   "#8e241c", k.cloth, mix(k.plume, "#3a2030", .45),
                     "#4a3a4c", k.second};
  k.coat = coats[r.pick(h.quality > 3 ? 6 : 3)];
  k.nose = k.woman ? r.in(-5, -3) : r.in(-1, 3);
  k.bulk = k.woman ? 0 : h.kind == Barbarian ? 1.2 : h.kind == General ? r.in(.3, 1) : r.in(0, .4);
  k.pose = r.pick(2);
  shade(k);
  return k;
}

void shade(Look& k) {
  k.skinD = mix(k.skin, "#8a3a2a", .42);
  const bool isLight = k.hair > "#a";
  k.hairL = mix(k.hair, isLight ? "#8f8a84" : "#c9a58a", isLight ? .45 : .32);
}

static S motif(const Look& k) {
  S c = mix(k.cloth, "#f7dc9a", .55);
  switch (k.motif) {
    case 0:
      return line("M8 26C2 14 18 6 24 16C28 24 18 28 16 22M24 16C34 8 44 20 34 28H10M34 28h8", c,
                  2);
    case 1:
      return line(
          "M0 24Q12 4 24 24Q36 4 48 24M6 24Q12 14 18 24M30 24Q36 14 42 24M-12 48Q0 28 12 48Q24 28 "
          "36 48Q48 28 60 48M18 48Q24 38 30 48",
          c, 1.8);
    case 2:
      return line("M24 6L42 24L24 42L6 24ZM24 16L32 24L24 32L16 24Z", c, 2);
    case 3:
      return line("M10 10H34V30H18V20H26M0 42H48", c, 2);
    default: {
      S o;
      for (int i = 0; i < 5; i++)
        o += f("<circle cx='{}' cy='{}' r='4.6' fill='{}'/>", 24 + 8 * std::cos(i * 1.257),
               24 + 8 * std::sin(i * 1.257), c);
      return o + f("<circle cx='24' cy='24' r='3' fill='{}'/>", k.cloth);
    }
  }
}

S defs(const Look& k) {
  auto grad = [](const char* id, std::string_view a, std::string_view b, std::string_view c,
                 const char* dir) {
    return f(
        "<linearGradient id='{}' {}><stop offset='0' stop-color='{}'/><stop offset='.5' "
        "stop-color='{}'/><stop offset='1' stop-color='{}'/></linearGradient>",
        S(id), S(dir), a, b, c);
  };
  return "<defs><radialGradient id='blush'><stop offset='0' stop-color='#e2553f' "
         "stop-opacity='.42'/><stop offset='1' stop-color='#e2553f' "
         "stop-opacity='0'/></radialGradient>" +
         grad("gold", "#fdebb0", "#d2a04e", "#8a5722", "x2='0' y2='1'") +
         grad("steel", "#f4f8fa", "#b4c0ca", "#6d7f8b", "x2='1' y2='0'") +
         grad("metal", lite(k.metal, .45), k.metal, dark(k.metal, .45), "x2='.6' y2='1'") +
         grad("skin", lite(k.skin, .25), k.skin, mix(k.skin, k.skinD, .4), "x2='1' y2='.6'") +
         f("<pattern id='scale' width='16' height='20' patternUnits='userSpaceOnUse'><path d='M0 "
           "0V8Q0 16 8 16Q16 16 16 8V0M-8 10V18M8 10Q8 20 16 20M8 10Q8 20 0 20' fill='none' "
           "stroke='{}' stroke-width='1.8'/><path d='M3 3V8Q3 11 6 12' fill='none' stroke='{}' "
           "stroke-width='1.6'/></pattern>",
           dark(k.metal, .6), lite(k.metal, .5)) +
         f("<pattern id='motif' width='48' height='48' patternUnits='userSpaceOnUse'><g "
           "opacity='{}'>{}</g></pattern></defs>",
           S(k.h.quality > 2 ? ".55" : ".28"), motif(k));
}

// --- behind the hero: a sky in the colour of the country, a sun, mountains in ink
static S scenery(const Look& k, double x, double y, double w, double h) {
  const auto& sky = art::COUNTRIES[k.h.country].sky;
  Rng r(k.h.seed, 5);
  S o;
  o +=
      f("<linearGradient id='sky' x2='0' y2='1'><stop offset='0' stop-color='{}'/><stop "
        "offset='.42' stop-color='{}'/><stop offset='.8' stop-color='{}'/></linearGradient>",
        S(sky.above), S(sky.middle), S(sky.below));
  o += "<radialGradient id='sun'><stop offset='0' stop-color='#fff3cf'/><stop offset='.4' "
       "stop-color='#ffe2a0' stop-opacity='.6'/><stop offset='1' stop-color='#ffe2a0' "
       "stop-opacity='0'/></radialGradient>";
  o +=
      f("<rect x='{}' y='{}' width='{}' height='{}' fill='url(#sky)'/><circle cx='{}' cy='{}' "
        "r='{}' fill='url(#sun)'/>",
        x, y, w, h, x + w * r.in(.3, .7), y + h * .34, w * .6);
  for (int i = 0; i < 3; i++) {
    double b = y + h * (.42 + i * .13), px = x - 20;
    S d = f("M{} {}", px, y + h + 4.0);
    d += f("L{} {}", px, b);
    while (px < x + w + 20) {
      double s = w * r.in(.12, .3), t = h * r.in(.04, .17);
      d += f("Q{} {} {} {}", px + s * .5, b - t * 1.9, px + s, b - r.in(0, h * .04));
      px += s;
    }
    o += wash(d + f("V{}Z", y + h + 4), mix(sky.hills, sky.below, .6 - i * .27), .85);
  }
  if (k.h.quality > 4)
    for (int i = 0; i < 12; i++) {  // rays for the best
      double a = i * .5236 + .2, b = a + .16, cx = x + w * .5, cy = y + h * .32;
      o += wash(f("M{} {}L{} {}L{} {}Z", cx, cy, cx + std::cos(a) * h, cy + std::sin(a) * h,
                  cx + std::cos(b) * h, cy + std::sin(b) * h),
                "#fff0b8", .22);
    }
  S puff = line("M0 0H70M10 0C4 -14 22 -20 26 -8C30 -24 54 -20 50 -4M26 -8C28 0 18 2 18 -4",
                "#fff0cc", 2.6);
  for (int i = 0; i < 3; i++)
    o += f("<g opacity='.45' transform='translate({} {}) scale({})'>",
           x + w * (i == 1 ? r.in(.62, .8) : r.in(-.06, .16)),
           y + h * (.16 + i * .16 + r.in(0, .06)), w / 300) +
         puff + "</g>";
  return o;
}
// the picture inside a frame of lacquer, bronze and the colour of the quality, with fittings on the
// corners of good ones
static S framed(const Look& k, double x, double y, double w, double h, double t, const S& inside) {
  S q = qualityColour[k.h.quality - 1], o = scenery(k, x, y, w, h) + inside;
  auto box = [&](double m, std::string_view c, double s) {
    return f(
        "<rect x='{}' y='{}' width='{}' height='{}' fill='none' stroke='{}' stroke-width='{}'/>",
        x + m, y + m, w - 2 * m, h - 2 * m, c, s);
  };
  o += box(t, INK, t * 2) + box(t * .8, "url(#gold)", t * .8) + box(t * 1.6, lite(q, .1), t * .75);
  if (k.h.quality > 2)
    for (int i = 0; i < 4; i++) {
      S piece = shape("M1 1H34Q30 9 22 9Q24 15 17 17Q15 24 9 22Q9 30 1 34Z", "url(#gold)", 1.8) +
                (k.h.quality > 4 ? disc(9.5, 9.5, 4.6, lite(q, .15), 1.6)
                                 : line("M6 18Q6 6 18 6", "#7a4f1f", 1.8));
      o += f("<g transform='translate({} {}) scale({} {})'>", i % 2 ? x + w : x, i / 2 ? y + h : y,
             (i % 2 ? -1 : 1) * t / 6, (i / 2 ? -1 : 1) * t / 6) +
           piece + "</g>";
    }
  return o;
}

S headPicture(const Look& k) {
  return svg(110, 110, "-110 -138 220 220",
             defs(k) + framed(k, -110, -138, 220, 220, 6.6, portrait(k)));
}
S cardPicture(const Look& k) {
  return svg(300, 420, "-200 -176 380 532",
             defs(k) + framed(k, -200, -176, 380, 532, 6.4, figure(k)));
}
S largePicture(const Look& k) { return svg(400, 560, "-206 -180 400 560", defs(k) + figure(k)); }
S battlePicture(const Look& k) {
  static const S frame = "M-84 -121H127L80 67H-127Z";
  return svg(96, 72, "-131 -126 264 198",
             defs(k) + clip("slant", frame, scenery(k, -131, -126, 264, 198) + portrait(k)) +
                 line(frame, "#1c0e0b", 11) + line(frame, "url(#gold)", 6));
}
// A famous suit of armour on its stand of lacquered wood: white tiger, azure dragon, black
// tortoise.
S suitPicture(int n) {
  struct Suit {
    const char *metal, *helm, *cloth, *second, *trim, *plume, *glow;
    int gear, chest, motif;
  };
  static const Suit suits[] = {
      {"#e6ebee", "#e9edf0", "#3a5f96", "#f1e2c0", "#f3cf74", "#f6f6f2", "#fff6d8", 0, 1, 0},
      {"#46aeb4", "#2f8e9c", "#1c6a7c", "#f1e2c0", "#ffd970", "#e8402c", "#a8fff0", 1, 0, 1},
      {"#5c5f78", "#4a4c64", "#3c2f63", "#c9a45c", "#e0a85c", "#9a5fd0", "#d8c0ff", 4, 2, 2}};
  const Suit& suit = suits[n];
  Look k = look({1, Wei, General, 6, 0});
  k.metal = suit.metal;
  k.helm = suit.helm;
  k.cloth = k.coat = suit.cloth;
  k.second = suit.second;
  k.trim = suit.trim;
  k.plume = suit.plume;
  k.gear = suit.gear;
  k.chest = suit.chest;
  k.motif = suit.motif;
  k.size = 1.08;
  S wood = "#7c2a1c", rays;
  for (int i = 0; i < 16; i++)
    rays += group(f("translate(20 230) rotate({})", i * 22.5 + 6), "<path d='M0 0L-34 -430H34Z'/>");
  S light =
      f("<radialGradient id='shine' gradientUnits='userSpaceOnUse' cx='0' cy='0' r='255'><stop "
        "offset='0' stop-color='{}' stop-opacity='.75'/><stop offset='1' stop-color='{}' "
        "stop-opacity='0'/></radialGradient><g fill='url(#shine)'>{}</g>",
        S(suit.glow), S(suit.glow), rays);
  S stand = tube("M0 40V610", 26, wood) + tube("M-104 132H104", 20, wood) +
            shape("M-118 606Q0 570 118 606L138 642H-138Z", wood, 4) +
            line("M-112 612Q0 578 112 612", "#f1c65a", 5);
  S sleeve = shape("M78 140L128 138Q146 210 138 282Q116 296 94 284Q92 210 78 140Z", k.cloth, 3) +
             shape("M92 208Q116 218 143 206Q146 250 138 290Q116 302 94 290Z", "url(#metal)", 3) +
             line("M93 216Q116 226 143 214M95 278Q116 290 138 278", k.trim, 4.5);
  S shoulder = pauldron(k),
    wooden = shape("M-36 -40Q0 -70 48 -40Q56 10 34 48Q8 66 -20 46Q-42 8 -36 -40Z", "#4a2418", 3) +
             wash("M-28 -30Q-30 10 -10 44Q-26 20 -28 -30Z", "#e8a878", .35);
  return svg(155, 234, "-238 -136 526 794",
             defs(k) + light + body(k, true) + stand + sleeve + flip(sleeve) + body(k, false) +
                 shoulder + flip(shoulder) +
                 group("translate(-4 16) scale(1.16)", wooden + gear(k)));
}
S playerPicture(int n) {
  static const Hero who[] = {{8, Wei, General, 5, 0, Glaive}, {1, Shu, Strategist, 4, 1, Fan},
                             {0, Wu, Young, 5, 3, Spear},     {8, Wu, Lady, 5, 3, Sword},
                             {2, Wei, Lady, 4, 1, Flute},     {0, Shu, Lady, 5, 3, Bow}};
  Look k = look(who[n]);
  k.size = 1.18;
  k.pose = 0;
  k.legs = true;
  return svg(300, 500, "-276 -184 555 925",
             defs(k) + "<ellipse cx='0' cy='724' rx='170' ry='18' fill='#1a0c06' opacity='.3'/>" +
                 figure(k));
}
}  // namespace people
