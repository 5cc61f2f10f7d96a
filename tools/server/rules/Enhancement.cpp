// Enhancement: for hero spirit a hero's extra values are rolled anew, and kept or dropped.
#include <algorithm>

#include "../Realm.h"
#include "Roster.h"
#include "game/constant/CapitalType.h"

namespace {

constexpr int VALUES = 3;
constexpr const char *EXTRAS[VALUES] = {"extraAtk", "extraDef", "extraHp"},
                     *RAISED[VALUES] = {"atk", "defence", "hpMax"};
constexpr int COEFFICIENTS[VALUES] = {10, 8, 50}, ADDITIONS[VALUES] = {100, 80, 500};
constexpr int PRICES[] = {10, 20, 50}, LEAST_QUALITY = 5;
const std::string NO_HERO = "[没有这名武将|You have no such hero]";

int capOf(const Json& hero, int value) {
  return COEFFICIENTS[value] * hero["level"].get<int>() + ADDITIONS[value];
}

// The dearer, the more it rises, and the less it may fall. Who has nothing yet always gains.
int roll(Visitor& player, int cap, int former, int way) {
  const int widest = cap / 10;
  const int least = former == 0 ? widest / 4 : way == 3 ? 0 : -widest / (way + 1);
  const int change = least + player.realm.draw(widest * way / 2 - least + 1);
  return std::clamp(former + change, 0, cap);
}

std::string tellPanel(Visitor& player, const Json&) {
  player.say("GC_HERO_ENHANCE_PANEL",
             {{"cost", PRICES}, {"coeff", COEFFICIENTS}, {"addon", ADDITIONS}});
  return {};
}

std::string enhance(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroUUID", asked["heroUUDID"]);
  const int way = asked["enhanceType"];
  if (!hero || way < 1 || way > 3 || (*hero)["quality"] < LEAST_QUALITY) return NO_HERO;
  const std::string lacking = player.pay({PRICES[way - 1], CapitalType::TYPE_HERO_SPIRIT});
  if (!lacking.empty()) return lacking;
  (*hero)["spentSpirit"] = hero->value("spentSpirit", 0) + PRICES[way - 1];
  Json rolled = Json::array();
  for (int i = 0; i < VALUES; ++i)
    rolled.push_back(roll(player, capOf(*hero, i), hero->value(EXTRAS[i], 0), way));
  (*hero)["rolled"] = rolled;
  player.say("GC_HERO_ENHANCE_PROP", {{"heroUUDID", asked["heroUUDID"]}, {"props", rolled}});
  return {};
}

void setExtras(Visitor& player, Json& hero, const Json& extras) {
  Json told = Json::object(), given = Json::object();
  for (int i = 0; i < VALUES; ++i) told[EXTRAS[i]] = given[RAISED[i]] = extras[i];
  player.setHero(hero, told);
  strengthen(player, hero, "enhancement", given);
}

std::string keep(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroUUID", asked["heroUUDID"]);
  if (!hero) return NO_HERO;
  const bool hasRolled = hero->contains("rolled");
  if (hasRolled) {
    const Json rolled = (*hero)["rolled"];
    hero->erase("rolled");
    setExtras(player, *hero, rolled);
    player.report("enhancement decided");
  }
  player.say("GC_HERO_ENHANCE_RESULT",
             {{"heroUUDID", asked["heroUUDID"]}, {"succes", hasRolled ? 1 : 0}});
  return {};
}

std::string drop(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroUUID", asked["heroUUDID"]);
  if (hero && hero->erase("rolled") > 0) player.report("enhancement decided");
  return {};
}

int refundOf(const Json& hero) { return hero.value("spentSpirit", 0) / 2; }

std::string tellRefund(Visitor& player, const Json& asked) {
  const Json* hero = player.hero("heroUUID", asked["heroUUDID"]);
  if (!hero) return NO_HERO;
  player.say("GC_CLEAN_EXTRA_PROP",
             {{"heroUUDID", asked["heroUUDID"]}, {"heroSpirit", refundOf(*hero)}});
  return {};
}

std::string clear(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroUUID", asked["heroUUDID"]);
  if (!hero) return NO_HERO;
  player.gain(CapitalType::TYPE_HERO_SPIRIT, refundOf(*hero));
  hero->erase("spentSpirit");
  hero->erase("rolled");
  setExtras(player, *hero, {0, 0, 0});
  return {};
}

const Requests REQUESTS{
    {"CG_HERO_ENHANCE_PANEL", tellPanel}, {"CG_START_HERO_ENHANCE", enhance},
    {"CG_HERO_ENHANCE_CONFIRM", keep},    {"CG_HERO_ENHANCE_CANCEL", drop},
    {"CG_CLEAN_EXTRA_PROP", tellRefund},  {"CG_CLEAN_EXTRA_PROP_CONFIRM", clear}};

}  // namespace
