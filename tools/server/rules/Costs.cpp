// What costs gold: the price, and what the player gets for it.
#include "../Realm.h"

namespace {

constexpr int DAILY_QUEST = 39;

using Effect = void (*)(Visitor& player, const Json& parameters);

const std::map<int, Effect> EFFECTS{
    {3,
     [](Visitor& player, const Json& parameters) {
       if (parameters.empty()) return;
       if (Json* hero = player.hero("heroID", parameters[0])) fillRanks(player, *hero);
     }},
    {15,
     [](Visitor& player, const Json&) {
       player.setNumbers({{"420", player.number("420") + 5}});
       player.say("GC_RESET_CAPACITY", {{"bagId", 1}, {"capacity", player.number("420")}});
     }},
    {DAILY_QUEST,
     [](Visitor& player, const Json& parameters) {
       if (!parameters.empty()) refreshDaily(player, parameters[0]);
     }},
    {59,
     [](Visitor& player, const Json&) {
       player.setNumbers({{"468", player.number("468") + 1}});
     }},
};

int costOf(Visitor& player, const Json& kind) {
  if (kind == DAILY_QUEST && player.role().value("freeRefreshes", 0) > 0) return 0;
  const Json& costs = player.realm.script.table("costs");
  return costs.value(kind.dump(), costs["else"].get<int>());
}

std::string tellCost(Visitor& player, const Json& asked) {
  Json answer = asked;
  answer["cost"] = costOf(player, asked["consumeType"]);
  player.say("GC_CONSUME_COST", answer);
  return {};
}

std::string pay(Visitor& player, const Json& asked) {
  const auto effect = EFFECTS.find(asked["consumeType"]);
  if (effect == EFFECTS.end()) return "[此功能尚未开放|Not open yet]";
  if (!player.payGold(costOf(player, asked["consumeType"]))) return "[金币不足|Not enough gold]";
  effect->second(player, asked["consumeParameters"]);
  return {};
}

}  // namespace

const Rules& costRules() {
  static const Rules RULES{{"CG_REQUEST_CONSUME", tellCost}, {"CG_CONFIRM_CONSUME", pay}};
  return RULES;
}
