#include "Plots.h"

#include <algorithm>

#include "Areas.h"
#include "Effects.h"
#include "Quests.h"
#include "game/constant/GameFuncType.h"

namespace {

constexpr int UNBUILT = 1000;

const Json& formOf(const Visitor& player, int area) {
  return player.realm.script.table("areas")[std::to_string(area)];
}

const Json& nameOf(const Visitor& player, const Plot& plot) {
  return formOf(player, plot.area)["names"][plot.isStore() ? 1 : 0];
}

int lookOf(Visitor& player, const Plot& plot) {
  const int level = levelOf(player, plot);
  if (level == 0) return UNBUILT;
  const int grade = level < 3 ? 1 : level < 5 ? 2 : 3;
  return formOf(player, plot.area)["looks"].get<int>() + (plot.isStore() ? 10 : 0) + grade;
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

}  // namespace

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

int silverFor(int level) { return 100 * (level + 1) * (level + 2); }
int woodFor(int level) { return 50 * (level + 1) * (level + 2); }
int secondsFor(int level) { return 60 * (level + 1) * (level + 2) / 2; }

int left(Visitor& player, const Plot& plot) { return player.timers().left(BUILDING, plot.id()); }

std::vector<Plot> underWork(Visitor& player) {
  std::vector<Plot> plots;
  for (const Json& timer : player.role()["timers"]) {
    if (timer["name"] == BUILDING) plots.push_back(Plot::of(timer["of"]));
  }
  return plots;
}

// Until its end is told, though no time may be left.
bool isBusy(Visitor& player, const Plot& plot) {
  return std::ranges::count(underWork(player), plot) > 0;
}

// Two from the start; the others come with their functions.
std::size_t builders(Visitor& player) {
  const auto more = {GameFuncType::BUILDING3, GameFuncType::BUILDING4};
  return 2 + static_cast<std::size_t>(
                 std::ranges::count_if(more, [&](int id) { return hasOpened(player, id); }));
}

bool canStrike(Visitor& player, const Plot& plot) {
  const Json& struck = areaOf(player, plot.area)["struck"];
  return left(player, plot) > 0 && std::ranges::count(struck, Json(plot.index)) == 0;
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

Json& areaOf(Visitor& player, int area) { return player.role()["areas"][std::to_string(area)]; }

int yieldOf(Visitor& player, int area) {
  int sum = 0;
  for (int index = 0; index < PLOTS; ++index) {
    const Plot plot{area, index};
    if (!plot.isStore()) sum += outputOf(player, plot);
  }
  sum = sum * incomeRate(areaOf(player, area)["mode"]) / 100;
  return raised(player, "yield", sum, {{"area", area}}) +
         officeIncome(player.realm, player.number(ROLEBASE_OFFICIAL_LEVEL), area);
}

int officeIncome(const Realm& realm, int office, int area) {
  const Json one = {{"offices", {1, 2}}, {"area", area}};
  return office * percentsOf(realm, one)["income"];
}

Json officeIncomes(const Realm& realm, int office) {
  Json incomes = Json::array();
  for (const auto& [stock, area] :
       {std::pair(ROLEBASE_SILVER, 1), {ROLEBASE_WOOD, 2}, {ROLEBASE_FOOD, 3}, {ROLEBASE_STEEL, 5}})
    incomes.push_back({{"key", stock}, {"value", officeIncome(realm, office, area)}});
  return incomes;
}
