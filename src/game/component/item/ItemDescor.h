// What there is to say about an item, in the panel below its picture.
#pragma once

#include "game/net/protocol/Item.h"
#include "platform/display/Container.h"

class GLabel;

class ItemDescor : public Container {
 public:
  enum class Suits { Described, WithExtra };  // the property that only the whole suit gives

  explicit ItemDescor(Suits suits = Suits::Described) : suits_(suits) {}

  // Of a bag or of a shop, or none.
  template <typename Item>
  void setItem(const Item* item) {
    item ? show({item->itemType, item->rarity, item->specAttrs, item->desc, item->extraInfo})
         : show({});
  }

 protected:
  void initialize() override;

 private:
  struct Words {
    int itemType = 0, rarity = 0;
    List<AttrDescSpecData> specAttrs = {};
    std::string desc = {}, extraInfo = {};
  };
  void show(const Words& item);

  Suits suits_;
  Ptr<GLabel> name_, effect_, plain_;
};

class UtilsItemModel {
 public:
  static std::string getAttrString(const CommonItem* item);
  static std::string showAdornItemInDescor(const CommonItem* item);
};
