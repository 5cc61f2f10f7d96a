// Rewards for the time that the player spends in the game.
#pragma once

#include "game/component/window/Dialog.h"

class HourRewardCountPanel;
class HourRewardTimePanel;
class HourRewardCompletePanel;

class HourRewardWindow final : public Dialog {
 public:
  HourRewardWindow();

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void showOnly(const Container& panel);

  Ptr<HourRewardCountPanel> count_;
  Ptr<HourRewardTimePanel> time_;
  Ptr<HourRewardCompletePanel> reward_;
};
