// Weapon souls: woken by the weapons' stars, fed with refined steel, and given to a hero each.
#include <algorithm>

#include "../Realm.h"
#include "Gear.h"
#include "Reserves.h"
#include "Roster.h"
#include "Weapons.h"
#include "game/constant/CapitalType.h"

namespace {

constexpr int TOP_LEVEL = 10, EXP_FOR_LEVEL = 20, EXP = 10, STEEL = 5;
const std::string ASLEEP = "[器灵尚未唤醒|This soul is still asleep]";

const Json& table(const Visitor& player) { return player.realm.script.table("souls"); }

int starsFor(const Json& form) { return form.value("stars", 0); }

Json effect(const Json& form, int level) {
  const std::string value = std::to_string(form["level"].get<int>() * level);
  return "[+" + value + "| +" + value + "]";
}

Json openInfo(Visitor& player, const std::string& id) {
  const Json& form = table(player)[id];
  const Json soul = player.role()["souls"].value(id, Json::object());
  const int level = soul.value("level", 1);
  const Json* hero = player.hero("heroID", soul.value("hero", 0));
  return {{"equipSoulId", std::stoi(id)},
          {"equipSoulIcon", std::stoi(id)},
          {"equipSoulname", form["name"]},
          {"equipSoulLvl", level},
          {"heroName", hero ? (*hero)["name"] : ""},
          {"heroTemplateId", hero ? (*hero)["heroID"] : Json(0)},
          {"heroIcon", hero ? (*hero)["headIconID"] : Json(0)},
          {"equipSoulEffectName", form["effect"]},
          {"equipSoulDesc", effect(form, level)},
          {"nextEquipSoulDesc", effect(form, std::min(level + 1, TOP_LEVEL))},
          {"needPurifySteel", STEEL},
          {"curExp", soul.value("exp", 0)},
          {"updateNeedExp", EXP_FOR_LEVEL * level}};
}

std::string tellAll(Visitor& player, const Json&) {
  Json open = Json::array(), locked = Json::array();
  const int stars = countStars(player);
  for (const auto& [id, form] : table(player).items()) {
    if (starsFor(form) <= stars) {
      open.push_back(openInfo(player, id));
      continue;
    }
    locked.push_back({{"equipSoulId", std::stoi(id)},
                      {"equipSoulDesc", form["name"]},
                      {"equipSoulIcon", std::stoi(id)},
                      {"needStarNum", starsFor(form)}});
  }
  player.say(
      "GC_ALL_EQUIP_SOUL",
      {{"openSouls", open}, {"lockedSouls", locked}, {"extraInfo", {{"allStarNum", stars}}}});
  return {};
}

void serve(Visitor& player, const std::string&, const Json&) {
  for (Json& hero : player.role()["heroes"]) {
    Json given = Json::object();
    for (const auto& [id, soul] : player.role()["souls"].items()) {
      const Json& form = table(player).at(id);
      const char* raised = raisedBy(form["raises"]);
      if (!raised || soul.value("hero", Json()) != hero["heroID"]) continue;
      given[raised] = given.value(raised, 0) + form["level"].get<int>() * soul.value("level", 1);
    }
    strengthen(player, hero, "souls", given);
  }
}

// Null while it sleeps.
Json* find(Visitor& player, const Json& id) {
  const auto form = table(player).find(id.dump());
  if (form == table(player).end() || starsFor(*form) > countStars(player)) return nullptr;
  Json& soul = player.role()["souls"][id.dump()];
  if (soul.is_null()) soul = Json::object();
  return &soul;
}

void tell(Visitor& player, const Json& id) {
  serve(player, "", {});
  player.say("GC_UPDATE_EQUIP_SOUL", {{"soul", openInfo(player, id.dump())}});
}

std::string feed(Visitor& player, const Json& asked) {
  Json* soul = find(player, asked["equipSoulId"]);
  if (!soul) return ASLEEP;
  int level = soul->value("level", 1);
  if (level >= TOP_LEVEL) return "[已至最高级|Already at the top level]";
  const std::string lacking = player.pay({STEEL, CapitalType::TYPE_PURIFY_STEEL});
  if (!lacking.empty()) return lacking;
  const int luck = player.realm.draw(10), multiple = luck < 7 ? 1 : luck < 9 ? 2 : 5;
  int exp = soul->value("exp", 0) + EXP * multiple;
  for (; level < TOP_LEVEL && exp >= EXP_FOR_LEVEL * level; ++level) exp -= EXP_FOR_LEVEL * level;
  soul->update({{"level", level}, {"exp", level < TOP_LEVEL ? exp : 0}});
  player.say("GC_EQUIP_SOUL_ADDEXP", {{"exp", EXP * multiple},
                                      {"multiple", multiple},
                                      {"color", multiple > 1 ? 0xffcc00 : 0x00ff00}});
  tell(player, asked["equipSoulId"]);
  return {};
}

std::string give(Visitor& player, const Json& asked) {
  Json* soul = find(player, asked["equipSoulId"]);
  if (!soul) return ASLEEP;
  if (!player.hero("heroID", asked["heroTempleId"])) return "[没有这名武将|You have no such hero]";
  (*soul)["hero"] = asked["heroTempleId"];
  tell(player, asked["equipSoulId"]);
  return {};
}

std::string exchange(Visitor& player, Json& one, Json& other) {
  for (Json& soul : player.role()["souls"]) {
    const Json bearer = soul.value("hero", Json());
    if (bearer == one["heroID"]) soul["hero"] = other["heroID"];
    if (bearer == other["heroID"]) soul["hero"] = one["heroID"];
  }
  serve(player, "", {});
  return {};
}

const Exchanges EXCHANGES{{Exchanges::SOULS, exchange}};
const Requests REQUESTS{{"CG_EQUIP_SOUL_PANEL", tellAll},
                        {"CG_EQUIP_SOUL_ADD_EXP", feed},
                        {"CG_MOVE_EQUIP_SOUL", give}};
const Deeds DEEDS{{"login", serve}};

}  // namespace
