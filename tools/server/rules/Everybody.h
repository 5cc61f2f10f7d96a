#pragma once

#include "../Realm.h"

// Visits all who have a role, also who is away: he isn't playing then, and hears nothing.
void everybody(Realm& realm, const std::function<void(Visitor&)>& visit);

// One of them. Nobody, when no role has this id.
void somebody(Realm& realm, const Json& roleUUID, const std::function<void(Visitor&)>& visit);
