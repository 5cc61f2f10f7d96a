// The button of one floor. The floor that is shown keeps its mark, whoever was tapped.
#pragma once

#include "game/component/GList.h"

class TowerItem final : public GListItemRenderer<int> {
 public:
  explicit TowerItem(const int* shownFloor) : shownFloor_(shownFloor) {}

  void setSelected(bool selected) override;

 protected:
  void initialize() override;
  void show(const int* floor) override;

 private:
  const int* shownFloor_;
  Ptr<Node> mark_;
};
