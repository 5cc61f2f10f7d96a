// Tells how many gems came back from a refining that didn't need them.
#pragma once

#include "game/component/window/TextureWindow.h"

class GemCell;

struct GemReturnOpening {
  int num = 0;
};

class GemReturnBox final : public TextureWindow {
 public:
  GemReturnBox() { setTextures("weapon", "1600", Memory::GivenBack); }

 protected:
  void initialize() override;
  void onData() override;

 private:
  Ptr<GemCell> gems_;
};
