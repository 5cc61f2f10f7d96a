#include "game/common/model/ItemModelLocator.h"

#include <set>

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/model/ModelData.h"
#include "framework/util/StringUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ClockType.h"

namespace {

using namespace ItemType;
using Bag = List<CommonItem> ItemModelLocator::*;

constexpr std::pair<int, Bag> BAGS[] = {{ITEM_BAG, &ItemModelLocator::bags},
                                        {ITEM_REPERCHASE, &ItemModelLocator::reperchases},
                                        {ITEM_GEMS, &ItemModelLocator::gems},
                                        {ITEM_SUIT, &ItemModelLocator::suits},
                                        {ITEM_ADORN, &ItemModelLocator::adorn}};

// What is worth buying back comes first, the rest by the time that is left.
int reperchaseClass(const CommonItem& item) {
  const std::size_t skills = item.specAttrs.size();
  if (item.rarity == 6 && skills == 4) return 1;
  if (item.rarity == 6 && skills == 3 && Data::parse(item.extraInfo).has("hideSkill")) return 2;
  if (item.position == POSITION_ADORN && item.rarity >= 4 && item.rarity <= 6)
    return 9 - item.rarity;
  return 6;
}

void sort(int bag, List<CommonItem>& items) {
  if (bag == ITEM_BAG) {
    std::ranges::stable_sort(
        items, {}, [](const auto& item) { return std::pair(item->templateId, -item->count); });
  } else if (bag == ITEM_GEMS) {
    std::ranges::stable_sort(items, std::greater(), &CommonItem::templateId);
  } else if (bag == ITEM_REPERCHASE) {
    std::ranges::stable_sort(items, {}, [](const auto& item) {
      const int kind = reperchaseClass(*item);
      return std::pair(kind, kind == 6 ? item->expire : 0);
    });
  }
}

template <typename Matches>
List<CommonItem> filtered(const List<CommonItem>& items, Matches matches) {
  List<CommonItem> found;
  for (const auto& item : items) {
    if (matches(*item)) found.push_back(item);
  }
  return found;
}

bool fits(const CommonItem& item, int position) {
  if (position == POSITION_ADORN || position == POSITION_SUIT) return item.position == position;
  const bool ordinary = position >= 0 && position < POSITION_ADORN;
  return ordinary && (item.position == position || item.position == POSITION_SUIT);
}

// Worn ones before those in the bag, each by template from the highest; a later one of the same
// template stands before the others among the worn ones, and after them in the bag.
List<CommonItem> inEquipOrder(const List<CommonItem>& worn, const List<CommonItem>& inBag) {
  List<CommonItem> result(worn.rbegin(), worn.rend());
  std::ranges::stable_sort(result, std::greater(), &CommonItem::templateId);
  List<CommonItem> rest = inBag;
  std::ranges::stable_sort(rest, std::greater(), &CommonItem::templateId);
  result.insert(result.end(), rest.begin(), rest.end());
  return result;
}

std::string attributeName(int key) {
  return LocaleManager::getString("EquipmentAttrs.a" + std::to_string(key) + ".@text");
}

ClockID clockOf(int index) { return ClockType::CLOCK_REPERCHASE_BASE + index; }

}  // namespace

List<CommonItem>* ItemModelLocator::find(int bag, const std::string& wearer) {
  if (bag == ITEM_HERO_EQUIP) return &equipMap[wearer];
  for (const auto& [id, field] : BAGS) {
    if (id == bag) return &(this->*field);
  }
  Log::error(nullptr, "getItems Function can not find the bag type: " + std::to_string(bag));
  return nullptr;
}

void ItemModelLocator::publish(int bag) {
  if (bag == ITEM_HERO_EQUIP) return updateProperty(&ItemModelLocator::equipMap);
  for (const auto& [id, field] : BAGS) {
    if (id == bag) updateProperty(field);
  }
}

void ItemModelLocator::startClock(const CommonItem& item) {
  TimerManager::addClock(clockOf(item.index), item.expire);
}

void ItemModelLocator::stopClock(int index) { TimerManager::stop(clockOf(index)); }

void ItemModelLocator::setItems(int bag, List<CommonItem> items, const std::string& wearer) {
  List<CommonItem>* known = find(bag, wearer);
  if (!known) return;
  sort(bag, items);
  if (bag == ITEM_REPERCHASE) {
    for (const auto& item : *known) stopClock(item->index);
    for (const auto& item : items) startClock(*item);
  }
  *known = std::move(items);
  publish(bag);
}

List<CommonItem> ItemModelLocator::getItems(int bag, const std::string& wearer) const {
  const List<CommonItem>* known = const_cast<ItemModelLocator*>(this)->find(bag, wearer);
  return known ? *known : List<CommonItem>();
}

Ptr<CommonItem> ItemModelLocator::getItem(int bag, int index, const std::string& wearer) const {
  for (const auto& item : getItems(bag, wearer)) {
    if (item->index == index) return item;
  }
  return nullptr;
}

void ItemModelLocator::updateItem(int bag, const Ptr<CommonItem>& item, const std::string& wearer) {
  List<CommonItem>* known = find(bag, wearer);
  if (!known) return;
  if (bag == ITEM_REPERCHASE) startClock(*item);
  if (const auto present = getItem(bag, item->index, wearer)) {
    CommonItem::fields(
        [&](const char*, auto field) { present->setProperty(field, (*item).*field); });
    sort(bag, *known);
    return NResponder::dispatch(CHANGED_ITEM, present);
  }
  known->push_back(item);
  sort(bag, *known);
  publish(bag);
}

void ItemModelLocator::removeItem(int bag, int index, const std::string& wearer) {
  const auto item = getItem(bag, index, wearer);
  if (!item) return;
  if (bag == ITEM_REPERCHASE) stopClock(index);
  std::erase(*find(bag, wearer), item);
  publish(bag);
  NResponder::dispatch(CHANGED_ITEM, item);
}

void ItemModelLocator::moveItem(int fromBag, int fromIndex, int toBag, int toIndex,
                                const std::string& wearer) {
  const auto item = getItem(fromBag, fromIndex, wearer);
  if (!item) return Log::error(nullptr, "moveItem Function can not find the source of CommonItem!");
  removeItem(fromBag, fromIndex, wearer);
  item->bagId = toBag;
  item->index = toIndex;
  item->wearerId = {};
  updateItem(toBag, item, wearer);
}

void ItemModelLocator::swapItem(const Long& fromWearer, int fromBag, int fromIndex,
                                const Long& toWearer, int toBag, int toIndex) {
  const auto source = getItem(fromBag, fromIndex, fromWearer.toString());
  const auto target = getItem(toBag, toIndex, toWearer.toString());
  removeItem(fromBag, fromIndex, fromWearer.toString());
  removeItem(toBag, toIndex, toWearer.toString());
  const auto put = [this](const Ptr<CommonItem>& item, int bag, int index, const Long& wearer) {
    if (!item) return;
    item->bagId = bag;
    item->index = index;
    item->wearerId = wearer;
    updateItem(bag, item, wearer.toString());
  };
  put(source, toBag, toIndex, toWearer);
  put(target, fromBag, fromIndex, fromWearer);
}

void ItemModelLocator::resetCapacity(int bag, int capacity) {
  if (bag == ITEM_BAG) setProperty(&ItemModelLocator::bagSize, capacity);
  if (bag == ITEM_REPERCHASE) setProperty(&ItemModelLocator::reperchaseSize, capacity);
}

void ItemModelLocator::setShops(List<ShopItem> items) {
  std::ranges::stable_sort(items, {}, &ShopItem::position);
  setProperty(&ItemModelLocator::shops, std::move(items), Push::Always);
}

void ItemModelLocator::updateShop(const Ptr<ShopItem>& item) {
  const auto present = std::ranges::find(shops, item->shopId, &ShopItem::shopId);
  if (present == shops.end()) {
    shops.push_back(item);
    return updateProperty(&ItemModelLocator::shops);
  }
  ShopItem::fields(
      [&](const char*, auto field) { (*present)->setProperty(field, (*item).*field); });
}

void ItemModelLocator::clear() {
  equipMap.clear();
  publish(ITEM_HERO_EQUIP);
  for (const auto& [bag, field] : BAGS) setItems(bag, {});
  setShops({});
}

List<CommonItem> ItemModelLocator::getEquipByPosition(const Long& heroId, int position) const {
  const auto isFit = [&](const CommonItem& item) { return fits(item, position); };
  return inEquipOrder(filtered(getItems(ITEM_HERO_EQUIP, heroId.toString()), isFit), {});
}

List<CommonItem> ItemModelLocator::getEquipByPositionWithBags(const Long& heroId,
                                                              int position) const {
  const auto isFit = [&](const CommonItem& item) { return fits(item, position); };
  return inEquipOrder(filtered(getItems(ITEM_HERO_EQUIP, heroId.toString()), isFit),
                      filtered(bags, isFit));
}

List<CommonItem> ItemModelLocator::getAllHeroEquipByPosition(int position) const {
  List<CommonItem> all;
  for (const auto& hero : PlayerModelLocator::instance().herosAll) {
    for (const auto& item : getItems(ITEM_HERO_EQUIP, hero->heroUUID.toString())) {
      if (item->position == position) all.push_back(item);
    }
  }
  return all;
}

List<CommonItem> ItemModelLocator::getFilterGemArr() const {
  return filtered(gems, [](const CommonItem& gem) {
    return !gem.extraInfo.empty() && !Data::parse(gem.extraInfo).flag("isWeared");
  });
}

int ItemModelLocator::getSpaceBagIndex() const {
  std::set<int> used;
  for (const auto& item : bags) used.insert(item->index);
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
  if (bag != ITEM_HERO_EQUIP) return worn;
  for (const auto& [wearer, items] : equipMap) {
    for (const auto& item : filtered(items, isSame)) worn.push_back(item);
  }
  return worn;
}

int ItemModelLocator::getItemNumberByTemplateIdAndBagId(int templateId, int bag) const {
  int number = 0;
  const auto isSame = [&](const CommonItem& item) { return item.templateId == templateId; };
  const auto items =
      bag == ITEM_ADORN ? filtered(adorn, isSame) : getItemsByTemplateIdAndBagId(templateId, bag);
  for (const auto& item : items) number += item->count;
  return number;
}

int ItemModelLocator::getHeroEquipNumber(int templateId) const {
  return getItemNumberByTemplateIdAndBagId(templateId, ITEM_HERO_EQUIP) +
         getItemNumberByTemplateIdAndBagId(templateId, ITEM_BAG);
}

Ptr<CommonItem> ItemModelLocator::getSuitHiddenItemByPosition(const Ptr<CommonItem>& suit,
                                                              int position) const {
  if (!suit) return nullptr;
  for (const auto& item : suits) {
    for (const Data& index : Data::parse(suit->extraInfo).list("componentsIndex")) {
      if (item->position == position && item->index == integerOf(index.real())) return item;
    }
  }
  return nullptr;
}

List<CommonItem> ItemModelLocator::getItemsByIndexGroup(const std::vector<int>& indexes, int bag,
                                                        const std::string& wearer) const {
  return filtered(getItems(bag, wearer), [&](const CommonItem& item) {
    return std::ranges::count(indexes, item.index) > 0;
  });
}

Ptr<CommonItem> ItemModelLocator::getTheFewestItem(int templateId) const {
  const auto stacks = getItemsByTemplateIdAndBagId(templateId);
  const auto fewest = std::ranges::min_element(stacks, {}, &CommonItem::count);
  return fewest == stacks.end() ? nullptr : *fewest;
}

List<CommonItem> ItemModelLocator::getCommonItemsByItemType(int itemType, int otherType) const {
  return filtered(bags, [&](const CommonItem& item) {
    return item.itemType == itemType || item.itemType == otherType;
  });
}

std::string ItemModelLocator::getAttributeString(const CommonItem& item) {
  std::string text;
  for (const auto& attribute : item.baseAttrs) {
    text += attributeName(attribute->key) + attribute->mainValue + " ";
  }
  return text;
}

std::pair<std::string, std::string> ItemModelLocator::getSingleAttributeString(
    const CommonItem& item, int key) {
  for (const auto& attribute : item.baseAttrs) {
    if (attribute->key == key) return {attributeName(key), attribute->mainValue};
  }
  return {};
}

std::string ItemModelLocator::getSuitSkillString(const CommonItem& item) {
  if (item.specAttrs.empty()) return {};
  const AttrDescSpecData& first = *item.specAttrs[0];
  return StringUtil::substitute(LocaleManager::getString("EquipmentAttrs.SkillDesc.@text"),
                                first.name, first.level, item.specAttrs.size());
}

std::string ItemModelLocator::getItemType(int itemType) {
  if (itemType == 1 || (itemType >= 11 && itemType <= 15)) return TYPE_EQUIP;
  if (itemType == ITEM_TYPE_ADORN || itemType == ITEM_TYPE_SENIOR_ADORN) return TYPE_ADORN;
  if (itemType == 17) return TYPE_SUIT;
  return itemType >= 50 && itemType <= 58 ? TYPE_GENERAL : std::string();
}

bool ItemModelLocator::isAdorn(int itemType) {
  return itemType == ITEM_TYPE_ADORN || (itemType >= 57 && itemType <= ITEM_TYPE_SENIOR_ADORN);
}
