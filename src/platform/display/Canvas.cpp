#include "platform/display/Canvas.h"

namespace {

Vertex between(const Vertex& from, const Vertex& to, float part) {
  const auto mix = [part](int a, int b) {
    return static_cast<std::uint16_t>(std::lround(a + (b - a) * part));
  };
  return {from.at * (1 - part) + to.at * part, mix(from.u, to.u), mix(from.v, to.v), from.colour,
          from.texture};
}

}  // namespace

void Canvas::cutLast(const Box& clip) {
  std::array<Vertex, 8> shape, rest;
  std::size_t size = 4, left = 0;
  std::ranges::copy(quads.back(), shape.begin());
  quads.pop_back();
  const auto cut = [&](auto depth) {  // how far inside the clip a point lies; below 0 it is outside
    left = 0;
    for (std::size_t i = 0; i < size; ++i) {
      const Vertex &from = shape[i], &to = shape[(i + 1) % size];
      const float start = depth(from.at), end = depth(to.at);
      if (start >= 0) rest[left++] = from;
      if ((start >= 0) != (end >= 0)) rest[left++] = between(from, to, start / (start - end));
    }
    shape = rest;
    size = left;
  };
  cut([&](Point p) { return p.x - clip.left; });
  cut([&](Point p) { return p.y - clip.top; });
  cut([&](Point p) { return clip.right - p.x; });
  cut([&](Point p) { return clip.bottom - p.y; });
  for (std::size_t i = 1; i + 1 < size; i += 2) {
    quads.push_back({shape[0], shape[i], shape[i + 1], shape[std::min(i + 2, size - 1)]});
  }
}
