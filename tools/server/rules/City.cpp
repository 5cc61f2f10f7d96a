// The home city: its areas with their plots, the builders, and the hammers that help them.
#include <algorithm>

#include "../Realm.h"
#include "Areas.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/GameFuncType.h"

namespace {

constexpr int AREAS = 5, PLOTS = 16, FIRST_STORE = 12, HIGHEST = 30, UNBUILT = 1000;
constexpr int AUTO_BUILDINGS = 3, GOLD_FOR_TEN_MINUTES = 1, GOLDEN_HAMMER = 20;
constexpr auto HAMMER_SAVES = 1h;
constexpr const char *BUILDING = "building", *FREE_HAMMERS = "445", *DRILLED = "drilled";
constexpr const char* LIMITS[] = {"411", "413", "415", "", "417"};  // of silver, wood, grain, steel
const std::string NO_PLOT = "[没有这块地|No such plot]";

struct Plot {
  int area, index;

  bool operator==(const Plot&) const = default;
  Json id() const { return Json::array({area, index}); }
  bool isStore() const { return index >= FIRST_STORE && area != 4; }
};

Plot plotOf(const Json& id) { return {id[0], id[1]}; }

const Json& formOf(const Visitor& player, int area) {
  return player.realm.script.table("areas")[std::to_string(area)];
}

bool isThere(const Plot& plot) {
  return plot.area >= 1 && plot.area <= AREAS && plot.index >= 0 && plot.index < PLOTS;
}

Json& levelOf(Visitor& player, const Plot& plot) {
  return areaOf(player, plot.area)["levels"][static_cast<std::size_t>(plot.index)];
}

int outputOf(Visitor& player, const Plot& plot) {
  const Json& form = formOf(player, plot.area);
  return levelOf(player, plot).get<int>() * form[plot.isStore() ? "stores" : "yields"].get<int>();
}

int lookOf(Visitor& player, const Plot& plot) {
  const int level = levelOf(player, plot);
  if (level == 0) return UNBUILT;
  const int grade = level < 3 ? 1 : level < 5 ? 2 : 3;
  return formOf(player, plot.area)["looks"].get<int>() + (plot.isStore() ? 10 : 0) + grade;
}

int silverFor(int level) { return 200 * (level + 1); }
int woodFor(int level) { return 150 * (level + 1); }
int secondsFor(int level) { return 60 * (level + 1) * (level + 2) / 2; }

int left(Visitor& player, const Plot& plot) { return player.timers().left(BUILDING, plot.id()); }

std::vector<Plot> underWork(Visitor& player) {
  std::vector<Plot> plots;
  for (const Json& timer : player.role()["timers"]) {
    if (timer["name"] == BUILDING) plots.push_back(plotOf(timer["of"]));
  }
  return plots;
}

// Until its end is told, though no time may be left.
bool isBusy(Visitor& player, const Plot& plot) {
  return std::ranges::count(underWork(player), plot) > 0;
}

// Two from the start; the others come with their functions.
std::size_t builders(Visitor& player) {
  const Json& open = player.role()["functions"];
  return 2 + static_cast<std::size_t>(std::ranges::count_if(open, [](const Json& id) {
           return id == GameFuncType::BUILDING3 || id == GameFuncType::BUILDING4;
         }));
}

bool canStrike(Visitor& player, const Plot& plot) {
  const Json& struck = areaOf(player, plot.area)["struck"];
  return left(player, plot) > 0 && std::ranges::count(struck, Json(plot.index)) == 0;
}

// What a list of plots and news of one have in common.
Json stateOf(Visitor& player, const Plot& plot) {
  const int level = levelOf(player, plot);
  return {{"index", plot.index},
          {"level", level},
          {"levelupSilverCost", silverFor(level)},
          {"levelupWoodCost", woodFor(level)},
          {"levelupLeftTime", left(player, plot)},
          {"canSpeedup", canStrike(player, plot) ? 1 : 0},
          {"output", outputOf(player, plot)}};
}

const Json& nameOf(const Visitor& player, const Plot& plot) {
  return formOf(player, plot.area)["names"][plot.isStore() ? 1 : 0];
}

void tellPlots(Visitor& player, int area) {
  Json plots = Json::array();
  for (int index = 0; index < PLOTS; ++index) {
    const Plot plot{area, index};
    Json told = stateOf(player, plot);
    told.update({{"name", nameOf(player, plot)},
                 {"modelImage", lookOf(player, plot)},
                 {"levelupTime", secondsFor(told["level"])},
                 {"outputResourceMax", plot.isStore() ? 1 : 0}});
    plots.push_back(told);
  }
  const Json& state = areaOf(player, area);
  player.say("GC_AREA_BUILDING_LIST",
             {{"areaType", area},
              {"outputSpeed", yieldOf(player, area)},
              {"incomeMode", state["mode"]},
              {"incomeRate", incomeRate(state["mode"])},
              {"incomeTimeMode", state["time"]},
              {"incomeModeLeftTime", player.timers().left("income mode", area)},
              {"buildings", plots}});
}

void tellChanges(Visitor& player, const std::vector<Plot>& plots) {
  Json changes = Json::array();
  for (const Plot& plot : plots) {
    changes.push_back(stateOf(player, plot));
    changes.back()["areaType"] = plot.area;
  }
  player.say("GC_BUILDING_INFO_UPDATE", {{"updateInfo", changes}});
}

void tellBuilders(Visitor& player) {
  const std::vector<Plot> busy = underWork(player);
  Json queue = Json::array();
  for (std::size_t slot = 0; slot < std::max(builders(player), busy.size()); ++slot) {
    queue.push_back({{"slotIndex", slot}});
    if (slot >= busy.size()) continue;
    const Plot& plot = busy[slot];
    queue.back().update({{"busy", 1},
                         {"areaType", plot.area},
                         {"index", plot.index},
                         {"levelupTime", secondsFor(levelOf(player, plot))},
                         {"levelupLeftTime", left(player, plot)},
                         {"buildingName", nameOf(player, plot)}});
  }
  player.say("GC_BUILDING_UPGRADE_QUEUE",
             {{"autoLeft", player.role()["autoBuilding"]["left"]}, {"queueList", queue}});
}

std::string begin(Visitor& player, const Plot& plot) {
  if (!isThere(plot)) return NO_PLOT;
  const int level = levelOf(player, plot);
  if (isBusy(player, plot)) return "[正在升级|It is being raised already]";
  if (level >= HIGHEST) return "[已是最高等级|It can't be raised further]";
  if (underWork(player).size() >= builders(player)) return "[没有空闲的工匠|No builder is free]";
  const std::string lacking = player.pay(
      {{silverFor(level), CapitalType::TYPE_SILVER}, {woodFor(level), CapitalType::TYPE_WOOD}});
  if (!lacking.empty()) return lacking;
  player.timers().start(BUILDING, std::chrono::seconds(secondsFor(level)), plot.id());
  tellChanges(player, {plot});
  return {};
}

// Free builders take the cheapest plots of the area, as many as were ordered.
void employ(Visitor& player) {
  const Json orders = player.role()["autoBuilding"];
  const int area = orders["area"];
  while (true) {
    const std::vector<Plot> busy = underWork(player);
    const auto there = std::ranges::count(busy, area, &Plot::area);
    if (there >= orders["left"].get<int>() || busy.size() >= builders(player)) return;
    Plot cheapest{area, -1};
    for (int index = 0; index < PLOTS; ++index) {
      const Plot plot{area, index};
      if (isBusy(player, plot)) continue;
      if (cheapest.index < 0 || levelOf(player, plot) < levelOf(player, cheapest)) cheapest = plot;
    }
    if (!begin(player, cheapest).empty()) return;
  }
}

std::string upgrade(Visitor& player, const Json& asked) {
  const std::string refusal = begin(player, {asked["areaType"], asked["index"]});
  if (refusal.empty()) tellBuilders(player);
  return refusal;
}

// The new picture comes with the whole list, after all else.
void finish(Visitor& player, const Json& id) {
  const Plot plot = plotOf(id);
  const int before = outputOf(player, plot), level = levelOf(player, plot).get<int>() + 1;
  levelOf(player, plot) = level;
  Json& struck = areaOf(player, plot.area)["struck"];
  std::erase(struck.get_ref<Json::array_t&>(), Json(plot.index));
  Json& orders = player.role()["autoBuilding"];
  if (orders["area"] == plot.area) orders["left"] = std::max(0, orders["left"].get<int>() - 1);
  employ(player);
  tellChanges(player, {plot});
  tellBuilders(player);
  const int experience = 10 * level;
  player.say("GC_BUILDING_ADD_CHARACTER_EXP",
             {{"userUpdateInfo",
               {{{"areaType", plot.area}, {"index", plot.index}, {"level", experience}}}}});
  player.gain(CapitalType::TYPE_CHARACTER_EXP, experience);
  if (plot.isStore()) {
    const std::string limit = LIMITS[plot.area - 1];
    player.setNumbers({{limit, player.number(limit) + outputOf(player, plot) - before}});
  }
  tellSpeeds(player);
  tellPlots(player, plot.area);
  player.report("building raised", {{"areaType", plot.area}, {"level", level}});
}

void hasten(Visitor& player, const Plot& plot, ServerClock::Time by) {
  const int before = left(player, plot);
  // It ends now at the earliest, since what follows begins when it ended.
  player.timers().hasten(BUILDING, std::min<ServerClock::Time>(by, std::chrono::seconds(before)),
                         plot.id());
  player.say("GC_BUILDING_SPEEDUP", {{"areaType", plot.area},
                                     {"index", plot.index},
                                     {"timeReduced", before - left(player, plot)}});
}

// Once for each building, and free.
std::string strike(Visitor& player, const Json& asked) {
  const Plot plot{asked["areaType"], asked["index"]};
  if (!isThere(plot) || !canStrike(player, plot)) return {};
  areaOf(player, plot.area)["struck"].push_back(plot.index);
  hasten(player, plot, std::chrono::seconds(std::max(20, left(player, plot) / 5)));
  tellChanges(player, {plot});
  tellBuilders(player);
  return {};
}

Price finishPrice(Visitor& player, const Json& id) {
  const int seconds = id.size() < 2 ? 0 : left(player, plotOf(id));
  return {(seconds + 599) / 600 * GOLD_FOR_TEN_MINUTES};
}

std::string finishNow(Visitor& player, const Json& id) {
  if (id.size() < 2 || left(player, plotOf(id)) == 0) return "[已经完工|It is finished]";
  player.timers().stop(BUILDING, id);
  finish(player, id);
  return {};
}

Price hammerPrice(Visitor& player, const Json&) {
  return {player.number(FREE_HAMMERS) > 0 ? 0 : GOLDEN_HAMMER};
}

std::string hammer(Visitor& player, const Json&) {
  const std::vector<Plot> plots = underWork(player);
  if (plots.empty()) return "[没有正在升级的建筑|Nothing is being built]";
  for (const Plot& plot : plots) hasten(player, plot, HAMMER_SAVES);
  tellChanges(player, plots);
  tellBuilders(player);
  if (const int free = player.number(FREE_HAMMERS); free > 0)
    player.setNumbers({{FREE_HAMMERS, free - 1}});
  return {};
}

std::string order(Visitor& player, const Json& area, int count) {
  player.role()["autoBuilding"] = {{"area", area}, {"left", count}};
  employ(player);
  tellBuilders(player);
  return {};
}

void tellCity(Visitor& player, const std::string&, const Json&) {
  Json areas = Json::array();
  for (int area = 1; area <= AREAS; ++area) {
    const Json& state = areaOf(player, area);
    areas.push_back({{"areaType", area},
                     {"outputSpeed", yieldOf(player, area)},
                     {"unlock", 1},
                     {"incomeMode", state["mode"]},
                     {"incomeRate", incomeRate(state["mode"])},
                     {"incomeTimeMode", state["time"]}});
  }
  player.say("GC_AREA_LIST", {{"areas", areas}});
  tellBuilders(player);
  if (!std::exchange(player.role()[DRILLED], true).is_boolean())
    player.timers().start(DRILLED, 10min);
  const int drilled = player.timers().left(DRILLED);
  player.setTexts(
      {{"512", drilled > 0 ? "79,[操练有方|Well drilled]," + std::to_string(drilled) : ""}});
}

std::string enterArea(Visitor& player, const Json& asked) {
  const int area = asked["areaType"];
  if (area < 1 || area > AREAS) return NO_PLOT;
  tellBuilders(player);  // a quest may have brought another one
  tellPlots(player, area);
  return {};
}

std::string tellPalaces(Visitor& player, const Json&) {
  Json bonuses = Json::array();
  const int rank = player.number("431");
  for (const int stock : {410, 412, 414, 416})
    bonuses.push_back({{"key", stock}, {"value", rank * (stock == 416 ? 2 : 10)}});
  player.say("GC_UPDATE_PALACES", {{"properties", bonuses}});
  return {};
}

const Requests REQUESTS{
    {"CG_ENTER_SCENE", tellPalaces},
    {"CG_ENTER_AREA", enterArea},
    {"CG_UPGRADE_BUILDING", upgrade},
    {"CG_SPEEDUP_UPGRADE_BUILDING", strike},
    {"CG_START_AUTO_UPGRADE",
     [](Visitor& player, const Json& asked) {
       return isThere({asked["areaType"], 0}) ? order(player, asked["areaType"], AUTO_BUILDINGS)
                                              : NO_PLOT;
     }},
    {"CG_STOP_AUTO_UPGRADE", [](Visitor& player, const Json&) { return order(player, 0, 0); }}};
const PaidActions PAID{{ConsumeType::SPEED_UP_BUILDING, {finishPrice, finishNow}},
                       {ConsumeType::GOLD_HAMMER, {hammerPrice, hammer}}};
const RoleEnds ENDS{{BUILDING, finish}};
const Deeds DEEDS{{"login", tellCity}};

}  // namespace

Json& areaOf(Visitor& player, int area) { return player.role()["areas"][std::to_string(area)]; }

int yieldOf(Visitor& player, int area) {
  int sum = 0;
  for (int index = 0; index < PLOTS; ++index) {
    const Plot plot{area, index};
    if (!plot.isStore()) sum += outputOf(player, plot);
  }
  return sum * incomeRate(areaOf(player, area)["mode"]) / 100;
}
