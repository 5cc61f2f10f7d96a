// The areas of a role's city, for whatever raises their income.
#pragma once

#include "../Rules.h"

constexpr int EXPERIENCE = 20;  // raised like an area

// Such as 150 for half as much again.
int incomeRate(int mode);
Json& areaOf(Visitor& player, int area);
void tellSpeeds(Visitor& player);  // after a change of what an area yields
int yieldOf(Visitor& player, int area);
// What an office adds to it in an hour, and to all areas by the properties of their stocks.
int officeIncome(const Realm& realm, int office, int area);
Json officeIncomes(const Realm& realm, int office);
