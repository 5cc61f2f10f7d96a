// What lies over the field: who fights whom, what lasts on them, and what the player can order.
#pragma once

#include "game/component/GButton.h"
#include "game/component/GLabel.h"
#include "game/component/common/SoldierTipItem.h"

class BattleCommands;
class BattleHeroPanel;
struct ChatLine;

class BattleUI final : public Container {
 public:
  void init();   // for the field that has been entered
  void clear();  // when the player leaves it

 protected:
  void initialize() override;

 private:
  void place();
  void makeChat();
  void showDetails(const Long& heroUUID, const List<BattleTipInfoData>& tips);
  void updateMsg(const ChatLine& line);

  Ptr<BattleHeroPanel> left_, right_;
  Ptr<Container> title_, chat_, kingSays_;
  Ptr<GLabel> titleText_, kingText_;
  Ptr<SoldierTipBox> tips_;
  Ptr<BattleCommands> commands_;
  Scope tipsTime_, kingTime_;
};
