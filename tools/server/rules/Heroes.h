#pragma once

#include "../Rules.h"

// In the world between servers he has troops, a city and a state of his own.
inline Json& placeOf(Json& hero, WorldType world) {
  if (world == WorldType::Home) return hero;
  if (hero["cross"].is_null()) hero["cross"] = Json::object();
  return hero["cross"];
}

void fillRanks(Visitor& player, Json& hero, WorldType world = WorldType::Home);

// What he does now, such as BattleType::SOLDIER_STATE_BATTLE. His duty and his legion stay.
void occupy(Visitor& player, Json& hero, int state, WorldType world = WorldType::Home);
// He is free, and goes on filling his ranks if he was. On duty he does so whenever he is worn out.
void rest(Visitor& player, Json& hero, WorldType world = WorldType::Home);
bool isOnDuty(Json& hero, WorldType world);  // he marches and fights by himself
