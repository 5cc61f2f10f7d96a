// Three enemy leaders, whom a player may strike once he is enraged enough.
#include "Rage.h"

#include <algorithm>

#include "Activities.h"
#include "Effects.h"
#include "Roster.h"
#include "Waits.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr const char* RAGE = "rage";
constexpr int WHOLE = 100, TOP_LEVEL = 3;
constexpr int LEVEL_PRICE = 20, SKIP_PRICE = 5, BATTLE = 20;
constexpr int MATERIAL = 1, EXPERIENCE = 3;
constexpr int LOCKED = 1, OPEN = 2, BEATEN = 3;
constexpr int CLAIMABLE = 2, CLAIMED = 3, IN_FORCE = 4;
const struct {
  int hero, level, strikes, kind, amount;
} TARGETS[] = {{38, 1, 3, MATERIAL, 20000}, {35, 2, 4, MATERIAL, 50000}, {36, 3, 5, EXPERIENCE, 0}};

Json& rageOf(Visitor& player) {
  Json& rage = player.role()["rage"];
  if (rage.is_null()) {
    rage = {{"anger", 40}, {"level", 1}, {"strikes", {0, 0, 0}}, {"claimed", {0, 0, 0}}};
  }
  return rage;
}

Json targetOf(Visitor& player, std::size_t index) {
  const auto& target = TARGETS[index];
  const Json& rage = rageOf(player);
  const Json hero = heroOf(player.realm, target.hero);
  const int strikes = rage["strikes"][index],
            bonus = percentsOf(player.realm, {{RAGE, {1}}})["experience"];
  const bool isBeaten = strikes >= target.strikes, isClaimed = rage["claimed"][index] == 1;
  return {{"chopType", isBeaten                        ? BEATEN
                       : rage["level"] >= target.level ? OPEN
                                                       : LOCKED},
          {"npcId", index + 1},
          {"iconId", isBeaten ? Json("1") : Json(hero["modelID"].dump())},
          {"npcName", hero["name"]},
          {"rewardType", target.kind},
          {"rewardState", !isClaimed                  ? CLAIMABLE
                          : target.kind == EXPERIENCE ? IN_FORCE
                                                      : CLAIMED},
          {"rewardValue", target.kind == EXPERIENCE ? bonus : target.amount},
          {"chopLevel", target.level},
          {"totalChopCount", target.strikes},
          {"curChopCount", strikes}};
}

void tellRage(Visitor& player) {
  const Json& rage = rageOf(player);
  Json targets = Json::array();
  for (std::size_t i = 0; i < std::size(TARGETS); ++i) targets.push_back(targetOf(player, i));
  player.say("GC_ANGER_CHOP_INTENTION",
             {{"intentionId", intentionOf(player.realm, "rage")},
              {"leftTime", player.realm.clock.secondsToMidnight()},
              {"totalAnger", WHOLE},
              {"curAnger", rage["anger"]},
              {"upLevelGold", LEVEL_PRICE},
              {"angerLevel", rage["level"]},
              {"challengeLeftTime", player.timers().left("strike")},
              {"challengeGold", SKIP_PRICE},
              {"chopBriefs", targets},
              {"extraInfo",
               {{"desc1",
                 "[在世界地图上作战可积攒怒气。怒气越高，可斩之将越强。|Battles on the world map "
                 "build rage. The more, the stronger the enemies you can strike.]"}}}});
}

std::optional<std::size_t> indexOf(const Json& asked) {
  const int id = asked["npcId"];
  if (id < 1 || id > static_cast<int>(std::size(TARGETS))) return {};
  return static_cast<std::size_t>(id - 1);
}

std::string strike(Visitor& player, const Json& asked) {
  const auto index = indexOf(asked);
  if (!index || targetOf(player, *index)["chopType"] != OPEN)
    return "[现在不能出手|You can't strike him now]";
  if (player.timers().left("strike") > 0) return "[尚需等待|You have to wait]";
  Json& strikes = rageOf(player)["strikes"][*index];
  strikes = strikes.get<int>() + 1;
  player.timers().start("strike", 60s);
  tellRage(player);
  return {};
}

std::string claim(Visitor& player, const Json& asked) {
  const auto index = indexOf(asked);
  if (!index || targetOf(player, *index)["chopType"] != BEATEN ||
      rageOf(player)["claimed"][*index] == 1)
    return NOTHING_TO_CLAIM;
  rageOf(player)["claimed"][*index] = 1;
  const auto& target = TARGETS[*index];
  if (target.kind == MATERIAL) player.gain(CapitalType::TYPE_SILVER, target.amount);
  tellRage(player);
  return {};
}

void grow(Visitor& player, int amount) {
  Json& rage = rageOf(player);
  int anger = rage["anger"].get<int>() + amount, level = rage["level"];
  for (; anger >= WHOLE && level < TOP_LEVEL; anger -= WHOLE) ++level;
  rage.update({{"anger", std::min(anger, WHOLE)}, {"level", level}});
}

void besieged(Visitor& player, const std::string&, const Json&) {
  if (isOn(player.realm, "rage")) grow(player, BATTLE);
}

void fought(Visitor& player, const std::string&, const Json& battle) {
  if (battle["type"] == BattleType::BATTLE_TYPE_FOG) besieged(player, {}, {});
}

std::string fuel(Visitor& player, const Json&) {
  const Json& rage = rageOf(player);
  if (rage["anger"] >= WHOLE) return "[怒气已满|Rage is full]";
  grow(player, WHOLE - rage["anger"].get<int>());
  tellRage(player);
  return {};
}

std::string skip(Visitor& player, const Json&) {
  const std::string refusal = endWait(player, "strike");
  tellRage(player);
  return refusal;
}

// The last one's reward lasts as long as the day.
Json bonusOf(Visitor& player) {
  const bool isWon = player.role().contains("rage") && rageOf(player)["claimed"].back() == 1;
  return isWon ? Json::array({1}) : Json::array();
}

const Effects EFFECTS{{RAGE, bonusOf}};
const Panels PANELS{{"rage", tellRage}};
const Requests REQUESTS{{"CG_CHOP_NPC", strike}, {"CG_ANGER_CHOP_DRAW_REWARD", claim}};
const PaidActions PAID{{ConsumeType::BAIZHAN_SPEEDUP_LEVEL, {LEVEL_PRICE, fuel}},
                       {ConsumeType::BAIZHAN_NEXTNPC_CD, {SKIP_PRICE, skip}}};
const Deeds DEEDS{
    {"new day",
     [](Visitor& player, const std::string&, const Json&) { player.role().erase("rage"); }},
    {"battle won", fought},
    {"battle lost", fought},
    {"city taken", besieged},
    {"city held", besieged},
    {"show chop", [](Visitor& player, const std::string&, const Json&) { tellRage(player); }}};

}  // namespace

Json rageNews(const Realm& realm) {
  return isOn(realm, "rage") ? Json({{"anger", BATTLE}}) : Json();
}
