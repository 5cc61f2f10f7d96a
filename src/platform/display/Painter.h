// Draws the display tree. It keeps the last picture, compares what is to be seen with what that
// shows, and draws again only where they differ.
#pragma once

#include <span>

#include "platform/display/Bitmap.h"
#include "platform/display/Canvas.h"

class Node;

class Painter {
 public:
  Painter(int width, int height);
  ~Painter();
  Painter(const Painter&) = delete;
  Painter& operator=(const Painter&) = delete;

  // Whether the window has a new picture to swap in. If not, nothing was drawn.
  bool update(const Node& root);
  void copyToWindow() const;
  Bitmap picture() const;
  std::size_t quadCount() const { return now_.quads.size(); }

  // A node by itself, on nothing.
  static Bitmap snapshot(const Node& node, const Matrix& matrix, int width, int height);

 private:
  Box stage() const { return {0, 0, static_cast<float>(width_), static_cast<float>(height_)}; }
  std::vector<Box> difference() const;
  void redraw(const Box& box);
  void draw(std::span<const Quad> quads);
  void drawBatch(std::size_t first, std::size_t end, std::span<const std::uint32_t> textures);
  void needIndices(std::size_t quads);
  unsigned program(std::size_t units);

  int width_, height_;
  unsigned picture_ = 0, kept_ = 0, layout_ = 0, vertices_ = 0, indices_ = 0;
  Canvas before_, now_;
  std::vector<Quad> touched_;  // of a box that is drawn again
  std::size_t indexed_ = 0;
  std::array<unsigned, 9> programs_{};
};
