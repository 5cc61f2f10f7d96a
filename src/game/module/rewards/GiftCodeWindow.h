// A code from outside the game is exchanged for its gift.
#pragma once

#include "game/component/window/Dialog.h"

class TextInput;

class GiftCodeWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void clean();
  void send();

  Ptr<TextInput> code_;
  Ptr<GButton> claim_;
};
