// The player's medals of the day: what wins them, the chests that they earn, and his rank's reward.
#pragma once

#include "game/component/GList.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/net/protocol/Achievement.h"

class ChestButton;
class Countdown;
class GButton;
class GLabel;
class GSeparateProgressBar;
class HelpButton;
class ShineBox;
class SimpleLabel;

class MedalRewardPanel final : public Container {
 public:
  void setRewardPanelData(const AchievementGCMessage::GC_ACHIEVEMENT_PANEL& panel);
  void closeHelp();

 protected:
  void initialize() override;

 private:
  class IconItem;
  using Bonuses = List<BonusInfoData>;
  static constexpr int EXTRA_BOXES = 2;

  void makeChests();
  void makeRank();
  void updatePanelData(const AchievementGCMessage::GC_ACHIEVEMENT_PANEL_UPDATE& update);
  void say(const std::string& tip);
  void showChests(int count);
  void showExtraBoxes(const List<AchievementExtraBoxStatData>& boxes);
  void showSteps();
  void showRankReward(int state);
  void showReward(const char* title, const Bonuses& bonuses);

  AwaitedPrize prize_;  // of the rank
  bool isFilled_ = false;
  List<AchievementAimLevelData> levels_;
  Bonuses todayBonus_, yesterdayBonus_;
  int yesterdayRank_ = 0, mostChests_ = 0;
  bool isCovered_[EXTRA_BOXES] = {};  // its threshold's chest, by the box that can be chosen

  Ptr<GLabel> medals_, todayRank_, needed_;
  Ptr<GList<IconItem>> paths_;
  Ptr<GSeparateProgressBar> steps_;
  Ptr<ChestButton> chest_;
  Ptr<Node> marks_[EXTRA_BOXES];
  Ptr<ShineBox> boxes_[EXTRA_BOXES];
  Ptr<SimpleLabel> yesterday_, rewards_[2];
  Ptr<GButton> claim_;
  Ptr<Countdown> next_;
  Ptr<HelpButton> help_;
};
