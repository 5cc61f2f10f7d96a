// The war between two servers, which is fought in rounds.
#pragma once

#include "Contests.h"

constexpr const char* WAR = "war";
enum class Side { Red, Blue };           // the players' own server is red
Json serverOf(Realm& realm, Side side);  // as in `serversOf`
int citiesOf(Realm& realm, Side side);
