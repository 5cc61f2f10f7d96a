// Gift bags that a new level has put on sale, each for a time.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/rewards/LvItem.h"

class HeroScene;

class LvLiftWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;

 private:
  Ptr<GLabel> none_;
  Ptr<HeroScene> scene_;
  Ptr<GList<LvItem>> bags_;
  bool hasBought_ = false;
};
