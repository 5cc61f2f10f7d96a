// Today's kills: the chests that they have won, and the rewards of this round and the last.
#pragma once

#include "game/component/common/Countdown.h"
#include "game/component/common/SimpleLabel.h"
#include "game/net/protocol/Rank.h"

class ChestButton;
class GSeparateProgressBar;

class KillDetailsPanel final : public Container {
 public:
  void updateView(const RankGCMessage::GC_KILL_RANK& kills);

 protected:
  void initialize() override;

 private:
  // One of the two rounds.
  struct Round {
    Ptr<GLabel> place;
    std::vector<Ptr<SimpleLabel>> rewards;
  };
  Round addRound(float x);
  void show(const Round& round, const char* key, int place, const List<BonusInfoData>& rewards);
  void opened(int bonusType, int amount, int left, const std::string& item);

  Ptr<GLabel> today_, rankUp_;
  Ptr<GSeparateProgressBar> steps_;
  Ptr<ChestButton> chest_;
  Round current_, last_;
  Ptr<Countdown> time_;
  Ptr<GButton> claim_;
  std::vector<std::string> spoils_;  // pictures of the last round's rewards
  bool awaitsEnd_ = false;           // of the round
};
