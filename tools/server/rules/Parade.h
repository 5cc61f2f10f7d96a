#pragma once

#include "Fight.h"

// Plays a round of data/parade.json with the troops that stand there. Returns its actions.
Json playWritten(Fight& fight, const Json& round);
