#include "Contests.h"

#include <set>

#include "../Console.h"
#include "Battle.h"
#include "Levels.h"
#include "Quests.h"

namespace {

constexpr const char* TIMER = "contest phase";
constexpr int FIRST_ROLE = 2000000;

const Contest& find(const std::string& name) {
  if (const Contest* contest = Contests::find(name)) return *contest;
  throw std::runtime_error("no such contest: " + name);
}

std::size_t placeOf(const Contest& contest, const std::string& phase) {
  const auto found = std::ranges::find(contest.phases, phase, &ContestPhase::name);
  if (found == contest.phases.end()) throw std::runtime_error("no such phase: " + phase);
  return static_cast<std::size_t>(found - contest.phases.begin());
}

void count(Realm& realm, const std::string& name, const ContestPhase& phase) {
  realm.timers().stop(TIMER, name);
  if (phase.lasts > 0s && isItsTurn(realm, name))
    realm.timers().start(TIMER, phase.lasts + realm.clock.unseen(), name);
}

void start(Realm& realm, const std::string& name, const ContestPhase& phase) {
  contestOf(realm, name)["phase"] = phase.name;
  count(realm, name, phase);
  const Contest& contest = find(name);
  if (contest.begin) contest.begin(realm, phase.name);
}

Json& turn(Realm& realm) { return realm.state["contests"]["turn"]; }

std::string nextInTurn(const std::string& name) {
  const auto& all = Contests::all();
  auto next = all.find(name);
  do {
    if (++next == all.end()) next = all.begin();
  } while (next->second.ways.empty());
  return next->first;
}

void takeStep(Realm& realm, const std::string& name) {
  const Contest& contest = find(name);
  const std::size_t next = (placeOf(contest, phaseOf(realm, name)) + 1) % contest.phases.size();
  const bool isOver = next == 0 && !contest.ways.empty();
  if (contest.end) contest.end(realm, phaseOf(realm, name));
  if (isOver) turn(realm) = nextInTurn(name);
  start(realm, name, contest.phases[next]);
  if (!isOver) return;
  const std::string now = turn(realm);
  phaseOf(realm, now);  // whoever has signed up or cheered while it waited has done so
  count(realm, now, find(now).phases.front());
}

// Whose turn it isn't begins once those before it are over.
void goOn(Realm& realm, const std::string& name) {
  if (isItsTurn(realm, name)) return takeStep(realm, name);
  while (!isItsTurn(realm, name)) takeStep(realm, turn(realm));
}

// With its last phase another one's turn begins.
void tell(Realm& realm, const std::string& name, const std::string& turnBefore) {
  const bool isNewTurn = turn(realm) != turnBefore;
  std::set<std::string> changed{name};
  if (isNewTurn) changed.insert({turnBefore, turn(realm).get<std::string>()});
  for (Visitor* player : std::vector(realm.players())) {
    if (!player->isPlaying) continue;
    for (const std::string& each : changed) {
      if (find(each).tell) find(each).tell(*player);
    }
    player->report("contest goes on");
  }
}

void enter(Visitor& player, const std::string&, const Json&) {
  for (const auto& [name, contest] : Contests::all()) {
    phaseOf(player.realm, name);
    if (contest.tell) contest.tell(player);
  }
}

Json list(Realm& realm) {
  Json all = Json::object();
  for (const auto& [name, contest] : Contests::all()) {
    Json phases = Json::array();
    for (const ContestPhase& phase : contest.phases) phases.push_back(phase.name);
    all[name] = {{"now", phaseOf(realm, name)}, {"phases", phases}};
  }
  return all;
}

Json move(Desk& desk, Line& line) {
  const std::string name = line.word();
  if (name.empty()) return list(desk.realm);
  const std::string wanted = line.word();
  const Contest& contest = find(name);
  placeOf(contest, wanted);
  const std::string before = turn(desk.realm);
  while (!isItsTurn(desk.realm, name) || phaseOf(desk.realm, name) != wanted)
    goOn(desk.realm, name);
  desk.each([&](Visitor& player) {
    Json& functions = player.role()["functions"];
    for (const int way : contest.ways)
      if (!hasOpened(player, way)) functions.push_back(way);
    player.say("GC_OPEN_NEW_FUNC_LIST", {{"functions", contest.ways}});
  });
  tell(desk.realm, name, before);
  return true;
}

// Of most players there, who began when this realm did.
int usualLevel(const Realm& realm) {
  const int first = realm.state["calendar"]["firstDay"];
  return levelAfter(first == 0 ? 0 : realm.clock.day() - first);
}

const RealmEnds ENDS{{TIMER, [](Realm& realm, const Json& name) {
                        if (isItsTurn(realm, name)) nextPhase(realm, name);
                      }}};
const Deeds DEEDS{{"login", enter}};
const Commands COMMANDS{
    {"contest", {move, "[NAME PHASE]: moves a contest between servers; without them, the list"}}};

}  // namespace

Json& contestOf(Realm& realm, const std::string& contest) {
  return realm.state["contests"]["held"][contest];
}

bool isItsTurn(const Realm& realm, const std::string& contest) {
  return find(contest).ways.empty() || realm.state["contests"]["turn"] == contest;
}

bool isBefore(const Realm& realm, const std::string& contest, const std::string& phase) {
  const Json& now = realm.state["contests"]["held"][contest]["phase"];
  return placeOf(find(contest), now) < placeOf(find(contest), phase);
}

std::function<bool(Visitor&)> inTurn(const char* contest) {
  return [contest](Visitor& player) { return isItsTurn(player.realm, contest); };
}

std::string phaseOf(Realm& realm, const std::string& name) {
  const Contest& contest = find(name);
  const Json& held = contestOf(realm, name);
  const bool isKnown =
      held.contains("phase") &&
      std::ranges::count(contest.phases, held["phase"].get<std::string>(), &ContestPhase::name) > 0;
  if (!isKnown) start(realm, name, contest.phases.front());  // also one of earlier days
  return contestOf(realm, name)["phase"];
}

int secondsLeftOf(Realm& realm, const std::string& contest) {
  phaseOf(realm, contest);  // one that nobody has looked at yet begins
  if (isItsTurn(realm, contest)) return realm.timers().left(TIMER, contest);
  Timers::Time wait = find(contest).phases.front().lasts;
  for (std::string each = turn(realm); each != contest; each = nextInTurn(each)) {
    const auto& phases = find(each).phases;
    const bool isOn = isItsTurn(realm, each);
    if (isOn) wait += std::chrono::seconds(secondsLeftOf(realm, each));
    for (std::size_t i = isOn ? placeOf(find(each), phaseOf(realm, each)) + 1 : 0;
         i < phases.size(); ++i)
      wait += phases[i].lasts;
  }
  return static_cast<int>(wait / 1s);
}

void nextPhase(Realm& realm, const std::string& name) {
  const std::string before = turn(realm);
  goOn(realm, name);
  tell(realm, name, before);
}

void endPhaseIn(Realm& realm, const std::string& contest, Timers::Time time) {
  realm.timers().start(TIMER, time, contest);
}

const Json& serversOf(const Realm& realm) { return realm.state["contests"]["servers"]; }

std::string countryName(int country) {
  constexpr const char* NAMES[] = {"", "[魏|Wei]", "[蜀|Shu]", "[吴|Wu]", "[蛮|A tribe]"};
  return NAMES[country];
}

Json rivalsOf(const Realm& realm) {
  const Json& servers = serversOf(realm);
  const int usual = usualLevel(realm);
  Json rivals = Json::array();
  for (std::size_t row = 0; row < servers[0]["players"].size(); ++row) {
    for (std::size_t server = 0; server < servers.size(); ++server) {
      const Json& player = servers[server]["players"][row];
      rivals.push_back({{"roleUUID", std::to_string(FIRST_ROLE + 100 * (server + 1) + row)},
                        {"name", player[0]},
                        {"country", player[1]},
                        {"countryName", countryName(player[1])},
                        {"level", usual * player[2].get<int>() / 100},
                        {"face", player[3]},
                        {"server", server},
                        {"serverName", servers[server]["name"]}});
    }
  }
  return rivals;
}

Json leadsOf(Realm& realm, const Json& rival) {
  const Json& all = realm.script.table("crossarena")["lineUps"];
  const Json heroes = heroesOf(realm, rival["roleUUID"]);
  return {
      {"lord", rival["name"]},
      {"country", rival["country"]},
      {"enemies", heroes.empty() ? all[rival["level"].get<std::size_t>() % all.size()] : heroes},
      {"level", rival["level"]}};
}

Json leadsAgainst(Visitor& player, const Json& rival) {
  Json leads = leadsOf(player.realm, rival);
  if (rival["server"] >= 0) leads["worth"] = 150;
  return leads;
}

Json entryOf(Visitor& player) {
  const Json& character = player.role()["character"];
  const int country = player.number(ROLEBASE_COUNTRY);
  return {{"roleUUID", character["roleUUID"]},
          {"name", character["name"]},
          {"country", country},
          {"countryName", countryName(country)},
          {"level", player.number(ROLEBASE_LEVEL)},
          {"face", character["hairImg"]},
          {"server", -1},
          {"serverName", HOME_SERVER}};
}
