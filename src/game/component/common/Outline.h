// A picture that is touched only where it is seen, so that what stands behind it stays in reach.
//
//   add(outlined("4/1"), {493, 269})->on(TOUCHED, this, &City::enter);
#pragma once

#include "game/component/GIcon.h"

Ptr<PixelImage> outlined(const std::string& textureName);
