// The player's own wins, the next reward for them, and his most successful heroes.
#pragma once

#include "game/component/GList.h"
#include "game/component/common/SimpleLabel.h"
#include "game/net/protocol/Rank.h"

class CommonHeroItem;
class GButton;

class CommonRankPanel final : public Container {
 public:
  CommonRankPanel(int rankType, std::string texts) : type_(rankType), texts_(std::move(texts)) {}

  void updateView(const RankGCMessage::GC_COMMON_RANK& ranking);
  void updateReceiveCommonRankBouns(
      const RankGCMessage::GC_RECEIVE_COMMON_RANK_BONUS_SUCCESS& claimed);

 protected:
  void initialize() override;

 private:
  template <typename Message>
  void showReward(const Message& message);
  void onNum(const std::string& extraInfo);
  std::string text(const char* name) const;

  int type_, wins_ = 0, currency_ = 0;  // of the next reward
  std::string texts_;
  Ptr<GLabel> header_, rankUp_, tip_;
  Ptr<SimpleLabel> place_, title_, reward_, level_, count_, all_;
  Ptr<GButton> claim_;
  Ptr<GList<CommonHeroItem>> heroes_;
};
