// The camp of captives: they work each for himself and all together, until they flee.
#include <algorithm>

#include "../Realm.h"
#include "Goods.h"
#include "Items.h"
#include "Roster.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/GameFuncType.h"

namespace {

using namespace CapitalType;

constexpr int BLUEPRINT = 5201, HIGHEST = 5, RAISE = 50, EXTRA = 10, HEROES = 12,
              LAST_ID = 127;  // it takes a byte
constexpr const char* FLIGHT = "flight";
constexpr auto FLEES_FOR = 75s;
const std::string NOBODY = "[没有这个俘虏|No such captive]";

// What many do together: how many, from which level of the camp on, and what it brings.
struct Work {
  const char* name;
  int captives, level, gold, kind, amount;
};
constexpr Work WORKS[] = {{"[伐木|Felling Trees]", 1, 1, 10, TYPE_WOOD, 1500},
                          {"[收割|Harvest]", 2, 1, 10, TYPE_FOOD, 1500},
                          {"[采矿|Mining]", 6, 1, 20, TYPE_STEEL, 120},
                          {"[筑墙|Building Walls]", 4, 2, 20, TYPE_SILVER, 3000},
                          {"[架桥|Building Bridges]", 6, 3, 30, TYPE_SILVER, 5000},
                          {"[修塔|Raising Towers]", 8, 4, 40, TYPE_COUPON, 30}};
constexpr int COUNT = static_cast<int>(std::size(WORKS));

Json& campOf(Visitor& player) { return player.role()["camp"]; }

Json* captive(Visitor& player, const Json& id) {
  for (Json& one : campOf(player)["captives"]) {
    if (one["id"] == id) return &one;
  }
  return nullptr;
}

Json infoOf(Visitor& player, const Json& one) {
  const int id = one["id"], country = id % 3 + 1;
  const Json hero = heroOf(player.realm, one["hero"]);
  const Json& names = player.realm.script.table("names")[player.language.texts];
  const Json &families = names["families"], &given = names["men"];
  const auto at = static_cast<std::size_t>(id);
  return {{"id", id},
          {"heroName", hero["name"]},
          {"heroID", one["hero"]},
          {"headIconID", hero["headIconID"]},
          {"quality", hero["quality"]},
          {"playerName", families[at % families.size()].get<std::string>() +
                             given[at * 3 % given.size()].get<std::string>()},
          {"worked", one["worked"] > 0 ? 1 : 0},
          {"country", country},
          {"official", "[县令|Magistrate]"},
          {"escapeTime", player.timers().left(FLIGHT, id)},
          {"extraInfo", {{"extra", one["worked"] != 1}}}};
}

void tell(Visitor& player, const Json& one) {
  player.say("GC_SLAVE_INFO", {{"slave", infoOf(player, one)}});
}

void tellLevel(Visitor& player) {
  const int level = campOf(player)["level"];
  const bool canGrow = level < HIGHEST;
  player.say("GC_SLAVE_CAMP_INFO", {{"campLevel", level},
                                    {"color", std::min(6, level + 1)},
                                    {"dailyCatchMax", 3 + level},
                                    {"campFormula", canGrow ? BLUEPRINT : 0},
                                    {"campFormulaName", goodsOf(player.realm, BLUEPRINT)["name"]}});
}

void tellWorkLevel(Visitor& player) {
  const int level = campOf(player)["workLevel"];
  player.say("GC_SLAVE_WORK_INFO", {{"slaveWorkLevel", level},
                                    {"color", std::min(6, level + 1)},
                                    {"cost", level < HIGHEST ? RAISE : 0}});
}

void tellCount(Visitor& player) {
  const std::string count = std::to_string(campOf(player)["captives"].size());
  player.say("GC_PLAYER_SLAVE_CAMP_INFO",
             {{"catchDesc", "[营中俘虏：" + count + "名|Captives in the camp: " + count + "]"}});
}

void tellCamp(Visitor& player, const std::string&, const Json&) {
  Json captives = Json::array();
  for (const Json& one : campOf(player)["captives"]) captives.push_back(infoOf(player, one));
  tellCount(player);
  tellLevel(player);
  player.say("GC_SLAVE_LIST", {{"slaveList", captives}});
  player.say("GC_SLAVE_HELP_DESC",
             {{"campLevelDesc",
               {"[营地越高，可俘武将越多。|A higher camp holds more captives.]",
                "[更高的营地开启新的集体劳作。|It also opens more common works.]"}},
              {"workLevelDesc",
               {"[劳作等级越高，收获越丰。|The higher the work level, the richer the yield.]"}}});
  tellWorkLevel(player);
}

// The first one comes with the quest, the others cost coupons.
void provide(Visitor& player, const std::string&, const Json&) {
  const Json& open = player.role()["functions"];
  const bool isOpen = std::ranges::count(open, Json(GameFuncType::OPEN_SLAVE)) > 0;
  if (isOpen && campOf(player)["level"] == 0 && countGoods(player, BLUEPRINT) == 0)
    gainGoods(player, BLUEPRINT);
}

std::string build(Visitor& player, const Json&) {
  const int level = campOf(player)["level"];
  if (level >= HIGHEST || !payGoods(player, BLUEPRINT))
    return "[需要俘虏营图纸|You need the blueprint of a camp]";
  campOf(player)["level"] = level + 1;
  tellLevel(player);
  return {};
}

// Once for nothing, and once more for gold.
std::string work(Visitor& player, const Json& id, int before) {
  Json* one = captive(player, id);
  if (!one || (*one)["worked"] != before) return NOBODY;
  (*one)["worked"] = before + 1;
  player.gain(TYPE_SILVER, 500 * campOf(player)["workLevel"].get<int>());
  tell(player, *one);
  return {};
}

std::string raiseWork(Visitor& player, const Json&) {
  const int level = campOf(player)["workLevel"];
  if (level >= HIGHEST) return "[已是最高等级|It can't be raised further]";
  campOf(player)["workLevel"] = level + 1;
  tellWorkLevel(player);
  return {};
}

Json commonWork(Visitor& player, int index) {
  const Work& form = WORKS[index];
  const int times = campOf(player)["works"][static_cast<std::size_t>(index)];
  return {{"slavesWorkTemplateId", index + 1},
          {"name", form.name},
          {"icon", index + 1},
          {"needSlaveCount", form.captives},
          {"unlockNeedSlaveLv", form.level},
          {"costGold", form.gold},
          {"hasFreeWorkCount", times == 0 ? 1 : 0},
          {"isUnlock", campOf(player)["level"] >= form.level ? 1 : 0},
          {"finish", times > 1 ? 1 : 0},
          {"bonusIcon", form.kind}};
}

Json rewardOf(int index) {
  return {{"bonusType", WORKS[index].kind}, {"bonusValue", WORKS[index].amount}};
}

std::string tellWorks(Visitor& player, const Json&) {
  Json works = Json::array(), rewards = Json::array();
  for (int i = 0; i < COUNT; ++i) {
    works.push_back(commonWork(player, i));
    rewards.push_back(rewardOf(i));
  }
  player.say("GC_REQUEST_COLLECTIVE_SLAVE_LIST",
             {{"models", works},
              {"bonus", rewards},
              {"currSlaveCount", campOf(player)["captives"].size()}});
  return {};
}

std::string workTogether(Visitor& player, const Json& id, int before) {
  const int index = id.get<int>() - 1;
  if (index < 0 || index >= COUNT) return "[没有这项劳作|No such work]";
  Json& times = campOf(player)["works"][static_cast<std::size_t>(index)];
  const std::size_t captives = campOf(player)["captives"].size();
  if (times != before || campOf(player)["level"] < WORKS[index].level ||
      static_cast<int>(captives) < WORKS[index].captives)
    return "[现在不能劳作|They can't do that now]";
  times = before + 1;
  player.gain(WORKS[index].kind, WORKS[index].amount);
  Json told = commonWork(player, index);
  told.update({{"bonus", rewardOf(index)}, {"currSlaveCount", captives}});
  player.say("GC_UPDATE_COLLECTIVE_SLAVE_WORK", told);
  return {};
}

Price togetherPrice(Visitor&, const Json& parameters) {
  const int index = parameters.empty() ? -1 : parameters[0].get<int>() - 1;
  return {index >= 0 && index < COUNT ? WORKS[index].gold : 0};
}

void lose(Visitor& player, const Json& id) {
  Json& captives = campOf(player)["captives"];
  std::erase_if(captives.get_ref<Json::array_t&>(),
                [&](const Json& one) { return one["id"] == id; });
  player.say("GC_SLAVE_REMOVE", {{"slaveId", id}});
  tellCount(player);
}

void capture(Visitor& player, const std::string&, const Json&) {
  Json& camp = campOf(player);
  const int id = camp["last"].get<int>() % LAST_ID + 1;
  camp["last"] = id;
  camp["captives"].push_back({{"id", id}, {"hero", id % HEROES + 1}, {"worked", 0}});
  tell(player, camp["captives"].back());
  tellCount(player);
}

void flee(Visitor& player, const std::string&, const Json&) {
  const Json& captives = campOf(player)["captives"];
  if (captives.empty()) return;
  player.timers().start(FLIGHT, FLEES_FOR, captives.back()["id"]);
  tell(player, captives.back());
}

void vanish(Visitor& player, const std::string&, const Json&) {
  const Json captives = campOf(player)["captives"];
  if (!captives.empty()) lose(player, captives.back()["id"]);
}

const Requests REQUESTS{
    {"CG_BUILD_SLAVE_CAMP", build},
    {"CG_SLAVE_WORK",
     [](Visitor& player, const Json& asked) { return work(player, asked["slaveId"], 0); }},
    {"CG_REQUEST_COLLECTIVE_SLAVE_LIST", tellWorks},
    {"CG_COLLECTIVE_SLAVE_WORK", [](Visitor& player, const Json& asked) {
       return workTogether(player, asked["slavesWorkTemplateId"], 0);
     }}};
const PaidActions PAID{
    {ConsumeType::SLAVE_LEVEL_WORK, {RAISE, raiseWork}},
    {ConsumeType::SLAVE_EXTRA_WORK,
     {EXTRA, [](Visitor& player,
                const Json& id) { return id.empty() ? NOBODY : work(player, id[0], 1); }}},
    {ConsumeType::ONEKEY_GOLD_SLAVE, {togetherPrice, [](Visitor& player, const Json& id) {
                                        return id.empty() ? NOBODY : workTogether(player, id[0], 1);
                                      }}}};
const RoleEnds ENDS{{FLIGHT, lose}};
const Deeds DEEDS{{"login", tellCamp},
                  {"login", provide},
                  {"CG_REQUEST_QUEST_LIST", provide},
                  {"show slave", capture},
                  {"show slave-flees", flee},
                  {"show slave-gone", vanish},
                  {"new day", [](Visitor& player, const std::string&, const Json&) {
                     Json& camp = campOf(player);
                     camp["works"] = Json::array({0, 0, 0, 0, 0, 0});
                     for (Json& one : camp["captives"]) one["worked"] = 0;
                   }}};

}  // namespace
