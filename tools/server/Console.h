// The server's commands: one line each, answered by one line of JSON. "help" lists them. A rule may
// bring its own:
//
//   const Commands COMMANDS{{"battle", {startBattle, "TYPE: leads every player into a battle"}}};
#pragma once

#include <functional>
#include <sstream>
#include <string>

#include "Realm.h"
#include "Rules.h"

class Web;

struct Desk {
  Realm& realm;
  Web& web;

  Json each(const std::function<void(Visitor&)>& act);  // who has a role; returns how many
};

struct Line {
  explicit Line(const std::string& text) : words(text) {}

  std::string word();
  Json json(const Json& otherwise = nullptr);  // the rest of the line

  std::istringstream words;
};

struct Command {
  Json (*run)(Desk& desk, Line& line);
  const char* help;
};
struct Commands : Rules<Commands, std::string, Command> {
  using Rules::Rules;
};

bool isCommand(const std::string& line);
std::string runCommand(Realm& realm, Web& web, const std::string& line);
