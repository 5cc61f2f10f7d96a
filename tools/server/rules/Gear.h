// What heroes wear, and what it does for them.
#pragma once

#include "../Rules.h"

void feelGear(Visitor& player, Json& hero);           // after a change: his values follow
void tellChanged(Visitor& player, const Json& item);  // and whoever wears it feels it

bool isAdornment(const Json& item);
bool canBeAdorned(const Json& hero);

// Which of a hero's values an attribute raises, such as "atk" for 301, or null.
const char* raisedBy(int attribute);

// All of it goes into the player's bag, unless there is no room.
bool undress(Visitor& player, const Json& hero);
