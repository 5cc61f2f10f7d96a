#pragma once

#include "Contests.h"

constexpr const char* CROSS_ARENA = "cross-arena";

bool isInCrossArena(Visitor& player);  // he has signed up for the one that goes on
bool isOver(const std::string& phase);  // all its rounds have been fought
int unclaimedRoad(Visitor& player);     // the coupons that his road still brings for nothing
