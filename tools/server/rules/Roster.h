// Heroes by the ids of data/heroes.json.
#pragma once

#include "../Rules.h"

// A hero as he is at this level, with all his troops, in nobody's service yet.
Json heroOf(const Realm& realm, int id, int level = 1);
// The part of it that changes with the level.
Json heroValues(const Realm& realm, int id, int level);

int heroWithFace(const Realm& realm, int face);

// Takes him into service: to the front, or among those who wait. Returns why not, or an empty text.
std::string gainHero(Visitor& player, int id, int level = 1);

// What a role has from the start: entries such as {"heroID": 1, "hp": 900} become heroes.
void fillRoster(const Realm& realm, Json& role);
