// What the war between servers and the countries' quest have in common: each of their rounds begins
// on a map as it was in the beginning, with heroes in their capital. What was begun in an earlier
// one, such as a siege, no longer counts.
#pragma once

#include "Merits.h"
#include "World.h"

void beginRound(Realm& realm, Map map);
void endRound(Realm& realm);
bool isRoundOn(Realm& realm);         // nobody marches there before or after it
Json roundOf(Realm& realm, Map map);  // names it
// In each new round he begins in the capital, with all his troops.
void placeHero(Visitor& player, Json& hero, Map map);
Merits meritsIn(Visitor& player, Map map);  // of its round

struct Fame {
  int title = 0;     // 101 to 105; 0: none
  std::string rank;  // empty without a kill
};
// Among the rivals and all who play, who stand in that chapter of the book of deeds.
Fame fameOf(const Realm& realm, int kills, const std::string& chapter = "", const Json& page = 0);
Fame fameIn(Visitor& player, Map map);  // of its round
int killsOf(const Json& rival);  // in a round

void startRivals(Realm& realm);  // other players march, too
