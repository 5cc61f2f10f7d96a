// One order at a time: whatever buys gold is off while an order is on its way.
//
//   Till::join(buy_);
//   Till::order(ChargeCGMessage::CG_CHARGE_EXCHANGE(offer, platform), GOLD_CHANGED);
#pragma once

#include "game/component/common/Answer.h"

inline constexpr Event<> GOLD_CHANGED{"goldChanged"};  // how much of it the player has bought

class Till {
 public:
  static void join(const Ptr<Control>& button);
  static void order(bool isSent, const Answer& answer);
};
