// More places for heroes who wait, and two heroes who exchange what they have.
#include "Reserves.h"

#include "../Realm.h"
#include "Gear.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int PRICE = 50, MOST = 8, WORN = 2;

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
  Json *one = player.hero("heroUUID", asked["fromHeroUUID"]),
       *other = player.hero("heroUUID", asked["toHeroUUID"]);
  if (one == other || !one || !other) return "[没有这名武将|You have no such hero]";
  const int kinds = asked["changeBits"];
  for (const auto& [kind, exchange] : Exchanges::all()) {
    const std::string word = (kinds & kind) != 0 ? exchange(player, *one, *other) : "";
    if (!word.empty()) player.refuse(word);
  }
  return {};
}

void exchangeWorn(Visitor& player, Json& one, Json& other, bool isMeant(const Json& item)) {
  for (Json& item : player.role()["items"]) {
    if (item["bagId"] != WORN || !isMeant(item)) continue;
    if (item["wearerId"] == one["heroUUID"]) {
      item["wearerId"] = other["heroUUID"];
    } else if (item["wearerId"] == other["heroUUID"]) {
      item["wearerId"] = one["heroUUID"];
    }
  }
  for (Json* wearer : {&one, &other}) {
    tellWorn(player, (*wearer)["heroUUID"]);
    feelGear(player, *wearer);
  }
}

std::string exchangeGear(Visitor& player, Json& one, Json& other) {
  exchangeWorn(player, one, other, [](const Json& item) { return !isAdornment(item); });
  return {};
}

std::string exchangeAdornments(Visitor& player, Json& one, Json& other) {
  if (!canBeAdorned(one) || !canBeAdorned(other))
    return "[饰品未动：其中一人尚无饰品栏|Adornments stay: one of them has no slot for any]";
  exchangeWorn(player, one, other, &isAdornment);
  return {};
}

std::string addPlace(Visitor& player, const Json&) {
  if (nextPrice(player) < 0) return "[席位已满|There are no more places]";
  player.add(ROLEBASE_WAITING_MAX_HERO_COUNT, 1);
  tellPrice(player);
  return {};
}

const Exchanges EXCHANGES{{Exchanges::GEAR, exchangeGear},
                          {Exchanges::ADORNMENTS, exchangeAdornments}};
const Requests REQUESTS{{"CG_QUICK_BATCH_SWAP_ITEMS", exchange}};
const PaidActions PAID{
    {ConsumeType::OPEN_DIANJIANG_SLOT,
     {[](Visitor& player, const Json&) { return Price{std::max(0, nextPrice(player))}; },
      addPlace}}};
const Deeds DEEDS{
    {"login", [](Visitor& player, const std::string&, const Json&) { tellPrice(player); }}};

}  // namespace
