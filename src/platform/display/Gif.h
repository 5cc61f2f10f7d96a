// Reads GIFs. Each frame is whole: what it leaves out of its predecessor is in it.
#pragma once

#include "platform/display/Bitmap.h"

// At most so many frames, and none beyond LARGEST_AREA in all.
std::vector<TimedBitmap> readGif(std::string_view bytes, std::size_t most);
