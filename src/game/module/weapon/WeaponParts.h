// What a weapon is shown with: its grade, its steps to the next level, and its gem.
#pragma once

#include "game/component/item/ItemIcon.h"
#include "game/net/protocol/Weapon.h"

class Star;

std::string propertyOf(const WeaponInfoData& weapon);  // the value that it raises, such as "攻击"

class WeaponStarModule final : public Container {
 public:
  void setData(const WeaponInfoData* weapon);

 protected:
  void initialize() override;

 private:
  Ptr<Node> ground_;
  Ptr<Star> stars_;
};

class WeaponStep final : public Container {
 public:
  static constexpr int STEPS = 10;
  void setData(int steps);

 protected:
  void initialize() override;

 private:
  Ptr<Node> filled_[STEPS], empty_[STEPS];
};

// Its socket, with the picture of the gem in it.
class WeaponGemButton final : public Container {
 public:
  void setEnabled(bool enabled);
  bool isEnabled() const { return open_->visible(); }
  void setSource(const std::string& icon);  // an item's; empty: none

 protected:
  void initialize() override;

 private:
  Ptr<Node> open_, locked_;
  Ptr<GIcon> gem_;
};
