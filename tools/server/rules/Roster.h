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
std::string whyNotGainHero(Visitor& player, int id);

// What something gives a hero beside his own values, such as {"atk": 30} by his gear. It takes the
// place of what the same thing gave him before.
void strengthen(Visitor& player, Json& hero, const std::string& by, const Json& values);
void strengthenHeroes(
    Visitor& player);  // after a change of the effects on all of them, see Effects.h

// Experience, with which he rises until he is as high as the player. Returns what he has gained.
int teachHero(Visitor& player, Json& hero, int amount);
int roomToLearn(Visitor& player, const Json& hero);  // until he would outgrow his lord

// Another form of himself, who keeps his name in all books: his ids, level, troops and gear.
void turnInto(Visitor& player, Json& hero, int form);

// All heroes of the realm have ids of their own, whoever's they are. Those of a new role, or of one
// from earlier days, get them here, wherever they are spoken of.
void tellApart(Visitor& player);

// What a role has from the start: entries such as {"heroID": 1, "hp": 900} become heroes.
void fillRoster(const Realm& realm, Json& role);
