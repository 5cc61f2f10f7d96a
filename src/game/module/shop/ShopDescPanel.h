// The chosen piece of gear, its price, and the button that buys it.
#pragma once

#include "game/net/protocol/Shop.h"
#include "platform/display/Container.h"

class GButton;
class ItemPanel;
class ShopHelpPanel;
class SimpleLabel;

class ShopDescPanel final : public Container {
 public:
  Ptr<ShopHelpPanel> panelHelp;  // closes when something is bought

  void setData(const Ptr<ShopItem>& item);  // or none
  const Ptr<ShopItem>& data() const { return item_; }

 protected:
  void initialize() override;

 private:
  void buy();

  Ptr<ShopItem> item_;
  Ptr<ItemPanel> panel_;
  Ptr<SimpleLabel> price_;
  Ptr<GButton> buy_;
};
