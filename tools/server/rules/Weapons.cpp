// Weapons: forged from blueprints, then raised step by step and star by star.
#include "Weapons.h"

#include <algorithm>

#include "../Realm.h"
#include "Campaign.h"
#include "Gear.h"
#include "Items.h"
#include "Roster.h"
#include "game/constant/CapitalType.h"

namespace {

using namespace CapitalType;

constexpr int STEPS = 10, TOP_STAR = 6, STEEL_FOR_STAR = 200, PURE_STEEL_FOR_STAR = 5;
const std::string LOCKED = "[兵器尚未解锁|This weapon is still locked]";

const Json& formOf(const Visitor& player, const Json& id) {
  return player.realm.script.table("weapons").at(id.dump());
}

const Json* gemIn(Visitor& player, const Json& weapon) {
  for (const Json& item : player.role()["items"]) {
    if (item["uuid"] == weapon.value("gem", Json())) return &item;
  }
  return nullptr;
}

int valueOf(const Json& gem) {
  return std::stoi(gem["baseAttrs"][0]["mainValue"].get<std::string>());
}

// The campaign's stages are counted through all chapters.
Json nameOfStage(const Visitor& player, int stage) {
  for (const Json& chapter : player.realm.script.table("campaign")["chapters"]) {
    const int place = stage - chapter["from"].get<int>();
    if (place >= 0 && place < static_cast<int>(chapter["stages"].size()))
      return chapter["stages"][place]["name"];
  }
  return "";
}

bool isUnlocked(Visitor& player, const Json& form) {
  if (!form.contains("after")) return true;
  static const Json::json_pointer WON("/campaign/won");
  return player.role().value(WON, Json::object()).contains(form["after"].dump());
}

int costOfStep(const Json& form, int level) {
  return form["steel"].get<int>() * (4 + level * level) / 5;
}

// Whoever opens the window sees the gem and the stars on the weapon.
Json extrasOf(Visitor& player, const Json& form, const Json& weapon) {
  const int stars = weapon.value("stars", 0), star = form["star"];
  Json extras = {{"starNum", stars},
                 {"effectPropertyValues", star * stars},
                 {"nextEffectPropertyValues", star * std::min(stars + 1, TOP_STAR)},
                 {"updatePurifySteelCost", PURE_STEEL_FOR_STAR * (stars + 1)},
                 {"updateSteelCost", STEEL_FOR_STAR * (stars + 1)}};
  const Json* gem = gemIn(player, weapon);
  if (!gem) return extras;
  extras.update({{"iconId", (*gem)["icon"]},
                 {"gemAddition", valueOf(*gem)},
                 {"gemRaises", (*gem)["baseAttrs"][0]["key"]}});
  if ((*gem)["extraInfo"].contains("refineLevel")) {
    for (const char* mark : {"showStar", "refineLevel"}) extras[mark] = (*gem)["extraInfo"][mark];
  }
  return extras;
}

Json infoOf(Visitor& player, const std::string& id) {
  const Json& form = player.realm.script.table("weapons")[id];
  const Json weapon = player.role()["weapons"].value(id, Json::object());
  const int level = weapon.value("level", 0), each = form["level"];
  return {{"weaponID", std::stoi(id)},
          {"name", form["name"]},
          {"level", level},
          {"icon", std::stoi(id)},
          {"unlocked", isUnlocked(player, form) ? 1 : 0},
          {"unlockRaidName", nameOfStage(player, form.value("after", 0))},
          {"effectPropertyType", form["raises"]},
          {"effectPropertyValue", each * level},
          {"nextLevelPropertyValue", each * (level + 1)},
          {"blueprintItemID", form["blueprint"]},
          {"blueprintItemGoldCost", form["gold"]},
          {"blueprintCount", form["needs"]},
          {"blueprintDropRaidID", nextStageTo(player, form["drops"])},
          {"blueprintDropRaidName", nameOfStage(player, form["drops"])},
          {"makeSilverCost", form["silver"]},
          {"makeSteelCost", form["wood"]},
          {"moldStep", weapon.value("steps", 0)},
          {"moldCost", costOfStep(form, level)},
          {"extraInfo", extrasOf(player, form, weapon)}};
}

void arm(Visitor& player, const std::string&, const Json&) {
  Json given = Json::object();
  const auto add = [&](int attribute, int value) {
    const char* raised = raisedBy(attribute);
    if (raised) given[raised] = given.value(raised, 0) + value;
  };
  for (const auto& [id, weapon] : player.role()["weapons"].items()) {
    if (weapon.value("level", 0) == 0) continue;
    const Json& form = player.realm.script.table("weapons").at(id);
    add(form["raises"], form["level"].get<int>() * weapon["level"].get<int>() +
                            form["star"].get<int>() * weapon.value("stars", 0));
    if (const Json* gem = gemIn(player, weapon)) add((*gem)["baseAttrs"][0]["key"], valueOf(*gem));
  }
  for (Json& hero : player.role()["heroes"]) strengthen(player, hero, "weapons", given);
}

std::string tellAll(Visitor& player, const Json&) {
  Json list = Json::array();
  for (const auto& [id, form] : player.realm.script.table("weapons").items())
    list.push_back(infoOf(player, id));
  player.say("GC_WEAPON_LIST", {{"weapons", list}, {"extraInfo", {{"canInlay", true}}}});
  return {};
}

std::string buyBlueprint(Visitor& player, const Json& asked) {
  if (!weaponAt(player, asked["weaponID"])) return LOCKED;
  const Json& form = formOf(player, asked["weaponID"]);
  if (!hasRoom(player, form["blueprint"])) return "[背包已满|Your bag is full]";
  if (const std::string lacking = player.pay({form["gold"]}); !lacking.empty()) return lacking;
  gainGoods(player, form["blueprint"]);
  return {};
}

void rise(Visitor& player, Json& weapon) {
  weapon["level"] = weapon.value("level", 0) + 1;
  player.report("weapon level", {{"level", weapon["level"]}});
}

std::string forge(Visitor& player, const Json& asked) {
  Json* weapon = weaponAt(player, asked["weaponID"]);
  if (!weapon) return LOCKED;
  if (weapon->value("level", 0) > 0) return "[这件兵器已经锻造|This weapon is forged already]";
  const Json& form = formOf(player, asked["weaponID"]);
  if (countGoods(player, form["blueprint"]) < form["needs"])
    return "[图纸不足|Not enough blueprints]";
  const std::string lacking =
      player.pay(std::vector<Price>{{form["silver"], TYPE_SILVER}, {form["wood"], TYPE_WOOD}});
  if (!lacking.empty()) return lacking;
  payGoods(player, form["blueprint"], form["needs"]);
  rise(player, *weapon);
  tellWeapon(player, asked["weaponID"]);
  return {};
}

// Seven blows of ten are worth one step.
int drawMultiple(Visitor& player) {
  const int luck = player.realm.draw(20);
  return luck < 14 ? 1 : luck < 18 ? 2 : luck < 19 ? 4 : 10;
}

std::string strike(Visitor& player, const Json& asked) {
  Json* weapon = weaponAt(player, asked["weaponID"]);
  if (!weapon || weapon->value("level", 0) == 0) return LOCKED;
  const int cost = costOfStep(formOf(player, asked["weaponID"]), (*weapon)["level"]);
  if (const std::string lacking = player.pay({cost, TYPE_STEEL}); !lacking.empty()) return lacking;
  const int multiple = drawMultiple(player), steps = weapon->value("steps", 0) + multiple;
  (*weapon)["steps"] = steps % STEPS;
  if (steps >= STEPS) rise(player, *weapon);
  tellWeapon(player, asked["weaponID"], multiple);
  return {};
}

std::string addStar(Visitor& player, const Json& asked) {
  Json* weapon = weaponAt(player, asked["weaponID"]);
  if (!weapon || weapon->value("level", 0) == 0) return LOCKED;
  const int stars = weapon->value("stars", 0);
  if (stars >= TOP_STAR) return "[已至最高阶|This is the top grade]";
  const std::string lacking =
      player.pay(std::vector<Price>{{STEEL_FOR_STAR * (stars + 1), TYPE_STEEL},
                                    {PURE_STEEL_FOR_STAR * (stars + 1), TYPE_PURIFY_STEEL}});
  if (!lacking.empty()) return lacking;
  (*weapon)["stars"] = stars + 1;
  tellWeapon(player, asked["weaponID"]);
  return {};
}

// Every other victory there brings a blueprint.
void dropBlueprint(Visitor& player, const std::string&, const Json& won) {
  for (const auto& [id, form] : player.realm.script.table("weapons").items()) {
    const bool drops = form.contains("drops") && won.value("stage", Json()) == form["drops"];
    if (!drops || player.realm.draw(2) == 0) continue;
    gainGoods(player, form["blueprint"]);
    const std::string name = form["name"];
    player.bubble("[获得图纸：|New blueprint: ]" + name);
  }
}

const Requests REQUESTS{{"CG_REQUEST_WEAPON_LIST", tellAll},
                        {"CG_BUY_WEAPON_BLUEPRINT", buyBlueprint},
                        {"CG_START_MAKE_WEAPON", forge},
                        {"CG_START_MOLD", strike},
                        {"CG_WEAPON_INTENSIFY_UPDATE", addStar}};
const Deeds DEEDS{{"login", arm}, {"hero gained", arm}, {"stage won", dropBlueprint}};

}  // namespace

Json* weaponAt(Visitor& player, const Json& id) {
  const Json& forms = player.realm.script.table("weapons");
  const auto form = forms.find(id.dump());
  if (form == forms.end() || !isUnlocked(player, *form)) return nullptr;
  Json& weapon = player.role()["weapons"][id.dump()];
  if (weapon.is_null()) weapon = Json::object();
  return &weapon;
}

void tellWeapon(Visitor& player, const Json& id, int multiple) {
  arm(player, "", {});
  player.say("GC_WEAPON_INFO_UPDATE",
             {{"weapon", infoOf(player, id.dump())}, {"multiple", multiple}});
}

int countStars(Visitor& player) {
  int stars = 0;
  for (const Json& weapon : player.role()["weapons"]) stars += weapon.value("stars", 0);
  return stars;
}
