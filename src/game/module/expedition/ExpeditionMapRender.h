// A stop on the expedition's road. Only those that the player has reached can be touched.
#pragma once

#include "game/net/protocol/Expedition.h"
#include "platform/control/Button.h"

class ExpeditionMapRender final : public Button {
 public:
  static constexpr int EXPEDITION_MAP_SOLDIER = 0, EXPEDITION_MAP_GIFTBOX = 1;
  static constexpr int EXPEDITION_MAPSTATE_NOPASS = 0, EXPEDITION_MAPSTATE_CURRENT = 1,
                       EXPEDITION_MAPSTATE_PASSED = 2;

  explicit ExpeditionMapRender(Ptr<ExpeditionBarInfoData> bar) : bar_(std::move(bar)) {}

  // Shows it where it stands, and tells where that is if the player has come there.
  void show();

 protected:
  void initialize() override;
  void stateChanged() override;

 private:
  void enter();

  Ptr<ExpeditionBarInfoData> bar_;
};
