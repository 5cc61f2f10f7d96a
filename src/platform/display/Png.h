// Reads PNGs. Those of our editions, RGBA with nothing but plain or upward rows, take half the time.
#pragma once

#include "platform/display/Bitmap.h"

Bitmap readPng(std::string_view bytes);
