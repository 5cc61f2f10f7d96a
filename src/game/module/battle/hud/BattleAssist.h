// What helps in a battle for a city: a hero who lures the next enemy out, and borrowed troops.
#pragma once

#include "game/common/battle/BattleCommand.h"
#include "game/component/GButton.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/SimpleLabel.h"

class BattleAssist final : public Container {
 public:
  static constexpr float WIDTH = 116, HEIGHT = 212;

 protected:
  void initialize() override;

 private:
  void hearAssist();
  void showPrices();
  void showBorrow();
  void showCrossTime();
  void lure();
  void borrow();
  void borrowed(const std::string& extraInfo);

  Ptr<BattleBorrow> borrowing_;
  Ptr<GButton> lure_, borrow_;
  Ptr<SimpleLabel> lurePrice_, borrowPrice_;
  Ptr<Countdown> lureTime_;
  Ptr<GLabel> borrowText_, cross_;
  Scope crossTime_;
};
