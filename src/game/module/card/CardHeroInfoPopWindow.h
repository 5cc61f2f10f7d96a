// A card that a prayer brought, or that is to be sold.
#pragma once

#include "game/module/card/CardPopWindow.h"

class CardHeroInfo;
class GButton;
class GLabel;

class CardHeroInfoPopWindow final : public CardPopWindow {
 protected:
  void initialize() override;
  void onData() override;

 private:
  Ptr<CardHeroData> card_;
  Ptr<CardHeroInfo> face_;
  Ptr<GLabel> message_;
  Ptr<Node> extra_;
  Ptr<GButton> close_, details_, confirm_, cancel_;
};
