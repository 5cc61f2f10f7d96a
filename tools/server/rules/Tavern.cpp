// The tavern: who is for hire, who serves, who has to be unlocked first, and who awakens.
#include <algorithm>

#include "../Realm.h"
#include "Effects.h"
#include "Field.h"
#include "Gear.h"
#include "Roster.h"
#include "Stratagems.h"
#include "game/constant/BattleType.h"
#include "game/constant/CapitalType.h"
#include "game/constant/HeroType.h"

namespace {

using namespace HeroType;

constexpr int HIDDEN = 0, LEGENDS_FROM = 5;  // nobody offers him; the player's level
const std::string NOBODY = "[没有这名武将|No such hero]",
                  ALREADY = "[他已在您麾下|He serves you already]";

const Json& table(const Visitor& player) { return player.realm.script.table("heroes"); }

const Json* find(const Visitor& player, const char* kind, const Json& id) {
  const Json& all = table(player)[kind];
  const auto found = all.find(id.dump());
  return found == all.end() ? nullptr : &*found;
}

int listOf(const Json& form) { return form.value("tavern", MILITARY); }

int priceOf(const Visitor& player, const Json& form) {
  return table(player)["prices"][form["quality"].dump()];
}

bool holds(Visitor& player, const char* list, const Json& id) {
  const Json& ids = player.role()[list];
  return std::find(ids.begin(), ids.end(), id) != ids.end();
}

Json places(Visitor& player, int list) {
  if (list == CIVIL)
    return {{"currentHired", player.role()["advisors"].size()},
            {"maxCanHire", player.number(ROLEBASE_MAX_CIVIL_HERO_COUNT)}};
  return {{"currentHired", player.role()["heroes"].size()},
          {"maxCanHire", player.number(ROLEBASE_MAX_HERO_COUNT) +
                             player.number(ROLEBASE_WAITING_MAX_HERO_COUNT)}};
}

void tellChange(Visitor& player, const Json& id, int list, bool isHired) {
  Json news = places(player, list);
  news.update({{"heroID", id}, {"heroType", list}, {"hired", isHired ? 1 : 0}});
  player.say("GC_TAVERN_HERO_UPDATE", news);
}

Json offerOf(Visitor& player, int id, const Json& form, const Json& extra) {
  const Json* own = player.hero("heroID", id);
  Json offer = own ? *own : heroOf(player.realm, id);
  offer.update({{"hired", own ? 1 : 0},
                {"hireCurrencyType", CapitalType::TYPE_SILVER},
                {"hireCost", priceOf(player, form)},
                {"extraInfo", extra}});
  return offer;
}

void tellHeroes(Visitor& player, int list) {
  Json heros = Json::array();
  for (const auto& [key, form] : table(player)["heroes"].items()) {
    if (listOf(form) != list) continue;
    const int id = std::stoi(key), awakened = form.value("awakened", 0);
    const Json* own = player.hero("heroID", id);
    Json extra = {{"forShow", true}};
    if (list == SPECIAL) extra["unlock"] = holds(player, "unlocked", id) ? 1 : 0;
    if (awakened > 0) {
      extra.update({{"wakeTempId", awakened}, {"waked", own && own->contains("form")}});
      const Json other = table(player)["heroes"][std::to_string(awakened)];
      heros.push_back(offerOf(player, awakened, other, {{"forShow", false}}));
    }
    heros.push_back(offerOf(player, id, form, extra));
  }
  Json answer = places(player, list);
  answer["heros"] = heros;
  player.say(list == SPECIAL ? "GC_TAVERN_SPECIAL_HERO_LIST" : "GC_TAVERN_MILITARY_HERO_LIST",
             answer);
}

void tellAdvisors(Visitor& player) {
  Json answer = places(player, CIVIL);
  for (const auto& [key, form] : table(player)["advisors"].items()) {
    const int id = std::stoi(key);
    const Json& known = stratagemOf(player.realm, id);
    answer["heros"].push_back(
        {{"heroID", id},
         {"name", form["name"]},
         {"headIconID", form["face"]},
         {"quality", form["quality"]},
         {"sex", form["sex"]},
         {"strategy", known["buffName"]},
         {"strategyLevel", form["level"]},
         {"strategyLastTime", known["lifeTime"]},
         {"strategyCDTime", known["cdTime"]},
         {"strategyDescription", effectText(player.realm, "stratagems", known["civilTmplId"])},
         {"hired", holds(player, "advisors", id) ? 1 : 0},
         {"hireCurrencyType", CapitalType::TYPE_SILVER},
         {"hireCost", priceOf(player, form)}});
  }
  player.say("GC_TAVERN_CIVIL_HERO_LIST", answer);
}

std::string tellList(Visitor& player, const Json& asked) {
  const int list = asked["heroType"];
  list == CIVIL ? tellAdvisors(player) : tellHeroes(player, list);
  return {};
}

std::string hireAdvisor(Visitor& player, const Json& id) {
  const Json* form = find(player, "advisors", id);
  if (!form) return NOBODY;
  if (holds(player, "advisors", id)) return ALREADY;
  Json& advisors = player.role()["advisors"];
  if (static_cast<int>(advisors.size()) >= player.number(ROLEBASE_MAX_CIVIL_HERO_COUNT))
    return "[文官位已满|No free place for another advisor]";
  const std::string lacking = player.pay({priceOf(player, *form), CapitalType::TYPE_SILVER});
  if (!lacking.empty()) return lacking;
  advisors.push_back(id);
  tellChange(player, id, CIVIL, true);
  return {};
}

std::string hire(Visitor& player, const Json& asked) {
  const Json& id = asked["heroID"];
  if (asked["heroType"] == CIVIL) return hireAdvisor(player, id);
  const Json* form = find(player, "heroes", id);
  if (!form || listOf(*form) == HIDDEN) return NOBODY;
  if (listOf(*form) == SPECIAL && !holds(player, "unlocked", id))
    return "[请先解锁此名将|Unlock this legend first]";
  std::string refusal = whyNotGainHero(player, id);
  if (refusal.empty()) refusal = player.pay({priceOf(player, *form), CapitalType::TYPE_SILVER});
  if (!refusal.empty()) return refusal;
  gainHero(player, id);
  player.report("hero gained");
  tellChange(player, id, listOf(*form), true);
  return {};
}

std::string dismiss(Visitor& player, const Json& asked) {
  const Json id = asked["heroID"];
  if (asked["heroType"] == CIVIL) {
    Json& advisors = player.role()["advisors"];
    const auto own = std::find(advisors.begin(), advisors.end(), id);
    if (own == advisors.end()) return NOBODY;
    advisors.erase(own);
    tellChange(player, id, CIVIL, false);
    return {};
  }
  const Json* hero = player.hero("heroID", id);
  if (!hero) return NOBODY;
  const bool fights = ((*hero)["heroState"].get<int>() & BattleType::SOLDIER_STATE_BATTLE) != 0;
  if (fights || battleOf(player, (*hero)["heroUUID"]))  // also between the servers
    return "[武将正在战斗，不能解雇|A hero in battle can't be dismissed]";
  if (!undress(player, *hero)) return "[背包放不下他的装备|Your bag has no room for his gear]";
  Json& heroes = player.role()["heroes"];
  const bool wasActive = (*hero)["isWaiting"] == 0;
  heroes.erase(heroes.begin() + (hero - &heroes[0]));
  player.say("GC_HERO_DELETE", {{"heroID", id}});
  const auto next =
      std::ranges::find_if(heroes, [](const Json& each) { return each["isWaiting"] == 1; });
  if (wasActive && next != heroes.end()) player.setHero(*next, {{"isWaiting", 0}});
  const Json* form = find(player, "heroes", id);
  tellChange(player, id, form ? listOf(*form) : MILITARY, false);
  return {};
}

std::string tellNames(Visitor& player, const Json& asked) {
  const bool isCivil = asked["heroType"] == CIVIL;
  Json names = Json::array();
  for (const auto& [key, form] : table(player)[isCivil ? "advisors" : "heroes"].items()) {
    const int id = std::stoi(key);
    if (listOf(form) == HIDDEN) continue;
    const bool isOwn =
        isCivil ? holds(player, "advisors", id) : player.hero("heroID", id) != nullptr;
    names.push_back({{"heroID", id},
                     {"quality", form["quality"]},
                     {"name", form["name"]},
                     {"owned", isOwn ? 1 : 0}});
  }
  player.say("GC_ALL_RAID_HERO_NAME_LIST", {{"heroType", asked["heroType"]}, {"heroNames", names}});
  return {};
}

std::string unlock(Visitor& player, const Json& asked) {
  const Json* form = find(player, "heroes", asked["heroID"]);
  const bool follows =
      form && listOf(*form) == SPECIAL && player.number(ROLEBASE_LEVEL) >= LEGENDS_FROM;
  if (follows && !holds(player, "unlocked", asked["heroID"]))
    player.role()["unlocked"].push_back(asked["heroID"]);
  player.say("GC_HERO_UNLOCK", {{"succes", follows ? 1 : 0}});
  return {};
}

std::string awaken(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroID", asked["heroID"]);
  const Json* form = hero ? find(player, "heroes", asked["heroID"]) : nullptr;
  if (!form || !form->contains("awakened")) return "[请先招募他|Recruit him first]";
  if (hero->contains("form")) return "[他已觉醒|He has awakened already]";
  turnInto(player, *hero, (*form)["awakened"]);
  tellHeroes(player, SPECIAL);
  return {};
}

const Requests REQUESTS{{"CG_REQUEST_TAVERN_HERO_LIST", tellList},
                        {"CG_RECURIT_HERO", hire},
                        {"CG_FIRE_HERO", dismiss},
                        {"CG_REQUEST_ALL_RAID_HERO_NAME_LIST", tellNames},
                        {"CG_HERO_UNLOCK", unlock},
                        {"CG_WAKE_HERO", awaken}};

}  // namespace
