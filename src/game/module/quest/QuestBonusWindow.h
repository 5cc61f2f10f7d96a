// What a finished quest brings. Closing it takes the reward.
#pragma once

#include "game/component/window/Dialog.h"

class Bonus;

class QuestBonusWindow final : public Dialog {
 public:
  QuestBonusWindow();

 protected:
  void initialize() override;
  void onData() override;
  void onClose() override;

 private:
  int questID_ = 0;
  Ptr<GLabel> name_;
  Ptr<Bonus> bonus_;
};
