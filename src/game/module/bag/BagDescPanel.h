// The chosen item of the bag, with what it is worth and what can be done with it.
#pragma once

#include "game/net/protocol/Item.h"
#include "platform/display/Container.h"

class BagSuitDescPanel;
class GButton;
class ItemPanel;
class SimpleLabel;

class BagDescPanel final : public Container {
 public:
  void setItem(const Ptr<CommonItem>& item);  // none, or an empty cell

 protected:
  void initialize() override;

 private:
  void showSuit();
  void sell();
  void disassemble();
  bool isStillThere() const;

  CommonItem item_;  // as the player sees it: the stored one turns into what takes its place
  Ptr<ItemPanel> panel_;
  Ptr<SimpleLabel> price_, cost_;
  Ptr<GButton> use_, sell_, disassemble_;
  Ptr<BagSuitDescPanel> suit_;
};
