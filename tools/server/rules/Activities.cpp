#include "Activities.h"

#include <algorithm>

#include "ActivityStages.h"
#include "game/constant/GameFuncType.h"

const std::string OVER = "[此活动未在进行|This event isn't on]";

namespace {

constexpr int WEEK = 7;
constexpr int WAYS[] = {39,   40,   43,   52,   60,   86,   90,     // the buttons that lead to them
                        1103, 1208, 2602, 2603, 3501, 4001, 8101};  // pages of other groups

const Json& calendar(const Realm& realm) { return realm.script.table("activities"); }

bool isOnAt(const Realm& realm, const Json& activity, int day) {
  const Json& state = realm.state["calendar"];
  if (state.value("allOn", -1) == day) return true;
  const int first = state["firstDay"];
  const Json& days = activity["days"];
  return day >= first && std::count(days.begin(), days.end(), (day - first) % WEEK) > 0;
}

template <typename List, typename Value>
auto find(List& list, const Value& value) {
  return std::find(list.begin(), list.end(), value);
}

// Opens the pages of what is on and closes those of what is over.
void turnTabs(Visitor& player) {
  Json& functions = player.role()["functions"];
  Json opened = Json::array(), closed = Json::array();
  for (const auto& [name, activity] : calendar(player.realm).items()) {
    if (!activity.contains("tab")) continue;
    const Json& tab = activity["tab"];
    const auto known = find(functions, tab);
    if (isOn(player.realm, name) == (known != functions.end())) continue;
    if (known == functions.end()) {
      opened.push_back(tab);
      functions.push_back(tab);
    } else {
      closed.push_back(tab);
      functions.erase(known);
    }
  }
  if (!opened.empty()) player.say("GC_OPEN_NEW_FUNC_LIST", {{"functions", opened}});
  if (!closed.empty()) player.say("GC_CLOSE_FUNC_LIST", {{"functions", closed}});
}

bool knowsActivities(Visitor& player) {
  const Json& functions = player.role()["functions"];
  return find(functions, GameFuncType::GAME_ACTIVITY) != functions.end();
}

void tellList(Visitor& player) {
  Json list = Json::array();
  for (const auto& [name, activity] : calendar(player.realm).items()) {
    if (!isOn(player.realm, name)) continue;
    list.push_back({{"intentionType", activity["type"]},
                    {"intentionId", activity["id"]},
                    {"markId", activity["mark"]},
                    {"name", activity["name"]},
                    {"weight", activity["weight"]}});
  }
  player.say("GC_INTENTIONB_LIST", {{"intentions", list}});
}

// The list opens by itself, at the next login or notice, where something begins.
void turn(Visitor& player, const std::string&, const Json&) {
  const Realm& realm = player.realm;
  const int today = realm.clock.day();
  Json& own = player.role()["activities"];
  bool hasNews = false;
  for (const auto& [name, activity] : calendar(realm).items()) {
    if (!isOnAt(realm, activity, today) || isOnAt(realm, activity, today - 1)) continue;
    hasNews = true;
    own.erase(name);
  }
  player.setNumbers({{ROLEBASE_AUTO_INTENTION, hasNews && knowsActivities(player) ? 1 : 0}});
  turnTabs(player);
  tellList(player);
  tellActivityBadge(player);
}

void enter(Visitor& player, const std::string&, const Json&) {
  Json& firstDay = player.realm.state["calendar"]["firstDay"];
  const int today = player.realm.clock.day();
  if (firstDay == 0 || firstDay > today) firstDay = today;  // it was begun with a clock ahead
  turnTabs(player);
  tellActivityBadge(player);
}

void openAll(Visitor& player, const std::string&, const Json&) {
  Json& functions = player.role()["functions"];
  for (const int way : WAYS) {
    if (find(functions, way) == functions.end()) functions.push_back(way);
  }
  player.say("GC_OPEN_NEW_FUNC_LIST", {{"functions", WAYS}});
  player.realm.state["calendar"]["allOn"] = player.realm.clock.day();
  turnTabs(player);
  tellActivityBadge(player);
}

std::string look(Visitor& player, const Json&) {
  tellList(player);
  tellActivityBadge(player);
  if (player.number(ROLEBASE_AUTO_INTENTION) != 0)
    player.setNumbers({{ROLEBASE_AUTO_INTENTION, 0}});
  return {};
}

std::string go(Visitor& player, const Json& asked) {
  const std::string name = activityIn(player.realm, asked);
  if (!isOn(player.realm, name)) return OVER;
  const auto* tell = Panels::find(name);
  if (!tell) return "[此活动尚未开放|This event isn't open yet]";
  (*tell)(player);
  return {};
}

const Requests REQUESTS{{"CG_INTENTION_PANEL", look}, {"CG_INTENTIONB_IN", go}};
const Deeds DEEDS{{"login", enter},
                  {"clock set back", enter},
                  {"new day", turn},
                  {"show activities", openAll}};

}  // namespace

bool isOn(const Realm& realm, const std::string& activity) {
  const Json& all = calendar(realm);
  return all.contains(activity) && isOnAt(realm, all[activity], realm.clock.day());
}

int secondsLeft(const Realm& realm, const std::string& activity) {
  if (!isOn(realm, activity)) return 0;
  const int today = realm.clock.day();
  int days = 0;
  while (isOnAt(realm, calendar(realm)[activity], today + days + 1)) ++days;
  return days * 24 * 3600 + realm.clock.secondsToMidnight();
}

int intentionOf(const Realm& realm, const std::string& activity) {
  return calendar(realm).at(activity)["id"];
}

Json& activityOf(Visitor& player, const std::string& activity) {
  Json& own = player.role()["activities"][activity];
  if (own.is_null()) own = Json::object();
  return own;
}

std::string activityIn(const Realm& realm, const Json& asked) {
  for (const auto& [name, activity] : calendar(realm).items()) {
    if (activity["type"] == asked["intentionType"] && activity["id"] == asked["intentionId"])
      return name;
  }
  return {};
}

void tellActivityBadge(Visitor& player) {
  if (!player.isPlaying || !knowsActivities(player)) return;
  const int count = stagesThatWait(player);
  if (std::exchange(player.told["activities"], count) == count) return;
  player.say("GC_CONDITION_CHAR_FUNC_STATES",
             {{"funcs",
               {{{"funcId", GameFuncType::GAME_ACTIVITY},
                 {"state", 1},
                 {"extraInfo", {{"count", count}, {"shine", count > 0 ? 1 : 0}}}}}}});
}
