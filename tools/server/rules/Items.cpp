// Bags: what lies in them, is worn, sold and bought back.
#include "Items.h"

#include <algorithm>
#include <set>

#include "../Console.h"
#include "Goods.h"
#include "Training.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int BAG = 1, WORN = 2, SOLD = 3, GEMS = 4, FIRST_EXTRA = 4;
constexpr auto OFFER = 300s;
constexpr const char* SOLD_ITEM = "sold item";  // the time in which it can be bought back
const std::string NO_ITEM = "[没有这件物品|No such item]";

const Json& formOf(const Realm& realm, const Json& templateId) {
  return realm.script.table("goods")["goods"].at(templateId.dump());
}

// A stack is sold as a whole.
void setCount(const Realm& realm, Json& item, int count) {
  item["count"] = count;
  item["price"] = count * formOf(realm, item["templateId"])["price"].get<int>();
}

// A frame has no room for a large bag, so that the rest follows item by item.
void tellBag(Visitor& player, int bag, const Json& wearer) {
  constexpr int AT_ONCE = 100;
  std::vector<Json> items;
  for (Json& item : player.role()["items"]) {
    if (item["bagId"] != bag || (bag == WORN && item["wearerId"] != wearer)) continue;
    setCount(player.realm, item, item["count"]);  // gems come and go one by one
    if (bag == SOLD) item["expire"] = player.timers().left(SOLD_ITEM, item["uuid"]);
    items.push_back(item);
  }
  const auto rest = items.begin() + std::min<std::ptrdiff_t>(AT_ONCE, std::ssize(items));
  Json told = {{"wearerId", wearer},
               {"bagId", bag},
               {"capacity", bag == BAG ? player.number(ROLEBASE_BAG_SIZE) : 20},
               {"items", std::vector(items.begin(), rest)}};
  if (bag == GEMS) {
    const auto refined = std::count_if(items.begin(), items.end(), &isRefinedGem);
    told["extraInfo"] = {{"currentRefineGemNum", refined}, {"refineGemMaxNum", MOST_REFINED_GEMS}};
  }
  player.say(bag < FIRST_EXTRA ? "GC_BAG_UPDATE" : "GC_BAG_UPDATE_EXT", told);
  std::for_each(rest, items.end(), [&](const Json& item) {
    player.say("GC_ITEM_UPDATE", {{"item", item}});
  });
}

std::string tellAskedBag(Visitor& player, const Json& asked) {
  tellBag(player, asked["bagId"], asked["wearerId"]);
  return {};
}

int mostInCell(const Realm& realm, int templateId) {
  const std::string kind = formOf(realm, templateId)["kind"];
  return realm.script.table("goods")["kinds"][kind]["stack"];
}

// Not worn, sold, a piece of a suit or set into a weapon.
bool isFree(const Json& item, int templateId) {
  static const Json::json_pointer IN_WEAPON("/extraInfo/isWeared");
  return item["templateId"] == templateId && item["bagId"] == item["templateBagId"] &&
         !item.value(IN_WEAPON, false);
}

// Puts an item into the first free cell of another bag.
void carry(Visitor& player, Json* item, int bag) {
  Json moved = *item;
  removeItem(player, item);
  moved.update({{"bagId", bag},
                {"index", freeCell(player.role()["items"], bag)},
                {"expire", player.timers().left(SOLD_ITEM, moved["uuid"])}});
  player.role()["items"].push_back(moved);
  player.say("GC_ITEM_UPDATE", {{"item", moved}});
}

std::string sell(Visitor& player, const Json& asked) {
  Json* item = itemAt(player, asked["bagId"], asked["index"]);
  if (!item || (*item)["canSell"] != 1 || !isFree(*item, (*item)["templateId"])) return NO_ITEM;
  const int price = (*item)["price"];
  player.timers().start(SOLD_ITEM, OFFER, (*item)["uuid"]);
  carry(player, item, SOLD);
  player.gain(CapitalType::TYPE_SILVER, price);
  return {};
}

std::string buyBack(Visitor& player, const Json& asked) {
  Json* item = itemAt(player, SOLD, asked["itemIndex"]);
  if (!item) return NO_ITEM;
  const int price = (*item)["price"];
  if (player.number(ROLEBASE_SILVER) < price) return "[银币不足|Not enough silver]";
  player.timers().stop(SOLD_ITEM, (*item)["uuid"]);
  carry(player, item, (*item)["templateBagId"]);
  player.gain(CapitalType::TYPE_SILVER, -price);
  return {};
}

void forget(Visitor& player, const Json& uuid) {
  const Json& items = player.role()["items"];
  const auto item = std::ranges::find_if(
      items, [&](const Json& one) { return one["bagId"] == SOLD && one["uuid"] == uuid; });
  if (item != items.end()) removeItem(player, &*item);
}

std::string use(Visitor& player, const Json& asked) {
  Json* item = itemAt(player, asked["bagId"], asked["index"]);
  const int times = asked.value("times", 1);
  if (!item || times < 1) return NO_ITEM;
  const Json& form = formOf(player.realm, (*item)["templateId"]);
  return form.contains("heroExperience")
             ? readBooks(player, asked["heroUUID"], (*item)["templateId"], times)
             : NO_ITEM;
}

bool isChest(const Json& form) { return form.contains("holds") || form.contains("oneOf"); }

// What luck brought is told, since nobody else can know it.
void open(Visitor& player, const Json& chest, int count) {
  const Json holds = chest.value("holds", Json::object()),
             oneOf = chest.value("oneOf", Json::array());
  for (const auto& [kind, amount] : holds.items())
    player.gain(std::stoi(kind), amount.get<int>() * count);
  std::string found;
  for (int i = 0; i < count && !oneOf.empty(); ++i) {
    const int id = oneOf[player.realm.draw(static_cast<int>(oneOf.size()))];
    gainGoods(player, id);
    found += (found.empty() ? "" : "[、|, ]") + formOf(player.realm, id)["name"].get<std::string>();
  }
  if (!found.empty()) player.bubble("[箱中有：|In the chest: ]" + found);
}

// No window opens those that lie in a bag from earlier days.
void openOldChests(Visitor& player, const std::string&, const Json&) {
  for (std::size_t i = player.role()["items"].size(); i-- > 0;) {
    const Json item = player.role()["items"][i];
    const Json& form = formOf(player.realm, item["templateId"]);
    if (!isChest(form) || item["bagId"] != BAG) continue;
    removeItem(player, &player.role()["items"][i]);
    open(player, form, item["count"]);
  }
}

std::string growBag(Visitor& player, const Json&) {
  player.add(ROLEBASE_BAG_SIZE, 5);
  player.say("GC_RESET_CAPACITY", {{"bagId", BAG}, {"capacity", player.number(ROLEBASE_BAG_SIZE)}});
  return {};
}

Json give(Desk& desk, Line& line) {
  const int id = std::stoi(line.word());
  const std::string count = line.word();
  return desk.each(
      [&](Visitor& player) { gainGoods(player, id, count.empty() ? 1 : std::stoi(count)); });
}

const Commands COMMANDS{{"give", {give, "ID [COUNT]: goods of data/goods.json for every player"}}};
const Requests REQUESTS{{"CG_REQ_BAGINFO", tellAskedBag},
                        {"CG_SELL_ITEM", sell},
                        {"CG_BUY_BACK_ITEM", buyBack},
                        {"CG_USE_ITEM", use},
                        {"CG_USE_ITEM_TIMES", use}};
const PaidActions PAID{{ConsumeType::BAG_RESET_CAPACITY, {20, growBag}}};
const RoleEnds ENDS{{SOLD_ITEM, forget}};
const Deeds DEEDS{{"login", openOldChests}};

}  // namespace

Json* itemAt(Visitor& player, const Json& bag, const Json& index, const Json& wearer) {
  for (Json& item : player.role()["items"]) {
    const bool isHis = bag != WORN || item["wearerId"] == wearer;
    if (item["bagId"] == bag && item["index"] == index && isHis) return &item;
  }
  return nullptr;
}

int freeCell(const Json& items, int bag) {
  std::set<int> taken;
  for (const Json& item : items) {
    if (item["bagId"] == bag) taken.insert(item["index"].get<int>());
  }
  int index = 0;
  while (taken.contains(index)) ++index;
  return index;
}

Json& makeItem(const Realm& realm, Json& role, int templateId, int count) {
  Json item = goodsOf(realm, templateId, count);
  const int number = role.value("madeItems", 0) + 1;
  role["madeItems"] = number;
  item["uuid"] = "i" + std::to_string(number);
  item["bagId"] = item["templateBagId"];
  item["index"] = freeCell(role["items"], item["bagId"]);
  role["items"].push_back(std::move(item));
  return role["items"].back();
}

void removeItem(Visitor& player, const Json* item) {
  player.say("GC_REMOVE_ITEM", {{"wearerId", (*item)["wearerId"]},
                                {"bagId", (*item)["bagId"]},
                                {"index", (*item)["index"]}});
  Json& items = player.role()["items"];
  items.erase(items.begin() + (item - &items[0]));
}

void spendItem(Visitor& player, Json& item, int count) {
  const int left = item["count"].get<int>() - count;
  if (left <= 0) return removeItem(player, &item);
  setCount(player.realm, item, left);
  player.say("GC_ITEM_UPDATE", {{"item", item}});
}

void tellBags(Visitor& player) {
  for (const int bag : {BAG, SOLD, 4, 5, 6}) tellBag(player, bag, "0");
  for (const Json& hero : player.role()["heroes"]) tellBag(player, WORN, hero["heroUUID"]);
}

void tellGems(Visitor& player) { tellBag(player, GEMS, "0"); }

bool hasRoom(Visitor& player, int templateId, int count) {
  const Json& form = formOf(player.realm, templateId);
  if (form.contains("holds")) return true;
  if (form.contains("oneOf")) return hasRoom(player, form["oneOf"][0], count);
  const int most = mostInCell(player.realm, templateId);
  int cells = player.number(ROLEBASE_BAG_SIZE), room = 0;
  if (goodsOf(player.realm, templateId)["templateBagId"] != BAG) return true;
  for (const Json& item : player.role()["items"]) {
    if (item["bagId"] != BAG) continue;
    --cells;
    if (item["templateId"] == templateId) room += most - item["count"].get<int>();
  }
  return room + std::max(0, cells) * most >= count;
}

void gainGoods(Visitor& player, int templateId, int count) {
  const Json& form = formOf(player.realm, templateId);
  if (isChest(form)) return open(player, form, count);
  const int most = mostInCell(player.realm, templateId);
  const auto tell = [&](Json& item, int added) {
    count -= added;
    player.say("GC_ITEM_UPDATE", {{"item", item}});
  };
  for (Json& item : player.role()["items"]) {
    const int added = std::min(count, most - item["count"].get<int>());
    if (!isFree(item, templateId) || added < 1) continue;
    setCount(player.realm, item, item["count"].get<int>() + added);
    tell(item, added);
  }
  while (count > 0) {
    const int added = std::min(count, most);
    tell(makeItem(player.realm, player.role(), templateId, added), added);
  }
  player.report("goods gained", {{"goods", templateId}});
}

int countGoods(Visitor& player, int templateId) {
  int count = 0;
  for (const Json& item : player.role()["items"]) {
    if (isFree(item, templateId)) count += item["count"].get<int>();
  }
  return count;
}

bool payGoods(Visitor& player, int templateId, int count) {
  if (count < 0 || countGoods(player, templateId) < count) return false;
  Json& items = player.role()["items"];
  for (std::size_t i = items.size(); i-- > 0 && count > 0;) {  // backwards, since emptied ones go
    if (!isFree(items[i], templateId)) continue;
    const int taken = std::min(count, items[i]["count"].get<int>());
    spendItem(player, items[i], taken);
    count -= taken;
  }
  return true;
}

void followTables(Visitor& player) {
  static const Json::json_pointer HIDDEN("/extraInfo/hidden");  // a skill that a washing has hidden
  const Json& skills = player.realm.script.table("goods")["skills"];
  const auto follow = [&skills](Json& own) {
    for (const Json& skill : skills) {
      if (skill["name"] == own["name"])
        own["value"] = "+" + std::to_string(own["level"].get<int>() * skill["each"].get<int>());
    }
  };
  for (Json& item : player.role()["items"]) {
    if (isRefinedGem(item)) {
      shapeRefinedGem(player, item);
      continue;
    }
    const Json known = goodsOf(player.realm, item["templateId"]);
    for (const char* part : {"baseAttrs", "desc"}) item[part] = known[part];
    for (Json& skill : item["specAttrs"]) follow(skill);
    if (!item.contains(HIDDEN)) continue;
    follow(item[HIDDEN]);
    item["extraInfo"]["hideSkillDesc"] = item[HIDDEN]["value"];
  }
}

void fillBags(const Realm& realm, Json& role) {
  const Json given = std::exchange(role["items"], Json::array());
  for (const Json& each : given) {
    Json& item = makeItem(realm, role, each["templateId"], each.value("count", 1));
    item.merge_patch(each);
  }
}
