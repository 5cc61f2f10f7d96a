// All cards of the player, and what the chosen one is worth.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/Dialog.h"

class DeputyHeroInfoPanel;
class DeputyHeroItem;
class GLabel;

class DeputyHeroTabWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void makeInvitation();
  void refresh();
  void remove(int card);
  void show(int index);

  Ptr<Container> invitation_, content_;
  Ptr<GLabel> title_;
  Ptr<GList<DeputyHeroItem>> cards_;
  Ptr<DeputyHeroInfoPanel> panel_;
};
