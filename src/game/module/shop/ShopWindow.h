// Gear for silver, which changes when the player asks for other goods.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Shop.h"

class Cooldown;
class GProgressBar;
class ShopDescPanel;
class ShopHelpPanel;
class ShopRender;
class SimpleLabel;
class SpecialCity;

class ShopWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void makeHead();
  void makeGoods();
  void learnRules(const ShopGCMessage::GC_SHOP_INFO& rules);
  void showShop(const ShopGCMessage::GC_SHOP_UPDATE& shop);
  void fill();
  void askToRefresh();
  // Sends the request without a question; askToRefresh decides whether the player must confirm
  // first.
  void refresh();

  Ptr<SimpleLabel> level_;
  Ptr<GProgressBar> experience_;
  Ptr<Node> isTop_;
  // Counts down CLOCK_SHOP_UPDATE and disables refresh_ while the wait is over the limit.
  Ptr<Cooldown> wait_;
  Ptr<GButton> refresh_;
  Ptr<GList<ShopRender>> goods_;
  Ptr<SpecialCity> city_;
  Ptr<ShopDescPanel> panel_;
  // Also handed to panel_ as its panelHelp. Its dataUpdate sets the best grade, so it runs before
  // goods_ is filled.
  Ptr<ShopHelpPanel> help_;
};
