// Boxes of which the player may open one. A touch on a box tells what is in it.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Dialog.h"

class MedalIconItem;

class MedalBoxPanel final : public Dialog {
 public:
  MedalBoxPanel();

 protected:
  void initialize() override;
  void onData() override;

 private:
  Ptr<GList<MedalIconItem>> boxes_;
};
