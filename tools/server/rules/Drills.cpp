// The drill field: drills earn experience for the player and for the hero who teaches.
#include <algorithm>

#include "../Realm.h"
#include "Blueprints.h"
#include "Days.h"
#include "Effects.h"
#include "Items.h"
#include "Quests.h"
#include "Roster.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/HeroType.h"
#include "game/constant/WindowType.h"

namespace {

constexpr int A_DAY = 10, FREE = 5, PRICE = 10, HIGHEST = 30, FULL_MORALE = 100;
constexpr int TEACHER_LEVEL = 1, EXPERIENCE = 54, BLUEPRINT = 5203, LEVELS = 5;

constexpr const char *DRILLS = "drills", *BONUS = "drill bonus";

constexpr int EACH_LEVEL = 10;
const std::string EACH = std::to_string(EACH_LEVEL), LEVELS_EACH = std::to_string(LEVELS);

Json& fieldOf(Visitor& player) {
  Json& field = player.role()["drills"];
  if (field.is_null()) {
    field = {{"level", 1}, {"today", 0}, {"free", FREE}, {"morale", 0}, {"teacher", 0}};
  }
  return field;
}

int baseOf(const Json& field) { return 20 + EACH_LEVEL * field["level"].get<int>(); }

bool canRise(Visitor& player) {
  const int level = fieldOf(player)["level"];
  return level < HIGHEST && (level - 1) * LEVELS <= player.number(ROLEBASE_LEVEL);
}

// Which button the window has: the way to the shop that sells blueprints, the upgrade, or none.
int buttonFor(Visitor& player) {
  enum { SHOP, UPGRADE, NONE };
  if (!canRise(player)) return NONE;
  if (countGoods(player, BLUEPRINT) > 0) return UPGRADE;
  return hasOpened(player, WindowType::WINDOW_COUPON) ? SHOP : NONE;
}

void tellField(Visitor& player) {
  const Json& field = fieldOf(player);
  player.say(
      "GC_YAN_WU_PANEL",
      {{"lvl", field["level"]},
       {"todayYanWuNum", field["today"]},
       {"freeYanWuNum", field["free"]},
       {"morale", field["morale"]},
       {"teacherHeroId", field["teacher"]},
       {"maxYanTimes", A_DAY},
       {"needMorale", FULL_MORALE},
       {"extraExp", raised(player, "drilling", 100) - 100},
       {"openTeacher", player.number(ROLEBASE_LEVEL) >= TEACHER_LEVEL ? 1 : 0},
       {"updateMap", buttonFor(player)},
       {"cost", PRICE},
       {"openTeacherLvl", TEACHER_LEVEL},
       {"ywHelps",
        {"[每次演武，主公与教头均可获得经验。|Each drill earns EXP for you and for the drill "
         "master.]",
         "[赏金演武，收获至少加倍。|A gold drill earns at least twice as much.]",
         effectText(player.realm, DRILLS, 1)}},
       {"ywUpdateHelps",
        {"[演武场每升一级，基础经验增加" + EACH + "点。|Each level of the field adds " + EACH +
             " to the base EXP.]",
         "[每次升级需一张演武场图纸，主公每升" + LEVELS_EACH +
             "级方可再升。|Each takes a blueprint, and " + LEVELS_EACH + " levels of your own.]"}},
       {"ywBaseExp", baseOf(field)}});
}

std::string open(Visitor& player, const Json&) {
  tellField(player);
  return {};
}

std::string appoint(Visitor& player, const Json& asked) {
  const Json* hero = player.hero("heroID", asked["heroTemplateId"]);
  if (!hero) return "[没有这名武将|You have no such hero]";
  if ((*hero)["level"] >= player.number(ROLEBASE_LEVEL))
    return "[教头等级须低于主公|A drill master must be below your own level]";
  fieldOf(player)["teacher"] = asked["heroTemplateId"];
  tellField(player);
  return {};
}

std::string raise(Visitor& player, const Json&) {
  if (!canRise(player)) return "[演武场暂时无法升级|The field can't be upgraded yet]";
  if (!payGoods(player, BLUEPRINT))
    return "[需要演武场图纸|You need the blueprint of a drill field]";
  Json& field = fieldOf(player);
  field["level"] = field["level"].get<int>() + 1;
  tellField(player);
  return {};
}

// Beside the drill field, for as long as it lasts.
void tellBonus(Visitor& player) {
  const int left = player.timers().left(BONUS);
  player.setTexts({{ROLEBASE_YANWU_BUFF, left > 0 ? "79,," + std::to_string(left) : ""}});
}

std::string liftMorale(Visitor& player) {
  Json& field = fieldOf(player);
  const int morale = field["morale"].get<int>() + 20;
  field["morale"] = morale < FULL_MORALE ? morale : 0;
  if (morale < FULL_MORALE) return {};
  player.timers().start(BONUS, 10min);
  tellBonus(player);
  return "[士气高涨，演武经验提高！|Spirits soar: drills earn more!]";
}

Price priceOf(Visitor&, const Json& parameters) {
  return {!parameters.empty() && parameters[0] == 1 ? PRICE : 0};
}

std::string drill(Visitor& player, const Json& parameters) {
  Json& field = fieldOf(player);
  const int today = field["today"], free = field["free"];
  if (today >= A_DAY) return "[今日演武已毕|No more drills today]";
  const bool isPaid = priceOf(player, parameters).amount > 0;
  if (!isPaid && free == 0)
    return "[免费次数已用完，赏金演武收获加倍|No free drills left. A gold drill earns double]";
  if (isPaid && today + free >= A_DAY)
    return "[今日余下的演武皆免费|The rest of today's drills are free]";
  field.update({{"today", today + 1}, {"free", isPaid ? free : free - 1}});
  const int luck = player.realm.draw(20);
  const int multiple = luck == 0 ? 10 : luck < 3 ? 4 : isPaid || luck < 7 ? 2 : 1;
  const int experience = raised(player, "drilling", baseOf(field) * multiple);
  Json* teacher = player.hero("heroID", field["teacher"]);
  const int taught = teacher ? teachHero(player, *teacher, experience * EXPERIENCE) : 0;
  const std::string notice = liftMorale(player);
  player.say("GC_YAN_WU_BOUNS", {{"multiple", multiple},
                                 {"characterExp", experience},
                                 {"teacherExp", taught},
                                 {"buffNotice", notice}});
  player.gain(CapitalType::TYPE_CHARACTER_EXP, experience);
  tellField(player);
  return {};
}

void renew(Visitor& player, const std::string&, const Json&) {
  fieldOf(player).update({{"today", 0}, {"free", FREE}});
}

void leave(Visitor& player, const std::string&, const Json& asked) {
  Json& teacher = fieldOf(player)["teacher"];
  if (asked["heroType"] != HeroType::CIVIL && teacher == asked["heroID"]) teacher = 0;
}

const Effects EFFECTS{{DRILLS, [](Visitor& player) {
                         return player.timers().left(BONUS) > 0 ? Json::array({1}) : Json::array();
                       }}};
const Requests REQUESTS{
    {"CG_OPEN_YAN_WU", open}, {"CG_SELECT_TEACHER", appoint}, {"CG_UPDATE_YANWU_FIELD", raise}};
const DailyAnswers DAILY_ANSWERS{"CG_OPEN_YAN_WU"};
const Blueprints BLUEPRINTS{
    {BLUEPRINT, [](Visitor& player) { return fieldOf(player)["level"] < HIGHEST; }}};
const PaidActions PAID{{ConsumeType::YAN_WU, {priceOf, drill}}};
const RoleEnds ENDS{{BONUS, [](Visitor& player, const Json&) {
                       tellBonus(player);
                       tellField(player);  // it may be open
                     }}};
const Deeds DEEDS{
    {"new day", renew},
    {"CG_FIRE_HERO", leave},
    {"login", [](Visitor& player, const std::string&, const Json&) { tellBonus(player); }}};

}  // namespace
