// Two heroes exchange what they wear, by kinds.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "game/component/window/Dialog.h"

class CheckBox;
class GHerosSelector;

class HeroQuickExchangeEquip final : public Dialog {
 public:
  HeroQuickExchangeEquip();

 protected:
  void initialize() override;
  void onData() override;

 private:
  static constexpr int KINDS = 5;

  void exchange();

  Ptr<UserHeroData> hero_;
  Ptr<GHerosSelector> fighting_, waiting_;
  Ptr<CheckBox> kinds_[KINDS];
};
