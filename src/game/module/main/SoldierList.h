// The player's fighting heroes, in a panel at the edge of most screens.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "game/module/main/SidePanel.h"
#include "platform/control/ScrollArea.h"

class SoldierItem;

class SoldierList final : public SidePanel {
 public:
  SoldierList() : SidePanel(450) {}

 protected:
  void initialize() override;
  void onOpen(bool open) override;

 private:
  void refHeroList();
  Ptr<SoldierItem> rowOf(int heroID) const;
  Ptr<SoldierItem> makeRow();
  void selectHero();
  void deselectHero();
  void enterMap(bool enters);

  Ptr<ScrollArea> area_;
  std::vector<Ptr<SoldierItem>> rows_;
};
