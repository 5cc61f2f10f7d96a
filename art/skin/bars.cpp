// The bars along the upper and lower edge of the screen, and the tabs between the places.
#include "skin.h"

namespace skin {
namespace {

constexpr double TOP = 38, HEAD = 61;       // the upper bar, and its part with the player's name
constexpr double BOTTOM = 37, RAISED = 73;  // the lower bar, and its ends
constexpr auto SILK = "url(#v-6a2c1c-3c160e-220d08)";

// Lacquer with a bronze edge along a line. `ground` is the filled shape, `edge` its open side. A
// strip beside the picture makes its paint run from `top` to `low`, as that of the pieces next to
// it.
std::string lacquered(const Shape& ground, const Shape& edge, double top, double low) {
  return fill(ground + join("M-9 ", top, "h1V", low, "h-1z"), SILK) + line(edge, INK, 8) +
         line(edge, "#b87a34", 4.4) + line(edge, "#ffe6a0", 1.4);
}

std::string frets(double from, double to, double y) {
  Shape signs;
  for (double x = from + 4; x + 16 <= to; x += 24)
    signs += join("M", x, " ", y + 8, "v-8h16v8h-10v-4h4");
  return line(signs, "#d9a04e", 1.4, .4);
}

}  // namespace

Picture topBar(Part part, double w) {
  const double low = TOP - 4;
  if (part == Part::Left) {
    const double bend = w - 26, deep = HEAD - 4;
    const Shape edge = join("M-6 ", deep, "H", bend, "Q", bend + 12, " ", deep, " ", bend + 14, " ",
                            deep - 11, "T", w, " ", low, "H", w + 6);
    return {w, HEAD,
            lacquered(edge + join("V-4H-6z"), edge, -4, HEAD) +
                fill(box(56, 6, 168, 25, 12), "url(#v-00000099-00000044)") +
                line(box(56, 6, 168, 25, 12), "#d9a04e", 1, .5) +
                inked(disc(31, 27, 27), BRONZE, 1.5) +
                fill(disc(31, 27, 23), "url(#r-7a3a24-240d08)") +
                inked(box(58, 35, 28, 20, 6), "url(#v-a8301f-5c140c)", 1.4)};
  }
  const Shape edge = join("M-6 ", low, "H", w + 6);
  std::string stocks;
  if (part == Part::Right) {
    for (int i = 0; i < 5; ++i) {
      const Shape room = box(26 + i * 125, 4, 92, 24, 12);
      stocks += fill(room, "url(#v-000000b0-00000050)") + line(room, "#d9a04e", 1, .55);
    }
  }
  return {w, TOP, lacquered(join("M-6 -4H", w + 6, "V", low, "H-6z"), edge, -4, HEAD) + stocks};
}

Picture bottomBar(Part part, double w) {
  if (part == Part::Tile) {
    return {w, BOTTOM,
            lacquered(join("M-6 4H", w + 6, "V", BOTTOM + 4, "H-6z"), join("M-6 4H", w + 6),
                      BOTTOM - RAISED + 4, BOTTOM + 4) +
                frets(0, w, 16)};
  }
  const double low = RAISED - BOTTOM + 4, bend = w - 46;
  const Shape edge = join("M-6 4H", bend, "Q", bend + 18, " 4 ", bend + 22, " ", low / 2 + 2, "T",
                          w, " ", low, "H", w + 6);
  const std::string body =
      lacquered(edge + join("V", RAISED + 4, "H-6z"), edge, 4, RAISED + 4) + frets(0, bend, 14);
  return {
      w, RAISED,
      part == Part::Left ? body : join("<g transform='matrix(-1 0 0 1 ", w, " 0)'>", body, "</g>")};
}

Picture placeTab(const std::string& sign, const std::string& word, State state, double w,
                 double h) {
  const bool chosen = state == State::Selected, off = state == State::Disabled;
  const double c = 8, sink = state == State::Down ? 2 : 0;
  const auto edge = [&](double inset) {
    return tray(inset, inset, w - 2 * inset, h - 2 * inset, c);
  };
  return {w, h,
          fill(edge(0), INK) + fill(edge(1.5), chosen ? GOLD : BRONZE) + fill(edge(4), INK) +
              fill(edge(5), off      ? "url(#v-8a8278-564e46)"
                            : chosen ? "url(#v-fffbe0-ffe08c-eca43c)"
                                     : "url(#v-8a4a30-56241a-34130c)") +
              fill(tray(7, 7, w - 14, h * .32, c), GLOSS, chosen ? .8 : .3) +
              at(0, sink,
                 icon(sign, w / 2, h * .38, h * .66, off ? GREY : GOLD) +
                     brush(word, w / 2, h * .76, h * .36, off ? GREY : "url(#v-ffffff-ffe9a8)",
                           w * .84))};
}

}  // namespace skin
