// More places for heroes who wait, and two heroes who exchange what they wear.
#include "../Realm.h"
#include "Gear.h"
#include "Items.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int PRICE = 50, MOST = 8, WORN = 2;
constexpr int GEAR = 1, ADORNMENTS = 2, ADORNMENT_PLACE = 7;

int nextPrice(Visitor& player) {
  const int places = player.number(ROLEBASE_WAITING_MAX_HERO_COUNT);
  return places < MOST ? PRICE * (places - 1) : -1;
}

void tellPrice(Visitor& player) {
  player.say("GC_OPEN_WAITING_HERO_SLOT_COST", {{"cost", nextPrice(player)}});
}

void tellWorn(Visitor& player, const Json& wearer) {
  Json worn = Json::array();
  for (const Json& item : player.role()["items"]) {
    if (item["bagId"] == WORN && item["wearerId"] == wearer) worn.push_back(item);
  }
  player.say("GC_BAG_UPDATE",
             {{"wearerId", wearer}, {"bagId", WORN}, {"capacity", 10}, {"items", worn}});
}

std::string exchange(Visitor& player, const Json& asked) {
  const Json &one = asked["fromHeroUUID"], &other = asked["toHeroUUID"];
  if (one == other || !player.hero("heroUUID", one) || !player.hero("heroUUID", other))
    return "[没有这名武将|You have no such hero]";
  const int kinds = asked["changeBits"];
  for (Json& item : player.role()["items"]) {
    const int kind = item["position"] == ADORNMENT_PLACE ? ADORNMENTS : GEAR;
    if (item["bagId"] != WORN || (kinds & kind) == 0) continue;
    if (item["wearerId"] == one) {
      item["wearerId"] = other;
    } else if (item["wearerId"] == other) {
      item["wearerId"] = one;
    }
  }
  for (const Json& wearer : {one, other}) {
    tellWorn(player, wearer);
    feelGear(player, *player.hero("heroUUID", wearer));
  }
  return {};
}

std::string addPlace(Visitor& player, const Json&) {
  if (nextPrice(player) < 0) return "[席位已满|There are no more places]";
  player.add(ROLEBASE_WAITING_MAX_HERO_COUNT, 1);
  tellPrice(player);
  return {};
}

const Requests REQUESTS{{"CG_QUICK_BATCH_SWAP_ITEMS", exchange}};
const PaidActions PAID{
    {ConsumeType::OPEN_DIANJIANG_SLOT,
     {[](Visitor& player, const Json&) { return Price{std::max(0, nextPrice(player))}; },
      addPlace}}};
const Deeds DEEDS{
    {"login", [](Visitor& player, const std::string&, const Json&) { tellPrice(player); }}};

}  // namespace
