#pragma once

#include "platform/core/Clock.h"

// What hasn't come from the server by then doesn't come any more.
inline constexpr Time LONGEST_ANSWER = 15s;
