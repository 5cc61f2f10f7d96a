#include "game/net/protocol/Wire.h"

#include <algorithm>
#include <bit>
#include <limits>
#include <stdexcept>

#include "platform/data/Utf8.h"

Long Long::fromNumber(double number) {
  const double high = std::floor(number / 4294967296.);
  const auto word = [](double value) {
    return static_cast<std::uint32_t>(static_cast<std::int64_t>(std::fmod(value, 4294967296.)));
  };
  return {word(high), word(number - high * 4294967296.)};
}

std::string Long::toString(int radix) const {
  if (radix < 2 || radix > 36) throw std::invalid_argument("no radix " + std::to_string(radix));
  std::uint64_t value = std::uint64_t{high} << 32 | low;
  std::string digits;
  do {
    digits += "0123456789abcdefghijklmnopqrstuvwxyz"[value % radix];
    value /= radix;
  } while (value > 0);
  return {digits.rbegin(), digits.rend()};
}

double Reader::real() { return std::bit_cast<float>(number<4>()); }

std::string Reader::utf() {
  const std::size_t size = number<2>();
  if (left() < size) {
    short_ = true;
    at_ = bytes_.size();
    return {};
  }
  const std::string_view text = bytes_.substr(at_, size);
  at_ += size;
  signed char least = 1;
  for (const char letter : text) least = std::min(least, static_cast<signed char>(letter));
  return least > 0 ? std::string(text) : validUtf8(text);
}

int Reader::count(int leastSize) {
  const int items = i16();
  if (items <= 0) return 0;
  if (static_cast<std::size_t>(items) * leastSize <= left()) return items;
  short_ = true;
  return 0;
}

void Writer::real(double value) { i32(std::bit_cast<std::int32_t>(static_cast<float>(value))); }

void Writer::utf(std::string_view text) {
  whole_ = whole_ && text.size() <= std::numeric_limits<std::uint16_t>::max();
  i16(static_cast<std::int32_t>(text.size()));
  bytes_ += text;
}

void Writer::count(std::size_t items) {
  whole_ = whole_ && items <= std::numeric_limits<std::int16_t>::max();
  i16(static_cast<std::int32_t>(items));
}

const MessageInfo* findMessage(int id) {
  static const auto& byId = *[] {
    auto* table = new std::vector<const MessageInfo*>;
    for (const MessageInfo* message : allMessages()) {
      const auto place = static_cast<std::size_t>(message->id);
      if (table->size() <= place) table->resize(place + 1);
      (*table)[place] = message;
    }
    return table;
  }();
  return id >= 0 && static_cast<std::size_t>(id) < byId.size() ? byId[id] : nullptr;
}
