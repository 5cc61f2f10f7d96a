#pragma once

#include "../Realm.h"

// {"level": 3, "exp": 850, "invested": 11}: how far its players have brought it.
Json& countryIn(Realm& realm, int country);

void bringTribe(Visitor& player);  // called warriors join the battle that he leads, once

// {"cityID": 63, "cityName": "[云南|Yunnan]"}: where his country fights the tribes now.
Json campOf(Visitor& player);

bool hasInvested(Visitor& player);     // ever; until then he always may
int placeOfInvestor(Visitor& player);  // today's; 0: none
