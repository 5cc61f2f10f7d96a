#pragma once

#include "World.h"

// One country has taken a city of another: both hear of it.
void tellCapture(Realm& realm, int city, int from, int by);

void tellAttack(Visitor& player, int city, Map map);  // on where his heroes rest

int prizeFor(int city);  // in silver, to each who has taken it

// How it ended, and what became of his men. Who is away reads it when he comes back.
struct Outcome {
  int city, victor;
  Map map;
  bool isTaken, isHome;  // the city; his men
  int men;
};
void tellOutcome(Visitor& player, const Outcome& outcome);

// The king speaks to his country, also over its battles.
void kingSays(Realm& realm, int country, const std::string& text);
