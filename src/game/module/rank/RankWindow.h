// A board of the best, on which the player finds himself.
#pragma once

#include "game/common/model/PlayerModelLocator.h"
#include "game/component/window/Dialog.h"

class RankWindow : public TabWindow {
 protected:
  template <typename Record>
  static bool isOwn(const Record& record) {
    return record.playerName == PlayerModelLocator::instance().name;
  }
};
