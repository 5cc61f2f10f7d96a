// The war between two servers, which is fought in rounds.
#pragma once

#include "Contests.h"

constexpr const char* WAR = "war";
enum class Side { Red, Blue };           // the players' own server is red
Json serverOf(Visitor& player, Side side);  // as in `serversOf`
int citiesOf(Realm& realm, Side side);
Json& citiesBefore(Realm& realm);  // of both sides, in all rounds that are over
Json& warOf(Visitor& player);      // what he has done and claimed in this round
void tellScore(Realm& realm);      // to all who play, once a city has fallen
