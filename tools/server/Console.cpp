#include "Console.h"

#include <set>

#include "Web.h"

namespace {

std::string request(const Desk& desk, Line& line) {
  const std::string name = line.word();
  if (name == "all") return "";
  const BookMessage* message = desk.realm.book.message(name);
  if (!message || !message->isRequest()) throw std::runtime_error("no such request: " + name);
  return name;
}

// Also those who have no role yet; on a copy, since a link may end meanwhile.
Json onAllLinks(Realm& realm, const std::function<void(Visitor&)>& act) {
  const std::vector<Visitor*> players = realm.players();
  for (Visitor* player : players) act(*player);
  return players.size();
}

Json send(Desk& desk, Line& line) {
  const std::string name = line.word();
  const Json fields = line.json(Json::object());
  return onAllLinks(desk.realm, [&](Visitor& player) {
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
  return onAllLinks(desk.realm, [&](Visitor& player) {
    desk.realm.tellAll(player, shows[name]);
    if (player.hasRole()) player.report("show " + name);
  });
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

std::set<std::string> deeds;  // since "done" last said yes

Json done(Desk& desk, Line& line) {
  const std::string name = request(desk, line);
  if (!deeds.contains(name)) throw std::runtime_error("not carried out: " + name);
  deeds.clear();
  return true;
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
  return onAllLinks(desk.realm, [](Visitor& player) { player.drop(); });
}

Json bytes(Desk& desk, Line& line) {
  std::string raw;
  for (std::string word = line.word(); !word.empty(); word = line.word()) {
    for (std::size_t at = 0; at + 1 < word.size(); at += 2)
      raw += static_cast<char>(std::stoi(word.substr(at, 2), nullptr, 16));
  }
  return onAllLinks(desk.realm, [&](Visitor& player) { player.sendBytes(raw); });
}

Json spoilWeb(Desk& desk, Line& line) {
  const std::string path = line.word();
  desk.web.spoil(path, line.json());
  return true;
}

Json role(Desk& desk, Line& line) {
  const Json changes = line.json(Json::object());
  Json roles = Json::array();
  desk.each([&](Visitor& player) {
    player.role().merge_patch(changes);
    if (changes.contains("numbers")) player.setNumbers(byProperty<int>(changes["numbers"]));
    roles.push_back(player.role());
  });
  return roles;
}

Json realm(Desk& desk, Line& line) {
  desk.realm.state.merge_patch(line.json(Json::object()));
  return desk.realm.state;
}

Json reset(Desk& desk, Line&) {
  desk.realm.reset();
  return true;
}

Json pass(Desk& desk, Line& line) {
  constexpr int EVENING = 10;  // seconds that are left of it
  const std::string word = line.word();
  const int time = word == "evening" ? std::max(desk.realm.clock.secondsToMidnight() - EVENING, 0)
                                     : std::stoi(word);
  if (time < 0) throw std::runtime_error("time doesn't go back");
  desk.realm.clock.passed += std::chrono::seconds(time);
  desk.realm.live();
  return std::chrono::duration_cast<std::chrono::seconds>(desk.realm.clock.passed).count();
}

Json lead(Desk& desk, Line& line) {
  desk.realm.clock.lead(ServerClock::Time(std::stoi(line.word())));
  desk.realm.live();
  return true;
}

Json seed(Desk& desk, Line& line) {
  desk.realm.chance.seed(static_cast<unsigned>(std::stoi(line.word())));
  return true;
}

Json help(Desk&, Line&) {
  Json list = Json::object();
  for (const auto& [name, command] : Commands::all()) list[name] = command.help;
  return list;
}

const Deeds DEEDS{{"", [](Visitor&, const std::string& deed, const Json&) { deeds.insert(deed); }}};
const Commands COMMANDS{
    {"send", {send, "GC_X {fields}: tells every player a message"}},
    {"show", {show, "NAME: tells what was prepared under this name; without one, the names"}},
    {"received", {received, "[CG_X or path]: what was asked, oldest first"}},
    {"unanswered", {unanswered, "what was asked and nobody has written an answer to"}},
    {"done", {done, "CG_X: an error unless it was carried out since this was last answered"}},
    {"forget", {forget, "what was received"}},
    {"silent", {silent, "CG_X or all: gives no answer any more"}},
    {"delay", {delay, "MILLISECONDS CG_X or all: answers late"}},
    {"answer", {answer, "CG_X [{\"GC_Y\": {fields}}, ...]: answers with this instead"}},
    {"normal", {normal, "ends silent, delay and answer"}},
    {"drop", {drop, "hangs up on every player"}},
    {"bytes", {bytes, "HEX...: sends bytes as they are"}},
    {"web", {spoilWeb, "/PATH 404 or \"text\" or \"silent\" or \"half\"; nothing: right again"}},
    {"role", {role, "[{changes}]: what the players' roles hold, after changing it"}},
    {"realm", {realm, "[{changes}]: what belongs to no role, after changing it"}},
    {"reset", {reset, "the realm is as on its first day; roles stay"}},
    {"pass",
     {pass,
      "SECONDS, or evening, which ends in ten: so much time goes by at once; returns how much has "
      "in all"}},
    {"lead", {lead, "MILLISECONDS: time goes on by at most so much until this is said again"}},
    {"seed", {seed, "NUMBER: chance decides as it did after the same number before"}},
    {"help", {help, "this list"}},
};

}  // namespace

Json Desk::each(const std::function<void(Visitor&)>& act) {
  int count = 0;
  onAllLinks(realm, [&](Visitor& player) {
    if (!player.hasRole()) return;
    act(player);
    ++count;
  });
  return count;
}

std::string Line::word() {
  std::string next;
  words >> next;
  return next;
}

Json Line::json(const Json& otherwise) {
  std::string rest;
  std::getline(words >> std::ws, rest);
  return rest.empty() ? otherwise : Json::parse(rest);
}

bool isCommand(const std::string& line) {
  return Commands::find(Line(line).word()) && !line.ends_with(" HTTP/1.1\r");
}

std::string runCommand(Realm& realm, Web& web, const std::string& text) {
  Line line(text);
  const std::string name = line.word();
  try {
    const Command* command = Commands::find(name);
    if (!command) throw std::runtime_error("no such command: " + name);
    Desk desk{realm, web};
    return command->run(desk, line).dump(-1, ' ', false, Json::error_handler_t::replace);
  } catch (const std::exception& error) {
    return Json{{"error", error.what()}}.dump(-1, ' ', false, Json::error_handler_t::replace);
  }
}
