// The camp of captives: they work each for himself and all together, until they flee.
#include <algorithm>

#include "../Realm.h"
#include "Blueprints.h"
#include "Boards.h"
#include "Court.h"
#include "Everybody.h"
#include "Goods.h"
#include "Items.h"
#include "Quests.h"
#include "Roster.h"
#include "Turns.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/WindowType.h"

namespace {

using namespace CapitalType;

constexpr int BLUEPRINT = 5201, HIGHEST = 5, RAISE = 50, EXTRA = 4, YIELD = 1000, MOST = 40,
              LAST_ID = 127;  // it takes a byte
constexpr const char* FLIGHT = "flight";
constexpr auto FLEES_FOR = 75s;
const std::string NOBODY = "[没有这个俘虏|No such captive]";

// What many do together: how many, from which level of the camp on, and what it brings.
struct Work {
  const char* name;
  int captives, level, gold, kind, amount;
};
constexpr Work WORKS[] = {{"[伐木|Felling Trees]", 1, 1, 10, TYPE_WOOD, 2500},
                          {"[收割|Harvest]", 2, 1, 10, TYPE_FOOD, 2500},
                          {"[采矿|Mining]", 6, 1, 20, TYPE_STEEL, 120},
                          {"[筑墙|Building Walls]", 4, 2, 20, TYPE_SILVER, 6000},
                          {"[架桥|Building Bridges]", 6, 3, 30, TYPE_SILVER, 9000},
                          {"[修塔|Raising Towers]", 8, 4, 40, TYPE_COUPON, 30}};
constexpr int COUNT = static_cast<int>(std::size(WORKS));

Json& campOf(Visitor& player) { return player.role()["camp"]; }

Json* captive(Visitor& player, const Json& id) {
  for (Json& one : campOf(player)["captives"]) {
    if (one["id"] == id) return &one;
  }
  return nullptr;
}

int mostADay(Visitor& player) { return 3 + campOf(player)["level"].get<int>(); }

std::string officeOf(Realm& realm, const std::string& lord) {
  std::string title;
  if (const Json* role = realm.accounts.role("name", lord))
    somebody(realm, (*role)["character"]["roleUUID"],
             [&](Visitor& player) { title = titleOf(player); });
  return title.empty() ? "[县令|Magistrate]" : title;
}

// Who led an army for his country gets his player's name here.
Json infoOf(Visitor& player, const Json& one) {
  const int id = one["id"], another = (player.number(ROLEBASE_COUNTRY) + id % 2) % 3 + 1,
            country = one.value("country", another);
  const Json hero = heroOf(player.realm, one["hero"]);
  return {{"id", id},
          {"heroName", hero["name"]},
          {"heroID", one["hero"]},
          {"headIconID", hero["headIconID"]},
          {"quality", hero["quality"]},
          {"playerName", one.value("owner", magistrateOf(player.realm, country, id))},
          {"worked", one["worked"] > 0 ? 1 : 0},
          {"country", country},
          {"official", officeOf(player.realm, one.value("owner", ""))},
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
                                    {"dailyCatchMax", mostADay(player)},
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
  const Json& camp = campOf(player);
  const std::string count = std::to_string(camp["captives"].size()),
                    today = camp["today"].dump() + "/" + std::to_string(mostADay(player));
  player.say("GC_PLAYER_SLAVE_CAMP_INFO",
             {{"catchDesc", "[俘虏：" + count + "名，今日俘获：" + today + "|Captives: " + count +
                                ", taken today: " + today + "]"}});
}

void tellCamp(Visitor& player, const std::string&, const Json&) {
  Json captives = Json::array();
  for (const Json& one : campOf(player)["captives"]) captives.push_back(infoOf(player, one));
  tellCount(player);
  tellLevel(player);
  player.say("GC_SLAVE_LIST", {{"slaveList", captives}});
  player.say("GC_SLAVE_HELP_DESC",
             {{"campLevelDesc",
               {"[在竞技场与攻城战中击败他国玩家的武将，便可俘获其一。|Beat heroes of another "
                "country's players, in arenas or for cities, and one of them is yours.]",
                "[营地越高，每日可俘武将越多。|A higher camp takes more of them a day.]",
                "[更高的营地开启新的集体劳作。|It also opens more common works.]"}},
              {"workLevelDesc",
               {"[劳作等级越高，收获越丰。|The higher the work level, the richer the yield.]",
                "[有的俘虏会趁劳作逃走。|Some flee while they work.]"}}});
  tellWorkLevel(player);
}

// The first one comes with the quest, the others cost coupons.
void provide(Visitor& player, const std::string&, const Json&) {
  if (hasOpened(player, GameFuncType::OPEN_SLAVE))
    bringBlueprint(player, campOf(player), BLUEPRINT);
}

std::string build(Visitor& player, const Json&) {
  const int level = campOf(player)["level"];
  if (level >= HIGHEST || !payGoods(player, BLUEPRINT))
    return "[需要俘虏营图纸|You need the blueprint of a camp]";
  campOf(player)["level"] = level + 1;
  tellLevel(player);
  tellCount(player);
  return {};
}

void flee(Visitor& player, const Json& one) { player.timers().start(FLIGHT, FLEES_FOR, one["id"]); }

// Once for nothing, and once more for gold.
std::string work(Visitor& player, const Json& id, int before) {
  Json* one = captive(player, id);
  if (!one || (*one)["worked"] != before) return NOBODY;
  (*one)["worked"] = before + 1;
  player.gain(TYPE_SILVER, YIELD * campOf(player)["workLevel"].get<int>());
  constexpr int ONE_IN = 4;
  if (before == 0 && player.realm.draw(ONE_IN) == 0) flee(player, *one);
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
  const int index = std::max(id.get<int>(), 0) - 1;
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
  const int index = parameters.empty() ? -1 : std::max(parameters[0].get<int>(), 0) - 1;
  return {index >= 0 && index < COUNT ? WORKS[index].gold : 0};
}

void lose(Visitor& player, const Json& id) {
  Json& captives = campOf(player)["captives"];
  std::erase_if(captives.get_ref<Json::array_t&>(),
                [&](const Json& one) { return one["id"] == id; });
  player.say("GC_SLAVE_REMOVE", {{"slaveId", id}});
  tellCount(player);
}

void capture(Visitor& player, Json one) {
  Json& camp = campOf(player);
  int id = camp["last"];
  do id = id % LAST_ID + 1;
  while (captive(player, id));
  camp["last"] = id;
  one.update({{"id", id}, {"worked", 0}});
  camp["captives"].push_back(one);
  tell(player, one);
  tellCount(player);
}

// A player's is told whole, or with his lord.
Json idOf(const Json& hero) { return hero.is_object() ? hero["heroID"] : hero; }

// Nobody is in two places at once, unless all whom the other has led would be.
Json oneOf(Visitor& player, const Json& heroes) {
  const auto isHere = [&](const Json& hero) {
    return player.hero("heroID", idOf(hero)) ||
           std::ranges::any_of(campOf(player)["captives"],
                               [&](const Json& one) { return one["hero"] == idOf(hero); });
  };
  Json others = heroes;
  std::erase_if(others.get_ref<Json::array_t&>(), isHere);
  const Json& all = others.empty() ? heroes : others;
  return all[player.realm.draw(static_cast<int>(all.size()))];
}

// One of those whom a player of another country has led.
void takeOne(Visitor& player, const std::string&, const Json& battle) {
  constexpr int SIEGE = BattleType::BATTLE_TYPE_COUNTRY;
  constexpr int WITH_CAPTIVES[] = {SIEGE, BattleType::BATTLE_TYPE_ARENA,
                                   BattleType::BATTLE_TYPE_CROSSARENA,
                                   BattleType::BATTLE_TYPE_SUPREME};
  Json& camp = campOf(player);
  const Json &type = battle["type"], &heroes = battle["enemies"];
  const bool isMeant = std::ranges::count(WITH_CAPTIVES, type.get<int>()) > 0 &&
                       battle["country"] != player.number(ROLEBASE_COUNTRY) && !heroes.empty();
  if (!isMeant || camp["level"] == 0 || camp["today"] >= mostADay(player) ||
      camp["captives"].size() >= MOST)
    return;
  camp["today"] = camp["today"].get<int>() + 1;
  const Json enemy = oneOf(player, heroes), hero = idOf(enemy);
  Json one = {{"hero", hero}, {"country", battle["country"]}};
  if (type != SIEGE) one["owner"] = battle["lord"];
  if (type == SIEGE && enemy.is_object()) one["owner"] = enemy["lord"];
  capture(player, one);
  const std::string name = heroOf(player.realm, hero)["name"];
  player.tell("[俘获敌将：|Captured: ]" + name);
}

// For scripts, which want to see one come, flee and vanish.
void bring(Visitor& player, const std::string&, const Json&) {
  capture(player, {{"hero", campOf(player)["last"].get<int>() % 12 + 1}});
}

void letFlee(Visitor& player, const std::string&, const Json&) {
  const Json& captives = campOf(player)["captives"];
  if (captives.empty()) return;
  flee(player, captives.back());
  tell(player, captives.back());
}

void vanish(Visitor& player, const std::string&, const Json&) {
  const Json captives = campOf(player)["captives"];
  if (!captives.empty()) lose(player, captives.back()["id"]);
}

void renew(Visitor& player, const std::string&, const Json&) {
  Json& camp = campOf(player);
  camp.update({{"works", std::vector<int>(COUNT)}, {"today", 0}});
  for (Json& one : camp["captives"]) one["worked"] = 0;
  if (camp["level"] == 0) return;
  tellCamp(player, "", {});
  tellWorks(player, {});
}

// They share their place with a beginner's goals.
bool canWork(Visitor& player) {
  using namespace WindowType;
  const Json& camp = campOf(player);
  return !canClaim(player, {WINDOW_WEAPON_LEVEL, WINDOW_CHALLENGE_LEVEL, WINDOW_REWARD,
                            WINDOW_KEEPRECHARGE}) &&
         camp["level"] > 0 && std::ranges::count(camp["captives"], Json(0), [](const Json& one) {
                                return one["worked"];
                              }) > 0;
}

const Requests REQUESTS{
    {"CG_BUILD_SLAVE_CAMP", build},
    {"CG_SLAVE_WORK",
     [](Visitor& player, const Json& asked) { return work(player, asked["slaveId"], 0); }},
    {"CG_REQUEST_COLLECTIVE_SLAVE_LIST", tellWorks},
    {"CG_COLLECTIVE_SLAVE_WORK", [](Visitor& player, const Json& asked) {
       return workTogether(player, asked["slavesWorkTemplateId"], 0);
     }}};
const Blueprints BLUEPRINTS{{BLUEPRINT, [](Visitor& player) {
                               return isNeeded(player, campOf(player), BLUEPRINT, HIGHEST);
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
const Turns TURNS{{GameFuncType::TIP_SLAVE, canWork}};
const Deeds DEEDS{
    {"login", tellCamp},         {"login", provide},    {"CG_REQUEST_QUEST_LIST", provide},
    {"battle won", takeOne},     {"show slave", bring}, {"show slave-flees", letFlee},
    {"show slave-gone", vanish}, {"new day", renew}};

}  // namespace
