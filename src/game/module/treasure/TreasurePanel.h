// The board of cells, the prize that waits, and what the next pick costs.
#pragma once

#include "game/net/protocol/Dragontreasure.h"
#include "platform/display/Container.h"

class GButton;
class GLabel;
class ItemIcon;
class ScrollText;
class SimpleLabel;
class TreasureItem;

class TreasurePanel final : public Container {
 public:
  void setBoard(const DragontreasureGCMessage::GC_DRAGON_TREASURE& board);
  void showPick(const DragontreasureGCMessage::GC_DRAGON_TREASURE_RANDOM& pick);
  void collected(bool isGone, const std::string& extraInfo);
  void showBackIcon();
  void stop() { filling_.end(); }

 protected:
  void initialize() override;

 private:
  static constexpr int CELLS = 16;

  void makeRules();
  void pick(int index);
  void refreshIconData();
  void setCostState(const DragonTreasureRewardInfoData* prize, const std::string& extraInfo);

  List<DragonTreasureRewardInfoData> pool_;
  Ptr<DragonTreasureRewardInfoData> prize_;
  int freeTimes_ = 0, gold_ = 0, answered_ = -1;
  Scope filling_;  // until the other cells have turned

  std::vector<Ptr<TreasureItem>> cells_;
  Ptr<Node> chest_;  // until there is a prize
  Ptr<ItemIcon> large_;
  Ptr<GLabel> amount_, tip_, cost_;
  Ptr<SimpleLabel> price_;
  Ptr<GButton> collect_;
  Ptr<ScrollText> rules_;
};
