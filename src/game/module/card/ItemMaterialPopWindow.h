// What a prayer brought in place of a card: resources or an item.
#pragma once

#include "game/module/card/CardPopWindow.h"

class GIcon;
class GLabel;

struct ItemMaterialOpening {
  int specialCardType = 0;
  std::string icon, name;  // of a resource its kind, of an item its picture
  std::function<void()> onClosed;
};

class ItemMaterialPopWindow final : public CardPopWindow {
 protected:
  void initialize() override;
  void onData() override;

 private:
  Ptr<GLabel> title_, name_;
  Ptr<GIcon> picture_;
};
