// What is seen of the chosen weapon in each of its panels: it is forged, raised by levels, or by
// grades.
#pragma once

#include "game/component/common/SimpleLabel.h"
#include "game/net/protocol/Weapon.h"

class GButton;
class Showcase;
class WeaponIcon;

class WeaponPanel : public Container {
 public:
  static constexpr float WIDTH = 384, HEIGHT = 480;

  void setData(const Ptr<WeaponInfoData>& weapon);

 protected:
  void initialize() override;
  virtual void show(const WeaponInfoData& weapon) = 0;

  const Ptr<WeaponInfoData>& weapon() const { return weapon_; }
  void setTitle(const std::string& title);

  static constexpr float LEFT = 24;
  static float rowAt(int row) { return 226 + 34 * static_cast<float>(row); }
  Ptr<SimpleLabel> addLine(const char* title, int row, const char* style = "black-20");
  Ptr<SimpleLabel> addPrice(const char* title, int row) { return addLine(title, row, "black-24"); }
  Ptr<GButton> addAction(const char* key);  // at its foot
  Ptr<Container> addSwitch(const char* picture, const char* key, int detail);

 private:
  Ptr<WeaponInfoData> weapon_;
  Ptr<WeaponIcon> icon_;
  Ptr<Showcase> showcase_;
};
