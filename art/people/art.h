// Palette, small drawing words and the description of a hero: shared by every picture of people.
#pragma once
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <string>
#include <string_view>
#include <vector>
#include "art/countries.h"

namespace people {
using S = std::string;

// --- text with {} holes; numbers keep one or two decimals
inline void put(S& o, double v) {
  char b[32];
  int n = std::snprintf(b, sizeof b, std::fabs(v) < 4 ? "%.2f" : "%.1f", v);
  while (b[n - 1] == '0') b[--n] = 0;
  if (b[n - 1] == '.') b[--n] = 0;
  o += b;
}
inline void put(S& o, std::string_view v) { o += v; }
inline void putAll(S& o, std::string_view t) { o += t; }
template <class T, class... R>
void putAll(S& o, std::string_view t, const T& x, const R&... r) {
  auto p = t.find("{}");
  o += t.substr(0, p);
  put(o, x);
  putAll(o, t.substr(p + 2), r...);
}
template <class... A>
S f(std::string_view t, const A&... a) {
  S o;
  putAll(o, t, a...);
  return o;
}

// --- chance: the same seed and salt give the same numbers
struct Rng {
  uint32_t s;
  Rng(uint32_t seed, uint32_t salt = 0) : s(seed * 2654435761u + salt * 0x9e3779b9u + 97u) {
    for (uint32_t m : {0x85ebca6bu, 0xc2b2ae35u})
      s = (s ^ s >> 15) * m;  // near seeds must not look alike
    s ^= s >> 16;
  }
  double operator()() {
    s ^= s << 13;
    s ^= s >> 17;
    s ^= s << 5;
    if (!s) s = 1;
    return (s >> 8) / 16777216.0;
  }
  double in(double a, double b) { return a + (b - a) * (*this)(); }
  int pick(int n) { return int((*this)() * n); }
};

// --- colours
inline const char* INK = "#1a0c06";
inline S mix(std::string_view a, std::string_view b, double t) {
  auto part = [](std::string_view c, int i) {
    return std::stoi(S(c.substr(1 + i * 2, 2)), nullptr, 16);
  };
  char o[8];
  int v[3];
  for (int i = 0; i < 3; i++) v[i] = int(part(a, i) * (1 - t) + part(b, i) * t + .5);
  std::snprintf(o, sizeof o, "#%02x%02x%02x", v[0], v[1], v[2]);
  return o;
}
inline S dark(std::string_view c, double t = .35) { return mix(c, "#1c0c10", t); }
inline S lite(std::string_view c, double t = .3) { return mix(c, "#fff0cc", t); }

// --- shapes
inline S shape(std::string_view d, std::string_view fill, double w = 2.6) {
  return f("<path d='{}' fill='{}' stroke='#1a0c06' stroke-width='{}' stroke-linejoin='round'/>", d,
           fill, w);
}
inline S wash(std::string_view d, std::string_view fill, double alpha = 1) {
  char a[8];
  std::snprintf(a, sizeof a, "%.2f", alpha);
  return f("<path d='{}' fill='{}' opacity='{}'/>", d, fill, std::string_view(a));
}
inline S line(std::string_view d, std::string_view col = INK, double w = 1.6) {
  return f(
      "<path d='{}' fill='none' stroke='{}' stroke-width='{}' stroke-linecap='round' "
      "stroke-linejoin='round'/>",
      d, col, w);
}
inline S disc(double x, double y, double r, std::string_view fill, double w = 2) {
  return f("<circle cx='{}' cy='{}' r='{}' fill='{}' stroke='#1a0c06' stroke-width='{}'/>", x, y, r,
           fill, w);
}
inline S group(std::string_view transform, std::string_view body) {
  return f("<g transform='{}'>{}</g>", transform, body);
}
inline S flip(std::string_view body) { return group("scale(-1 1)", body); }
inline S both(const S& a) { return a + flip(a); }
inline S woven(const S& d, std::string_view fill, double w = 2.6) {
  return shape(d, fill, w) + f("<path d='{}' fill='url(#motif)'/>", d);
}
inline S clip(std::string_view id, std::string_view d, std::string_view body) {
  return f("<clipPath id='{}'><path d='{}'/></clipPath><g clip-path='url(#{})'>{}</g>", id, d, id,
           body);
}
// a straight band with square ends, for rings around limbs
inline S band(double x, double y, double x2, double y2, std::string_view col, double w) {
  auto l = [&](std::string_view c, double wide, double t) {
    return f("<path d='M{} {}L{} {}' stroke='{}' stroke-width='{}'/>", x - (x2 - x) * t,
             y - (y2 - y) * t, x2 + (x2 - x) * t, y2 + (y2 - y) * t, c, wide);
  };
  return l(INK, w + 4, .35) + l(col, w, 0);
}
// a limb: a thick line with an outline and a light side
inline S tube(std::string_view d, double w, std::string_view col, double ink = 5) {
  return line(d, INK, w + ink) + line(d, col, w) +
         group(f("translate({} {})", -w * .17, -w * .1), line(d, lite(col, .22), w * .42));
}
inline S svg(double w, double h, std::string_view box, std::string_view body) {
  return f("<svg xmlns='http://www.w3.org/2000/svg' width='{}' height='{}' viewBox='{}'>{}</svg>",
           w, h, box, body);
}

// --- people
enum Country { Free, Wei, Shu, Wu };  // in the order of art::COUNTRIES
enum Kind { General, Strategist, Lady, Barbarian, Master, Young };
// Albums have a word for each weapon, dress and so on, see tools/packer/PeopleKinds.cpp. Dice
// choose none from Serpent on.
enum Weapon {
  Spear,
  Glaive,
  Halberd,
  Sword,
  Sabre,
  Bow,
  Fan,
  Axe,
  Hammer,
  Staff,
  Flute,
  Serpent,  // a spear with a winding blade
  ShortHalberd,
  Rod,
  Fork,
  Knives,
  Torch,
  Tablet,
  Gourd
};
enum Dress { Armour, Robe, Furs, LightArmour, Bare };
enum Gear {
  // generals
  Plume,
  Flames,
  Feathers,
  Horns,
  Crescent,
  Crown,
  Hood,
  // strategists
  SilkCap,
  WingedHat,
  SmallCrown,
  Wrap,
  // ladies
  Loops,
  SideBun,
  WarCrown,
  Combs,
  Ribbon,
  // barbarians
  HornedFur,
  FoxCap,
  BoneCord,
  ShavedSides,
  // the young
  Coronet,
  Headband,
  Knot,
  FlameBand,
  // masters
  WoodenPin,
  Lotus,
  StrawHat,
  Bald,
  // for whom an album names it
  Turban,
  Lion,
  Kerchief,
  Beads
};
enum Beard { Shaven, Moustache, Tuft, Pointed, Bristling, Long, Stubble, Short };
enum Brow { Straight, Raised, Arched, Worried, Frowning };
enum Mouth { Level, Smiling, Stern, Laughing, Roaring };
enum Mark { NoMark, Scar, WarPaint, PaleEyes, EyePatch, Tired, Scars, Bandage };
// What the other hand does. Own: a scroll in a sleeve, else on the sheathed sword.
enum Rest { Hip, Own, Twin, Child, Book, MastersFan, Offering };
enum Back { Nothing, Quiver, Zither, Flags, Sash };
enum Hanging { NoHanging, Sandals, Bells, Bottle, Chain };
inline const char* qualityColour[] = {"#8b8b80", "#2b5f93", "#2f7d4f",
                                      "#c08a1c", "#a02b1e", "#7a3fa0"};

struct Hero {
  unsigned seed = 1;
  Country country = Wei;
  Kind kind = General;
  int quality = 3;
  int dress = -1, weapon = -1;
};

// Everything that follows from a Hero before drawing. Whoever history knows has some of it named.
struct Look {
  Hero h;
  S skin, hair, cloth, second, metal, trim, plume, coat,
      helm,              // lacquer, or nothing for metal
      hat, brows, iris;  // where they aren't as the rest is
  S skinD, hairL;        // see shade()
  int gear, beard, brow, mouth, dress, weapon, motif, mark, chest, rest, pose, lips, old;
  int back = Nothing, hanging = NoHanging, halo = 0;
  double jaw, chin, eye, tilt, nose, bulk, wide, size = 1.08, stout = 1, glance = 0, ears = 1;
  bool woman, legs = false;
};
Look look(const Hero&);
void shade(Look&);    // the second tones of skin and hair
S defs(const Look&);  // gradients and patterns that the parts below use

// parts, in one space: middle of the face at 0,0; chin 62; belt 265; soles 735
S behindHead(const Look&);  // long hair, neck guard
S head(const Look&);
S gear(const Look&);                  // helmet, hat or hair ornament
S body(const Look&, bool cloakOnly);  // first the cloak behind, then the rest
S arms(const Look&);                  // with the weapon
S weapon(int kind, const Look&);      // upright, grip at 0,0
S pauldron(const Look&);              // the right shoulder's armour
S bust(const Look&);                  // without arms and legs
S ear(const Look&);
S halo();
S behindBack(const Look&);
S keepsake(const Look&);  // in the other hand
S hanging(const Look&);   // on the belt
S portrait(const Look&);  // a bust and what he is known by
S figure(const Look&);    // all of them

// pictures
S headPicture(const Look&);    // 110 x 110
S cardPicture(const Look&);    // 300 x 420
S largePicture(const Look&);   // 400 x 560, no background
S battlePicture(const Look&);  // 96 x 72
S suitPicture(int n);          // 155 x 234, n 0 to 2: armour on its stand
S playerPicture(int n);        // 300 x 500, n 0 to 5, no background

enum Troop { Infantry, Spearman, Archer, Cavalry, Shield, Siege, Wild, Leader };
enum Move { Idle, Run, Attack, Hurt, Win };
inline const int moveFrames[] = {4, 6, 6, 2, 4};
S troopPicture(Troop, Country, Move, int frame, bool mirrored = false);  // 90 x 90, looks right
// The same in the colour that the game gives to a country, 1 to 10. A leader is 120 x 120.
S soldierPicture(Troop, int country, Move, int frame, bool mirrored);
enum Strike { Blades, Arrows, Fire, Water, Rocks, Riders };
S strikePicture(Strike, bool hits, double t);  // 200 x 200, t from 0 to 1
S marchPicture(int direction, int frame);      // 64 x 64, 0 = down, then clockwise
}  // namespace people
