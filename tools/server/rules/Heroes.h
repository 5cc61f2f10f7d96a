#pragma once

#include "../Rules.h"

void fillRanks(Visitor& player, Json& hero, WorldType world = WorldType::Home);
