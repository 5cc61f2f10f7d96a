#pragma once

#include "../Rules.h"

inline constexpr int MAGISTRATE = 1, LORD = 3;  // the lowest office, and who holds a palace
void leaveOffice(Visitor& player);              // for the lowest

// The country's king holds its Royal Hall. Until a player takes it, that is its founder.
inline constexpr int ROYAL_HALL = 1;
struct King {
  std::string name;
  int icon = 0;
};
King kingOf(Realm& realm, int country);
std::string titleOf(Visitor& player);  // before his name; none without office
Json holderOf(Realm& realm, int country, const Json& palace);  // {"roleUUID", "name"}, or null

// What each day brings its holder: summons for his country, and legions for free.
struct Privileges {
  int summons = 0, legions = 0;
};
Privileges privilegesOf(int palace);
Privileges privilegesOf(Visitor& player);
Json officialIn(Realm& realm, int country, int palace);  // his name, also of who is no player

// A lord's court. Who asks him for a post stands in his list until he decides.
std::string askForPost(Visitor& player, const Json& lord);
Json officialsOf(Realm& realm, const Json& lord);
void leavePost(Visitor& player, const Json& lord);  // that he has under him
void endCourt(Visitor& lord);                       // with him go those whom he has chosen
