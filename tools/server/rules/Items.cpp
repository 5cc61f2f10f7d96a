// Bags: what lies in them, is worn, sold and bought back.
#include "Items.h"

#include "game/constant/ConsumeType.h"

namespace {

constexpr int BAG = 1, WORN = 2, SOLD = 3, FIRST_EXTRA = 4;
constexpr int SILVER = 3, OFFER_SECONDS = 300;
const std::string NO_ITEM = "[没有这件物品|No such item]";

void tellBag(Visitor& player, int bag, const Json& wearer) {
  Json items = Json::array();
  for (const Json& item : player.role()["items"]) {
    if (item["bagId"] == bag && (bag != WORN || item["wearerId"] == wearer)) items.push_back(item);
  }
  player.say(bag < FIRST_EXTRA ? "GC_BAG_UPDATE" : "GC_BAG_UPDATE_EXT",
             {{"wearerId", wearer},
              {"bagId", bag},
              {"capacity", bag == BAG ? player.number("420") : 20},
              {"items", items}});
}

std::string tellAskedBag(Visitor& player, const Json& asked) {
  tellBag(player, asked["bagId"], asked["wearerId"]);
  return {};
}

Json* find(Visitor& player, const Json& bag, const Json& index, const Json& wearer = "0") {
  for (Json& item : player.role()["items"]) {
    const bool isHis = bag != WORN || item["wearerId"] == wearer;
    if (item["bagId"] == bag && item["index"] == index && isHis) return &item;
  }
  return nullptr;
}

int freeIndex(Visitor& player, int bag) {
  int index = 0;
  while (find(player, bag, index)) ++index;
  return index;
}

void remove(Visitor& player, const Json* item) {
  player.say("GC_REMOVE_ITEM", {{"wearerId", (*item)["wearerId"]},
                                {"bagId", (*item)["bagId"]},
                                {"index", (*item)["index"]}});
  Json& items = player.role()["items"];
  items.erase(items.begin() + (item - &items[0]));
}

// Puts an item into the first free cell of another bag.
void carry(Visitor& player, Json* item, int bag, int seconds) {
  Json moved = *item;
  remove(player, item);
  moved.update({{"bagId", bag}, {"index", freeIndex(player, bag)}, {"expire", seconds}});
  player.role()["items"].push_back(moved);
  player.say("GC_ITEM_UPDATE", {{"item", moved}});
}

std::string move(Visitor& player, const Json& asked) {
  const Json &wearer = asked["wearerId"], &from = asked["fromBagId"], &to = asked["toBagId"];
  Json* item = find(player, from, asked["fromIndex"], wearer);
  if (!item) return NO_ITEM;
  Json* other = find(player, to, asked["toIndex"], wearer);
  const auto put = [&](Json& one, const Json& bag, const Json& index) {
    one.update({{"bagId", bag}, {"index", index}, {"wearerId", bag == WORN ? wearer : Json("0")}});
  };
  const auto holder = [&](const Json& bag) { return bag == WORN ? wearer : Json("0"); };
  put(*item, to, asked["toIndex"]);
  if (other) put(*other, from, asked["fromIndex"]);
  player.say("GC_SWAP_ITEM_EXT", {{"fromWearerId", holder(from)},
                                  {"fromBagId", from},
                                  {"fromIndex", asked["fromIndex"]},
                                  {"toWearerId", holder(to)},
                                  {"toBagId", to},
                                  {"toIndex", asked["toIndex"]}});
  return {};
}

std::string sell(Visitor& player, const Json& asked) {
  Json* item = find(player, asked["bagId"], asked["index"]);
  if (!item || (*item)["canSell"] != 1) return NO_ITEM;
  const int price = (*item)["price"];
  carry(player, item, SOLD, OFFER_SECONDS);
  player.gain(SILVER, price);
  return {};
}

std::string buyBack(Visitor& player, const Json& asked) {
  Json* item = find(player, SOLD, asked["itemIndex"]);
  if (!item) return NO_ITEM;
  const int price = (*item)["price"];
  if (player.number("410") < price) return "[银币不足|Not enough silver]";
  carry(player, item, BAG, 0);
  player.gain(SILVER, -price);
  return {};
}

std::string use(Visitor& player, const Json& asked) {
  Json* item = find(player, asked["bagId"], asked["index"]);
  const int times = asked.value("times", 1);
  if (!item || !item->contains("gives") || times < 1 || (*item)["count"] < times) return NO_ITEM;
  const Json gives = (*item)["gives"];
  const int left = (*item)["count"].get<int>() - times;
  if (left == 0) {
    remove(player, item);
  } else {
    (*item)["count"] = left;
    player.say("GC_ITEM_UPDATE", {{"item", *item}});
  }
  player.gain(gives["bonusType"], gives["bonusValue"].get<int>() * times);
  return {};
}

std::string growBag(Visitor& player, const Json&) {
  player.setNumbers({{"420", player.number("420") + 5}});
  player.say("GC_RESET_CAPACITY", {{"bagId", BAG}, {"capacity", player.number("420")}});
  return {};
}

const Requests REQUESTS{
    {"CG_REQ_BAGINFO", tellAskedBag}, {"CG_MOVE_ITEM", move}, {"CG_SELL_ITEM", sell},
    {"CG_BUY_BACK_ITEM", buyBack},    {"CG_USE_ITEM", use},   {"CG_USE_ITEM_TIMES", use}};
const PaidActions PAID{{ConsumeType::BAG_RESET_CAPACITY, {20, growBag}}};

}  // namespace

void tellBags(Visitor& player) {
  for (const int bag : {BAG, SOLD, 4, 5, 6}) tellBag(player, bag, "0");
  for (const Json& hero : player.role()["heroes"]) tellBag(player, WORN, hero["heroUUID"]);
}
