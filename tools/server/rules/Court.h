#pragma once

#include "../Rules.h"

// Offices: the lowest, who serves in a palace, and who holds one.
inline constexpr int MAGISTRATE = 1, AIDE = 2, LORD = 3;
void setOffice(Visitor& player, int office, int palace);
void leaveOffice(Visitor& player);  // for the lowest

// Who holds a palace. Until a player takes it, that is one of those whom the realm has invented.
struct Official {
  std::string id, name;
  int level = 0, icon = 0;
};
Official officialIn(Realm& realm, int country, int palace);
inline constexpr int ROYAL_HALL = 1, PALACES = 19;             // the king's
Json holderOf(Realm& realm, int country, const Json& palace);  // {"roleUUID", "name"}, or null

// Each palace's holder has a title of his own, by its id; so have those without one.
inline constexpr int NO_SEAT = 0, AIDES_SEAT = 20, MAGISTRATES_SEAT = 21;
int seatOf(Visitor& player);
std::string titleOf(Visitor& player);  // before his name; none for the lowest office

// What each day brings its holder: summons for his country, and legions for free.
struct Privileges {
  int summons = 0, legions = 0;
};
Privileges privilegesOf(int palace);
Privileges privilegesOf(Visitor& player);

// A lord's court. Who asks him for a post stands in his list until he decides.
std::string askForPost(Visitor& player, const Json& lord);
Json officialsOf(Realm& realm, const Json& lord);
void leavePost(Visitor& player, const Json& lord);  // that he has under him
void endCourt(Visitor& lord);                       // with him go those whom he has chosen
