// Buttons that have their turn: they share a place of the city's menu, or lead to nothing once all
// is done there. Each shows only while its feature says so, and once a quest has opened it:
//
//   const Turns TURNS{{GameFuncType::TIP_SLAVE, canWork}};
#pragma once

#include "../Rules.h"

struct Turns : Rules<Turns, int, std::function<bool(Visitor& player)>> {
  using Rules::Rules;
};

// What waits to be claimed behind such a button, by its window. While something does, the place is
// its own, whoever else has a turn there.
struct Claims : Rules<Claims, int, std::function<bool(Visitor& player)>> {
  using Rules::Rules;
  using Entry = std::function<bool(Visitor& player)>;
};

bool canClaim(Visitor& player, std::initializer_list<int> windows);
bool hasTurn(Visitor& player, int function);
void tellTurns(Visitor& player);  // what has changed; after each deed this happens by itself
