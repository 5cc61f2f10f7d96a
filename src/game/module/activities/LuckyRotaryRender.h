// A prize on the wheel. It stands at the top, above the wheel's middle.
#pragma once

#include "game/component/GIcon.h"
#include "game/component/GLabel.h"
#include "game/net/protocol/Intention.h"

class LuckyRotaryRender final : public Container {
 public:
  void show(const RouletteRewardInfoData& prize);
  void setLight(bool light) { light_->setVisible(light); }
  void celebrate();

 protected:
  void initialize() override;

 private:
  Ptr<Node> light_;
  Ptr<GIcon> icon_;
  Ptr<GLabel> title_;
};
