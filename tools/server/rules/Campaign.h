#pragma once

#include "../Rules.h"

// Where the way to this stage goes on: the first one on it that isn't won yet, else the stage itself.
int nextStageTo(Visitor& player, int stage);
