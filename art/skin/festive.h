// Pictures of the games of luck.
#pragma once

#include "style.h"

namespace skin {

Picture wheelHalf(double size);   // the left one, with twelve fields in all
Picture wheelField(double size);  // the light on one of them, at the top
Picture reelSymbol(const std::string& sign, int count, double size = 128);  // or a factor: "×2"

}  // namespace skin
