#pragma once

#include "World.h"

// One country has taken a city of another: both hear of it.
void tellCapture(Realm& realm, int city, int from, int by);
