#include "Training.h"

#include <algorithm>

#include "../Realm.h"
#include "Effects.h"
#include "Items.h"
#include "Roster.h"
#include "Waits.h"
#include "World.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/HeroType.h"

namespace {

// Wood, and what it or gold teaches, for each level of the lord.
constexpr int WOOD = 30, BY_WOOD = 150, BY_GOLD = 300;
constexpr int GOLD = 10, UNLOCKING = 50, UPGRADE = 100;
constexpr auto WAIT = 60s;
constexpr int LONGEST_WAIT = 600, TEN = 10, HIGHEST_RANK = 4, FOR_SALE = 103, GREEN = 0xa1ef3c;
constexpr const char *COOLDOWN = "training", *CITIES = "cities";
constexpr int XIANGYANG = 30;
const std::string NO_PLACE = "[没有这个训练位|No such slot]",
                  NO_HERO = "[请先安排武将训练|Put a hero there first]";

Json* placeOf(Visitor& player, const Json& id) {
  for (Json& place : player.role()["training"]) {
    if (place["id"] == id) return &place;
  }
  return nullptr;
}

Json* openPlaceOf(Visitor& player, const Json& id) {
  Json* place = placeOf(player, id);
  return place && !place->contains("closed") ? place : nullptr;
}

Json recordOf(Visitor& player, const Json& place) {
  constexpr const char* NAMES[] = {"[新兵营|Recruits' Yard]", "[校场|Parade Ground]",
                                   "[演武堂|Hall of Arms]", "[名将阁|Heroes' Pavilion]"};
  const int rank = place["rank"];
  const Json* hero = player.hero("heroID", place["hero"]);
  const std::string more = std::to_string(25 * (rank - 1));
  return {{"drillId", place["id"]},
          {"drillIcon", rank},
          {"enhance", rank == HIGHEST_RANK ? 1 : 0},
          {"heroTemplateId", place["hero"]},
          {"name", NAMES[rank - 1]},
          {"curExp", hero ? (*hero)["currentExp"] : Json(0)},
          {"maxExp", hero ? (*hero)["expMax"] : Json(0)},
          {"drillDesc", rank == 1 ? "[普通训练|Basic]" : "[经验|EXP] +" + more + "%"},
          {"heroIcon", hero ? (*hero)["headIconID"] : Json(0)},
          {"herolevel", hero ? (*hero)["level"] : Json(0)}};
}

void tellPlace(Visitor& player, const Json& place) {
  player.say("GC_UPDATE_DRILL", {{"drillUnLock", recordOf(player, place)}});
}

void tellPlaces(Visitor& player) {
  Json open = Json::array(), closed = Json::array();
  for (Json& place : player.role()["training"]) {
    const int level = place.value("level", 0);
    if (level > 0 && player.number(ROLEBASE_LEVEL) >= level)
      place = {{"id", place["id"]}, {"rank", 1}, {"hero", 0}};
    if (!place.contains("closed")) {
      open.push_back(recordOf(player, place));
      continue;
    }
    const bool isSold = place["closed"] == "gold";
    closed.push_back(
        {{"drillId", place["id"]},
         {"drillDesc", isSold ? std::to_string(UNLOCKING) + "[金币| gold]"
                              : "[主公|Opens at level ]" + std::to_string(level) + "[级开启|]"},
         {"funcId", isSold ? FOR_SALE : 0}});
  }
  player.say("GC_ALL_DRILL", {{"drillUnLocks", open}, {"drillLocks", closed}});
}

void tellPanel(Visitor& player) {
  const int level = player.number(ROLEBASE_LEVEL);
  player.say("GC_DRILL_UPDATE_PANEL",
             {{"wood", WOOD * level},
              {"woodCd", player.timers().left(COOLDOWN)},
              {"woodMaxCd", LONGEST_WAIT},
              {"woodExp", BY_WOOD * level},
              {"gold", GOLD},
              {"goldExp", BY_GOLD * level},
              {"specialCityID", XIANGYANG},
              {"specialCityName", cityName(XIANGYANG)},
              {"specialCityDesc", effectText(player.realm, CITIES, XIANGYANG)},
              {"isSpecialCityOccupying", isOwn(player, XIANGYANG)}});
}

std::string open(Visitor& player, const Json&) {
  tellPanel(player);
  tellPlaces(player);
  return {};
}

std::string teach(Visitor& player, Json& hero, int experience) {
  const int gained = teachHero(player, hero, experience);
  if (gained == 0) return "[武将等级不可超过主公|A hero can't outgrow you]";
  player.say("GC_DRILL_ADDEXP",
             {{"exp", gained}, {"color", GREEN}, {"heroTemplateId", hero["heroID"]}});
  player.report("hero trained");
  return {};
}

int lessonAt(Visitor& player, const Json& place, int experience) {
  const int rank = place["rank"];
  return raised(player, "training",
                experience * player.number(ROLEBASE_LEVEL) * (75 + 25 * rank) / 100);
}

std::string train(Visitor& player, const Json& id, int experience) {
  const Json* place = openPlaceOf(player, id);
  Json* hero = place ? player.hero("heroID", (*place)["hero"]) : nullptr;
  return hero ? teach(player, *hero, lessonAt(player, *place, experience)) : NO_HERO;
}

Rule byWood(int times) {
  return [times](Visitor& player, const Json& asked) -> std::string {
    const int left = player.timers().left(COOLDOWN);
    if (left >= LONGEST_WAIT) return "[训练冷却中|Your heroes need a rest]";
    const Json* place = openPlaceOf(player, asked["drillId"]);
    const Json* hero = place ? player.hero("heroID", (*place)["hero"]) : nullptr;
    if (!hero) return NO_HERO;
    if ((*hero)["level"] >= player.number(ROLEBASE_LEVEL))
      return "[武将等级不可超过主公|A hero can't outgrow you]";
    const std::string lacking =
        player.pay({WOOD * player.number(ROLEBASE_LEVEL) * times, CapitalType::TYPE_WOOD});
    if (!lacking.empty()) return lacking;
    player.timers().start(COOLDOWN, std::chrono::seconds(left) + WAIT * times);
    const std::string refusal = train(player, asked["drillId"], BY_WOOD * times);
    tellPanel(player);
    return refusal;
  };
}

std::string put(Visitor& player, const Json& asked) {
  Json* place = openPlaceOf(player, asked["drillId"]);
  const Json* hero = player.hero("heroID", asked["heroTempleId"]);
  if (!place || !hero) return NO_PLACE;
  if ((*hero)["level"] >= player.number(ROLEBASE_LEVEL))
    return "[武将等级须低于主公|He must be below your own level]";
  for (Json& other : player.role()["training"]) {
    if (&other == place || other.value("hero", 0) != asked["heroTempleId"]) continue;
    other["hero"] = 0;
    tellPlace(player, other);
  }
  (*place)["hero"] = asked["heroTempleId"];
  tellPlace(player, *place);
  return {};
}

int timesOf(const Json& parameters) { return parameters.size() > 1 ? TEN : 1; }

// Nobody pays for lessons that his hero can't learn from any more.
Price goldFor(Visitor& player, const Json& parameters) {
  const Json* place = parameters.empty() ? nullptr : openPlaceOf(player, parameters[0]);
  const Json* hero = place ? player.hero("heroID", (*place)["hero"]) : nullptr;
  if (!hero) return {GOLD};
  const int lesson = raised(player, "learning", lessonAt(player, *place, BY_GOLD));
  const int useful = (roomToLearn(player, *hero) + lesson - 1) / lesson;
  return {GOLD * std::clamp(useful, 1, timesOf(parameters))};
}

std::string trainForGold(Visitor& player, const Json& parameters) {
  if (parameters.empty()) return NO_PLACE;
  return train(player, parameters[0], BY_GOLD * timesOf(parameters));
}

std::string unlock(Visitor& player, const Json& parameters) {
  Json* place = parameters.empty() ? nullptr : placeOf(player, parameters[0]);
  if (!place || place->value("closed", "") != "gold") return NO_PLACE;
  *place = {{"id", parameters[0]}, {"rank", 1}, {"hero", 0}};
  tellPlace(player, *place);
  return {};
}

std::string upgrade(Visitor& player, const Json& parameters) {
  Json* place = parameters.empty() ? nullptr : openPlaceOf(player, parameters[0]);
  if (!place || (*place)["rank"] == HIGHEST_RANK) return NO_PLACE;
  (*place)["rank"] = (*place)["rank"].get<int>() + 1;
  tellPlace(player, *place);
  return {};
}

std::string rest(Visitor& player, const Json&) {
  const std::string refusal = endWait(player, COOLDOWN);
  tellPanel(player);
  return refusal;
}

void leave(Visitor& player, const std::string&, const Json& asked) {
  for (Json& place : player.role()["training"]) {
    if (asked["heroType"] != HeroType::CIVIL && place.value("hero", 0) == asked["heroID"])
      place["hero"] = 0;
  }
}

const Effects EFFECTS{{CITIES, [](Visitor& player) {
                         return isOwn(player, XIANGYANG) ? Json::array({XIANGYANG}) : Json::array();
                       }}};
const Requests REQUESTS{{"CG_DRILL_PANEL", open},
                        {"CG_ADD_EXP", byWood(1)},
                        {"CG_TEN_ADD_EXP", byWood(TEN)},
                        {"CG_MOVE_DRILL", put}};
const PaidActions PAID{{ConsumeType::DRILL_ADD_EXP, {goldFor, trainForGold}},
                       {ConsumeType::DRILL_UN_LOCK, {UNLOCKING, unlock}},
                       {ConsumeType::ENHANCE_DRILL, {UPGRADE, upgrade}},
                       {ConsumeType::DRILL_CLEAR_CD, {10, rest}}};
const Deeds DEEDS{{"CG_FIRE_HERO", leave}};

}  // namespace

std::string readBooks(Visitor& player, const Json& heroUUID, int templateId, int count) {
  Json* hero = player.hero("heroUUID", heroUUID);
  if (!hero) return NO_HERO;
  if ((*hero)["level"] >= player.number(ROLEBASE_LEVEL))
    return "[武将等级不可超过主公|A hero can't outgrow you]";
  if (!payGoods(player, templateId, count)) return "[经验书不足|Not enough books]";
  const Json& goods = player.realm.script.table("goods")["goods"];
  return teach(player, *hero,
               goods[std::to_string(templateId)]["heroExperience"].get<int>() * count);
}
