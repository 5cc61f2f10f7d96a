// What the pages of games share: a scroll that tells the rules, and the time that is left.
#pragma once

#include "game/component/common/ScrollText.h"

Ptr<ScrollText> addRules(Container& page);  // in the lower left corner

// Of an activity without any time left nothing ends now: it is over already.
void startActivityClock(int clock, int seconds);
