// What two heroes can exchange in the order of battle, by the bit that its window has for it.
// Returns a word about what had to stay, or an empty text:
//
//   const Exchanges EXCHANGES{{Exchanges::DEPUTIES, exchange}};
#pragma once

#include "../Rules.h"

struct Exchanges
    : Rules<Exchanges, int, std::function<std::string(Visitor& player, Json& one, Json& other)>> {
  using Rules::Rules;
  enum { GEAR = 1, ADORNMENTS = 2, DEPUTIES = 4, SOULS = 8, STARS = 16 };
};
