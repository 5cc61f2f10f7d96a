// A board of the best, which opens once the server has told it.
#pragma once

#include "game/common/model/PlayerModelLocator.h"
#include "game/component/window/Dialog.h"

class RankWindow : public TabWindow {
 public:
  void prepareOpen(const std::any&, Call onPrepared) override {
    checkInitialize();
    onTold_ = std::move(onPrepared);
    request();
  }

 protected:
  virtual void request() = 0;
  void told() {
    if (const auto open = std::exchange(onTold_, nullptr)) open();
  }

  template <typename Record>
  static bool isOwn(const Record& record) {
    return record.playerName == PlayerModelLocator::instance().name;
  }

 private:
  Call onTold_;
};
