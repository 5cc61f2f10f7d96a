// A milestone, what it earns, and the button that claims it.
#pragma once

#include "game/component/common/AwaitedPrize.h"
#include "game/component/common/Panels.h"
#include "game/net/protocol/Engage.h"

class GButton;
class ItemIcon;

// How the texts and pictures of one kind of milestones are made.
struct Milestones {
  int panel;
  const char *title, *footer;  // keys of texts
  std::string (*standing)(const std::string& title);
  std::string (*ended)(const std::string& title);
  std::string (*goal)(const std::string& name);
  std::string (*currency)(int type);  // a picture's name
  Answer answer;                      // to a claim
};

class LevelRewardItem final : public SimpleListItem<ChallengeRewardInfoData> {
 public:
  static constexpr Point SIZE{186, 330};

  LevelRewardItem(const Milestones* kind, AwaitedPrizes* prizes)
      : SimpleListItem(SIZE), kind_(kind), prizes_(*prizes) {}

 protected:
  void initialize() override;
  void show(ChallengeRewardInfoData* milestone) override;

 private:
  void showReward(const RewardBriefData* reward);

  const Milestones* kind_;
  AwaitedPrizes& prizes_;
  Ptr<GLabel> goal_, amount_;
  Ptr<ItemIcon> picture_;
  Ptr<Node> reached_, claimed_;
  Ptr<GButton> claim_;
};
