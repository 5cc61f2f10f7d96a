// One of the player's heroes is chosen, to train or to wear a weapon's soul.
#pragma once

#include "game/common/openings/Hero.h"
#include "game/component/window/Dialog.h"

class GHerosSelectorGroup;

class PanelSelectHero final : public Dialog {
 public:
  PanelSelectHero();

 protected:
  void initialize() override;
  void onData() override;

 private:
  void confirm();

  SelectHeroOpening opening_;
  Ptr<GHerosSelectorGroup> heros_;
  Ptr<Container> foot_;
  Ptr<GLabel> words_;
  Ptr<GButton> confirm_;
};
