// Everything that the player owns, bag by bag. Views bind to a bag's field and are told when it is
// filled, gets an item or loses one. ApplicationCMD::GC_ITEM_UPDATE tells of an item that changed
// in its place, or left.
#pragma once

#include <map>

#include "framework/util/SingletonFactory.h"
#include "game/constant/ItemType.h"
#include "game/net/protocol/Item.h"
#include "game/net/protocol/Shop.h"

class ItemModelLocator : public Model {
 public:
  static constexpr int NULL_ITEM_INDEX = -1;  // an empty cell of a grid
  enum class Records { Stored, Copied };

  ItemModelLocator();
  static ItemModelLocator& instance() { return singleton<ItemModelLocator>(); }

  List<CommonItem> bags, reperchases, gems, suits, adorn;
  std::map<std::string, List<CommonItem>> equipMap;  // by the wearer's id
  List<ShopItem> shops;
  int bagSize = 0, reperchaseSize = 0;

  void setItems(int bag, List<CommonItem> items, const std::string& wearer = "0");
  List<CommonItem> getItems(int bag, const std::string& wearer = "0",
                            Records records = Records::Stored) const;
  Ptr<CommonItem> getItem(int bag, int index, const std::string& wearer = "0",
                          Records records = Records::Stored) const;
  // Whether the cell still holds the item that the player saw there: its record lives on as
  // whatever comes to lie in its place.
  bool holds(int bag, int index, const std::string& uuid, const std::string& wearer = "0") const;
  void updateItem(int bag, const Ptr<CommonItem>& item, const std::string& wearer = "0");
  void removeItem(int bag, int index, const std::string& wearer = "0");
  void moveItem(int fromBag, int fromIndex, int toBag, int toIndex, const Long& wearerId);
  void swapItem(const Long& fromWearer, int fromBag, int fromIndex, const Long& toWearer, int toBag,
                int toIndex);
  void resetCapacity(int bag, int capacity);
  void setShops(List<ShopItem> items);
  void updateShop(const Ptr<ShopItem>& item);
  void clear();  // for a new role

  // Worn or in the bag, what fits one of the hero's places, the best first.
  List<CommonItem> getEquipByPosition(const Long& heroId, int position) const;
  List<CommonItem> getEquipByPositionWithBags(const Long& heroId, int position,
                                              Records records = Records::Stored) const;
  List<CommonItem> getAllHeroEquipByPosition(int position) const;

  List<CommonItem> getFilterGemArr() const;  // not set into a weapon
  bool baghasEmpty() const { return static_cast<int>(bags.size()) < bagSize; }
  int getSpaceBagIndex() const;
  int getItemNumberByTemplateIdAndBagId(int templateId, int bag = ItemType::ITEM_BAG) const;
  int getHeroEquipNumber(int templateId) const;
  List<CommonItem> getItemsByTemplateIdAndBagId(int templateId, int bag = ItemType::ITEM_BAG) const;
  Ptr<CommonItem> getSuitHiddenItemByPosition(const Ptr<CommonItem>& suit, int position) const;
  List<CommonItem> getItemsByIndexGroup(const std::vector<int>& indexes, int bag,
                                        const std::string& wearer = "0") const;
  Ptr<CommonItem> getTheFewestItem(int templateId) const;
  List<CommonItem> getCommonItemsByItemType(int itemType, int otherType = -9999) const;

  static std::string getAttributeString(const List<AttrDescBaseData>& attributes);
  template <typename Item>  // of a bag or of a shop
  static std::string getAttributeString(const Item& item) {
    return getAttributeString(item.baseAttrs);
  }
  static std::pair<std::string, std::string> getSingleAttributeString(const CommonItem& item,
                                                                      int key);
  static std::string getSuitSkillString(const CommonItem& item);
  static std::string getItemType(int itemType);  // its category, or nothing
  static bool isAdorn(int itemType);

  void printAllBags(const std::string& title) const;  // to the log, to look into a move gone wrong

 private:
  List<CommonItem>* find(int bag, const std::string& wearer);
  void publish(int bag);
  void startClock(const CommonItem& item);
  void stopClock(int index);

  Scope life_;
};

// Several moves that the server tells as one: each bag changes, and is drawn again, once.
class ItemModelLocatorHelper {
 public:
  static void moveItemsHelper(const List<MoveItemData>& moves);
  static void swapItemsHelper(const List<MoveItemExtData>& moves);
};
