// How an offer is paid: what the server is asked for depends on the edition.
#pragma once

#include "game/net/protocol/Charge.h"

namespace PlatformID {
inline constexpr int PLATFORM_PELLOQ = 2, PLATFORM_QQ = 12;
}

std::string goldLabel(std::int64_t gold);  // exact: "1980金币"

// Money that the player has on a platform becomes gold at once.
void exchange(const ChargeInfoData& offer, int platform);
// Everything else begins with an order, which the edition's channel then lets him pay.
void orderFromChannel(const ChargeInfoData& offer);
void orderFromPage(const ChargeInfoData& offer);
// Where the channel shows what it sells.
void orderAnything();
