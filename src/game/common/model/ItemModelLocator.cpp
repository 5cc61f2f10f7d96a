/*
 * Stores the player's items, one list for each bag and a map of lists for what is worn, and tells
 * the bound views of changes. find turns a bag number into its list and publish raises the
 * property that belongs to it; setting, updating and removing build on these two. Moves and swaps
 * are in turn a removal followed by an update. Items to buy back also have a clock, which has to
 * start and stop along with them.
 */
#include "game/common/model/ItemModelLocator.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/model/ModelData.h"
#include "game/common/managers/TimerManager.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"

namespace {

using namespace ItemType;
using Bag = List<CommonItem> ItemModelLocator::*;

// Links a bag's number to its field for find, publish and clear. ITEM_HERO_EQUIP is absent because
// worn items live in equipMap, so those three handle it apart.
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
  // Rarity 6 gives class 3, rarity 5 gives 4 and rarity 4 gives 5, which fills the gap between the
  // two classes above and the 6 of all the rest.
  if (item.position == POSITION_ADORN && item.rarity >= 4 && item.rarity <= 6)
    return 9 - item.rarity;
  return 6;
}

// Bags without a branch here keep the order in which their items came. The sorts are stable, so
// equal items don't change places when a bag is sorted again.
void sort(int bag, List<CommonItem>& items) {
  if (bag == ITEM_BAG) {
    std::ranges::stable_sort(items, {}, [](const auto& item) {
      // The negated count puts the larger stack of a template first: 99 sorts as -99, ahead of -5.
      return std::pair(item->templateId, -std::int64_t{item->count});
    });
  } else if (bag == ITEM_GEMS) {
    std::ranges::stable_sort(items, std::greater(), &CommonItem::templateId);
  } else if (bag == ITEM_REPERCHASE) {
    std::ranges::stable_sort(items, {}, [](const auto& item) {
      const int kind = reperchaseClass(*item);
      // Only class 6 is ordered by expiry. The others compare as 0, so within a class they stay in
      // the order they had.
      return std::pair(kind, kind == 6 ? item->expire : 0);
    });
  }
}

// The clock is known by the cell and not by the item, so it has to be stopped under the old index
// before an item changes its place.
ClockID clockOf(int index) { return {ClockType::CLOCK_REPERCHASE_BASE, index}; }

}  // namespace

ItemModelLocator::ItemModelLocator() {
  NResponder::add(ApplicationCMD::ROLE_END, life_, [this] { clear(); });
}

List<CommonItem>* ItemModelLocator::find(int bag, const std::string& wearer) {
  // operator[] adds an empty list for a wearer not seen before, so null comes back only for a bag
  // number that is not in BAGS.
  if (bag == ITEM_HERO_EQUIP) return &equipMap[wearer];
  for (const auto& [id, field] : BAGS) {
    if (id == bag) return &(this->*field);
  }
  Log::error(nullptr, "getItems Function can not find the bag type: " + std::to_string(bag));
  return nullptr;
}

void ItemModelLocator::publish(int bag) {
  // The map is one property: a change to one wearer's items is announced to the views of all
  // wearers.
  if (bag == ITEM_HERO_EQUIP) return updateProperty(&ItemModelLocator::equipMap);
  for (const auto& [id, field] : BAGS) {
    if (id == bag) updateProperty(field);
  }
}

void ItemModelLocator::startClock(const CommonItem& item) {
  stopClock(item.index);
  TimerManager::addClock(clockOf(item.index), item.expire);
}

void ItemModelLocator::stopClock(int index) { TimerManager::stop(clockOf(index)); }

void ItemModelLocator::setItems(int bag, List<CommonItem> items, const std::string& wearer) {
  List<CommonItem>* known = find(bag, wearer);
  if (!known) return;
  sort(bag, items);
  if (bag == ITEM_REPERCHASE) {
    // The old clocks stop before the new ones start. Both go by cell, so the other order would
    // stop a clock just started for a cell that is in use again.
    for (const auto& item : *known) stopClock(item->index);
    for (const auto& item : items) startClock(*item);
  }
  *known = std::move(items);
  publish(bag);
}

List<CommonItem> ItemModelLocator::getItems(int bag, const std::string& wearer,
                                            Records records) const {
  const List<CommonItem>* known = const_cast<ItemModelLocator*>(this)->find(bag, wearer);
  List<CommonItem> items = known ? *known : List<CommonItem>();
  // The list is the caller's own, but with Stored its records are the ones in the bag, and
  // changing one changes the bag.
  if (records == Records::Copied) separate(items);
  return items;
}

Ptr<CommonItem> ItemModelLocator::getItem(int bag, int index, const std::string& wearer,
                                          Records records) const {
  // Goes by the item's index field, as sorting makes the position in the list say nothing about
  // the cell.
  for (const auto& item : getItems(bag, wearer)) {
    if (item->index == index) return records == Records::Copied ? clone(*item) : item;
  }
  return nullptr;
}

void ItemModelLocator::updateItem(int bag, const Ptr<CommonItem>& item, const std::string& wearer) {
  List<CommonItem>* known = find(bag, wearer);
  if (!known) return;
  if (bag == ITEM_REPERCHASE) startClock(*item);
  // An occupied cell keeps its record and only takes over the new values, so pointers held
  // elsewhere stay good. This path sends GC_ITEM_UPDATE instead of publishing the bag.
  if (const auto present = getItem(bag, item->index, wearer)) {
    inject(*present, *item);
    sort(bag, *known);
    return NResponder::dispatch(ApplicationCMD::GC_ITEM_UPDATE, present);
  }
  known->push_back(item);
  sort(bag, *known);
  publish(bag);
}

void ItemModelLocator::removeItem(int bag, int index, const std::string& wearer) {
  // This pointer keeps the record alive after it has left the list, for the event at the end.
  const auto item = getItem(bag, index, wearer);
  if (!item) return;
  if (bag == ITEM_REPERCHASE) stopClock(index);
  std::erase(*find(bag, wearer), item);
  publish(bag);
  NResponder::dispatch(ApplicationCMD::GC_ITEM_UPDATE, item);
}

void ItemModelLocator::moveItem(int fromBag, int fromIndex, int toBag, int toIndex,
                                const Long& wearerId) {
  const std::string wearer = wearerId.toString();
  const auto item = getItem(fromBag, fromIndex, wearer);
  if (!item) return Log::error(nullptr, "moveItem Function can not find the source of CommonItem!");
  // Removal searches by the old index, so it has to come before the fields are rewritten.
  removeItem(fromBag, fromIndex, wearer);
  item->bagId = toBag;
  item->index = toIndex;
  item->wearerId = toBag == ITEM_HERO_EQUIP ? wearerId : Long();
  updateItem(toBag, item, wearer);
}

bool ItemModelLocator::holds(int bag, int index, const std::string& uuid,
                             const std::string& wearer) const {
  const auto item = getItem(bag, index, wearer);
  return item && item->uuid == uuid;
}

void ItemModelLocator::swapItem(const Long& fromWearer, int fromBag, int fromIndex,
                                const Long& toWearer, int toBag, int toIndex) {
  const auto source = getItem(fromBag, fromIndex, fromWearer.toString());
  const auto target = getItem(toBag, toIndex, toWearer.toString());
  // Both items leave before either is put down. Otherwise, with A in cell 3 and B in cell 5,
  // putting A into 5 would find B there and overwrite its record.
  removeItem(fromBag, fromIndex, fromWearer.toString());
  removeItem(toBag, toIndex, toWearer.toString());
  const auto put = [this](const Ptr<CommonItem>& item, int bag, int index, const Long& wearer) {
    // With one cell empty, the swap becomes a plain move of the other item.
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
  constexpr int LARGEST = 32'767;  // a view makes a cell for each place
  if (capacity < 0 || capacity > LARGEST) {
    return Log::error(nullptr, "no bag has " + textOf(capacity) + " places");
  }
  // Only these two bags have a stored size; a valid capacity for another bag changes nothing.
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
  // Changes the known record in place, without raising the shops property.
  inject(**present, *item);
}

void ItemModelLocator::clear() {
  equipMap.clear();
  publish(ITEM_HERO_EQUIP);
  // Goes through setItems instead of emptying the fields, so that the buy-back clocks stop and the
  // views are told.
  for (const auto& [bag, field] : BAGS) setItems(bag, {});
  setShops({});
  for (const int bag : {ITEM_BAG, ITEM_REPERCHASE}) resetCapacity(bag, 0);
}
