#include "festive.h"

#include <cmath>

#include "skin.h"

namespace skin {
namespace {

constexpr int FIELDS = 12;

// A field of the wheel, whose middle is so far around from the top.
Shape field(double m, double inner, double outer, double turn) {
  constexpr int STEPS = 8;
  const double half = M_PI / FIELDS;
  Shape shape;
  const auto to = [&](double radius, double angle) {
    shape += join(shape.empty() ? "M" : "L", m + radius * std::sin(angle), " ",
                  m - radius * std::cos(angle));
  };
  for (int i = 0; i <= STEPS; ++i) to(outer, turn - half + 2 * half * i / STEPS);
  for (int i = STEPS; i >= 0; --i) to(inner, turn - half + 2 * half * i / STEPS);
  return shape + "z";
}

}  // namespace

Picture wheelHalf(double size) {
  const double m = size / 2, rim = m - 2, inner = rim * .9;
  std::string body = inked(disc(m, m, rim), BRONZE, 3) + inked(disc(m, m, inner), DEEP, 2);
  for (int i = 0; i < FIELDS; ++i) {
    body += inked(field(m, m * .36, inner - 2, 2 * M_PI * i / FIELDS),
                  i % 2 ? "url(#v-a8442a-7d2416)" : "url(#v-d88a3c-a85c20)", 2);
  }
  for (int i = 0; i < 2 * FIELDS; ++i) {
    const double angle = M_PI * (i + .5) / FIELDS, far = (rim + inner) / 2;
    body += inked(disc(m + far * std::sin(angle), m - far * std::cos(angle), m * .025),
                  i % 2 ? "#fff6c8" : "#ff9a78", 1);
  }
  body += inked(disc(m, m, m * .39), BRONZE, 3) + inked(disc(m, m, m * .35), LACQUER, 2);
  return {std::ceil(m), size, body};
}

Picture wheelField(double size) {
  const double m = size / 2, low = m * .36, left = m * std::sin(M_PI / FIELDS);
  const Shape shape = field(left + 2, m * .39, m * .885, 0);
  const double shift = m - left - 2;
  return {2 * left + 4, m - low,
          at(0, shift,
             fill(shape, "#fff3b8", .55) + line(shape, "#fff8d8", 5) + line(shape, "#ffb02e", 2))};
}

Picture reelSymbol(const std::string& sign, int count, double size) {
  const double m = size / 2;
  std::string body = fill(box(0, 0, size, size, 0), "url(#v-5a1c12-a8442a-5a1c12)") +
                     fill(disc(m, m, m * .95), "url(#r-ffe08a90-ffb02e00)");
  if (count == 0) return {size, size, body + brush(sign, m, m, size * .62)};
  constexpr double PLACES[][3][2] = {
      {{0, 0}}, {{-.2, .1}, {.2, -.08}}, {{0, -.2}, {-.22, .16}, {.22, .16}}};
  const double part = count == 1 ? .74 : count == 2 ? .56 : .5;
  for (int i = 0; i < count; ++i) {
    const auto& place = PLACES[count - 1][i];
    body += icon(sign, m + place[0] * size, m + place[1] * size, size * part);
  }
  return {size, size, body};
}

}  // namespace skin
