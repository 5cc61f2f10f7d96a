// Where a web page stands on the stage, which lies in a window at `area`. It covers all that the
// game draws, so it is out of sight while something asks the player; ON_QUESTION tells of that.
#pragma once

#include "platform/display/Node.h"

Rect pagePlace(const Node& window, const Rect& area);
