// A pack of gifts: what is in it, and whether it is still to be opened.
#pragma once

#include "game/component/GButton.h"
#include "game/component/common/Panels.h"
#include "game/net/protocol/Prize.h"
#include "platform/display/Picture.h"

class GiftRender final : public SimpleListItem<PrizeInfoData> {
 public:
  static constexpr Point SIZE{892, 74};
  static constexpr int CLAIMABLE = 0, CLAIMED = 1;

  GiftRender() : SimpleListItem(SIZE) {}

 protected:
  void initialize() override;
  void show(PrizeInfoData* prize) override;

 private:
  std::string opening_;  // the pack's id
  Ptr<Picture> chest_;
  Ptr<GLabel> title_, contents_;
  Ptr<GButton> claim_, claimed_;
};
