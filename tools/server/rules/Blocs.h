#pragma once

#include "../Realm.h"

// The number of the legion that waits for the player's call into a battle; 0: none.
int ownLegion(Visitor& player);
