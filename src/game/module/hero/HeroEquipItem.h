// A place for gear on a hero: what he wears there, or its sign.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "game/component/GList.h"
#include "game/net/protocol/Item.h"

class ItemIcon;
class Picture;

struct EquipPlace : Model {
  int position = 0;  // 1 to 7
  Ptr<UserHeroData> hero;
  Ptr<CommonItem> item;  // the best that is worn there; a set covers all places but the last
};

// The adornment's place stays shut until the server opens it, and says so.
class HeroEquipItem : public GListItemRenderer<EquipPlace> {
 public:
  static Ptr<EquipPlace> placeOf(const Ptr<UserHeroData>& hero, int position);

 protected:
  void initialize() override;
  void show(EquipPlace* place) override;
  bool takesTap() override { return data() && isOpen_; }

  virtual Point middle() const { return {35, 35}; }

 private:
  void setOpen(bool isOpen);

  bool isOpen_ = true;
  Scope bound_;
  Ptr<Picture> sign_;
  Ptr<ItemIcon> icon_;
};
