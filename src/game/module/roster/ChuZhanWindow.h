// A waiting hero takes the place of one who fights.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "game/component/window/Dialog.h"

class GHerosSelector;

class ChuZhanWindow final : public Dialog {
 public:
  ChuZhanWindow();

 protected:
  void initialize() override;
  void onData() override;

 private:
  void swap();

  Ptr<UserHeroData> waiting_;
  Ptr<GHerosSelector> heroes_;
};
