// A legend, who has to be unlocked, and who may awaken into another form.
#pragma once

#include "game/common/model/MilitaryHeroAllInfoData.h"
#include "game/module/tavern/PubInfoPanel.h"

class TsHeroInfoPanel final : public MilitaryInfoPanel {
 public:
  void updateView(const Ptr<MilitaryHeroAllInfoData>& hero);  // or nobody
  void updateWakeView();                                      // as he would be

  // Whose unlocking the server has just answered.
  int unlocking() const { return unlocking_; }

 protected:
  void initialize() override;

 private:
  void showButtons();
  void unlock();
  void wake();
  void goBack() { updateView(hero_); }

  Ptr<MilitaryHeroAllInfoData> hero_;
  bool isAwakeShown_ = false;
  int unlocking_ = 0;
  Ptr<GButton> unlock_, wake_, back_;
};
