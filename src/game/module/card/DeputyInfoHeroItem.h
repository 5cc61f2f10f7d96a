// One of the cards that have a skill together. Where it may act, a touch puts it on the hero whose
// cards are shown.
#pragma once

#include "game/component/GList.h"

class CardIcon;
class GLabel;

class DeputyInfoHeroItem final : public GListItemRenderer<int> {
 public:
  explicit DeputyInfoHeroItem(bool acts) : acts_(acts) {}

 protected:
  void initialize() override;
  void show(const int* card) override;

 private:
  void putOn();

  bool acts_;
  Ptr<CardIcon> head_;
  Ptr<Node> strip_;
  Ptr<GLabel> name_, state_;
};
