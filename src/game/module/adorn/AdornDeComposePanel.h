// The chosen adornment, with the way to carve it or to take it apart.
#pragma once

#include "game/net/protocol/Item.h"
#include "platform/display/Container.h"

class GButton;
class ItemPanel;

class AdornDeComposePanel final : public Container {
 public:
  int freeCaveTimes = 0;

  void setItem(const CommonItem& item);  // or an empty cell
  void showDeCompose(bool takesApart);

 protected:
  void initialize() override;

 private:
  void carve();
  void takeApart();

  CommonItem item_;
  Ptr<ItemPanel> panel_;
  Ptr<GButton> carve_, takeApart_;
};
