// The server's commands: one line each, answered by one line of JSON. "help" lists them.
#pragma once

#include <string>

#include "Game.h"

class Web;

std::string runCommand(Game& game, Web& web, const std::string& line);
