// What the war between servers and the countries' quest have in common: each of their rounds begins
// on a map as it was in the beginning, with heroes in their capital. What was begun in an earlier
// one, such as a siege, no longer counts.
#pragma once

#include "World.h"

void beginRound(Realm& realm, Map map);
void endRound(Realm& realm);          // nobody marches there any more
Json roundOf(Realm& realm, Map map);  // names it
int killsIn(Visitor& player, Map map);

struct Fame {
  int title;  // 101 to 105, or 0
  std::string rank;
};
Fame fameOf(int kills);

void startRivals(Realm& realm);  // other players march, too
