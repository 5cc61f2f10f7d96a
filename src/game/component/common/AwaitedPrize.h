// What the player has claimed: its button is off until the answer, and when the server hands it
// over, it springs up with a sound.
//
//   claim_->on(TRIGGERED, this, [this] {
//     prize_.claim(*claim_, PrizeCGMessage::CG_GET_PRIZE(id_), ApplicationCMD::GC_GET_PRIZE);
//   });
//   if (isClaimed) prize_.arrive(*claim_, picturesOf(bonuses));
//
// The rows of a list may change places: their window gives them all its `AwaitedPrizes`, and each
// looks there for its record's: `prizes_[data()->id].claim(…)`.
#pragma once

#include <map>

#include "game/component/common/Answer.h"
#include "game/component/common/Burst.h"
#include "game/net/protocol/Shared.h"

class AwaitedPrize {
 public:
  // Forgotten when it is refused. Where the answer has no event, the button is off until the prize
  // arrives.
  void claim(const Controls& controls, bool isSent, const Answer& answer = {});
  void ask();  // for what is paid for: `pay` keeps the button off

  // The answer has come, whatever it says: the button is on again, and the prize may still follow.
  void answered() { claiming_.end(); }

  // Where its window closes, `celebrate` follows. It tells whether the prize was asked for.
  bool arrived();
  // Nothing happens unless it was asked for, which it tells.
  bool arrive(Node& from, const std::vector<std::string>& pictures, BurstLook look = {});

 private:
  bool isAwaited_ = false;
  Waiting claiming_;
  Scope refusal_;
};

// For a button that stays where it is: the prize springs up from it as soon as the answer comes.
void awaitPrize(Control& button, bool isSent, const Answer& answer,
                const std::vector<std::string>& pictures);

// What springs up for a reward: its currency, or one picture for all goods, and one for heroes.
std::string pictureOf(int prizeType, const std::string& iconId);
std::string pictureOf(const BonusInfoData& bonus);
std::string pictureOf(const RewardBriefData& reward);
template <typename Prize>
  requires requires(const Prize& prize) { prize.prizeType; }
std::string pictureOf(const Prize& prize) {
  return pictureOf(prize.prizeType, prize.iconId);
}
template <typename Rewards>
std::vector<std::string> picturesOf(const Rewards& rewards) {
  std::vector<std::string> pictures;
  for (const auto& reward : rewards) pictures.push_back(pictureOf(*reward));
  return pictures;
}

using AwaitedPrizes = std::map<int, AwaitedPrize>;
