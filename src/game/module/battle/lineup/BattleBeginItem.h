// A place in a line-up, with the hero who fights from there.
#pragma once

#include "game/common/battle/LineUp.h"
#include "game/net/protocol/Shared.h"
#include "platform/display/Container.h"

class GIcon;
class GLabel;
class GButton;
class Picture;

class BattleBeginItem final : public Container {
 public:
  static constexpr float WIDTH = 145;
  static constexpr int HIDDEN = 0;  // an opponent's place that nobody may know

  std::function<void()> onRest;  // its toggle was pressed

  void showHero(const LineUp::Slot& slot, int number);
  void showOpponent(const BattleRoleInfoData* opponent, int number);
  bool isOnToggle(const Touch& touch) const;

 protected:
  void initialize() override;

 private:
  struct Face;
  void show(const Face& face, int number);
  void showGround(const std::vector<int>& tactics);

  Ptr<Container> all_;
  Ptr<GIcon> picture_;
  Ptr<GLabel> count_, name_, skill_, number_, state_;
  Ptr<Node> unknown_, stateBack_, fallen_;
  Ptr<Picture> kind_;
  Ptr<GButton> rest_;
  std::vector<Ptr<Picture>> tactics_;
};
