// What heroes wear, and what it does for them.
#pragma once

#include "../Rules.h"

void feelGear(Visitor& player, Json& hero);  // after a change: his values follow

// All of it goes into the player's bag, unless there is no room.
bool undress(Visitor& player, const Json& hero);
