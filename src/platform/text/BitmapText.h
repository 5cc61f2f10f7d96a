#pragma once

#include "platform/text/Typesetter.h"

// Lays a text out with the characters of a bitmap font; an outline font stands in for missing ones.
TextLayout arrangeBitmapText(const std::string& text, const TextFormat& format, float wrap,
                             float box);
