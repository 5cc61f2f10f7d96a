// The home city: its buildings are raised, by hand or by order, and hammers help the builders.
#include <algorithm>

#include "Areas.h"
#include "Plots.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int HIGHEST = 30;
constexpr int AUTO_BUILDINGS = 3, GOLD_FOR_TEN_MINUTES = 1, GOLDEN_HAMMER = 10;
constexpr auto HAMMER_SAVES = 1h;
constexpr int LIMITS[] = {ROLEBASE_SILVER_MAX, ROLEBASE_WOOD_MAX, ROLEBASE_FOOD_MAX, 0,
                          ROLEBASE_STEEL_MAX};
const std::string NO_PLOT = "[没有这块地|No such plot]";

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
  player.report("building begun", {{"areaType", plot.area}, {"isStore", plot.isStore()}});
  return {};
}

// Free builders take the cheapest plots of the area, as many as were ordered. Returns why one of
// them can't begin.
std::string employ(Visitor& player) {
  const Json orders = player.role()["autoBuilding"];
  const int area = orders["area"];
  while (true) {
    const std::vector<Plot> busy = underWork(player);
    const auto there = std::ranges::count(busy, area, &Plot::area);
    if (there >= orders["left"].get<int>() || busy.size() >= builders(player)) return {};
    Plot cheapest{area, -1};
    for (int index = 0; index < PLOTS; ++index) {
      const Plot plot{area, index};
      if (isBusy(player, plot)) continue;
      if (cheapest.index < 0 || levelOf(player, plot) < levelOf(player, cheapest)) cheapest = plot;
    }
    if (const std::string refusal = begin(player, cheapest); !refusal.empty()) return refusal;
  }
}

std::string upgrade(Visitor& player, const Json& asked) {
  const std::string refusal = begin(player, {asked["areaType"], asked["index"]});
  if (refusal.empty()) tellBuilders(player);
  return refusal;
}

// The new picture comes with the whole list, after all else.
void finish(Visitor& player, const Json& id) {
  const Plot plot = Plot::of(id);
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
  if (plot.isStore()) player.add(LIMITS[plot.area - 1], outputOf(player, plot) - before);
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
  const int seconds = id.size() < 2 ? 0 : left(player, Plot::of(id));
  return {(seconds + 599) / 600 * GOLD_FOR_TEN_MINUTES};
}

std::string finishNow(Visitor& player, const Json& id) {
  if (id.size() < 2 || left(player, Plot::of(id)) == 0) return "[已经完工|It is finished]";
  player.timers().stop(BUILDING, id);
  finish(player, id);
  return {};
}

Price hammerPrice(Visitor& player, const Json&) {
  return {player.number(ROLEBASE_FREE_GOLD_HAMMER_AMOUNT) > 0 ? 0 : GOLDEN_HAMMER};
}

std::string hammer(Visitor& player, const Json&) {
  const std::vector<Plot> plots = underWork(player);
  if (plots.empty()) return "[没有正在升级的建筑|Nothing is being built]";
  for (const Plot& plot : plots) hasten(player, plot, HAMMER_SAVES);
  tellChanges(player, plots);
  tellBuilders(player);
  if (player.number(ROLEBASE_FREE_GOLD_HAMMER_AMOUNT) > 0)
    player.add(ROLEBASE_FREE_GOLD_HAMMER_AMOUNT, -1);
  return {};
}

std::string order(Visitor& player, const Json& area, int count) {
  player.role()["autoBuilding"] = {{"area", area}, {"left", count}};
  const std::string lacking = employ(player);
  tellBuilders(player);
  if (!lacking.empty()) player.refuse("[工匠待命：|Your builders wait: ]" + lacking);
  return {};
}

void goOn(Visitor& player, const std::string&, const Json&) {
  const std::size_t before = underWork(player).size();
  employ(player);
  if (underWork(player).size() > before) tellBuilders(player);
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
}

std::string enterArea(Visitor& player, const Json& asked) {
  const int area = asked["areaType"];
  if (area < 1 || area > AREAS) return NO_PLOT;
  tellBuilders(player);  // a quest may have brought another one
  tellPlots(player, area);
  return {};
}

std::string tellPalaces(Visitor& player, const Json&) {
  player.say("GC_UPDATE_PALACES",
             {{"properties", officeIncomes(player.realm, player.number(ROLEBASE_OFFICIAL_LEVEL))}});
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
const Deeds DEEDS{{"login", tellCity}, {"gained", goOn}, {"harvested", goOn}};

}  // namespace
