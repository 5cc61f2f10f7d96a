// Small pictures of a map are drawn pixel by pixel.
#pragma once

#include <cstdint>

#include "platform/display/Color.h"

constexpr std::uint32_t pixelOf(Color color) {
  return 0xff000000u | color.blue << 16u | color.green << 8u | color.red;
}
