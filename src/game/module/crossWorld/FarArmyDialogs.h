// In a battle of the war, generals call the far army to their city.
#pragma once

#include "game/component/window/Dialog.h"

class MarchBanner;
class ScrollText;
class SimpleLabel;

class FarArmyStartDialog final : public Dialog {
 public:
  FarArmyStartDialog();

 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void call();

  Ptr<ScrollText> help_;
  Ptr<SimpleLabel> orders_;
};

// Says for a moment that it comes.
class FarArmyStartAletDialog final : public TextureWindow {
 protected:
  void initialize() override;
  void onOpen() override;

 private:
  Ptr<MarchBanner> march_;
};
