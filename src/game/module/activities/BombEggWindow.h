// Eggs of gold and silver with prizes in them, and the hammers for them that an activity brings.
#pragma once

#include "game/component/common/AwaitedPrize.h"
#include "game/component/window/SimpleWindow.h"
#include "game/net/protocol/Intention.h"

class EggPanel;
class GButton;
class GLabel;
class ItemIcon;
class ScrollText;
class SimpleLabel;

class BombEggWindow final : public SimpleWindow {
 protected:
  void made() override { setTextures("bombEgg", "4101", Memory::GivenBack); }
  void initialize() override;
  void onData() override;
  void onClose() override;

 private:
  void showHammers(int left, int toDraw);
  void smashed(int eggType, const std::string& detail, int hammerLeft);

  AwaitedPrize hammers_;
  Ptr<GLabel> title_, notice_;
  Ptr<ScrollText> detail_;
  Ptr<ItemIcon> prize_;
  Ptr<SimpleLabel> gold_, left_, toDraw_;
  Ptr<GButton> draw_;
  Ptr<EggPanel> golden_, silver_;  // while it is open
};
