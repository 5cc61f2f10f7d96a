#pragma once

#include "../Rules.h"

void openFunctions(Visitor& player);  // all that the role's quests have opened by now
bool hasOpened(Visitor& player, int function);
void mendQuests(Visitor& player);  // of a role from the days of other tables
