// The screen of every battle: its ground, the field on which it is seen, and what commands it.
#pragma once

#include "game/component/window/Screen.h"
#include "game/net/protocol/Long.h"

class BattleControl;
class BattleLayer;
class BattleSoliderLayer;
class BattleUI;
class Talker;

class Battle final : public Screen {
 public:
  Battle() { setTextures("battle", "5", Memory::GivenBack); }

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;
  void onResize() override;

 private:
  void enterWorld();        // in which the battle is
  void showRaidInfo();      // the line-up of the battle on offer
  void enterBattleField();  // when one is fought
  void battleReturn();
  void battleChange(const Long& heroUUID);
  void leave();
  void clearField();
  void placeControl();
  void leaveWhenEmpty();
  bool isShown() const;

  Ptr<BattleLayer> layer_;
  Ptr<BattleSoliderLayer> queues_;
  Ptr<BattleUI> hud_;
  Ptr<BattleControl> control_;
  Ptr<Talker> advisor_;
  Scope patience_;
};
