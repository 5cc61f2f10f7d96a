// Ornaments that one window or view shows.
#include <algorithm>
#include <cmath>

#include "skin.h"

namespace skin {

Picture banner(double w, double h, double coats) {
  const auto thread = [&](double y) {
    return fill(box(0, y, w, 1.6, 0), "url(#h-e6b66000-e6b660-ffe9a8-e6b660-e6b66000)");
  };
  std::string cloth;
  for (int i = 0; i < coats; ++i)
    cloth += fill(box(0, 0, w, h, 0), "url(#h-1a0c0600-1a0c06b8-1a0c06d8-1a0c06b8-1a0c0600)");
  return {w, h, cloth + thread(0) + thread(h - 1.6)};
}

Picture standard(double w, double h) {
  const double pole = w * .82, foot = h * .62;
  return {w, h,
          outlined(join("M", pole, " 8V", h - 3), "#d9a952", 2) +
              ink(join("M", pole, " 8Q", w * .5, " 3 4 10Q9 ", foot * .5, " 3 ", foot, "L", w * .26,
                       " ", foot - 8, "L", w * .5, " ", foot + 3, "Q", pole - 4, " ", foot - 4, " ",
                       pole, " ", foot, "z"),
                  "url(#h-e8503a-b8281a-d84030)") +
              line(join("M", pole - 5, " 14Q", w * .5, " 9 10 15Q14 ", foot * .5, " 9 ", foot - 9),
                   "#ffe08a", 1.8) +
              fill(disc(w * .47, foot * .52, w * .17), "#ffe08a") +
              ink(disc(pole, 6, 3.5), BRONZE)};
}

Picture dust(double w, double h) {
  Chance chance{7};
  std::string all;
  for (int i = 0; i < 9; ++i) {
    const double t = i / 8., r = h * (.46 - .26 * t) * chance(.8, 1);
    all += fill(disc(r + t * (w - 2 * r), h - r, r), "url(#r-fff0cce0-f0d8a870-f0d8a800)");
  }
  return {w, h, all};
}

Picture plaque(const std::string& word, double h, Paint letters) {
  const double w = h * (breadth(word) * .62 + 1);
  const Shape edge = tray(1, 1, w - 2, h - 3, h * .2);
  return {w, h,
          fill(tray(1, 3, w - 2, h - 3, h * .2), "#000000", .4) + inked(edge, BRONZE, 1) +
              inked(tray(3.5, 3.5, w - 7, h - 8, h * .16), "url(#v-8a4a30-4a2014-2a0f08)", .8) +
              words(word, w / 2, h / 2 - 1, h * .54, letters)};
}

Picture offering(int kind, double w, double h) {
  const double m = w / 2, y = h * .36;
  const Shape arch = join("M8 ", h - 8, "V", w * .42, "Q8 8 ", m, " 8Q", w - 8, " 8 ", w - 8, " ",
                          w * .42, "V", h - 8, "z");
  const bool isEmpty = kind == 0;
  std::string smoke;
  for (int i = 0; i < 3; ++i)
    smoke += cloud(m - 52 + i * 22, h * (.56 - i * .035), 46 + i * 8, "url(#v-fff4d8c0-e8b87c60)");
  return {w, h,
          inked(arch, BRONZE, 2) +
              inked(join("M13 ", h - 13, "V", w * .42, "Q13 13 ", m, " 13Q", w - 13, " 13 ", w - 13,
                         " ", w * .42, "V", h - 13, "z"),
                    isEmpty ? "url(#v-3a2a22-1c120d)" : "url(#v-a8421f-6a1c10-2a0d08)", 1) +
              clipped(arch, hills(14, h * .5, w - 28, h * .32, 21) +
                                (isEmpty ? "" : at(m - 100, y - 100, rays(200).body))) +
              (isEmpty ? ""
                       : fill(disc(m, y, 62), "url(#r-fffbe0c0-ffc85c60-ff9a2c00)") + smoke +
                             at(m - 52, y - 52, resource(kind, 104).body)) +
              faded(isEmpty ? .45 : 1, at(m - 48, h * .62, resource(300, 96).body)) +
              fill(box(20, h - 18, w - 40, 1.5, 0), "#e6b660", .6)};
}

Picture nameplate(Paint cloth, double w, double h) {
  const Shape plate = box(h * .5, h * .16, w - h * .5 - 1, h * .68, h * .2);
  return {w, h,
          inked(plate, "url(#v-4a2a1e-1c0e0b)", 1) + line(plate, "#d9a04e", 1, .8) +
              inked(join("M", h * .12, " 2H", h * .86, "V", h * .72, "L", h * .49, " ", h - 2, "L",
                         h * .12, " ", h * .72, "z"),
                    cloth, 1.4) +
              line(join("M", h * .2, " 4H", h * .78), "#fff3c0", 1.2, .7) +
              fill(disc(h * .49, h * .42, h * .13), "#fff3c0", .85)};
}

Picture medallion(double s) {
  const double m = s / 2;
  return {s, s,
          line(disc(m, m, s * .43), INK, s * .13) + line(disc(m, m, s * .43), BRONZE, s * .09) +
              line(disc(m, m, s * .455), "#fff3c0", s * .014, .8)};
}

Picture cardFace(Paint cloth, double w, double h) {
  const Shape inner = box(9, 9, w - 18, h - 18, 8);
  return {w, h,
          inked(box(2, 2, w - 4, h - 4, 12), BRONZE, 2) + inked(inner, cloth, 1.2) +
              clipped(inner,
                      faded(.7, at(w / 2 - h * .6, h * .42 - h * .6, rays(h * 1.2).body)) +
                          fill(box(9, h * .55, w - 18, h * .45, 0), "url(#v-00000000-000000a0)")) +
              line(box(13, 13, w - 26, h - 26, 5), "#fff0b8", 1.2, .7)};
}

// A general is a tiger.
Picture cardBack(double w, double h) {
  const Shape inner = box(9, 9, w - 18, h - 18, 8);
  const double x = w / 2, y = h / 2, r = w * .31;
  Shape scales, petals;
  const double pitch = w / 9;
  for (int row = 0; row * pitch / 2 < h + pitch; ++row) {
    for (double at = row % 2 ? 0 : pitch / 2; at < w + pitch; at += pitch) {
      scales += disc(at, row * pitch / 2, pitch * .5) + disc(at, row * pitch / 2, pitch * .28);
    }
  }
  for (int i = 0; i < 16; ++i) {
    const double a = i * M_PI / 8;
    petals += disc(x + r * 1.08 * std::cos(a), y + r * 1.08 * std::sin(a), r * .17);
  }
  return {w, h,
          inked(box(2, 2, w - 4, h - 4, 12), BRONZE, 2) +
              line(box(4.5, 4.5, w - 9, h - 9, 10), "#fff6d0", 1, .7) +
              inked(inner, "url(#v-d8503a-8a1c14-4a0c0a)", 1.6) +
              clipped(inner, line(scales, "#ffd98a", .9, .28) +
                                 fill(disc(x, y, h * .5), "url(#r-ffe08c90-ff9a3c38-ff9a3c00)") +
                                 fill(inner, "url(#v-00000060-00000000-00000000-00000060)")) +
              line(tray(17, 17, w - 34, h - 34, 10), "#ffd98a", 1.8, .9) +
              mirrored(w, h, at(8, 8, corner(w * .26))) + inked(petals, BRONZE, 1.6) +
              inked(disc(x, y, r * 1.08), GOLD, 1.8) +
              inked(disc(x, y, r * .96), "url(#r-8a2a1c-4a120c-260806)", 1.4) +
              clipped(disc(x, y, r * .94), at(x - r, y - r, rays(r * 2).body)) +
              icon("tiger-head", x, y, r * 1.42)};
}

// Lit where the hero stands. It has no ends: a battle goes on behind it.
Picture skillBand(Paint cloth, double w, double h) {
  Chance chance{12};
  const Shape band = join("M0 ", h * .16, "L", w, " 0V", h, "H0z"),
              edges = join("M0 ", h * .16 + 3, "L", w, " 3M0 ", h - 4, "H", w);
  Shape streaks;
  for (int i = 0; i < 46; ++i) {
    const double x = chance(-.1, .9) * w, y = chance(.06, .98), length = chance(.08, .4) * w,
                 thick = chance(.6, 3.4);
    const auto height = [&](double at) { return h * (y + (1 - y) * .16 * (1 - at / w)); };
    streaks += join("M", x + length, " ", height(x + length), "L", x, " ", height(x) - thick, "v",
                    2 * thick, "z");
  }
  const std::string all =
      fill(band, cloth) +
      clipped(band, fill(streaks, "#ffffff", .34) +
                        fill(box(0, 0, w, h, 0), "url(#h-00000000-00000010-00000090)") +
                        at(w * .2 - h, h * .45 - h, faded(.8, rays(h * 2).body)) +
                        fill(disc(w * .2, h * .45, h * .8), "url(#r-fffbe0d0-ffe08c50-ffe08c00)")) +
      line(edges, INK, 7) + line(edges, "#ffe08a", 3);
  return {w, h,
          join("<mask id='ends'>",
               fill(box(0, 0, w, h, 0),
                    "url(#h-ffffff00-ffffff-ffffff-ffffff-ffffff-ffffff-ffffff-ffffff-ffffff00)"),
               "</mask><g mask='url(#ends)'>", all, "</g>")};
}

Picture streak(double w, double h) {
  return {w, h,
          fill(join("M0 ", h / 2, "L", w * .9, " 0Q", w, " ", h / 2, " ", w * .9, " ", h, "z"),
               "url(#h-ffffff00-ffffff)")};
}

Picture nightSky(double w, double h) {
  Chance chance{31};
  std::string stars;
  for (int i = 0; i < w * h / 5400; ++i) {  // none above and below, where texts stand
    const double x = chance(6, w - 6), y = chance(h * .22, h * .8), size = chance(.5, 2.2);
    stars += size > 1.9 ? fill(star(x, y, size * 3, 4, .2), "#fff6d0", .9)
                        : fill(disc(x, y, size), "#e8f0ff", chance(.3, .9));
  }
  return {w, h,
          fill(box(0, 0, w, h, 0), "url(#v-0b1030-1c2c5c-48507c)") +
              fill(disc(w * .8, h * .24, h * .3), "url(#r-a8c0ff60-5c78c000)") + stars +
              clipped(box(0, 0, w, h, 0),
                      hills(0, h * .6, w, h * .42, 8) + hills(0, h * .7, w, h * .34, 3))};
}

Picture viewBox(double w, double h) {
  const Shape edge = box(2.5, 2.5, w - 5, h - 5, 3);
  return {w, h, line(edge, INK, 4.5) + line(edge, "#ffe08a", 2.4), 12};
}

Picture flourish(double w, double h, bool right) {
  const double s = std::min(w, h);
  const std::string clouds =
      faded(.55, cloud(0, h - s * .5, s, "url(#v-d89a4c-8a4a24-4a2014)") +
                     cloud(s * .62, h - s * .34, s * .68, "url(#v-c07c3c-7a3a1c-3a180f)") +
                     cloud(s * .1, h - s * .78, s * .56, "url(#v-b86c34-6a3018-34140c)"));
  return {w, h,
          right ? join("<g transform='matrix(-1 0 0 1 ", w, " 0)'>", clouds, "</g>") : clouds};
}

}  // namespace skin
