// The 64-bit ids of roles, heroes and items.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

struct Long {
  std::uint32_t high = 0, low = 0;

  static Long empty() { return {}; }
  static Long fromNumber(double number);
  double toNumber() const { return high * 4294967296. + low; }  // exact below 2^53
  std::string toString(int radix = 10) const;                   // of the unsigned value
  std::string toHex() const { return toString(16); }
  bool isEqual(const Long& other) const { return *this == other; }
  bool isEmpty() const { return high == 0 && low == 0; }
  auto operator<=>(const Long&) const = default;
};

template <>
struct std::hash<Long> {
  std::size_t operator()(const Long& id) const noexcept {
    return std::hash<std::uint64_t>()(std::uint64_t{id.high} << 32 | id.low);
  }
};
