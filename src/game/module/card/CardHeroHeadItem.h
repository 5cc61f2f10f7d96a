// A place for a card on the hero whose cards are shown.
#pragma once

#include "game/common/managers/CardHeroManager.h"
#include "game/component/GList.h"

class CardIcon;
class GLabel;
class Star;

class CardHeroHeadItem final : public GListItemRenderer<CardSlot> {
 protected:
  void initialize() override;
  void show(CardSlot* slot) override;
  bool takesTap() override { return data() && (data()->card || isUnlocked()); }

 private:
  bool isUnlocked() const;

  Ptr<CardIcon> head_;
  Ptr<Node> ground_, plate_, lock_;
  Ptr<Star> stars_;
  Ptr<GLabel> words_;
};
