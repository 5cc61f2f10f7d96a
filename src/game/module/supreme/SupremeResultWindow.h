// Who won a match, and what the player's cheers for him have brought.
#pragma once

#include "game/module/supreme/SupremeDialogBase.h"

class Picture;

class SupremeResultWindow final : public SupremeDialogBase {
 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;
  void closeDialog() override;

 private:
  void showWinner(int winner);

  int contestPanelType_ = 0;
  Ptr<Container> redWon_, blueWon_;
  Ptr<Picture> verdict_;
  Ptr<GLabel> coupons_;
};
