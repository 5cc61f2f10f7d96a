// The trial tower: gate by gate upwards, and what was won can be swept again.
#include <algorithm>

#include "../Realm.h"
#include "Battle.h"
#include "Days.h"
#include "Goods.h"
#include "Markup.h"
#include "game/constant/BattleType.h"
#include "game/constant/ConsumeType.h"

namespace {

enum GateState { Closed, Open, Won };
const std::string NO_POWER = "[体力不足|Not enough stamina]";

const Json& tableOf(const Visitor& player) { return player.realm.script.table("tower"); }
const Json& powerOf(const Visitor& player) { return tableOf(player)["power"]; }
int gates(const Visitor& player) { return tableOf(player)["gates"]; }
Json& climb(Visitor& player) { return player.role()["tower"]; }

// Gates are counted through all floors, from 0.
int chosen(Visitor& player) {
  const Json& tower = climb(player);
  return (tower["floor"].get<int>() - 1) * gates(player) + tower["gate"].get<int>() - 1;
}

GateState stateOf(Visitor& player, int gate) {
  const int won = climb(player)["won"];
  return gate < won ? Won : gate == won ? Open : Closed;
}

const Json& floorOf(Visitor& player) {
  return tableOf(player)["floors"][climb(player)["floor"].get<std::size_t>() - 1];
}

Json enemies(Visitor& player) {
  const Json& all = floorOf(player)["enemies"];
  const std::size_t gate = climb(player)["gate"];
  Json some = Json::array();
  for (std::size_t i = 0; i < 2 + gate / 6; ++i) some.push_back(all[(gate + i) % all.size()]);
  return some;
}

Json rewards(Visitor& player, const char* kind, int times = 1) {
  Json brings = tableOf(player)[kind];
  for (Json& amount : brings)
    amount = amount.get<int>() * (100 + tableOf(player)["more"].get<int>() * chosen(player)) / 100 *
             times;
  return brings;
}

Json lines(Visitor& player, const Json& brings) {
  Json all = Json::array();
  for (const auto& [kind, amount] : brings.items())
    all.push_back({{"bonusType", std::stoi(kind)},
                   {"bonusDesc", tableOf(player)["named"][kind].get<std::string>() + " +" +
                                     amountText(amount)}});
  return all;
}

// What the client is told of the gate with each of its panels.
Json panel(Visitor& player) {
  const Json &tower = climb(player), &power = powerOf(player);
  const Json& leader = player.realm.script.table("heroes")["heroes"][enemies(player).back().dump()];
  return {{"floor", tower["floor"]},
          {"barrier", tower["gate"]},
          {"enemy", leader["name"]},
          {"powerMax", power["most"]},
          {"power", tower["power"]},
          {"powerBuyLeft", power["purchases"].get<int>() - tower["bought"].get<int>()},
          {"sweepBatch", power["batch"]},
          {"powerCost", power["cost"]}};
}

void tellGate(Visitor& player) {
  Json told = panel(player);
  const bool isWon = stateOf(player, chosen(player)) == Won;
  told.update({{"canSweep", isWon ? 1 : 0},
               {"challengePrize", lines(player, rewards(player, "first"))},
               {"sweepPrize", lines(player, rewards(player, "sweep"))}});
  player.say("GC_TOWER_BARRIER", told);
}

std::string tellTower(Visitor& player, const Json& = {}) {
  const Json& tower = climb(player);
  const int floor = tower["floor"], first = (floor - 1) * gates(player);
  Json states = Json::array();
  for (int gate = first; gate < first + gates(player); ++gate)
    states.push_back(static_cast<int>(stateOf(player, gate)));
  player.say("GC_TOWER", {{"topFloor", player.number(ROLEBASE_TOWER_TOTAL_FLOOR)},
                          {"curFloor", floor},
                          {"curBarrier", tower["gate"]},
                          {"barrierState", states}});
  tellGate(player);
  return {};
}

std::string goTo(Visitor& player, int gate) {
  climb(player).update({{"floor", gate / gates(player) + 1}, {"gate", gate % gates(player) + 1}});
  return tellTower(player);
}

std::string changeFloor(Visitor& player, const Json& asked) {
  const int floor = asked["floor"], won = climb(player)["won"], first = (floor - 1) * gates(player);
  if (floor < 1 || floor > player.number(ROLEBASE_TOWER_TOTAL_FLOOR))
    return "[此层尚未开放|This floor is closed]";
  if (first > won) return "[先攻下前一层|Win the floor below first]";
  return goTo(player, std::min(won, first + gates(player) - 1));
}

std::string changeGate(Visitor& player, const Json& asked) {
  const int number = asked["barrier"];
  const int gate = (climb(player)["floor"].get<int>() - 1) * gates(player) + number - 1;
  if (number < 1 || number > gates(player)) return "[没有这一关|No such gate]";
  if (stateOf(player, gate) == Closed) return "[先攻下前一关|Win the gate below first]";
  return goTo(player, gate);
}

std::string challenge(Visitor& player, const Json&) {
  const Json &tower = climb(player), &floor = floorOf(player);
  if (stateOf(player, chosen(player)) != Open) return "[此关已攻下|You have won this gate]";
  if (tower["power"] < powerOf(player)["cost"]) return NO_POWER;
  return fight(player,
               {{"type", BattleType::BATTLE_TYPE_TOWER},
                {"map", 3},
                {"enemies", enemies(player)},
                {"level", floor["level"].get<int>() + tower["gate"].get<int>() / 3},
                {"worth", floor["worth"]},
                {"brings", rewards(player, "first")},
                {"extraInfo",
                 {{"towerFloor", tower["floor"].dump()}, {"towerBarrier", tower["gate"].dump()}}},
                {"of", chosen(player)}},
               "tower");
}

void spend(Visitor& player, int times) {
  Json& power = climb(player)["power"];
  power = std::max(0, power.get<int>() - times * powerOf(player)["cost"].get<int>());
}

// The next gate waits, on the next floor after the last one, unless he looks at another one by now.
// Whoever wins the highest open floor sees another one.
void fought(Visitor& player, bool isWon, const Json& of) {
  spend(player, 1);
  Json& tower = climb(player);
  if (!isWon || tower["won"] != of) return tellGate(player);
  const int won = of.get<int>() + 1, floors = player.number(ROLEBASE_TOWER_TOTAL_FLOOR);
  tower["won"] = won;
  player.report("tower gate", {{"floor", of.get<int>() / gates(player) + 1},
                               {"gate", of.get<int>() % gates(player) + 1}});
  if (won == floors * gates(player) && tableOf(player)["most"] > floors)
    player.add(ROLEBASE_TOWER_TOTAL_FLOOR, 1);
  const int next = std::min(won, player.number(ROLEBASE_TOWER_TOTAL_FLOOR) * gates(player) - 1);
  goTo(player, chosen(player) == of ? next : chosen(player));
}

std::string sweep(Visitor& player, const Json& asked) {
  const int cost = powerOf(player)["cost"], power = climb(player)["power"];
  const int times =
      std::min(power / cost, asked["batch"] == 0 ? 1 : powerOf(player)["batch"].get<int>());
  if (stateOf(player, chosen(player)) != Won) return "[先攻下此关|Win this gate first]";
  if (times < 1) return NO_POWER;
  spend(player, times);
  const Json brings = rewards(player, "sweep", times);
  player.gain(rewardsOf(player.realm, brings));
  Json told = panel(player);
  told["rewards"] = lines(player, brings);
  player.say("GC_SWEEP_TOWER_BARRIER", told);
  return {};
}

Price powerPrice(Visitor& player, const Json&) {
  return {powerOf(player)["gold"].get<int>() * (1 + climb(player)["bought"].get<int>())};
}

std::string buyPower(Visitor& player, const Json&) {
  Json& tower = climb(player);
  const int power = tower["power"], bought = tower["bought"];
  if (power >= powerOf(player)["most"]) return "[体力充沛|Your stamina is full]";
  if (bought >= powerOf(player)["purchases"]) return "[今日购买次数已用完|No more purchases today]";
  tower.update(
      {{"power", power + player.number(ROLEBASE_TOWER_POWER_BUY_AMOUNT)}, {"bought", bought + 1}});
  tellGate(player);
  return {};
}

// What was bought beyond the day's stamina isn't lost.
void renew(Visitor& player, const std::string&, const Json&) {
  Json& tower = climb(player);
  const int most = powerOf(player)["most"], power = tower["power"];
  tower.update({{"power", std::max(most, power)}, {"bought", 0}});
}

const Requests REQUESTS{{"CG_TOWER", tellTower},
                        {"CG_ALTER_TOWER_FLOOR", changeFloor},
                        {"CG_ALTER_TOWER_BARRIER", changeGate},
                        {"CG_CHALLENGE_TOWER_BARRIER", challenge},
                        {"CG_SWEEP_TOWER_BARRIER", sweep}};
const DailyAnswers DAILY_ANSWERS{"CG_TOWER"};
const PaidActions PAID{{ConsumeType::PA_TA_BUY_STREING, {powerPrice, buyPower}}};
const BattleEnds ENDS{{"tower", fought}};
const Deeds DEEDS{{"new day", renew},
                  {"show tower", [](Visitor& player, const std::string&, const Json&) {
                     climb(player).update({{"won", 17}, {"floor", 2}, {"gate", 8}, {"power", 4}});
                   }}};

}  // namespace
