// Heroes: their troops, their places in the two rows, and their going.
#include "Heroes.h"

#include <algorithm>

#include "game/constant/BattleType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int IDLE = 4, RECRUITING = 8, IN_LEGION = 16, CAPTIVE = 32;
constexpr const char* TROOP_TOKENS = "418";
const std::string NO_HERO = "[没有这名武将|No such hero]";

std::string dismiss(Visitor& player, const Json& asked) {
  const Json* hero = player.hero("heroID", asked["heroID"]);
  if (!hero) return NO_HERO;
  Json& heroes = player.role()["heroes"];
  heroes.erase(heroes.begin() + (hero - &heroes[0]));
  player.say("GC_HERO_DELETE", {{"heroID", asked["heroID"]}});
  return {};
}

std::string fillAtOnce(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroUUID", asked["heroUUDID"]);
  if (!hero) return NO_HERO;
  const int tokens = player.number(TROOP_TOKENS);
  if (tokens < 1) {
    player.say("GC_SPEED_RECRUIT", {{"gold", 5}, {"heroUUDID", asked["heroUUDID"]}});
    return {};
  }
  player.setNumbers({{TROOP_TOKENS, tokens - 1}});
  fillRanks(player, *hero);
  return {};
}

std::string startFilling(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroUUID", asked["heroUUDID"]);
  if (!hero) return NO_HERO;
  player.setHero(*hero, {{"heroState", RECRUITING}});
  player.timers().start("recruit", 30s, asked["heroUUDID"]);
  return {};
}

void endFilling(Visitor& player, const Json& id) {
  Json* hero = player.hero("heroUUID", id);
  if (hero && (*hero)["heroState"] == RECRUITING) fillRanks(player, *hero);
}

std::string stopFilling(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroUUID", asked["heroUUDID"]);
  if (!hero) return NO_HERO;
  player.setHero(*hero, {{"heroState", IDLE}});
  return {};
}

bool isBusy(const Json& hero) {
  constexpr int BUSY = BattleType::SOLDIER_STATE_MOVE | BattleType::SOLDIER_STATE_BATTLE |
                       BattleType::SOLDIER_STATE_BLOC | BattleType::SOLDIER_STATE_SLAVE;
  constexpr int BY_ITSELF = BattleType::SOLDIER_STATE_AUTO_ATK | BattleType::SOLDIER_STATE_AUTO_DEF;
  const Json cross = hero.value("cross", Json::object());
  return (hero["heroState"].get<int>() & (BUSY | BY_ITSELF)) != 0 ||
         (cross.value("heroState", 0) & BY_ITSELF) != 0;
}

std::string swap(Visitor& player, const Json& asked) {
  Json* active = player.hero("heroID", asked["heroIDInBattle"]);
  Json* waiting = player.hero("heroID", asked["heroIDInWait"]);
  if (!active || !waiting || (*active)["isWaiting"] == 1 || (*waiting)["isWaiting"] != 1) {
    return NO_HERO;
  }
  if (isBusy(*active)) return "[该武将正忙，无法换下|That hero is busy]";
  player.setHero(*active, {{"isWaiting", 1}});
  player.setHero(*waiting, {{"isWaiting", 0}});
  return {};
}

std::string wake(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroID", asked["heroID"]);
  if (!hero) return NO_HERO;
  const Json& heroes = player.role()["heroes"];
  const auto active = std::count_if(heroes.begin(), heroes.end(),
                                    [](const Json& each) { return each["isWaiting"] == 0; });
  if (active >= player.number("424")) return "[出战武将已满|No free place for an active hero]";
  player.setHero(*hero, {{"isWaiting", 0}});
  return {};
}

// Ends a captivity or the service in a legion.
std::string comeHome(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroUUID", asked["heroId"]);
  if (!hero || !((*hero)["heroState"].get<int>() & (IN_LEGION | CAPTIVE))) return NO_HERO;
  player.setHero(*hero, {{"heroState", IDLE}});
  return {};
}

std::string fillPaid(Visitor& player, const Json& parameters) {
  Json* hero = parameters.empty() ? nullptr : player.hero("heroID", parameters[0]);
  if (!hero) return NO_HERO;
  fillRanks(player, *hero);
  return {};
}

const Requests REQUESTS{{"CG_FIRE_HERO", dismiss},          {"CG_SPEED_RECRUIT", fillAtOnce},
                        {"CG_START_RECRUIT", startFilling}, {"CG_STOP_RECRUIT", stopFilling},
                        {"CG_SWAP_HEROS_STATE", swap},      {"CG_WAKE_HERO", wake},
                        {"CG_SLAVE_ESCAPE", comeHome}};
const RoleEnds ENDS{{"recruit", endFilling}};
const PaidActions PAID{{ConsumeType::RECRUIT_CD, {5, fillPaid}}};

}  // namespace

void fillRanks(Visitor& player, Json& hero) {
  player.setHero(hero, {{"hp", hero["hpMax"]}, {"heroState", IDLE}});
}
