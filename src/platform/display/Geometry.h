// Points, boxes and matrices of the display tree.
#pragma once

#include <algorithm>
#include <array>

struct Point {
  float x = 0, y = 0;
  bool operator==(const Point&) const = default;
  Point operator+(Point p) const { return {x + p.x, y + p.y}; }
  Point operator-(Point p) const { return {x - p.x, y - p.y}; }
  Point operator*(float factor) const { return {x * factor, y * factor}; }
};

// What callers give and get.
struct Rect {
  float x = 0, y = 0, width = 0, height = 0;
  bool operator==(const Rect&) const = default;
  float right() const { return x + width; }
  float bottom() const { return y + height; }
  // The left and top edges belong to it, the right and bottom ones don't, so of two neighbours
  // only one contains a point on their common edge.
  bool contains(Point p) const { return p.x >= x && p.y >= y && p.x < right() && p.y < bottom(); }
};

// What drawing works with.
struct Box {
  float left = 0, top = 0, right = 0, bottom = 0;
  Box() = default;
  Box(float l, float t, float r, float b) : left(l), top(t), right(r), bottom(b) {}
  explicit Box(const Rect& r) : left(r.x), top(r.y), right(r.right()), bottom(r.bottom()) {}
  bool operator==(const Box&) const = default;
  float area() const { return (right - left) * (bottom - top); }
  Rect rect() const { return {left, top, right - left, bottom - top}; }
  // A box that touches the edges from within still counts as inside.
  bool contains(const Box& b) const {
    return left <= b.left && top <= b.top && right >= b.right && bottom >= b.bottom;
  }
  // Boxes that merely share an edge don't overlap.
  bool overlaps(const Box& b) const {
    return left < b.right && right > b.left && top < b.bottom && bottom > b.top;
  }
  // Boxes that lie apart give one turned inside out: 0 to 10 cut to 20 to 30 has left 20 and right
  // 10. Check both sides for that, since two negative ones multiply to a positive area.
  Box cutTo(const Box& b) const {
    return {std::max(left, b.left), std::max(top, b.top), std::min(right, b.right),
            std::min(bottom, b.bottom)};
  }
  // An empty box counts too: joining with a default one stretches the result to the point 0, 0.
  Box joinedWith(const Box& b) const {
    return {std::min(left, b.left), std::min(top, b.top), std::max(right, b.right),
            std::max(bottom, b.bottom)};
  }
};

using Corners = std::array<Point, 4>;  // clockwise

// Holds for corners in any order, so also for turned and mirrored ones.
inline Box bounds(const Corners& c) {
  return {std::min(std::min(c[0].x, c[1].x), std::min(c[2].x, c[3].x)),
          std::min(std::min(c[0].y, c[1].y), std::min(c[2].y, c[3].y)),
          std::max(std::max(c[0].x, c[1].x), std::max(c[2].x, c[3].x)),
          std::max(std::max(c[0].y, c[1].y), std::max(c[2].y, c[3].y))};
}

// `across` and `down` are where steps of 1 to the right and 1 down lead, and `origin` is where 0,
// 0 lands. A quarter turn clockwise has across (0, 1) and down (-1, 0).
struct Matrix {
  Point across{1, 0}, down{0, 1}, origin;
  bool operator==(const Matrix&) const = default;
  // Leaves out the origin, as is right for directions and distances.
  Point turned(Point p) const { return across * p.x + down * p.y; }
  Point operator*(Point p) const { return turned(p) + origin; }
  // The right one applies first: (a * b) * p is a * (b * p). So a parent's matrix stands on the
  // left of its child's.
  Matrix operator*(const Matrix& m) const {
    return {turned(m.across), turned(m.down), *this * m.origin};
  }
  Corners operator*(const Box& b) const {
    return {*this * Point{b.left, b.top}, *this * Point{b.right, b.top},
            *this * Point{b.right, b.bottom}, *this * Point{b.left, b.bottom}};
  }
  // Of a matrix that flattens everything: all points lie far outside.
  Matrix inverse() const {
    // The factor by which areas grow, negative when mirrored. At 0 there is nothing to divide by.
    const float size = across.x * down.y - across.y * down.x;
    if (size == 0) return {{0, 0}, {0, 0}, {1e9f, 1e9f}};
    Matrix m{{down.y / size, -across.y / size}, {-down.x / size, across.x / size}, {}};
    // turned() doesn't read the origin, so it may be used before that is set. For scale 2 and
    // origin (10, 0) the inverse has scale 0.5 and origin (-5, 0): 1 goes to 12, and 12 * 0.5 - 5
    // is 1 again.
    m.origin = m.turned(origin) * -1;
    return m;
  }
};
