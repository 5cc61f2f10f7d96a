// Cards by the ids of data/cards.json.
#pragma once

#include "../Rules.h"

Json* ownedCard(Visitor& player, const Json& id);  // or null

// A new one, one star or a part of it more, or silver when he has all stars.
enum class CardGain { New, Grown, Sold };
CardGain gainCard(Visitor& player, int id);

int priceOfCard(const Visitor& player, const Json& card);  // of one copy
