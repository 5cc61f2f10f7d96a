// The army's weapons, each of which makes all heroes stronger, and so does the gem in it.
#pragma once

#include "../Rules.h"

// What a role has made of it, such as {"level": 3, "steps": 9, "stars": 1, "gem": "i12"}, or null
// while it is locked. `gem` is the item's id.
Json* weaponAt(Visitor& player, const Json& id);

// After a change. A multiple says how many steps one blow was worth.
void tellWeapon(Visitor& player, const Json& id, int multiple = 0);

int countStars(Visitor& player);
