// The account service's scripts: parts joined by ":" that begin with "ok" or "fail".
#pragma once

#include <string>

#include "Realm.h"

std::string accountService(Realm& realm, const std::string& script, const Json& query);
