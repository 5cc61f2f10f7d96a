#pragma once

#include "../Rules.h"

std::string kingOf(Realm& realm, int country);  // his name
