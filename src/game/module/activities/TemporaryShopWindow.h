// Goods for gold that are on sale as long as an activity lasts.
#pragma once

#include "game/component/window/SimpleWindow.h"
#include "game/module/activities/TemporaryShopRender.h"

class Countdown;

class TemporaryShopWindow final : public SimpleWindow {
 public:
  static inline int IntentionId = 0;  // of the shop that was shown last

 protected:
  void initialize() override;
  void onData() override;

 private:
  void showGold();

  AwaitedPrizes bought_;
  Ptr<SimpleLabel> gold_;
  Ptr<GList<TemporaryShopRender>> products_;
};
