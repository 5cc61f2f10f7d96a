// The rewards of a quest, on light.
#pragma once

#include "game/component/common/Capital.h"

Ptr<Bonus> litRewards(Container& where, Point position, float width);
