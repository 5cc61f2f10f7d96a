// A weapon rises by a level after ten steps, each of which costs steel.
#pragma once

#include "game/module/weapon/WeaponPanel.h"

class WeaponStep;

class WeaponLevelupPanel final : public WeaponPanel {
 public:
  int multiple = 0;  // of the latest step, until it has been seen

 protected:
  void initialize() override;
  void show(const WeaponInfoData& weapon) override;

 private:
  void celebrate();
  void levelUp();

  Ptr<SimpleLabel> now_, next_, price_;
  Ptr<WeaponStep> steps_;
  Ptr<GButton> levelUp_;
};
