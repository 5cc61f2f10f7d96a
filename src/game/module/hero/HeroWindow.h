// The player's heroes, one by one.
#pragma once

#include "game/component/common/HeroHeadItem.h"
#include "game/component/window/Dialog.h"

class ForcesInfo;
class HeroAttributes;
class HeroInfo;
class HeroSlave;

class HeroWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void fill();
  void showHero();
  void touched(const Touch& touch);

  Ptr<GList<HeroHeadItem>> heads_;
  Ptr<HeroInfo> info_;
  Ptr<ForcesInfo> forces_;
  Ptr<HeroAttributes> attributes_;
  Ptr<HeroSlave> captive_;
};
