// Gold that was paid for, whatever the road. What counts payments hears "recharged", with the gold.
#pragma once

#include "../Rules.h"

void receivePayment(Visitor& player, int gold);

struct Sale {
  int money, gold;
  std::string product;  // the store's name for it
};
std::vector<Sale> salesOf(const Realm& realm);                    // the dearest last
const Sale* saleAt(const std::vector<Sale>& offers, int number);  // from 1 on, or null
