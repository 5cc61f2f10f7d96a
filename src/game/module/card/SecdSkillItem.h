// A skill of cards together: who belongs to it, what is active, and whether the hero uses it.
#pragma once

#include "game/component/common/Panels.h"

class Button;

class SecdSkillItem final : public SimpleListItem<int> {
 public:
  SecdSkillItem() : SimpleListItem({390, 258}) {}

 protected:
  void initialize() override;
  void show(const int* skill) override;

 private:
  bool isChosen() const;
  void choose();

  Ptr<ScrollArea> members_;
  Ptr<Container> effects_;
  Ptr<GLabel> title_;
  Ptr<Button> tick_;
};
