// The book of deeds. Whoever sees one happen writes it down, once:
//
//   writeDown(player, {.kills = 120, .cities = 1}, {&hero});
//
// Boards, titles, tasks and spoils read it. A chapter counts for a time of its own, and keeps its
// last page as well: "ever", each "day", and what other rules bring:
//
//   const Chapters CHAPTERS{{"war", [](Realm& realm, WorldType world) { … }}};  // null: not now
//   meritsOf(role, "war", round).kills
#pragma once

#include "../Realm.h"
#include "../Rules.h"

struct Merits {
  int kills = 0;                     // enemies who fell to his troops
  int duels = 0;                     // battles won against other players
  int cities = 0;                    // taken
  int silver = 0;                    // given to his country
  int medals = 0;                    // for battles, drills and the tower's gates
  int tribesmen = 0, forCities = 0;  // of the kills

  NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(Merits, kills, duels, cities, silver, medals,
                                              tribesmen, forCities)
};
Merits killsOf(int country, bool isForCity, int kills);  // of enemies who fell there

struct Chapters : Rules<Chapters, std::string, std::function<Json(Realm& realm, WorldType world)>> {
  using Rules::Rules;
};

// What the player has done with these heroes, of whom each may call it his own.
void writeDown(Visitor& player, const Merits& merits, const std::vector<Json*>& heroes = {},
               WorldType world = WorldType::Home);

Merits meritsOf(const Json& role, const std::string& chapter = "ever", const Json& page = 0);
Merits meritsOfHero(const Json& hero);  // ever
