#pragma once

#include "Contests.h"

constexpr const char* CROSS_ARENA = "cross-arena";

bool isInCrossArena(Visitor& player);  // he has signed up for the one that goes on
