// Who may stand in a battle, and how strong he is there. The form is what Battle.h describes.
#pragma once

#include "../Rules.h"

WorldType worldOf(const Json& form);
Json heroIn(const Json& hero, const Json& form);  // with the troops and state that he has there
bool canFight(const Json& hero, const Json& form);
Json opponentOf(const Realm& realm, const Json& who, const Json& form);  // one of its "enemies"
const Json& armyOf(const Realm& realm, int country, const Json& form);   // heroes of heroes.json
int strengthFor(const Realm& realm, const Json& form);  // that its "worth" asks for
int landTacticOf(const Json& hero, int terrain);  // the icon of the one that helps there, or 0
