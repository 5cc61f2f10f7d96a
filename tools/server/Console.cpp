#include "Console.h"

#include <sstream>

#include "Web.h"
#include "rules/Items.h"
#include "rules/Quests.h"

namespace {

struct Desk {
  Realm& realm;
  Web& web;
};

struct Line {
  explicit Line(const std::string& text) : words(text) {}

  std::string word() {
    std::string next;
    words >> next;
    return next;
  }
  Json json(const Json& otherwise = nullptr) {
    std::string rest;
    std::getline(words >> std::ws, rest);
    return rest.empty() ? otherwise : Json::parse(rest);
  }
  std::istringstream words;
};

std::string request(const Desk& desk, Line& line) {
  const std::string name = line.word();
  if (name == "all") return "";
  const BookMessage* message = desk.realm.book.message(name);
  if (!message || !message->isRequest()) throw std::runtime_error("no such request: " + name);
  return name;
}

// On a copy, since a link may end meanwhile.
template <typename Do>
Json each(Realm& realm, Do act) {
  const std::vector<Visitor*> players = realm.players();
  for (Visitor* player : players) act(*player);
  return players.size();
}

Json send(Desk& desk, Line& line) {
  const std::string name = line.word();
  const Json fields = line.json(Json::object());
  return each(desk.realm, [&](Visitor& player) {
    desk.realm.tellAll(player, Json::array({Json::object({{name, fields}})}));
  });
}

Json show(Desk& desk, Line& line) {
  const Json& shows = desk.realm.script.table("shows");
  const std::string name = line.word();
  if (!shows.contains(name)) {
    Json names = Json::array();
    for (const auto& [key, value] : shows.items()) names.push_back(key);
    return names;
  }
  return each(desk.realm, [&](Visitor& player) { desk.realm.tellAll(player, shows[name]); });
}

Json received(Desk& desk, Line& line) {
  const std::string name = line.word();
  Json list = Json::array();
  for (const Json& entry : desk.realm.received) {
    if (name.empty() || entry.value("request", entry.value("web", "")) == name)
      list.push_back(entry);
  }
  return list;
}

Json unanswered(Desk& desk, Line&) {
  Json list = Json::array();
  for (const Json& entry : desk.realm.received) {
    if (!entry.value("answered", true)) list.push_back(entry);
  }
  return list;
}

Json forget(Desk& desk, Line&) {
  desk.realm.received.clear();
  return true;
}

Json silent(Desk& desk, Line& line) {
  desk.realm.spoils.silent.insert(request(desk, line));
  return true;
}

Json delay(Desk& desk, Line& line) {
  const auto time = Visitor::Time(std::stoi(line.word()));
  desk.realm.spoils.delays[request(desk, line)] = time;
  return true;
}

Json answer(Desk& desk, Line& line) {
  const std::string name = request(desk, line);
  desk.realm.spoils.answers[name] = line.json(Json::array());
  return true;
}

Json normal(Desk& desk, Line&) {
  desk.realm.spoils = {};
  return true;
}

Json drop(Desk& desk, Line&) {
  return each(desk.realm, [](Visitor& player) { player.drop(); });
}

Json bytes(Desk& desk, Line& line) {
  std::string raw;
  for (std::string word = line.word(); !word.empty(); word = line.word()) {
    for (std::size_t at = 0; at + 1 < word.size(); at += 2)
      raw += static_cast<char>(std::stoi(word.substr(at, 2), nullptr, 16));
  }
  return each(desk.realm, [&](Visitor& player) { player.sendBytes(raw); });
}

Json spoilWeb(Desk& desk, Line& line) {
  const std::string path = line.word();
  desk.web.spoil(path, line.json());
  return true;
}

Json role(Desk& desk, Line& line) {
  const Json changes = line.json(Json::object());
  Json roles = Json::array();
  each(desk.realm, [&](Visitor& player) {
    if (!player.hasRole()) return;
    player.role().merge_patch(changes);
    if (changes.contains("numbers")) player.setNumbers(changes["numbers"]);
    roles.push_back(player.role());
  });
  return roles;
}

Json quest(Desk& desk, Line& line) {
  const int id = std::stoi(line.word());
  return each(desk.realm, [&](Visitor& player) {
    if (player.hasRole()) skipTo(player, id);
  });
}

Json give(Desk& desk, Line& line) {
  const int id = std::stoi(line.word());
  const std::string count = line.word();
  return each(desk.realm, [&](Visitor& player) {
    if (player.hasRole()) gainGoods(player, id, count.empty() ? 1 : std::stoi(count));
  });
}

struct Command {
  Json (*run)(Desk&, Line&);
  const char* help;
};

const std::map<std::string, Command> COMMANDS{
    {"send", {send, "GC_X {fields}: tells every player a message"}},
    {"show", {show, "NAME: tells what was prepared under this name; without one, the names"}},
    {"received", {received, "[CG_X or path]: what was asked, oldest first"}},
    {"unanswered", {unanswered, "what was asked and nobody has written an answer to"}},
    {"forget", {forget, "what was received"}},
    {"silent", {silent, "CG_X or all: gives no answer any more"}},
    {"delay", {delay, "MILLISECONDS CG_X or all: answers late"}},
    {"answer", {answer, "CG_X [{\"GC_Y\": {fields}}, ...]: answers with this instead"}},
    {"normal", {normal, "ends silent, delay and answer"}},
    {"drop", {drop, "hangs up on every player"}},
    {"bytes", {bytes, "HEX...: sends bytes as they are"}},
    {"web", {spoilWeb, "/PATH 404 or \"text\" or \"silent\" or \"half\"; nothing: right again"}},
    {"give", {give, "ID [COUNT]: goods of data/goods.json for every player"}},
    {"quest", {quest, "ID: brings every player to this quest of data/quests-*.json"}},
    {"role", {role, "[{changes}]: what the players' roles hold, after changing it"}},
};

Json help() {
  Json list = Json::object();
  for (const auto& [name, command] : COMMANDS) list[name] = command.help;
  return list;
}

}  // namespace

std::string runCommand(Realm& realm, Web& web, const std::string& text) {
  Line line(text);
  const auto command = COMMANDS.find(line.word());
  try {
    Desk desk{realm, web};
    const Json result = command == COMMANDS.end() ? help() : command->second.run(desk, line);
    return result.dump(-1, ' ', false, Json::error_handler_t::replace);
  } catch (const std::exception& error) {
    return Json{{"error", error.what()}}.dump();
  }
}
