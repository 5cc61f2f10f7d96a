// The player's own territory, and the home to which all roads lead back.
#pragma once

#include "game/component/window/Screen.h"

class GameWorldScreen final : public Screen {
 public:
  GameWorldScreen() { setTextures("gameWorld", "4"); }

 protected:
  void initialize() override;
  void onOpen() override;
};
