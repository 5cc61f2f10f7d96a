// A weapon is forged from blueprints, which can be bought or won in the campaign.
#pragma once

#include "game/component/common/Answer.h"
#include "game/module/weapon/WeaponPanel.h"

class WeaponMakePanel final : public WeaponPanel {
 protected:
  void initialize() override;
  void show(const WeaponInfoData& weapon) override;

 private:
  void showCosts();
  void buy();
  void gotoStage();

  bool hasBlueprints_ = false;
  Ptr<SimpleLabel> blueprints_, price_, silver_, wood_;
  Ptr<GLabel> stage_;
  Ptr<GButton> buy_, goto_, forge_;
  Waiting purchase_;  // for news of the bag
};
