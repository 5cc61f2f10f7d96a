// Summons of officials to the battle of a city between the servers.
#pragma once

#include "../Realm.h"

// Another player calls his country; whoever holds that city's office is made up.
void callCountryTo(Realm& realm, int country, int city, const std::string& cityName);
void tellCalls(Visitor& player);  // those that his country hasn't answered yet
void endCalls(Realm& realm);      // their battles are over
