/*
 * Trims a quad that sticks out of its clip. Canvas::draw appends the quad first; cutLast then
 * takes it off the list, cuts it as a polygon along one edge after another, and appends what is
 * left as quads again. shape_ and rest_ are members, so their memory serves the next cut too.
 */
#include "platform/display/Canvas.h"

namespace {

Vertex between(const Vertex& from, const Vertex& to, float part) {
  const auto mix = [part](int a, int b) {
    // Worked out as signed numbers, since b may be below a: from 80 to 40 at 0.25 gives 70.
    return static_cast<std::uint16_t>(std::lround(a + (b - a) * part));
  };
  return {from.at * (1 - part) + to.at * part, mix(from.u, to.u), mix(from.v, to.v), from.colour,
          from.texture};
}

// Above 0 when a point lies to the right of the way from one to the other.
float across(Point from, Point to, Point point) {
  // With y pointing down: for a way of (1, 0), a point at (0, 1) gives 1 and is to the right.
  const Point way = to - from, there = point - from;
  return way.x * there.y - way.y * there.x;
}

}  // namespace

// Keeps what lies inside; `depth` tells how far a point does, and is below 0 outside.
template <typename Depth>
void Canvas::cut(Depth depth) {
  rest_.clear();
  for (std::size_t i = 0; i < shape_.size(); ++i) {
    const Vertex &from = shape_[i], &to = shape_[(i + 1) % shape_.size()];
    const float start = depth(from.at), end = depth(to.at);
    if (start >= 0) rest_.push_back(from);
    // The edge crosses the line where the depth is 0: depths 3 and -1 cross at 3 / 4 of the way.
    // The signs differ here, so the divisor is never 0.
    if ((start >= 0) != (end >= 0)) rest_.push_back(between(from, to, start / (start - end)));
  }
  shape_.swap(rest_);
}

void Canvas::cutLast(const Lens& lens) {
  const Box &clip = lens.clip, area = bounds(quads.back());
  shape_.assign(quads.back().begin(), quads.back().end());
  quads.pop_back();
  // Sides that the quad doesn't cross are skipped.
  if (area.left < clip.left) cut([&](Point p) { return p.x - clip.left; });
  if (area.top < clip.top) cut([&](Point p) { return p.y - clip.top; });
  if (area.right > clip.right) cut([&](Point p) { return clip.right - p.x; });
  if (area.bottom > clip.bottom) cut([&](Point p) { return clip.bottom - p.y; });
  for (const TurnedClip* turned = lens.turned; turned; turned = turned->outer) {
    const Corners& corners = turned->corners;
    // Mirroring makes the corners run the other way round, which would turn inside and outside
    // about; the sign undoes that.
    const float side = across(corners[0], corners[1], corners[2]) < 0 ? -1 : 1;  // when mirrored
    for (std::size_t i = 0; i < 4; ++i) {
      cut([&](Point p) { return side * across(corners[i], corners[(i + 1) % 4], p); });
    }
  }
  // A fan around the first point, two triangles to a quad. Five points give 0 1 2 3 and 0 3 4 4,
  // where the repeated point makes a triangle. Fewer than three give nothing.
  for (std::size_t i = 1; i + 1 < shape_.size(); i += 2) {
    quads.push_back(
        {shape_[0], shape_[i], shape_[i + 1], shape_[std::min(i + 2, shape_.size() - 1)]});
  }
}
