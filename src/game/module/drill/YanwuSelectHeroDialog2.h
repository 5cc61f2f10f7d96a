// Who teaches at the drill field: a hero below the player's own level.
#pragma once

#include "game/component/window/Dialog.h"

class GHerosSelectorGroup;

class YanwuSelectHeroDialog2 final : public Dialog {
 public:
  YanwuSelectHeroDialog2();

 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void confirm();

  Ptr<GHerosSelectorGroup> heroes_;
  Ptr<GButton> confirm_;
};
