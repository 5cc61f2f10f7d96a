// What stands on the world map for the game to move, mark and cover.
#include <map>
#include "brush.h"

namespace places {

static string marked(const string& picture, bool locked) {
  if (!locked) return picture;
  return "<filter id=\"pale\"><feColorMatrix type=\"saturate\" values=\".1\"/></filter><g "
         "filter=\"url(#pale)\" opacity=\".75\">" +
         picture + "</g>";
}

string town(int size, bool locked) {
  const double scale = size == 6 ? .53 : size == 5 ? .56 : .6;  // the widest fit, too
  return marked(
      group(cityIcon(size, Country::free), 65 - 150 * scale, 58 - 122 * scale, scale), locked);
}

// Camps, passes and whatever else armies meet at, as large as a town.
string site(const string& kind, bool locked) {
  static const std::map<string, string (*)()> KINDS{
      {"camp",
       [] {
         string stakes;
         for (double x = 14; x < 116; x += 8)
           stakes += poly({{x, 84}, {x, 68}, {x + 3.5, 63}, {x + 7, 68}, {x + 7, 84}});
         return tent(40, 64, 46, "#a8452c") + tent(92, 62, 44, "#8a5a40") +
                banner(62, 72, 66, "#a33326", "") + tent(68, 74, 56, "#c07a3a") +
                shape(stakes, "#8a6238", 1.2) + flames(112, 60, 14);
       }},
      {"pass",
       [] {
         string o = rocks(33, 82, 46, 3) + rocks(97, 82, 46, 6);
         gate(o, front(65, 82, .62), {0, 0, 0}, 110, 34, 62, style(2), 1);
         return o;
       }},
      {"ships",
       [] {
         return string(
                    "<ellipse cx=\"65\" cy=\"74\" rx=\"62\" ry=\"19\" fill=\"#5f979a\" "
                    "stroke=\"#2f5a60\" stroke-width=\"1.6\"/>") +
                junk(38, 62, .6) + junk(92, 62, .58) + junk(66, 74, .78);
       }},
      {"granary",
       [] { return group(plotStore(2, 3), 4, -8, .62) + group(plotStore(2, 2), 52, 12, .5); }},
      {"altar",
       [] {
         string o = glow(65, 80, 62, 15, "dark");
         const View v = iso(65, 66, .62);
         terrace(o, v, {0, 0, 0}, 104, 86, 14, style(1), 30);
         terrace(o, v, {0, 0, 14}, 66, 52, 12, style(1), 0);
         for (const double x : {22., 106.}) o += banner(x, 74, 56, "#c9971f", "");
         return o + fire(65, 46, 17);
       }},
      {"ruin", [] {
         string o = group(cityIcon(5, Country::free), 65 - 150 * .6, 58 - 122 * .6, .6);
         o += glow(70, 20, 46, 22, "dark") + glow(60, 50, 60, 40, "fire", .7);
         for (const auto& [x, y, size] : std::vector<std::array<double, 3>>{
                  {34, 46, 24}, {58, 30, 30}, {84, 40, 28}, {104, 58, 20}, {66, 66, 22}})
           o += flames(x, y, size);
         return o;
       }}};
  return marked(KINDS.at(kind)(), locked);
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

// The clouds over the barred corner of the war thin out towards its rim.
static string barredClouds() {
  constexpr double BLOCK = 512, STEP = BLOCK / 4;
  const string puffs = mistBank(BLOCK, BLOCK / 2, 5);
  string o;
  for (double y = 0; y <= (BARRED_ROWS - .5) * BLOCK; y += STEP)
    o += group(puffs, WAR_X + (BARRED_COLUMN - 1) * BLOCK, WAR_Y + y, 1);
  return o;
}

string veiledBlock(int column, int row) { return worldBlock(column, row) + barredClouds(); }

string worldView(int left, int top, int count, Corner veiled) {
  string o;
  for (int row = top; row < top + count; row++)
    for (int column = left; column < left + count; column++) {
      // Neighbours overlap a little, or their edges would show.
      const string x = num(column * 512 - 2), y = num(row * 512 - 2);
      const auto draw = column >= veiled.column && row <= veiled.row ? veiledBlock : worldBlock;
      o += "<svg x=\"" + x + "\" y=\"" + y + "\" width=\"516\" height=\"516\" viewBox=\"" + x +
           " " + y + " 516 516\">" + draw(column, row) + "</svg>";
    }
  return o;
}

}  // namespace places
