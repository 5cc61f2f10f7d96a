// All about one card, which can be put on the hero whose cards are shown.
#pragma once

#include "game/module/card/CardPopWindow.h"

class DeputyHeroInfoPanel;

class DeputyHeroInfoPopWindow final : public CardPopWindow {
 protected:
  void initialize() override;
  void onData() override;

 private:
  Ptr<DeputyHeroInfoPanel> panel_;
};

// Any card, also one that the player doesn't have.
void showCard(int card);
