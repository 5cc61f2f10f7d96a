// Shapes through which something is seen, as areas for `Node::setMask`.
#pragma once

#include <vector>

#include "platform/display/Geometry.h"

struct Disc {
  Point centre;
  float radius = 0;
};

// What all shapes cover together, in rectangles that don't overlap. Edges of discs are as fine as
// one unit.
std::vector<Rect> joined(const std::vector<Rect>& rectangles, const std::vector<Disc>& discs);
