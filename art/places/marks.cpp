// What stands on the world map for the game to move, mark and cover.
#include "art.h"

namespace places {

string town(int size, bool locked) {
  const string city = group(cityIcon(size, Country::free), 65 - 150 * .6, 58 - 122 * .6, .6);
  if (!locked) return city;
  return "<filter id=\"pale\"><feColorMatrix type=\"saturate\" values=\".1\"/></filter><g "
         "filter=\"url(#pale)\" opacity=\".75\">" +
         city + "</g>";
}

string mistBank(double w, double h, unsigned seed) {
  Rng r(seed);
  string o =
      "<defs><radialGradient id=\"puff\"><stop offset=\"0\" stop-color=\"#fffaf0\" "
      "stop-opacity=\".95\"/><stop offset=\".6\" stop-color=\"#f4e8d4\" "
      "stop-opacity=\".75\"/><stop offset=\"1\" stop-color=\"#e8dcc8\" "
      "stop-opacity=\"0\"/></radialGradient></defs>";
  const int count = int(w * h / 1500);
  for (int i = 0; i < count; i++) {
    const double a = r.in(0, 6.283), far = std::sqrt(r.next()), size = h * r.in(.16, .3);
    const double x = w / 2 + std::cos(a) * far * (w / 2 - size * 1.4),
                 y = h / 2 + std::sin(a) * far * (h / 2 - size * .8);
    o += glow(x, y, size * 1.4, size * .8, "puff", r.in(.55, .95));
  }
  return o;
}

string worldView(int left, int top, int count) {
  string o;
  for (int row = top; row < top + count; row++)
    for (int column = left; column < left + count; column++) {
      // Neighbours overlap a little, or their edges would show.
      const string x = num(column * 512 - 2), y = num(row * 512 - 2);
      o += "<svg x=\"" + x + "\" y=\"" + y + "\" width=\"516\" height=\"516\" viewBox=\"" + x +
           " " + y + " 516 516\">" + worldBlock(column, row) + "</svg>";
    }
  return o;
}

}  // namespace places
