// Goods by the ids of data/goods.json, so that no rule writes an item by hand.
#pragma once

#include "../Rules.h"

// An item that lies in no bag yet, for shops, formulas and previews.
Json goodsOf(const Realm& realm, int templateId, int count = 1);

Json adornSkill(const Realm& realm, int id);  // as an adornment's "extraInfo" has it

// Such as {"3": 500, "5001": 2}, kinds of rewards below 1000 and goods above, as the list of
// rewards that clients show and `Visitor::gain` gives. Of a chest it names what is inside.
inline constexpr int FIRST_GOODS = 1000;
Json rewardsOf(const Realm& realm, const Json& brings);

// Such rewards as a sentence has them: "2k silver, Jade Casket".
std::string inWords(const Realm& realm, const Json& rewards);
std::string currencyName(int kind);  // as in a sentence; empty for what isn't one

// The same by names: amounts({{CapitalType::TYPE_SILVER, 500}}).
Json amounts(std::initializer_list<std::pair<int, int>> brings);
int amountOf(int kind, const Json& brings);
