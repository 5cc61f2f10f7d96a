// Points and lines on a map, and chance that is the same everywhere.
#pragma once

#include <vector>

namespace geography {

struct Point {
  double x = 0, y = 0;
};
using Line = std::vector<Point>;

class Chance {
 public:
  explicit Chance(unsigned seed) : state_(seed * 2654435761u + 97u) {
    next();
    next();
  }
  double next() {  // from 0 to below 1
    state_ ^= state_ << 13;
    state_ ^= state_ >> 17;
    state_ ^= state_ << 5;
    return (state_ >> 8) / 16777216.0;
  }
  double in(double from, double to) { return from + (to - from) * next(); }
  int pick(int count) { return static_cast<int>(next() * count) % count; }

 private:
  unsigned state_;
};

bool inside(const Line& shape, Point point);
// Halves every stretch and pushes its middle aside, by up to `share` of its length.
Line rugged(const Line& line, int times, double share, unsigned seed);

}  // namespace geography
