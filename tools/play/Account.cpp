#include "Account.h"

#include <map>
#include <nlohmann/json.hpp>

#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/RoleProperties.h"

namespace {

using Json = nlohmann::json;
using Goods = std::map<std::string, int>;  // where each item lies, and how many there are

const std::map<int, int PlayerModelLocator::*> PURSE{
    {RoleProperties::ROLEBASE_GOLDOFGIFT, &PlayerModelLocator::goldOfGift},
    {RoleProperties::ROLEBASE_GOLDOFCHARGE, &PlayerModelLocator::goldOfCharge},
    {RoleProperties::ROLEBASE_SILVER, &PlayerModelLocator::silver},
    {RoleProperties::ROLEBASE_WOOD, &PlayerModelLocator::wood},
    {RoleProperties::ROLEBASE_FOOD, &PlayerModelLocator::food},
    {RoleProperties::ROLEBASE_STEEL, &PlayerModelLocator::steel},
    {RoleProperties::ROLEBASE_COUPON, &PlayerModelLocator::coupon},
    {RoleProperties::ROLEBASE_JADE, &PlayerModelLocator::adorn},
    {RoleProperties::ROLEBASE_HERO_SPIRIT, &PlayerModelLocator::spirit},
    {RoleProperties::ROLEBASE_PURIFY_STEEL, &PlayerModelLocator::purifySteel}};

std::string nameOf(const std::string& uuid, int bag, int index, const std::string& wearer) {
  return uuid + " in " + textOf(bag) + "/" + textOf(index) + (bag == 2 ? " of " + wearer : "");
}

Goods ownGoods() {
  Goods goods;
  const auto& items = ItemModelLocator::instance();
  const auto add = [&](const List<CommonItem>& bag) {
    for (const auto& item : bag) {
      goods[nameOf(item->uuid, item->bagId, item->index, item->wearerId.toString())] += item->count;
    }
  };
  for (const auto* bag : {&items.bags, &items.gems, &items.suits, &items.adorn}) add(*bag);
  for (const auto& [wearer, bag] : items.equipMap) add(bag);
  return goods;
}

Goods keptGoods(const Json& role) {
  constexpr int SOLD = 3;  // only asked for when it is looked at
  Goods goods;
  for (const Json& item : role["items"]) {
    if (item["bagId"] == SOLD) continue;
    const Json wearer = item.value("wearerId", Json("0"));
    goods[nameOf(item["uuid"], item["bagId"], item["index"],
                 wearer.is_string() ? wearer.get<std::string>() : wearer.dump())] +=
        item["count"].get<int>();
  }
  return goods;
}

void compare(const Goods& here, const Goods& there, const char* what, std::string& found) {
  for (const auto& [name, count] : here) {
    const auto other = there.find(name);
    if (other == there.end() || other->second != count)
      found += name + " x" + textOf(count) + what + "\n";
  }
}

}  // namespace

std::string differences(const std::string& roles) {
  auto& player = PlayerModelLocator::instance();
  for (const Json& role : Json::parse(roles, nullptr, false)) {
    if (role["character"]["roleUUID"] != player.roleUUID.toString()) continue;
    std::string found;
    for (const auto& [key, field] : PURSE) {
      const int kept = role["numbers"].value(textOf(key), 0);
      if (kept != player.*field)
        found +=
            "value " + textOf(key) + ": " + textOf(player.*field) + ", not " + textOf(kept) + "\n";
    }
    const Goods own = ownGoods(), kept = keptGoods(role);
    compare(own, kept, " only here", found);
    compare(kept, own, " only there", found);
    return found;
  }
  return "the server keeps no such role\n";
}
