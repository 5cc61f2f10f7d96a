// The server's commands: one line each, answered by one line of JSON. "help" lists them.
#pragma once

#include <string>

#include "Realm.h"

class Web;

std::string runCommand(Realm& realm, Web& web, const std::string& line);
