// How far the player has come in the level rush, and what its grades bring.
#pragma once

#include "game/component/GList.h"
#include "game/module/activities/RushWindow.h"

class GLabel;
class GProgressBar;

// What is shown for a reward: the extra information may have a larger one.
std::string rushReward(int rewardExp, const std::string& extraInfo);

class RushWindow::RushPanel final : public Container {
 public:
  static constexpr Point SIZE{500, 412};
  static constexpr float BAR = 300, BAR_LEFT = (SIZE.x - BAR) / 2;

  void setData(const IntentionGCMessage::GC_RUSH_UP_LEVEL_INTENTION& rush);

 protected:
  void initialize() override;

 private:
  class RushItem;

  void showLevel(int begin, int target, const std::string& current);

  Ptr<GLabel> days_, reward_, begin_, target_, level_;
  Ptr<GProgressBar> bar_;
  Ptr<Container> mark_;
  Ptr<GList<RushItem>> grades_;
};
