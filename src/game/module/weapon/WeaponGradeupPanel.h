// A weapon rises by a grade, which adds a star, for steel and refined steel.
#pragma once

#include "game/module/weapon/WeaponPanel.h"

class WeaponGradeupPanel final : public WeaponPanel {
 protected:
  void initialize() override;
  void show(const WeaponInfoData& weapon) override;

 private:
  void gradeUp();

  Ptr<WeaponInfoData> lastDataItem_;  // as it was when a grade was asked for
  Ptr<SimpleLabel> now_, next_, pureSteel_, steel_;
  Ptr<GLabel> top_;
  Ptr<GButton> gradeUp_;
};
