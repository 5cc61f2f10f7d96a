// The trial tower: its floors, the gates of one of them, and the gate that is chosen.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/tower/ShiLianTaItem.h"
#include "game/module/tower/TowerItem.h"
#include "game/net/protocol/Tower.h"

class ShiLianTaInfoPanel;

class ShiLianTaWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void showFloors(int count);
  void showGates(const TowerGCMessage::GC_TOWER& tower);

  int shownFloor_ = 0;
  Ptr<GList<TowerItem>> floors_;
  Ptr<GList<ShiLianTaItem>> storeys_;
  Ptr<ShiLianTaInfoPanel> panel_;
};
