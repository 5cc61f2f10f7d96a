#include "Gear.h"

#include <algorithm>

#include "../Realm.h"
#include "Items.h"
#include "Roster.h"

namespace {

constexpr int BAG = 1, WORN = 2, ADORNMENT = 7, SUIT = 8, FIRST_WITH_ADORNMENT = 5;
const Json::json_pointer CARVED("/extraInfo/AdornProperty");
const std::string FULL = "[背包已满|Your bag is full]";

constexpr std::pair<int, const char*> RAISES[] = {
    {201, "govern"},        {202, "brave"}, {301, "atk"},      {302, "defence"},
    {303, "matrixSoldier"}, {306, "block"}, {307, "skillAtk"}, {308, "skillDefence"}};

// An item keeps the names of its skills alone.
Json attributeOf(const Visitor& player, const Json& skill) {
  for (const Json& known : player.realm.script.table("goods")["skills"]) {
    if (known["name"] == skill["name"]) return known["raises"];
  }
  return 0;
}

bool isWornBy(const Json& item, const Json& hero) {
  return item["bagId"] == WORN && item["wearerId"] == hero["heroUUID"];
}

// Rewards go into a full bag as well.
int freeCells(Visitor& player) {
  const Json& items = player.role()["items"];
  const auto taken = std::count_if(items.begin(), items.end(),
                                   [](const Json& item) { return item["bagId"] == BAG; });
  return std::max(0, player.number(ROLEBASE_BAG_SIZE) - static_cast<int>(taken));
}

// Each takes the other's cell, which may be empty.
void exchange(Visitor& player, const Json& hero, int bagCell, int wornCell) {
  const Json& wearer = hero["heroUUID"];
  Json* inBag = itemAt(player, BAG, bagCell);
  Json* worn = itemAt(player, WORN, wornCell, wearer);
  if (inBag) inBag->update({{"bagId", WORN}, {"index", wornCell}, {"wearerId", wearer}});
  if (worn) worn->update({{"bagId", BAG}, {"index", bagCell}, {"wearerId", "0"}});
  const bool isPutOn = inBag != nullptr;
  player.say("GC_SWAP_ITEM_EXT", {{"fromWearerId", isPutOn ? Json("0") : wearer},
                                  {"fromBagId", isPutOn ? BAG : WORN},
                                  {"fromIndex", isPutOn ? bagCell : wornCell},
                                  {"toWearerId", isPutOn ? wearer : Json("0")},
                                  {"toBagId", isPutOn ? WORN : BAG},
                                  {"toIndex", isPutOn ? wornCell : bagCell}});
}

// A set covers all places but that of the adornment.
bool exclude(int one, int other) {
  return one == other || (one == SUIT && other < ADORNMENT) || (other == SUIT && one < ADORNMENT);
}

std::vector<int> inTheWay(Visitor& player, const Json& hero, int position) {
  std::vector<int> cells;
  for (const Json& item : player.role()["items"]) {
    if (isWornBy(item, hero) && exclude(item["position"], position)) cells.push_back(item["index"]);
  }
  return cells;
}

std::string putOn(Visitor& player, Json& hero, const Json& asked) {
  const Json* item = itemAt(player, BAG, asked["fromIndex"]);
  const int position = item ? (*item)["position"].get<int>() : 0;
  if (position < 1 || position > SUIT || asked["toIndex"] != position - 1)
    return "[此物无法装备在此|This doesn't fit there]";
  if (position == ADORNMENT && !canBeAdorned(hero))
    return "[饰品栏尚未开启|This slot is still locked]";
  std::vector<int> others = inTheWay(player, hero, position);
  if (static_cast<int>(others.size()) - 1 > freeCells(player)) return FULL;
  exchange(player, hero, asked["fromIndex"], position - 1);
  std::erase(others, position - 1);
  for (const int cell : others) exchange(player, hero, freeCell(player.role()["items"], BAG), cell);
  return {};
}

std::string takeOff(Visitor& player, Json& hero, const Json& asked) {
  if (!itemAt(player, WORN, asked["fromIndex"], hero["heroUUID"]))
    return "[没有这件物品|No such item]";
  if (freeCells(player) < 1) return FULL;
  exchange(player, hero, freeCell(player.role()["items"], BAG), asked["fromIndex"]);
  return {};
}

std::string move(Visitor& player, const Json& asked) {
  Json* hero = player.hero("heroUUID", asked["wearerId"]);
  const int from = asked["fromBagId"], to = asked["toBagId"];
  if (!hero || from + to != BAG + WORN) return "[没有这名武将|You have no such hero]";
  const std::string refusal =
      to == WORN ? putOn(player, *hero, asked) : takeOff(player, *hero, asked);
  if (refusal.empty()) feelGear(player, *hero);
  return refusal;
}

void tellHeroes(Visitor& player, const std::string&, const Json&) {
  Json marks = Json::array();
  for (Json& hero : player.role()["heroes"]) {
    feelGear(player, hero);
    marks.push_back({{"heroUUID", hero["heroUUID"]}, {"openFunMark", canBeAdorned(hero) ? 1 : 0}});
  }
  player.say("GC_HERO_OPEN_FUNC", {{"heroOpenFunc", marks}});
}

const Requests REQUESTS{{"CG_MOVE_ITEM", move}};
const Deeds DEEDS{{"login", tellHeroes}, {"hero gained", tellHeroes}};

}  // namespace

bool isAdornment(const Json& item) { return item["position"] == ADORNMENT; }
bool canBeAdorned(const Json& hero) { return hero["quality"] >= FIRST_WITH_ADORNMENT; }

const char* raisedBy(int attribute) {
  const auto* raised =
      std::ranges::find(RAISES, attribute, [](const auto& each) { return each.first; });
  return raised == std::end(RAISES) ? nullptr : raised->second;
}

void feelGear(Visitor& player, Json& hero) {
  Json given = Json::object();
  const auto add = [&](const Json& attribute, const Json& points) {
    const char* value = raisedBy(attribute);
    if (value) given[value] = given.value(value, 0) + std::stoi(points.get<std::string>());
  };
  for (const Json& item : player.role()["items"]) {
    if (!isWornBy(item, hero)) continue;
    for (const Json& attribute : item["baseAttrs"]) add(attribute["key"], attribute["mainValue"]);
    for (const Json& skill : item["specAttrs"]) add(attributeOf(player, skill), skill["value"]);
    for (const Json& carved : item.value(CARVED, Json::array())) add(carved[0], carved[1]);
  }
  strengthen(player, hero, "gear", given);
}

void tellChanged(Visitor& player, const Json& item) {
  player.say("GC_ITEM_UPDATE", {{"item", item}});
  if (Json* wearer = player.hero("heroUUID", item["wearerId"])) feelGear(player, *wearer);
}

bool undress(Visitor& player, const Json& hero) {
  std::vector<int> cells;
  for (const Json& item : player.role()["items"]) {
    if (isWornBy(item, hero)) cells.push_back(item["index"]);
  }
  if (static_cast<int>(cells.size()) > freeCells(player)) return false;
  for (const int cell : cells) exchange(player, hero, freeCell(player.role()["items"], BAG), cell);
  return true;
}
