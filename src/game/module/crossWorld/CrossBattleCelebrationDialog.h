// After the war: what the cities of his country bring the player.
#pragma once

#include "game/component/GLabel.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/net/protocol/Cross.h"

class GButton;
class GSeparateProgressBar;
class SimpleLabel;

class CrossBattleCelebrationDialog final : public Container {
 protected:
  void initialize() override;

 private:
  void show(const CrossGCMessage::GC_CROSS_COUNTRY_BONUS& news);

  AwaitedPrize prize_;
  Ptr<GLabel> title_, server_;
  Ptr<GSeparateProgressBar> bar_;
  Ptr<SimpleLabel> cities_, total_;
  Ptr<GButton> claim_;
};
