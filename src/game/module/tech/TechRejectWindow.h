// Pays into a technology, one step after the other.
#pragma once

#include "game/component/window/Window.h"
#include "game/net/protocol/Technology.h"

class CapitalCostor;
class GButton;
class GLabel;
class ItemIcon;
class Star;

class TechRejectWindow final : public Window {
 protected:
  void initialize() override;
  void onData() override;

 private:
  void show(const TechnologyInfoData& technology);

  int techID_ = 0;
  Ptr<ItemIcon> icon_;
  Ptr<GLabel> name_, desc_, caption_, time_;
  Ptr<Star> stars_;
  Ptr<CapitalCostor> cost_;
  Ptr<GButton> invest_, research_;
};
