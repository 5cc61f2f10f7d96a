#pragma once

#include "../Rules.h"

int stagesThatWait(Visitor& player);  // for the player to claim them, in all activities that are on
