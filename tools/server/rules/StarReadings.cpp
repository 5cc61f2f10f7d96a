// Readings of the stars: one of seven is drawn, may be changed, and is picked up for star luck.
#include "../Realm.h"
#include "Days.h"
#include "Items.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int A_DAY = 5, GOLD = 20, GOLD_TO_CHANGE = 10, DIAL = 5026, NONE = -1, STARS = 7,
              GOLDEN = 4;  // the least star that gold brings
enum Kind { Plain, Drawn, Changed, Collected };

Json& stateOf(Visitor& player) { return player.role()["reading"]; }
int worth(int star) { return 8 * star; }

std::string tell(Visitor& player, Kind kind) {
  Json stars = Json::array();
  for (const Json& name : player.realm.script.table("stars")["dipper"]) {
    const int id = static_cast<int>(stars.size()) + 1;
    stars.push_back({{"id", id}, {"name", name}, {"star", worth(id)}});
  }
  const Json& state = stateOf(player);
  player.say("GC_GUESS_STAR_PANEL", {{"starLvls", stars},
                                     {"curStarIndex", state["star"]},
                                     {"goldGuess", GOLD},
                                     {"todayGuessTimes", state["today"]},
                                     {"canGuessTimes", A_DAY},
                                     {"freeChangeGuessNum", state["changes"]},
                                     {"changeGuessItemNum", countGoods(player, DIAL)},
                                     {"changeGuessGoldCost", GOLD_TO_CHANGE},
                                     {"openType", static_cast<int>(kind)},
                                     {"isOpenGoldGuess", 1}});
  return {};
}

Price priceOf(Visitor&, const Json& parameters) {
  return {!parameters.empty() && parameters[0] == 1 ? GOLD : 0};
}

std::string draw(Visitor& player, const Json& parameters) {
  Json& state = stateOf(player);
  if (state["star"] != NONE) return "[请先收取星运|Collect your star first]";
  if (state["today"] >= A_DAY) return "[今日占星已毕|No more readings today]";
  const int least = priceOf(player, parameters).amount > 0 ? GOLDEN : 1;
  state["star"] = least + player.realm.draw(STARS + 1 - least);
  state["today"] = state["today"].get<int>() + 1;
  return tell(player, Drawn);
}

std::string whyNotChanged(Visitor& player) {
  const Json& star = stateOf(player)["star"];
  if (star == NONE) return "[请先占星|Read the stars first]";
  return star == STARS ? "[已是最佳星象|There is no better star]" : "";
}

std::string change(Visitor& player) {
  Json& star = stateOf(player)["star"];
  const int other = 1 + player.realm.draw(STARS - 1);  // any but the present one
  star = other < star ? other : other + 1;
  return tell(player, Changed);
}

std::string changeFree(Visitor& player, const Json& asked) {
  if (const std::string refusal = whyNotChanged(player); !refusal.empty()) return refusal;
  Json& changes = stateOf(player)["changes"];
  if (asked["changeType"] == 0 && changes > 0) {
    changes = changes.get<int>() - 1;
  } else if (asked["changeType"] != 1 || !payGoods(player, DIAL)) {
    return "[没有改卦次数|No changes left]";
  }
  return change(player);
}

Price priceOfChange(Visitor& player, const Json&) {
  return {stateOf(player)["changes"] > 0 ? 0 : GOLD_TO_CHANGE};
}

std::string changePaid(Visitor& player, const Json&) {
  if (const std::string refusal = whyNotChanged(player); !refusal.empty()) return refusal;
  Json& changes = stateOf(player)["changes"];
  changes = std::max(0, changes.get<int>() - 1);
  return change(player);
}

std::string collect(Visitor& player, const Json&) {
  const int star = std::exchange(stateOf(player)["star"], NONE);
  if (star == NONE) return "[没有星运可收|Nothing to collect]";
  player.gain(CapitalType::TYPE_XINGYUN, worth(star));
  return tell(player, Collected);
}

const Requests REQUESTS{
    {"CG_GET_GUESS_STAR_PANEL", [](Visitor& player, const Json&) { return tell(player, Plain); }},
    {"CG_CHANGE_STAR_INDEX", changeFree},
    {"CG_GET_STAR", collect}};
const DailyAnswers DAILY_ANSWERS{"CG_GET_GUESS_STAR_PANEL"};
const PaidActions PAID{{ConsumeType::MONEY_ZHANXING, {priceOf, draw}},
                       {ConsumeType::MONEY_GAIGUA, {priceOfChange, changePaid}}};
const Deeds DEEDS{{"new day", [](Visitor& player, const std::string&, const Json&) {
                     stateOf(player).update({{"today", 0}, {"changes", 1}});
                   }}};

}  // namespace
