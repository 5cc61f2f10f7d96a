// What the activities share in which luck plays a part; data/games.json has their prizes.
#pragma once

#include "Activities.h"

const Json& gameOf(const Realm& realm, const std::string& activity);

// One of a list of prizes, by chance. The player gets it and reads what it is.
void winOneOf(Visitor& player, const std::string& prizes);
std::string nameOf(const Json& prize);  // with how many there are
void win(Visitor& player, const Json& prize);
