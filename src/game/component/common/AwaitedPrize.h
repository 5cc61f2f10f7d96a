// What the player has claimed: when the server hands it over, it springs up with a sound.
//
//   claim_->on(TRIGGERED, this, [this] { ask(id_), prize_.ask(); });
//   if (isClaimed) prize_.arrive(*claim_);
#pragma once

#include "game/component/common/Burst.h"

class AwaitedPrize {
 public:
  void ask();  // forgotten when it is refused

  // Nothing happens unless it was asked for.
  void arrive(Node& from, const std::vector<std::string>& pictures = {"capital_1", "capital_3"},
              BurstLook look = {});

 private:
  bool isAwaited_ = false;
  Scope refusal_;
};
