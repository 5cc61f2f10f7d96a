// Three reels, once a day: gold, offerings, and how many times over.
#pragma once

#include "game/component/common/Answer.h"
#include "game/component/window/Dialog.h"
#include "game/net/protocol/Bonus.h"

class DailyrewardRender;

class DailyRewardWindow final : public Dialog {
 public:
  DailyRewardWindow();

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void spin(const List<DailyBonusInfoData>& bonuses, int multiple, int icon);
  void rest(const std::string& icon);
  void finish();

  std::vector<Ptr<DailyrewardRender>> reels_;
  Ptr<GButton> try_, confirm_;
  Waiting spinning_;
  std::string result_;
  int turning_ = 0;  // how many reels
};
