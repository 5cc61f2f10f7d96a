// The account service's scripts: parts joined by ":" that begin with "ok" or "fail".
#pragma once

#include <string>

#include "Accounts.h"

std::string accountService(Accounts& accounts, const std::string& script, const Json& query,
                           const std::string& web);
