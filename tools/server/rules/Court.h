#pragma once

#include "../Rules.h"

inline constexpr int MAGISTRATE = 1, LORD = 3;  // the lowest office, and who holds a palace
void leaveOffice(Visitor& player);              // for the lowest

std::string kingOf(Realm& realm, int country);  // his name

// A lord's court. Who asks him for a post stands in his list until he decides.
std::string askForPost(Visitor& player, const Json& lord);
Json officialsOf(Realm& realm, const Json& lord);
void leavePost(Visitor& player, const Json& lord);  // that he has under him
void endCourt(Visitor& lord);                       // with him go those whom he has chosen
