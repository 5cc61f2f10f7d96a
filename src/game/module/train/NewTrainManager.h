// How training is hurried: the way the player chose, and whether ten times at once.
#pragma once

#include "game/common/model/ItemModelLocator.h"

struct NewTrainManager {
  static constexpr int UNKNOWN = -1, SPD_WOOD = 1, SPD_GOLD = 2;
  static constexpr int BOOK = 30000;

  static inline int spdModel = UNKNOWN;  // until the server has told the prices
  static inline bool isCheck = false;

  static int getCommonItemCount() {
    return ItemModelLocator::instance().getItemNumberByTemplateIdAndBagId(BOOK);
  }
};
