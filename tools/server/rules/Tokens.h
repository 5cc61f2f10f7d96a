// Summons to the battle of a city.
#pragma once

#include "../Realm.h"

void callAgainstTribes(Realm& realm, int city);  // those to whom it belongs

// Between the servers officials call. Another player calls his country; whoever holds that city's
// office is made up.
void callCountryTo(Realm& realm, int country, int city, const std::string& cityName);
void tellCalls(Visitor& player);  // those that his country hasn't answered yet
void endCalls(Realm& realm);      // their battles are over
void endCallsTo(Realm& realm, int city, WorldType world);  // it is no longer fought for
