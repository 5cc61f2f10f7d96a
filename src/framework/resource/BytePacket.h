// A picture and the XML that says what it holds, joined in one file: the picture's bytes, the
// configuration, its length, and a mark at the end.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "platform/display/Bitmap.h"

struct BytePacket {
  std::string_view data, config;  // they lie within the file

  static bool isPacketBytes(std::string_view file);
  static std::optional<BytePacket> unCompressBytes(std::string_view file);  // none if broken
  static std::string compressBytes(std::string_view data, std::string_view config);

  // The data part as pixels. What begins with "ATF" is a texture of the GPU's own kind.
  Bitmap picture() const;
};

// "ATF", a version, and an encoded picture.
Bitmap decodeCompressed(std::string_view bytes);
