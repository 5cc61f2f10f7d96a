// A point of the star map, with the line that leads to it.
#pragma once

#include "game/common/model/HeroStarChallenge.h"
#include "platform/display/Container.h"

class JiangXingProgressItem final : public Container {
 public:
  JiangXingProgressItem(Point from, Point to, Ptr<HeroStarPointEachInfo> point)
      : from_(from), to_(to), point_(std::move(point)) {}

  void selectItself();  // if it is the one to look at

 protected:
  void initialize() override;

 private:
  void select(bool isAuto);

  Point from_, to_;
  Ptr<HeroStarPointEachInfo> point_;
};
