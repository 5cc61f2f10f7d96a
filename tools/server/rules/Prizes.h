// Prizes as clients show them: {"prizeType": 2, "iconId": "5001", "amount": 3}.
#pragma once

#include "../Rules.h"

enum PrizeType { PRIZE_CURRENCY = 1, PRIZE_GOODS = 2, PRIZE_HERO = 3 };

// Returns why he can't have it, or an empty text. Of several he gets all or none.
std::string givePrize(Visitor& player, const Json& prize);
std::string givePrizes(Visitor& player, const Json& prizes);
