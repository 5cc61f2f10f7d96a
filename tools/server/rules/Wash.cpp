// Washing: gear gets other skills, and may lose its hidden one or win it back.
#include "../Realm.h"
#include "Days.h"
#include "Gear.h"
#include "Items.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int WASHABLE[] = {0, 0, 0, 0, 1, 2, 3}, TOP_LEVEL[] = {0, 0, 0, 0, 2, 3, 5};
constexpr int WORN = 2, FREE_A_DAY = 5;

// A stone pays in place of gold.
struct Way {
  int gold, stone, luck;
};
constexpr Way GOLD{5, 5021, 2}, VIP{20, 5022, 3};
const std::string NOTHING = "[这件装备不能洗练|This can't be reforged]";

void tellCounters(Visitor& player) {
  player.say("GC_WASH_UPDATE", {{"curFreeNum", player.role().value("freeWashes", FREE_A_DAY)},
                                {"TotalFreeNum", FREE_A_DAY},
                                {"goldNum", GOLD.gold},
                                {"extraInfo",
                                 {{"superWashGold", VIP.gold},
                                  {"goldWashItemNum", countGoods(player, GOLD.stone)},
                                  {"superWashItemCount", countGoods(player, VIP.stone)}}}});
}

Json* find(Visitor& player, const Json& bag, const Json& index, const Json& heroUUID) {
  Json* item = itemAt(player, bag, index, bag == WORN ? heroUUID : Json("0"));
  const bool isWashable = item && (*item)["canEnhance"] != 0 && WASHABLE[(*item)["rarity"]] > 0;
  return isWashable ? item : nullptr;
}

// Every skill that can be washed moves by a level or so, upwards rather when it is paid well.
std::string wash(Visitor& player, Json* item, int luck) {
  if (!item) return NOTHING;
  const int rarity = (*item)["rarity"], top = TOP_LEVEL[rarity];
  const Json& known = player.realm.script.table("goods")["skills"];
  Json& skills = (*item)["specAttrs"];
  if (static_cast<int>(skills.size()) > WASHABLE[rarity] && WASHABLE[rarity] > 1 &&
      player.realm.draw(4) == 0) {
    const Json lost = skills.back();
    skills.erase(skills.size() - 1);
    (*item)["extraInfo"] = {
        {"hideSkill", lost["name"]}, {"hideSkillDesc", lost["value"]}, {"hidden", lost}};
  }
  for (int i = 0; i < std::min(WASHABLE[rarity], static_cast<int>(skills.size())); ++i) {
    const int level = std::clamp(
        skills[i]["level"].get<int>() + player.realm.draw(3) - 1 + player.realm.draw(luck), 1, top);
    const Json& skill =
        known[std::to_string(1 + player.realm.draw(static_cast<int>(known.size())))];
    skills[i] = {{"name", skill["name"]},
                 {"level", level},
                 {"value", "+" + std::to_string(level * skill["each"].get<int>())}};
  }
  tellChanged(player, *item);
  tellCounters(player);
  return {};
}

std::string washFree(Visitor& player, const Json& asked) {
  const int left = player.role().value("freeWashes", FREE_A_DAY);
  if (left < 1) return "[免费次数已用完|No free tries left]";
  Json* item = find(player, asked["bagId"], asked["index"], asked["wearerId"]);
  if (!item) return NOTHING;
  player.role()["freeWashes"] = left - 1;
  return wash(player, item, 1);
}

// A paid wash names the hero by his short id.
PaidAction washBy(const Way& way) {
  const auto priceOf = [way](Visitor& player, const Json&) {
    return Price{countGoods(player, way.stone) > 0 ? 0 : way.gold};
  };
  return {priceOf, [way](Visitor& player, const Json& parameters) -> std::string {
            if (parameters.size() < 3) return NOTHING;
            const Json* hero = player.hero("heroID", parameters[2]);
            const Json wearer = hero ? (*hero)["heroUUID"] : Json("0");
            if (!find(player, parameters[0], parameters[1], wearer)) return NOTHING;
            payGoods(player, way.stone);
            return wash(player, find(player, parameters[0], parameters[1], wearer), way.luck);
          }};
}

std::string restore(Visitor& player, const Json& asked) {
  Json* item = find(player, asked["bagId"], asked["index"], asked["wearerId"]);
  if (!item || !item->value("extraInfo", Json::object()).contains("hidden")) return NOTHING;
  (*item)["specAttrs"].push_back((*item)["extraInfo"]["hidden"]);
  item->erase("extraInfo");
  tellChanged(player, *item);
  return {};
}

void renew(Visitor& player, const std::string&, const Json&) {
  player.role()["freeWashes"] = FREE_A_DAY;
}

void count(Visitor& player, const std::string&, const Json& gained) {
  if (gained["goods"] == GOLD.stone || gained["goods"] == VIP.stone) tellCounters(player);
}

const Requests REQUESTS{{"CG_WASH_UPDATE",
                         [](Visitor& player, const Json&) {
                           tellCounters(player);
                           return std::string();
                         }},
                        {"CG_WASH_FREE", washFree},
                        {"CG_RECOVE_ITEM_SKILL", restore}};
const DailyAnswers DAILY_ANSWERS{"CG_WASH_UPDATE"};
const Deeds DEEDS{{"new day", renew}, {"goods gained", count}};
const PaidActions PAID{{ConsumeType::GOLD_WASH, washBy(GOLD)},
                       {ConsumeType::VIP_WASH, washBy(VIP)}};

}  // namespace
