// Something that was sold: how long it can still be had, and for how much.
#pragma once

#include "game/net/protocol/Item.h"
#include "platform/display/Container.h"

class Countdown;
class GButton;
class ItemPanel;
class SimpleLabel;

class ReperchaseDescPanel final : public Container {
 public:
  void setData(const Ptr<CommonItem>& item);  // none, or an empty cell

 protected:
  void initialize() override;

 private:
  void buyBack();

  CommonItem item_;  // as the player sees it: the stored one turns into what takes its place
  Ptr<ItemPanel> panel_;
  Ptr<Container> offer_;
  Ptr<Countdown> time_;
  Ptr<SimpleLabel> price_;
  Ptr<GButton> buyBack_;
};
