// Battles on the world map enrage a player while he may strike the three enemy leaders.
#pragma once

#include "../Realm.h"

Json rageNews(const Realm& realm);  // the "endInfo" of such a battle
