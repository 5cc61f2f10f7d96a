#pragma once

#include "../Rules.h"

// In the world between servers he has troops, a city and a state of his own.
inline Json& placeOf(Json& hero, WorldType world) {
  if (world == WorldType::Home) return hero;
  if (hero["cross"].is_null()) hero["cross"] = Json::object();
  return hero["cross"];
}

void fillRanks(Visitor& player, Json& hero, WorldType world = WorldType::Home);
