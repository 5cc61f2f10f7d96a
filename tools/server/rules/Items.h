#pragma once

#include "../Rules.h"

void tellBags(Visitor& player);
