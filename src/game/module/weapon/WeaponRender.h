// A weapon of the army, with its socket for a gem.
#pragma once

#include "game/component/common/Panels.h"
#include "game/net/protocol/Weapon.h"

class Picture;
class SimpleLabel;
class Star;
class WeaponGemButton;
class WeaponIcon;
class WeaponStarModule;

// Rows are given weapons through show, which accepts null and then clears the name and hides the
// details.
class WeaponRender final : public SimpleListItem<WeaponInfoData> {
 public:
  static constexpr Point SIZE{499, 116};
  WeaponRender() : SimpleListItem(SIZE) {}

 protected:
  void initialize() override;
  void show(WeaponInfoData* weapon) override;
  // Locked weapons refuse the tap and so can't be chosen; the socket listens for its own touches.
  bool takesTap() override { return data() && data()->unlocked > 0; }

 private:
  void showGem(const WeaponInfoData& weapon);
  void socketTouched();

  // The gem's bonus, 0 without a gem; set by showGem, and it decides what a touch on the socket
  // does.
  int gemAddition_ = 0;
  Ptr<WeaponIcon> icon_;
  Ptr<WeaponStarModule> grade_;
  Ptr<GLabel> name_, condition_;
  Ptr<SimpleLabel> level_, value_;
  Ptr<WeaponGemButton> socket_;
  Ptr<Star> gemStars_;
  Ptr<Picture> refineLevel_;
};
