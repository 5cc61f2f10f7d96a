/*
 * Answers questions about the items that ItemModelLocator keeps: what fits a place, how many of a
 * template there are, which cell is free, and how attributes read as text. The queries filter and
 * sort lists of their own, so the stored order stays as it is. The records in those lists are
 * still the stored ones unless copies are asked for. Nothing is cached, so a result shows the bags
 * as they were at the call.
 */
#include <set>

#include "framework/logger/Log.h"
#include "framework/model/ModelData.h"
#include "framework/util/StringUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"

namespace {

using namespace ItemType;

template <typename Matches>
List<CommonItem> filtered(const List<CommonItem>& items, Matches matches) {
  List<CommonItem> found;
  for (const auto& item : items) {
    if (matches(*item)) found.push_back(item);
  }
  return found;
}

bool fits(const CommonItem& item, int position) {
  // These two places take only an exact match. The ordinary ones, from 0 to just below
  // POSITION_ADORN, also take a whole suit, and a negative position takes nothing.
  if (position == POSITION_ADORN || position == POSITION_SUIT) return item.position == position;
  const bool ordinary = position >= 0 && position < POSITION_ADORN;
  return ordinary && (item.position == position || item.position == POSITION_SUIT);
}

// First what is worn, then what is in the bag, each from the highest template down. Of one
// template, the worn ones stand in reverse.
List<CommonItem> inEquipOrder(const List<CommonItem>& worn, const List<CommonItem>& inBag) {
  // Reversed first, then sorted stably: worn templates 7a, 9, 7b become 7b, 9, 7a and then 9, 7b,
  // 7a.
  List<CommonItem> result(worn.rbegin(), worn.rend());
  std::ranges::stable_sort(result, std::greater(), &CommonItem::templateId);
  List<CommonItem> rest = inBag;
  std::ranges::stable_sort(rest, std::greater(), &CommonItem::templateId);
  // Appended after sorting, so a worn item of template 3 still stands before one of template 9 in
  // the bag.
  result.insert(result.end(), rest.begin(), rest.end());
  return result;
}

std::string attributeName(int key) { return localText("EquipmentAttrs.a" + std::to_string(key)); }

}  // namespace

List<CommonItem> ItemModelLocator::getEquipByPosition(const Long& heroId, int position) const {
  const auto isFit = [&](const CommonItem& item) { return fits(item, position); };
  return inEquipOrder(filtered(getItems(ITEM_HERO_EQUIP, heroId.toString()), isFit), {});
}

List<CommonItem> ItemModelLocator::getEquipByPositionWithBags(const Long& heroId, int position,
                                                              Records records) const {
  const auto isFit = [&](const CommonItem& item) { return fits(item, position); };
  const auto worn = filtered(getItems(ITEM_HERO_EQUIP, heroId.toString()), isFit);
  auto items = inEquipOrder(worn, filtered(bags, isFit));
  // Done last, on the items that fit, so no copies are made of those filtered out.
  if (records == Records::Copied) separate(items);
  return items;
}

List<CommonItem> ItemModelLocator::getAllHeroEquipByPosition(int position) const {
  List<CommonItem> all;
  for (const auto& hero : PlayerModelLocator::instance().herosAll) {
    for (const auto& item : getItems(ITEM_HERO_EQUIP, hero->heroUUID.toString())) {
      // An exact match, unlike fits: a worn suit is not counted for the ordinary places.
      if (item->position == position) all.push_back(item);
    }
  }
  return all;
}

List<CommonItem> ItemModelLocator::getFilterGemArr() const {
  return filtered(gems, [](const CommonItem& gem) {
    // A gem without any extraInfo is left out too, not only one that is set into a weapon.
    return !gem.extraInfo.empty() && !Data::parse(gem.extraInfo).flag("isWeared");
  });
}

int ItemModelLocator::getSpaceBagIndex() const {
  std::set<int> used;
  for (const auto& item : bags) used.insert(item->index);
  // Finds the lowest free cell: with 4 places and cells 0, 1 and 3 in use it returns 2. A full
  // bag, or one with no places, gives -1.
  for (int index = 0; index < bagSize; ++index) {
    if (!used.contains(index)) return index;
  }
  return -1;
}

List<CommonItem> ItemModelLocator::getItemsByTemplateIdAndBagId(int templateId, int bag) const {
  const auto isSame = [&](const CommonItem& item) { return item.templateId == templateId; };
  if (bag == ITEM_BAG || bag == ITEM_GEMS || bag == ITEM_SUIT)
    return filtered(getItems(bag), isSame);
  List<CommonItem> worn;
  // Any other bag, ITEM_ADORN and ITEM_REPERCHASE among them, gives an empty list. For worn items
  // the loop below gathers from all wearers.
  if (bag != ITEM_HERO_EQUIP) return worn;
  for (const auto& [wearer, items] : equipMap) {
    for (const auto& item : filtered(items, isSame)) worn.push_back(item);
  }
  return worn;
}

int ItemModelLocator::getItemNumberByTemplateIdAndBagId(int templateId, int bag) const {
  // Adds up the stacks' counts, not the cells: stacks of 20 and 5 make 25. The sum is kept in 64
  // bits, so adding can't overflow an int on the way.
  std::int64_t number = 0;
  const auto isSame = [&](const CommonItem& item) { return item.templateId == templateId; };
  // ITEM_ADORN is filtered here because the list query returns nothing for it.
  const auto items =
      bag == ITEM_ADORN ? filtered(adorn, isSame) : getItemsByTemplateIdAndBagId(templateId, bag);
  for (const auto& item : items) number += item->count;
  return static_cast<int>(number);
}

int ItemModelLocator::getHeroEquipNumber(int templateId) const {
  // Counts what all heroes wear plus what lies in ITEM_BAG; the other bags don't count.
  return getItemNumberByTemplateIdAndBagId(templateId, ITEM_HERO_EQUIP) +
         getItemNumberByTemplateIdAndBagId(templateId, ITEM_BAG);
}

Ptr<CommonItem> ItemModelLocator::getSuitHiddenItemByPosition(const Ptr<CommonItem>& suit,
                                                              int position) const {
  if (!suit) return nullptr;
  std::vector<int> indexes;
  // The suit's extraInfo names its pieces by their cells in ITEM_SUIT. With 4 and 9 listed, those
  // two cells are fetched and the piece with the wanted position is returned, or null if neither
  // has it.
  for (const Data& index : Data::parse(suit->extraInfo).list("componentsIndex")) {
    indexes.push_back(integerOf(index.real()));
  }
  for (const auto& piece : getItemsByIndexGroup(indexes, ITEM_SUIT)) {
    if (piece->position == position) return piece;
  }
  return nullptr;
}

List<CommonItem> ItemModelLocator::getItemsByIndexGroup(const std::vector<int>& indexes, int bag,
                                                        const std::string& wearer) const {
  // The result follows the order of the bag, not of indexes, and an index given twice doesn't
  // yield its item twice.
  return filtered(getItems(bag, wearer), [&](const CommonItem& item) {
    return std::ranges::count(indexes, item.index) > 0;
  });
}

Ptr<CommonItem> ItemModelLocator::getTheFewestItem(int templateId) const {
  const auto stacks = getItemsByTemplateIdAndBagId(templateId);
  // Looks in ITEM_BAG only. Of equally small stacks the first in the bag's order wins, and without
  // any stack the result is null.
  const auto fewest = std::ranges::min_element(stacks, {}, &CommonItem::count);
  return fewest == stacks.end() ? nullptr : *fewest;
}

List<CommonItem> ItemModelLocator::getCommonItemsByItemType(int itemType, int otherType) const {
  return filtered(bags, [&](const CommonItem& item) {
    // One pass tests both types, so an item is listed once even if the two are the same.
    return item.itemType == itemType || item.itemType == otherType;
  });
}

std::string ItemModelLocator::getAttributeString(const List<AttrDescBaseData>& attributes) {
  std::string text;
  for (const auto& attribute : attributes) {
    // Two spaces follow every attribute, the last one included.
    text += attributeName(attribute->key) + " " + attribute->mainValue + "  ";
  }
  return text;
}

std::pair<std::string, std::string> ItemModelLocator::getSingleAttributeString(
    const CommonItem& item, int key) {
  for (const auto& attribute : item.baseAttrs) {
    if (attribute->key == key) return {attributeName(key), attribute->mainValue};
  }
  // A key that the base attributes lack gives two empty strings.
  return {};
}

std::string ItemModelLocator::getSuitSkillString(const CommonItem& item) {
  // Must come before the access to element 0. The text names the first skill and its level, while
  // the number passed with them counts all the special attributes.
  if (item.specAttrs.empty()) return {};
  const AttrDescSpecData& first = *item.specAttrs[0];
  return StringUtil::substitute(localText("EquipmentAttrs.SkillDesc"), first.name, first.level,
                                item.specAttrs.size());
}

std::string ItemModelLocator::getItemType(int itemType) {
  if (itemType == 1 || (itemType >= 11 && itemType <= 15)) return TYPE_EQUIP;
  // Tested before the range 50 to 58, so an adorn type that lies within it is still TYPE_ADORN.
  if (itemType == ITEM_TYPE_ADORN || itemType == ITEM_TYPE_SENIOR_ADORN) return TYPE_ADORN;
  if (itemType == 17) return TYPE_SUIT;
  return itemType >= 50 && itemType <= 58 ? TYPE_GENERAL : std::string();
}

bool ItemModelLocator::isAdorn(int itemType) {
  // Wider than getItemType: the types from 57 up to ITEM_TYPE_SENIOR_ADORN count as adorn here,
  // even where that method gives another category.
  return itemType == ITEM_TYPE_ADORN || (itemType >= 57 && itemType <= ITEM_TYPE_SENIOR_ADORN);
}

void ItemModelLocator::printAllBags(const std::string& title) const {
  const auto cells = [](const List<CommonItem>& items) {
    std::string text;
    for (const auto& item : items) text += "[" + item->name + ":" + textOf(item->index) + "],";
    return text;
  };
  Log::log(nullptr, std::string(14, '-') + title + std::string(16, '-'));
  // Only bags and suits are written, an item as its name and cell, such as [name:3].
  Log::log(nullptr, "bags: " + cells(bags));
  Log::log(nullptr, "hiddenSuit: " + cells(suits));
  Log::log(nullptr, std::string(30, '-'));
}
