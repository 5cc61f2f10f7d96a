// The supreme tournament's 31 places, the champion's first: for place i those who hold 2i + 1 and
// 2i + 2 fight. Clients know place i as i + 1, see `placeFrom`.
#pragma once

#include "Contests.h"

inline constexpr const char* SUPREME = "supreme";
inline constexpr int MATCHES = 15, PLACES = 31;

inline int placeFrom(const Json& asked) { return std::max(asked.get<int>(), 0) - 1; }  // or -1

Json& placesOf(Realm& realm);           // who holds them, as `rivalsOf` has him, or null
bool isOpen(Realm& realm, int match);   // in this round, and nobody has won
int winnerOf(Realm& realm, int match);  // the place that he came from, or -1
int sideOf(Realm& realm, int match, const Json& role);  // the place of a role in a match, or -1
int bestPlaceOf(Realm& realm, const Json& role);        // or -1

bool isFighting(Realm& realm);  // too late to cheer
inline bool isFinal(int match) { return match == 0; }

// As clients show it, also those who are elsewhere.
void tellSchedule(Visitor& player, bool opens);
void tellTree(Realm& realm);  // to everybody, once somebody new stands there

void payCheers(Visitor& player);  // those whose match is decided
Json ownMatch(Visitor& player, int match);  // for `fight`, against whoever stands there now
