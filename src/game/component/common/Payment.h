// Buys something whose price in gold only the server knows: the player is told it and may refuse.
//
//   refresh_->on(TRIGGERED, this, [this] { pay(*refresh_, ConsumeType::SHOP_REFRESH_CD); });
#pragma once

#include "game/net/protocol/Wire.h"

class Button;

// The button is off until the player or the server has decided, or nothing more can come. What was
// bought arrives with a message of its own.
void pay(Button& button, int consumeType, const List<int>& parameters = {},
         std::function<void()> onPaid = nullptr);
