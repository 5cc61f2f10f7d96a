// The expedition: fights and chests along one road, which can be walked again.
#include "../Realm.h"
#include "Battle.h"
#include "Days.h"
#include "Goods.h"
#include "game/constant/BattleType.h"
#include "game/constant/ConsumeType.h"

namespace {

enum BarType { Soldiers, Chest };
enum PassState { Ahead, Current, Passed };
const std::string NOT_THERE = "[部队尚未到达此处|Your troops aren't there]";

const Json& tableOf(const Visitor& player) { return player.realm.script.table("expedition"); }
Json& march(Visitor& player) { return player.role()["expedition"]; }

// Of all that a day offers, the free ones come first.
int freeResets(Visitor& player) {
  return std::max(0, tableOf(player)["free"].get<int>() - march(player)["resets"].get<int>());
}
int paidResets(Visitor& player) {
  const Json& table = tableOf(player);
  return table["free"].get<int>() + table["resets"].get<int>() -
         march(player)["resets"].get<int>() - freeResets(player);
}
int purchases(Visitor& player) {
  return tableOf(player)["purchases"].get<int>() - march(player)["bought"].get<int>();
}

void tellMap(Visitor& player) {
  const int passed = march(player)["passed"];
  Json bars = Json::array();
  for (const Json& stop : tableOf(player)["stops"]) {
    const int place = static_cast<int>(bars.size());
    bars.push_back({{"id", place + 1},
                    {"barType", static_cast<int>(stop.contains("chest") ? Chest : Soldiers)},
                    {"barIcon", stop["icon"]},
                    {"positionX", stop["at"][0]},
                    {"positionY", stop["at"][1]},
                    {"passState", static_cast<int>(place < passed    ? Passed
                                                   : place == passed ? Current
                                                                     : Ahead)}});
  }
  player.say("GC_EXPEDITION_MAP_PANEL", {{"remainFreeResetCount", freeResets(player)},
                                         {"remainGoldResetCount", paidResets(player)},
                                         {"resetCost", tableOf(player)["resetGold"]},
                                         {"expeditionBarInfo", bars},
                                         {"desc", tableOf(player)["help"]}});
}

void tellFights(Visitor& player) {
  player.say("GC_EXPEDITION_CHALLGE_INFO_PANEL", {{"remainChallengeCount", march(player)["fights"]},
                                                  {"canBuyChallengeCount", purchases(player)}});
}

std::string open(Visitor& player, const Json& = {}) {
  tellMap(player);
  tellFights(player);
  return {};
}

// The stop that the player has reached, if it is the one he asks for and such a one.
const Json* reached(Visitor& player, const Json& id, const char* kind) {
  const Json& stops = tableOf(player)["stops"];
  const std::size_t passed = march(player)["passed"];
  if (passed >= stops.size() || id != passed + 1 || !stops[passed].contains(kind)) return nullptr;
  return &stops[passed];
}

std::string challenge(Visitor& player, const Json& asked) {
  const Json* stop = reached(player, asked["barId"], "enemies");
  if (!stop) return NOT_THERE;
  if (march(player)["fights"] < 1) return "[挑战次数已用完|No fights left today]";
  return fight(player,
               {{"type", BattleType::BATTLE_TYPE_EXPEDITION},
                {"title", (*stop)["title"]},
                {"enemies", (*stop)["enemies"]},
                {"level", (*stop)["level"]},
                {"worth", 150},
                {"brings", (*stop)["brings"]},
                {"of", asked["barId"]}},
               "expedition");
}

void fought(Visitor& player, bool isWon, const Json& of) {
  Json& own = march(player);
  own["fights"] = std::max(0, own["fights"].get<int>() - 1);
  if (isWon && reached(player, of, "enemies")) {
    own["passed"] = of;
    tellMap(player);  // who has left the battle may wait before it
  }
  tellFights(player);
}

std::string showChest(Visitor& player, const Json& asked) {
  const Json* stop = reached(player, asked["barId"], "chest");
  if (!stop) return NOT_THERE;
  player.say("GC_CHESTS_PANEL",
             {{"barId", asked["barId"]}, {"bonuses", rewardsOf(player.realm, (*stop)["chest"])}});
  return {};
}

std::string emptyChest(Visitor& player, const Json& asked) {
  const Json* stop = reached(player, asked["barId"], "chest");
  if (!stop) return NOT_THERE;
  march(player)["passed"] = asked["barId"];
  player.gain(rewardsOf(player.realm, (*stop)["chest"]));
  tellMap(player);
  return {};
}

std::string startOver(Visitor& player) {
  Json& own = march(player);
  own.update({{"passed", 0}, {"resets", own["resets"].get<int>() + 1}});
  return open(player);
}

std::string resetFree(Visitor& player, const Json&) {
  return freeResets(player) > 0 ? startOver(player) : "[免费重置已用完|No free reset left]";
}

std::string resetForGold(Visitor& player, const Json&) {
  const bool isLeft = freeResets(player) + paidResets(player) > 0;
  return isLeft ? startOver(player) : "[今日重置已用完|No more resets today]";
}

// A new start brings no new fights, so the question tells how many there are for it.
Price priceOfReset(Visitor& player, const Json&) {
  const int gold = freeResets(player) > 0 ? 0 : tableOf(player)["resetGold"].get<int>();
  const std::string fights = march(player)["fights"].dump(), cost = std::to_string(gold);
  return {.amount = gold,
          .extraInfo = {{"desc", "[今日剩余挑战" + fights + "次。花费" + cost +
                                     "金币，重新开始远征？|Fights left today: " + fights +
                                     ". Start the expedition over for " + cost + " gold?]"}}};
}

std::string buyFight(Visitor& player, const Json&) {
  if (march(player)["fights"] > 0) return "[您还有挑战次数|You have fights left]";
  if (purchases(player) < 1) return "[今日购买次数已用完|No more purchases today]";
  Json& own = march(player);
  own.update({{"fights", own["fights"].get<int>() + 1}, {"bought", own["bought"].get<int>() + 1}});
  tellFights(player);
  return {};
}

Price priceOfFight(Visitor& player, const Json&) { return {tableOf(player)["fightGold"]}; }

void renew(Visitor& player, const std::string&, const Json&) {
  march(player).update({{"fights", tableOf(player)["fights"]}, {"bought", 0}, {"resets", 0}});
}

const Requests REQUESTS{{"CG_EXPEDITION_PANEL", open},
                        {"CG_CHALLENGE", challenge},
                        {"CG_OPEN_CHESTS", showChest},
                        {"CG_DRAW_CHESTS_BONUS", emptyChest},
                        {"CG_RESET_EXPEDITION", resetFree}};
const DailyAnswers DAILY_ANSWERS{"CG_EXPEDITION_PANEL"};
const PaidActions PAID{{ConsumeType::EXPEDITION_CHALLEGE, {priceOfFight, buyFight}},
                       {ConsumeType::EXPEDITION_RESET, {priceOfReset, resetForGold}}};
const BattleEnds ENDS{{"expedition", fought}};
const Deeds DEEDS{{"new day", renew},
                  {"show expedition", [](Visitor& player, const std::string&, const Json&) {
                     march(player).update({{"passed", 5}, {"fights", 0}});
                   }}};

}  // namespace
