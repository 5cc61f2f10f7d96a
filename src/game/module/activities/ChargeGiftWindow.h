// Golden chests for gold that is spent, and gifts for many of them.
#pragma once

#include "game/component/common/AwaitedPrize.h"
#include "game/component/window/Dialog.h"

class ChestButton;
class Countdown;
class GSeparateProgressBar;
class ScrollText;
class SimpleLabel;

class ChargeGiftWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onData() override;

 private:
  // The values are sent to the server with a claim and are also the keys of prizes_, so they can't
  // be renumbered here alone.
  enum Kind { BOX = 1, RED_BAG = 2 };
  Ptr<ChestButton> addChest(Ptr<ChestButton> chest, Point middle, Kind kind);
  void setCounts(int boxes, int redBags);

  AwaitedPrizes prizes_;
  Ptr<ChestButton> box_, redBag_;
  Ptr<SimpleLabel> amount_;
  Ptr<GLabel> total_;
  Ptr<Countdown> time_;
  Ptr<ScrollText> rules_;
  Ptr<GSeparateProgressBar> ladder_;
  // The counts shown last, against which setCounts measures new ones.
  int boxes_ = 0, redBags_ = 0;
};
