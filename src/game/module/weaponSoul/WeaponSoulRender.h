// A soul, awake or asleep, and the hero who bears it.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "game/component/common/Panels.h"
#include "game/component/item/ItemIcon.h"
#include "game/net/protocol/Equipsoul.h"

class HeroIcon;

struct WeaponSoul : Model {
  Ptr<EquipSoulUnLockInfoData> open;  // one of the two
  Ptr<EquipSoulLockInfoData> locked;
  int id() const { return open ? open->equipSoulId : locked->equipSoulId; }
  int icon() const { return open ? open->equipSoulIcon : locked->equipSoulIcon; }
};

class WeaponSoulIcon final : public ItemIcon {
 public:
  explicit WeaponSoulIcon(Point size = {168, 168}) : ItemIcon(size, Stars::None) {}
  void setSoul(const WeaponSoul& soul);
};

// The place of its bearer.
class WeaponSoulButton final : public Container {
 public:
  void setLock(bool isLock);
  void setSource(const UserHeroData* hero);

 protected:
  void initialize() override;

 private:
  Ptr<Node> lock_;
  Ptr<HeroIcon> hero_;
};

class WeaponSoulRender final : public SimpleListItem<WeaponSoul> {
 public:
  static constexpr Point SIZE{499, 116};
  WeaponSoulRender() : SimpleListItem(SIZE) {}

 protected:
  void initialize() override;
  void show(WeaponSoul* soul) override;

 private:
  void chooseBearer();

  Ptr<WeaponSoulIcon> icon_;
  Ptr<GLabel> name_, effect_;
  Ptr<WeaponSoulButton> bearer_;
};
