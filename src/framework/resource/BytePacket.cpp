#include "framework/resource/BytePacket.h"

#include <cstdint>

#include "framework/logger/Log.h"

namespace {
constexpr std::string_view MARK = "PKT-tolvareni", COMPRESSED = "ATF";
constexpr std::size_t TAIL = MARK.size() + 4;
constexpr char VERSION = 1;
}  // namespace

bool BytePacket::isPacketBytes(std::string_view file) {
  Log::log("BytePacket", "isPacketBytes:" + textOf(file.size()));
  return file.ends_with(MARK);
}

std::optional<BytePacket> BytePacket::unCompressBytes(std::string_view file) {
  if (!file.ends_with(MARK) || file.size() < TAIL) return std::nullopt;
  std::uint32_t length = 0;
  for (const char byte : file.substr(file.size() - TAIL, 4)) {
    length = length << 8 | static_cast<std::uint8_t>(byte);
  }
  if (length > file.size() - TAIL) return std::nullopt;
  const std::size_t start = file.size() - TAIL - length;
  return BytePacket{file.substr(0, start), file.substr(start, length)};
}

std::string BytePacket::compressBytes(std::string_view data, std::string_view config) {
  std::string file(data);
  file += config;
  for (int shift = 24; shift >= 0; shift -= 8) {
    file += static_cast<char>(config.size() >> shift & 0xff);
  }
  return file += MARK;
}

Bitmap BytePacket::picture() const {
  return data.starts_with(COMPRESSED) ? decodeCompressed(data) : decode(data);
}

Bitmap decodeCompressed(std::string_view bytes) {
  const std::size_t head = COMPRESSED.size() + 1;
  if (bytes.size() <= head || !bytes.starts_with(COMPRESSED)) return {};
  return bytes[head - 1] == VERSION ? decode(bytes.substr(head)) : Bitmap{};
}
