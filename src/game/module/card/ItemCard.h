// The card of what a prayer brought in place of a hero: resources or an item.
#pragma once

#include "platform/display/Container.h"

class GIcon;
class GLabel;

struct CardItem {
  int specialCardType = 0;
  std::string icon, name;  // of a resource its kind, of an item its picture
};

class ItemCard final : public Container {
 public:
  void setItem(const CardItem& item);

 protected:
  void initialize() override;

 private:
  Ptr<GLabel> title_, name_;
  Ptr<GIcon> picture_;
};
