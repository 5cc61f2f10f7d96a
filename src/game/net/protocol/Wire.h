// The few kinds of fields that messages are made of, all big-endian.
#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "framework/model/Model.h"
#include "game/net/protocol/Long.h"

// Records are shared with whoever shows them, other values are copied.
template <typename T>
using List = std::vector<std::conditional_t<std::is_arithmetic_v<T> || std::is_same_v<T, Long> ||
                                                std::is_same_v<T, std::string>,
                                            T, Ptr<T>>>;

// Reads a body. Past its end there are only zeros, and isShort() tells.
class Reader {
 public:
  explicit Reader(std::string_view bytes) : bytes_(bytes) {}

  bool isShort() const { return short_; }
  std::size_t left() const { return bytes_.size() - at_; }

  std::int32_t i8() { return static_cast<std::int8_t>(number<1>()); }
  std::int32_t i16() { return static_cast<std::int16_t>(number<2>()); }
  std::int32_t i32() { return static_cast<std::int32_t>(number<4>()); }
  double real();
  std::string utf();
  Long id() {
    const std::uint32_t high = number<4>();
    return {high, number<4>()};
  }

  // As many items as are announced, if there is room for so many of at least this size.
  template <typename Item, typename Read>
  void list(std::vector<Item>& items, int leastSize, Read read) {
    int left = count(leastSize);
    items.reserve(static_cast<std::size_t>(left));
    for (; left > 0; --left) items.push_back(std::invoke(read, *this));
  }

 private:
  int count(int leastSize);

  template <std::size_t SIZE>
  std::uint32_t number() {
    if (left() < SIZE) {
      short_ = true;
      at_ = bytes_.size();
      return 0;
    }
    std::uint32_t value = 0;
    for (std::size_t i = 0; i < SIZE; ++i) {
      value = value << 8 | static_cast<std::uint8_t>(bytes_[at_++]);
    }
    return value;
  }

  std::string_view bytes_;
  std::size_t at_ = 0;
  bool short_ = false;
};

// Writes a body. A value too wide for its field keeps its low bits.
class Writer {
 public:
  void i8(std::int32_t value) { number(value, 1); }
  void i16(std::int32_t value) { number(value, 2); }
  void i32(std::int32_t value) { number(value, 4); }
  void real(double value);
  void utf(std::string_view text);
  void id(const Long& value) {
    i32(static_cast<std::int32_t>(value.high));
    i32(static_cast<std::int32_t>(value.low));
  }

  // False when a text or list was too long for its field: such a body must not be sent.
  bool isWhole() const { return whole_; }
  void count(std::size_t items);
  const std::string& bytes() const { return bytes_; }

 private:
  void number(std::int32_t value, int size) {
    for (int shift = size * 8 - 8; shift >= 0; shift -= 8) {
      bytes_ += static_cast<char>(value >> shift);
    }
  }

  std::string bytes_;
  bool whole_ = true;
};

// What the pages say of one message.
struct MessageInfo {
  int id;
  const char* name;
  bool (*take)(std::string_view body);  // a server message; false when the body is too short
  bool (*copy)(std::string_view body, std::string& again);  // decodes and encodes it, for tests
};

const MessageInfo* findMessage(int id);
const std::vector<const MessageInfo*>& allMessages();
