#include "Lines.h"

#include <cstddef>

namespace geography {

bool inside(const Line& shape, Point point) {
  bool isIn = false;
  for (std::size_t i = 0; i < shape.size(); ++i) {
    const Point &a = shape[i], &b = shape[i == 0 ? shape.size() - 1 : i - 1];
    if ((a.y > point.y) != (b.y > point.y) &&
        point.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y) + a.x)
      isIn = !isIn;
  }
  return isIn;
}

Line rugged(const Line& line, int times, double share, unsigned seed) {
  Chance chance(seed);
  Line coarse = line;
  for (; times > 0; --times) {
    Line fine;
    for (std::size_t i = 0; i + 1 < coarse.size(); ++i) {
      const Point &a = coarse[i], &b = coarse[i + 1];
      const double aside = chance.in(-share, share);
      fine.push_back(a);
      fine.push_back(
          {(a.x + b.x) / 2 - (b.y - a.y) * aside, (a.y + b.y) / 2 + (b.x - a.x) * aside});
    }
    fine.push_back(coarse.back());
    coarse = fine;
  }
  return coarse;
}

}  // namespace geography
