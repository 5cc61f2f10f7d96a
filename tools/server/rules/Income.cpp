// What the city's areas yield as time passes, and the modes that raise it for a while.
#include <algorithm>

#include "../Realm.h"
#include "Areas.h"

namespace {

constexpr const char *HARVEST = "harvest", *MODE = "income mode";
constexpr int MODES = 3, MINUTES = 60;
constexpr int DAYS[] = {1, 7, 30};
constexpr int GOLD[MODES][3] = {{10, 60, 200}, {20, 120, 400}, {40, 240, 800}};

// By the properties of the role.
struct Stock {
  int area;
  int speed, held, most;
};
constexpr Stock STOCKS[] = {{1, ROLEBASE_SILVER_OUTPUT_SPEED, ROLEBASE_SILVER, ROLEBASE_SILVER_MAX},
                            {2, ROLEBASE_WOOD_OUTPUT_SPEED, ROLEBASE_WOOD, ROLEBASE_WOOD_MAX},
                            {3, ROLEBASE_FOOD_OUTPUT_SPEED, ROLEBASE_FOOD, ROLEBASE_FOOD_MAX},
                            {5, ROLEBASE_STEEL_OUTPUT_SPEED, ROLEBASE_STEEL, ROLEBASE_STEEL_MAX},
                            {4, ROLEBASE_SOLDIER_RECRUIT_SPEED, 0, 0}};

// The next harvest comes after a minute; for days that have passed already, after an hour.
void waitForHarvest(Visitor& player) {
  const int minutes = player.realm.clock.behind() > 2h ? MINUTES : 1;
  player.role()["harvest"]["minutes"] = minutes;
  player.timers().start(HARVEST, std::chrono::minutes(minutes));
}

// What a minute brings is often less than one: the rest waits for the next.
void harvest(Visitor& player, const Json&) {
  tellSpeeds(player);
  Json& rest = player.role()["harvest"];
  const int minutes = rest.value("minutes", 1);
  std::map<int, int> held;
  for (const Stock& stock : STOCKS) {
    if (stock.held == 0) continue;
    const std::string key = std::to_string(stock.held);
    const int parts = rest.value(key, 0) + player.number(stock.speed) * minutes;
    rest[key] = parts % MINUTES;
    const int before = player.number(stock.held), room = player.number(stock.most) - before;
    const int gained = std::min(parts / MINUTES, room);
    if (gained > 0) held[stock.held] = before + gained;
  }
  if (!held.empty()) {
    player.setNumbers(held);
    player.report("harvested");
  }
  waitForHarvest(player);
}

bool isKnown(int area) { return (area >= 1 && area <= 5) || area == EXPERIENCE; }

void tellMode(Visitor& player, int area) {
  const Json& state = areaOf(player, area);
  player.say("GC_AREA_INCOME_MODE_UPDATE",
             {{"areaType", area},
              {"incomeMode", state["mode"]},
              {"incomeRate", incomeRate(state["mode"])},
              {"timeMode", state["time"]},
              {"incomeModeLeftTime", player.timers().left(MODE, area)}});
}

std::string tellModes(Visitor& player, const Json& asked) {
  const int area = asked["areaType"];
  if (!isKnown(area)) return "[没有这个区域|No such area]";
  Json modes = Json::array();
  for (int mode = 1; mode <= MODES; ++mode) {
    modes.push_back(
        {{"incomeMode", mode}, {"incomeRate", incomeRate(mode)}, {"costs", GOLD[mode - 1]}});
  }
  const Json& state = areaOf(player, area);
  player.say("GC_INCOME_MODE_LIST", {{"modes", modes},
                                     {"areaType", area},
                                     {"incomeMode", state["mode"]},
                                     {"timeMode", state["time"]},
                                     {"incomeModeLeftTime", player.timers().left(MODE, area)}});
  return {};
}

void setMode(Visitor& player, int area, int mode, int time) {
  areaOf(player, area).update({{"mode", mode}, {"time", time}});
  tellMode(player, area);
  tellSpeeds(player);
}

std::string changeMode(Visitor& player, const Json& asked) {
  const int area = asked["areaType"], mode = asked["incomeMode"], time = asked["timeMode"];
  if (!isKnown(area) || mode < 1 || mode > MODES || time < 1 || time > 3)
    return "[没有这种模式|No such mode]";
  if (const std::string lacking = player.pay(Price{GOLD[mode - 1][time - 1]}); !lacking.empty())
    return lacking;
  player.timers().start(MODE, 24h * DAYS[time - 1], area);
  setMode(player, area, mode, time);
  return {};
}

const Requests REQUESTS{{"CG_REQUEST_INCOME_MODE_LIST", tellModes},
                        {"CG_CHANGE_INCOME_MODE", changeMode}};
const RoleEnds ENDS{{HARVEST, harvest},
                    {MODE, [](Visitor& player, const Json& area) { setMode(player, area, 0, 0); }}};
const Deeds DEEDS{{"login", [](Visitor& player, const std::string&, const Json&) {
                     tellSpeeds(player);
                     if (player.timers().left(HARVEST) == 0) waitForHarvest(player);
                   }}};

}  // namespace

int incomeRate(int mode) {
  constexpr int RATES[] = {100, 150, 200, 300};
  return RATES[mode];
}

void tellSpeeds(Visitor& player) {
  std::map<int, int> speeds{
      {ROLEBASE_EXP_BUFF_INCOME, incomeRate(areaOf(player, EXPERIENCE)["mode"]) - 100}};
  for (const Stock& stock : STOCKS) speeds[stock.speed] = yieldOf(player, stock.area);
  std::erase_if(speeds, [&](const auto& each) { return player.number(each.first) == each.second; });
  if (!speeds.empty()) player.setNumbers(speeds);
}
