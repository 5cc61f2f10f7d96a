// Draws the display tree. It compares what is to be seen with the last frame, whose picture it keeps,
// and draws again only where they differ.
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
  void copyToWindow();
  Bitmap picture();
  std::size_t quadCount() const { return now_.quads.size(); }

  // A node by itself, on nothing.
  static Bitmap snapshot(const Node& node, const Matrix& matrix, int width, int height);

 private:
  static constexpr std::size_t BOXES = 4;          // that are drawn again at most
  using Triangles = std::array<std::uint32_t, 6>;  // of a quad, by the numbers of its corners

  Box stage() const { return {0, 0, static_cast<float>(width_), static_cast<float>(height_)}; }
  static void addDamage(std::vector<Box>& damage, const Quad& quad);
  std::vector<Box> difference() const;
  void show(std::span<const Box> damage);
  void makeKept();
  void keep();  // the latest frame, for what draws only parts of the next
  void redraw(std::span<const Box> damage, unsigned target);
  void prepare(unsigned target);
  void findTouched(std::span<const Box> boxes);
  void drawAll();
  void draw(std::span<const Triangles> quads, std::size_t start);
  void drawBatch(std::size_t first, std::size_t count, std::span<const std::uint32_t> textures);

  struct Program {
    unsigned name = 0;
    int upward = 0, numbers = 0, sizes = 0;  // where its values are
  };
  const Program& program(std::size_t units);

  int width_, height_;
  bool isKept_ = false;
  int wholeFrames_ = 0;  // in a row
  float upward_ = 1;
  unsigned picture_ = 0, kept_ = 0, layout_ = 0, vertices_ = 0;
  unsigned allIndices_ = 0, touchedIndices_ = 0;
  Canvas before_, now_;
  std::vector<Triangles> all_;
  std::array<std::vector<Triangles>, BOXES> touched_;  // by each box that is drawn again
  std::array<Program, 9> programs_;
};
