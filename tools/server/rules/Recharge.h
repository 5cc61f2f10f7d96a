// Gold that was paid for, whatever the road. What counts payments hears "recharged", with the gold.
#pragma once

#include "../Rules.h"

void receivePayment(Visitor& player, int gold);

// Money and orders of an account that becomes another one.
void handOverPayments(Realm& realm, const std::string& from, const std::string& to);

struct Sale {
  int money, gold;
  std::string product;  // the store's name for it
};
std::vector<Sale> salesOf(const Realm& realm);                    // the dearest last
const Sale* saleAt(const std::vector<Sale>& offers, int number);  // from 1 on, or null
