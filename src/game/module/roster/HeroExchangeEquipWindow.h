// All heroes of the player, and the places that are left for more.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/roster/HeroExchangeEquipItem.h"

class HeroExchangeEquipWindow final : public TabWindow {
 protected:
  void initialize() override;

 private:
  void fill();

  Ptr<SimpleLabel> fighting_, all_;
  Ptr<GList<HeroExchangeEquipItem>> places_;
};
