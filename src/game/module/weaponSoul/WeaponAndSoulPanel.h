// The chosen soul: what it does, and how it is fed, or what wakes it.
#pragma once

#include "game/component/common/SimpleLabel.h"
#include "game/module/weaponSoul/WeaponSoulRender.h"

class GButton;
class GProgressBar;
class Showcase;

class WeaponAndSoulPanel final : public Container {
 public:
  static constexpr float WIDTH = 384, HEIGHT = 480;

  void setCurWeaponLevel(int stars) { stars_ = stars; }  // of all weapons; -1: nobody has said
  void setData(const Ptr<WeaponSoul>& soul);             // or none
  void updataSoulSucces(int exp, int multiple, int color);

 protected:
  void initialize() override;

 private:
  void addFeeding();
  void showOpen(const EquipSoulUnLockInfoData& soul);
  void showLocked(const EquipSoulLockInfoData& soul);
  void feed();

  int stars_ = -1;
  Ptr<WeaponSoul> soul_;
  Ptr<Showcase> showcase_;
  Ptr<WeaponSoulIcon> icon_;
  Ptr<Container> open_, locked_;
  Ptr<SimpleLabel> now_, next_, price_, needed_, current_;
  Ptr<GProgressBar> experience_;
  Ptr<GButton> feed_;
};
