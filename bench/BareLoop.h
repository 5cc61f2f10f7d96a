// The least that can draw squares: one array of corners, one texture, one draw call.
#pragma once

#include <cstdint>
#include <vector>

constexpr int WIDTH = 960, HEIGHT = 640;

// Where the bare loop and the game's display tree show the same square.
struct Spot {
  float x, y;
};
inline Spot spot(int index, int frame) {
  return {static_cast<float>((index * 37 + frame) % (WIDTH - 32)),
          static_cast<float>((index * 91 + frame) % (HEIGHT - 32))};
}

class BareLoop {
 public:
  BareLoop(int count, float size);  // with a context that is current

  void fill(int frame);
  void draw();  // and shows it

 private:
  struct Corner {
    float x, y;
    std::uint16_t u, v;
    std::uint32_t colour;
  };
  std::vector<Corner> corners_;
  float size_;
  unsigned program_ = 0, layout_ = 0, texture_ = 0, buffers_[2];
};
