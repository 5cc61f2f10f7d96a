// Suits: what they are made of, how they are forged and taken apart again.
#include "../Realm.h"
#include "Goods.h"
#include "Items.h"
#include "game/constant/ConsumeType.h"

namespace {

constexpr int BAG = 1, PIECES = 5;
const std::string LACKING = "[部件不全|Some pieces are missing]";

const Json& formOf(const Visitor& player, int templateId) {
  return player.realm.script.table("goods")["goods"].at(std::to_string(templateId));
}

// The player's own piece of this kind that lies free in his bag.
Json* owned(Visitor& player, int templateId) {
  for (Json& item : player.role()["items"]) {
    if (item["bagId"] == BAG && item["templateId"] == templateId) return &item;
  }
  return nullptr;
}

std::string tellSuit(Visitor& player, const Json& asked) {
  const Json& recipe = formOf(player, asked["templateId"]);
  if (!recipe.contains("makes")) return LACKING;
  const int suit = recipe["makes"];
  const Json shown = goodsOf(player.realm, suit);
  Json needed = Json::array();
  bool isWhole = true;
  for (const Json& piece : formOf(player, suit)["pieces"]) {
    const Json goods = goodsOf(player.realm, piece);
    const bool isOwned = owned(player, piece) != nullptr;
    isWhole = isWhole && isOwned;
    const Json& skills = goods["specAttrs"];
    needed.push_back({{"icon", goods["icon"]},
                      {"name", goods["name"]},
                      {"rarity", goods["rarity"]},
                      {"skillName", skills.empty() ? "" : skills[0]["name"]},
                      {"skillLevel", skills.empty() ? 0 : skills[0]["level"].get<int>()},
                      {"skillCount", skills.size()},
                      {"hasGet", isOwned ? 1 : 0}});
  }
  const Json* own = owned(player, asked["templateId"]);
  player.say("GC_SUIT_INFO", {{"icon", shown["icon"]},
                              {"name", shown["name"]},
                              {"baseAttrs", shown["baseAttrs"]},
                              {"needEquipments", needed},
                              {"itemIndex", isWhole && own ? (*own)["index"] : Json(-1)}});
  return {};
}

Json moveOf(int fromBag, const Json& fromIndex, int toBag, int toIndex) {
  return {{"fromBag", fromBag}, {"fromIndex", fromIndex}, {"toBag", toBag}, {"toIndex", toIndex}};
}

std::string forge(Visitor& player, const Json& asked) {
  const Json* recipe = itemAt(player, BAG, asked["index"]);
  if (!recipe) return LACKING;
  const Json form = formOf(player, (*recipe)["templateId"]);
  if (!form.contains("makes")) return LACKING;
  const Json pieces = formOf(player, form["makes"])["pieces"];
  for (const Json& piece : pieces) {
    if (!owned(player, piece)) return LACKING;
  }
  Json moves = Json::array(), places = Json::array();
  for (const Json& piece : pieces) {
    Json& item = *owned(player, piece);
    const int place = freeCell(player.role()["items"], PIECES);
    moves.push_back(moveOf(BAG, item["index"], PIECES, place));
    places.push_back(place);
    item.update({{"bagId", PIECES}, {"index", place}});
  }
  player.say("GC_MOVE_ITEMS", {{"moveItems", moves}});
  spendItem(player, *itemAt(player, BAG, asked["index"]), 1);
  Json& suit = makeItem(player.realm, player.role(), form["makes"], 1);
  suit["extraInfo"]["componentsIndex"] = places;
  player.say("GC_ITEM_UPDATE", {{"item", suit}});
  return {};
}

// Where its pieces lie, and what parting them costs; nothing for anything else.
Json suitAt(Visitor& player, const Json& parameters) {
  const Json* item = parameters.size() < 2 ? nullptr : itemAt(player, BAG, parameters[1]);
  const Json extra = item ? item->value("extraInfo", Json()) : Json();
  return extra.is_object() && extra.contains("componentsIndex") ? extra : Json::object();
}

std::string takeApart(Visitor& player, const Json& parameters) {
  const Json suit = suitAt(player, parameters);
  if (suit.empty()) return LACKING;
  const Json& places = suit["componentsIndex"];
  std::size_t used = places.size() - 1;
  for (const Json& item : player.role()["items"]) used += item["bagId"] == BAG;
  if (static_cast<int>(used) > player.number(ROLEBASE_BAG_SIZE)) {
    return "[背包空间不足|Your bag is full]";
  }
  removeItem(player, itemAt(player, BAG, parameters[1]));
  Json moves = Json::array();
  for (const Json& place : places) {
    Json* piece = itemAt(player, PIECES, place);
    if (!piece) continue;
    const int cell = freeCell(player.role()["items"], BAG);
    moves.push_back(moveOf(PIECES, place, BAG, cell));
    piece->update({{"bagId", BAG}, {"index", cell}});
  }
  player.say("GC_MOVE_ITEMS", {{"moveItems", moves}});
  return {};
}

Price costOf(Visitor& player, const Json& parameters) {
  return {suitAt(player, parameters).value("disassembleCost", 100)};
}

const Requests REQUESTS{{"CG_SUIT_INFO", tellSuit}, {"CG_COMPILE_SUIT", forge}};
const PaidActions PAID{{ConsumeType::SUIT_DISASSEMBLE, {costOf, takeApart}}};

}  // namespace
