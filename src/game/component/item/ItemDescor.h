// What there is to say about an item, in the panel below its picture.
#pragma once

#include "game/net/protocol/Item.h"
#include "platform/display/Container.h"

class GLabel;

class ItemDescor : public Container {
 public:
  enum class Suits { Described, WithExtra };  // the property that only the whole suit gives

  explicit ItemDescor(Suits suits = Suits::Described) : suits_(suits) {}

  void setItem(const CommonItem* item);

 protected:
  void initialize() override;

 private:
  Suits suits_;
  Ptr<GLabel> name_, effect_, plain_;
};

class UtilsItemModel {
 public:
  static std::string getAttrString(const CommonItem* item);
  static std::string showAdornItemInDescor(const CommonItem* item);
};
