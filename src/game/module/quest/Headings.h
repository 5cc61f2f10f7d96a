// How the quest windows name their parts.
#pragma once

#include "platform/display/Container.h"

void heading(Container& where, const char* key, Point position, float width);
void caption(Container& where, const char* key, Point position);  // before a value
