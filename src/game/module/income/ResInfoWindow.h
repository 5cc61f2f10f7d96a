// All that the player's city stores and yields.
#pragma once

#include "game/component/window/SimpleWindow.h"
#include "game/module/income/ResInfoItem.h"

class ResInfoPanel;

class ResInfoWindow final : public SimpleWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void fill();
  void choose();

  Ptr<GList<ResInfoItem>> resources_;
  Ptr<ResInfoPanel> panel_;
  Ptr<Owner> following_;  // while it is open
};
