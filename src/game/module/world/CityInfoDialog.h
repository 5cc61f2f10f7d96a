// A city with all that is known of it: who holds it and fights there, and which stratagems are at
// work.
#pragma once

#include "game/module/world/CityDialog.h"

// A stratagem, and for how long still.
class CityInfoBuffItem : public GListItemRenderer<BuffInfoData> {
 protected:
  void initialize() override;
  void show(BuffInfoData* buff) override;

 private:
  Ptr<Picture> icon_;
  Ptr<GLabel> name_, time_;
  Scope waiting_;
};

class CityInfoDialog final : public CityDialog {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void setBuffs();
  void setPreconditionInfo();
  void checkHangup();

  Ptr<SimpleLabel> bonus_, strategies_;
  Ptr<GLabel> description1_, description2_;
  Ptr<GList<CityInfoBuffItem>> buffs_;
  Ptr<GButton> hangup_;
  Ptr<Picture> picture_;
  bool hangupIsAttrack_ = false;
};
