// Who has done most: the realm's players, with invented ones beside them. Everybody sees the same.
#pragma once

#include "Merits.h"

struct Contender {
  std::string id, name;  // an invented one has no id
  int level = 0, country = 0, count = 0, face = 0;
};

// The best of those whom the realm has invented. Each is the same wherever he is met.
std::vector<Contender> inventedPlayers(Realm& realm, int count);

// The name of one of that country who holds no office.
std::string magistrateOf(const Realm& realm, int country, int number);

using CountOf = std::function<int(const Json& role)>;  // 0: he isn't on the board

// The best first. `best` is what the first of so many invented ones has done. Their order is that
// of their levels on board 0, and on each other one a bit different.
std::vector<Contender> contenders(Realm& realm, int invented, int best, const CountOf& count,
                                  int board = 0);

// Of one day, on which the invented ones go on until midnight.
std::vector<Contender> contendersOn(Realm& realm, int day, int invented, int best,
                                    int Merits::*count, int board);

struct Standing {
  int place = 0;   // 0: not on the board
  int toRise = 0;  // what he lacks for a better one
};
Standing standingOf(Visitor& player, const std::vector<Contender>& board, int count);
