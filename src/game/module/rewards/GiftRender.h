// A pack of gifts: what is in it, and whether it is still to be opened.
#pragma once

#include "game/component/GButton.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/component/common/Panels.h"
#include "game/net/protocol/Prize.h"
#include "platform/display/Picture.h"

class GiftRender final : public SimpleListItem<PrizeInfoData> {
 public:
  static constexpr Point SIZE{892, 74};
  static constexpr int CLAIMABLE = 0, CLAIMED = 1;
  using Awaited = std::map<std::string, AwaitedPrize>;  // by the packs' ids

  explicit GiftRender(Awaited* awaited) : SimpleListItem(SIZE), awaited_(*awaited) {}

 protected:
  void initialize() override;
  void show(PrizeInfoData* prize) override;

 private:
  Awaited& awaited_;
  Ptr<Picture> chest_;
  Ptr<GLabel> title_, contents_;
  Ptr<GButton> claim_, claimed_;
};
