// Somebody calls for help in the chat. Whoever follows the link in his line joins the battle, until
// it is over.
#include "Battle.h"
#include "game/constant/BattleType.h"

namespace {

constexpr int TYPE = BattleType::BATTLE_TYPE_COUNTRY;

Json& lastCall(Visitor& player) { return player.role()["call"]; }

void call(Visitor& player, const std::string&, const Json&) {
  const int id = player.role()["battles"]["last"].get<int>() + 1;
  lastCall(player) = id;
  const std::string link = "event:battle%7C" + std::to_string(TYPE) + "%7C" + std::to_string(id);
  player.say("GC_SYSTEM_MESSAGE",
             {{"content", "<a href=\"" + link +
                              "\"><u>[驰援洛阳|To Luoyang's aid]</u></a>"
                              "[：敌军已兵临城下！|: the enemy is at the gates!]"},
              {"showType", 2}});
}

std::string join(Visitor& player, const Json& asked) {
  if (lastCall(player) != asked["battleId"]) return "[战斗已结束|The battle is over]";
  return fight(player, {{"type", TYPE}}, "call");
}

const Deeds DEEDS{{"show chat-links", call}};
const Requests REQUESTS{{"CG_JOIN_BATTLE", join}};
const BattleEnds ENDS{
    {"call", [](Visitor& player, bool, const Json&) { lastCall(player) = nullptr; }}};

}  // namespace
