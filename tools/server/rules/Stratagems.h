#pragma once

#include "World.h"

inline constexpr const char* STRATAGEM = "stratagem";  // the timer of one that lies on a city

const Json& stratagemOf(const Realm& realm, int advisor);  // the one that he knows

void liftStratagems(Realm& realm, int city);  // whoever takes it has nothing of them

// What lies on a city, as the effects on those who besiege or defend it.
Json stratagemsOn(Realm& realm, int city, bool defends);

// So many men count like so many, where nobody commands them.
int worthOf(Realm& realm, int city, bool defends, int men);
