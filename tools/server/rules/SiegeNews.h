#pragma once

#include "World.h"

// One country has taken a city of another: both hear of it.
void tellCapture(Realm& realm, int city, int from, int by);

void tellAttack(Visitor& player, int city, Map map);  // on where his heroes rest

// The king speaks to his country, also over its battles.
void kingSays(Realm& realm, int country, const std::string& text);
