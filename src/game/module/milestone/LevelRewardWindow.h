// Milestones that earn something for a time, in pages of four, and how far the player has come.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/milestone/LevelRewardItem.h"

class Countdown;
class SimpleLabel;

class LevelRewardWindow : public TabWindow {
 protected:
  explicit LevelRewardWindow(const Milestones& kind) : kind_(kind) {}

  void initialize() override;
  void onOpen() override;
  void fill(int leftTime, const std::string& title, const List<ChallengeRewardInfoData>& rewards,
            int current);

 private:
  void end();

  const Milestones& kind_;
  AwaitedPrizes prizes_;
  std::string title_;
  Ptr<Container> content_;
  Ptr<SimpleLabel> standing_;
  Ptr<Countdown> time_;
  Ptr<GList<LevelRewardItem>> rewards_;
};

class WeaponLevelWindow final : public LevelRewardWindow {
 public:
  WeaponLevelWindow();

 protected:
  void initialize() override;
};

class ChallengeLevelWindow final : public LevelRewardWindow {
 public:
  ChallengeLevelWindow();

 protected:
  void initialize() override;
};
