#include "Goods.h"

#include <algorithm>
#include <map>

#include "../Realm.h"
#include "Effects.h"
#include "Markup.h"
#include "game/constant/CapitalType.h"

namespace {

using namespace CapitalType;
constexpr std::pair<int, const char*> CURRENCIES[] = {{TYPE_GOLD_CHARGE, "[金币|gold]"},
                                                      {TYPE_GOLD_GIFT, "[金币|gold]"},
                                                      {TYPE_SILVER, "[银币|silver]"},
                                                      {TYPE_WOOD, "[木材|wood]"},
                                                      {TYPE_STEEL, "[镔铁|steel]"},
                                                      {TYPE_SOLDIERS, "[征兵令|troop tokens]"},
                                                      {TYPE_FOOD, "[粮食|grain]"},
                                                      {TYPE_COUPON, "[点券|coupons]"},
                                                      {TYPE_HERO_SPIRIT, "[武魂|hero spirit]"},
                                                      {TYPE_PURIFY_STEEL, "[精钢|refined steel]"},
                                                      {TYPE_ADORN, "[玉石|jade]"},
                                                      {TYPE_COMMERCE, "[商币|trade coins]"},
                                                      {TYPE_XINGYUN, "[星运|star luck]"},
                                                      {TYPE_GOLD_HAMMER, "[金锤|golden hammers]"},
                                                      {TYPE_JIEBIN_TIME, "[借兵次数|troop loans]"},
                                                      {TYPE_CHARACTER_EXP, "[经验|EXP]"}};

Json attributes(const Json& known) {
  Json list = Json::array();
  for (const auto& [key, value] : known.items())
    list.push_back({{"key", std::stoi(key)}, {"mainValue", "+" + value.dump()}});
  return list;
}

Json skills(const Json& table, const Json& known) {
  Json list = Json::array();
  for (const Json& each : known) {
    const Json& skill = table["skills"][each[0].dump()];
    const int level = each[1], value = level * skill["each"].get<int>();
    list.push_back(
        {{"name", skill["name"]}, {"level", level}, {"value", "+" + std::to_string(value)}});
  }
  return list;
}

}  // namespace

Json goodsOf(const Realm& realm, int templateId, int count) {
  const Json& table = realm.script.table("goods");
  const Json& form = table["goods"].at(std::to_string(templateId));
  const Json& kind = table["kinds"].at(form["kind"].get<std::string>());
  const Json known = form.value("skills", Json::array());
  const Json points = form.value("attributes", Json::object());
  const int first = points.empty() ? 0 : points.begin()->get<int>();
  constexpr int YELLOW = 4;
  const bool isWashed = !known.empty() && form["rarity"] >= YELLOW;
  Json item = {{"currency", TYPE_SILVER},
               {"price", form["price"].get<int>() * count},
               {"canBeUsed", kind.value("canBeUsed", 0)},
               {"canEnhance", isWashed ? kind.value("canEnhance", 0) : 0},
               {"canSell", 1},
               {"wearerId", "0"},
               {"name", form["name"]},
               {"desc", withAmount(form.value("text", ""), first)},
               {"icon", std::to_string(templateId)},
               {"templateId", templateId},
               {"count", count},
               {"rarity", form["rarity"]},
               {"templateBagId", kind.value("templateBagId", 1)},
               {"position", form.value("place", kind.value("position", 0))},
               {"level", form.value("level", 1)},
               {"itemCatalogue", 1},
               {"itemType", kind["itemType"]},
               {"baseAttrs", attributes(points)},
               {"specAttrs", skills(table, known)}};
  if (form.contains("extra")) item["extraInfo"] = form["extra"];
  if (form.contains("adornSkill")) item["extraInfo"].update(adornSkill(realm, form["adornSkill"]));
  return item;
}

Json adornSkill(const Realm& realm, int id) {
  constexpr const char* GROUP = "adornments";
  return {{"AdornSkillName", realm.script.table("effects")[GROUP].at(std::to_string(id))["name"]},
          {"AdornShowDesc", effectText(realm, GROUP, id)}};
}

Json amounts(std::initializer_list<std::pair<int, int>> brings) {
  Json all = Json::object();
  for (const auto& [kind, amount] : brings) all[std::to_string(kind)] = amount;
  return all;
}

int amountOf(int kind, const Json& brings) { return brings.value(std::to_string(kind), 0); }

Json rewardsOf(const Realm& realm, const Json& brings) {
  std::map<int, int> sorted;
  for (const auto& [id, amount] : brings.items()) {
    const Json form = realm.script.table("goods")["goods"].value(id, Json::object()),
               holds = form.value("holds", Json::object());
    if (holds.empty()) sorted[std::stoi(id)] += amount.get<int>();
    for (const auto& [kind, each] : holds.items())
      sorted[std::stoi(kind)] += amount.get<int>() * each.get<int>();
  }
  Json rewards = Json::array();
  for (const auto& [id, amount] : sorted) {
    if (id < FIRST_GOODS) {
      rewards.push_back({{"bonusType", id}, {"bonusValue", amount}});
      continue;
    }
    const Json item = goodsOf(realm, id);
    rewards.push_back({{"bonusType", TYPE_ITEM},
                       {"bonusValue", amount},
                       {"extraInfo", {{"icon", item["icon"]}, {"templateId", id}}}});
  }
  return rewards;
}

std::string inWords(const Realm& realm, const Json& rewards) {
  std::string words;
  for (const Json& reward : rewards) {
    const int amount = reward["bonusValue"];
    std::string name = currencyName(reward["bonusType"]);
    if (!name.empty()) {
      name = "[" + name + amountText(amount) + "|" + amountText(amount) + " " + name + "]";
    } else {
      name = goodsOf(realm, reward["extraInfo"]["templateId"])["name"];
      if (amount > 1) name += " ×" + amountText(amount);
    }
    words += (words.empty() ? "" : "[、|, ]") + name;
  }
  return words;
}

std::string currencyName(int kind) {
  const auto* known = std::ranges::find(CURRENCIES, kind, &std::pair<int, const char*>::first);
  return known == std::end(CURRENCIES) ? "" : known->second;
}
