// A day of the run, or all of it: what it brings, and the button that leads there or claims it.
#pragma once

#include "game/common/model/KeepRechangeItemData.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/component/common/Panels.h"

class GButton;
class ItemIcon;

class KeepreChangeItem final : public SimpleListItem<KeepRechangeItemData> {
 public:
  static constexpr Point SIZE{186, 330};
  explicit KeepreChangeItem(AwaitedPrizes* prizes) : SimpleListItem(SIZE), prizes_(*prizes) {}

 protected:
  void initialize() override;
  void show(KeepRechangeItemData* day) override;

 private:
  void showState(const KeepRechangeItemData& day);
  void showReward(const KeepRechangeItemData& day);
  void press();

  AwaitedPrizes& prizes_;
  Ptr<GLabel> title_, description_, name_;
  Ptr<ItemIcon> icon_;
  Ptr<Node> reached_, missed_, frame_;
  Ptr<GButton> button_;
};
