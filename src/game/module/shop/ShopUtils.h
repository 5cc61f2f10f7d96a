// The rules of the equipment shop, which all of its views share.
#pragma once

#include "game/net/protocol/Shop.h"

class ShopUtils {
 public:
  static inline List<ShopRefreshLimit> refreshLimit;     // what is too precious to throw away
  static inline List<ShopOpenLevelData> dataOpenLevels;  // from which level a grade is sold
  static inline int bestRarity = 0;                      // the highest grade sold to the player

  static bool needRefresh();  // nothing precious is left
  static int heldBy(const ShopItem& item);

  // Whether silver and bag allow it. The player is told what lacks.
  static bool canBuy(int price);
};
