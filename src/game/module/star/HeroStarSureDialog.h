// Asks whether a hero's star map is to be cleared, for what comes back.
#pragma once

#include "game/component/window/TextureWindow.h"

class GButton;
class SimpleLabel;

struct StarClearOpening {
  int hero = 0;
};

class HeroStarSureDialog final : public TextureWindow {
 protected:
  void initialize() override;
  void onData() override;

 private:
  int hero_ = 0;
  Ptr<SimpleLabel> spirit_, luck_;
  Ptr<GButton> confirm_;
};
