// Who rises to a certain level in time is rewarded.
#pragma once

#include "game/component/window/SimpleWindow.h"
#include "game/net/protocol/Intention.h"

class RushWindow final : public SimpleWindow {
 protected:
  void initialize() override;
  void onOpen() override;

 private:
  class RushPanel;
  class RushPanelTwo;

  Ptr<RushPanel> progress_;
  Ptr<RushPanelTwo> reward_;
};
