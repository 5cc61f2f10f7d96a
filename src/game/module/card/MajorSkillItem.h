// A card that makes the hero stronger whose cards are shown.
#pragma once

#include "game/common/managers/CardHeroManager.h"
#include "game/component/common/Panels.h"

class CardIcon;

class MajorSkillItem final : public SimpleListItem<CombineCard> {
 public:
  MajorSkillItem() : SimpleListItem({390, 98}) {}

 protected:
  void initialize() override;
  void show(CombineCard* card) override;

 private:
  Ptr<CardIcon> head_;
  Ptr<GLabel> name_, boost_;
  Ptr<Node> worn_;
};
