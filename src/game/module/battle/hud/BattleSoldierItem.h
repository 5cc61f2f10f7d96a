// A hero in a side's queue: his place, his player, his name, and whether he fights yet.
#pragma once

#include "game/component/GLabel.h"
#include "game/net/protocol/Battle.h"
#include "platform/display/Picture.h"

class BattleSoldierItem final : public Container {
 public:
  static constexpr float WIDTH = 400, HEIGHT = 40;

  void show(const HeroBattleInfoData* hero, int index);  // from 1; none hides it

 protected:
  void initialize() override;

 private:
  Ptr<Node> mine_, rule_;
  Ptr<GLabel> index_, country_, player_, hero_, state_;
  Ptr<Picture> divider_;
};
