// An article of the travelling merchant. It is bought as it lies there, or not at all.
#pragma once

#include "game/component/window/TextureWindow.h"
#include "game/net/protocol/Shop.h"

class GButton;
class GLabel;
class ItemIcon;
class SimpleLabel;

class PeddlerBuyDialog final : public TextureWindow {
 protected:
  void initialize() override;
  void onData() override;  // a HuolangItemData
  void onOpen() override;

 private:
  void buy();
  void closeWhenGone();

  std::optional<HuolangItemData> article_;
  Ptr<ItemIcon> picture_;
  Ptr<GLabel> name_, count_, description_;
  Ptr<SimpleLabel> price_;
  Ptr<GButton> buy_;
};
