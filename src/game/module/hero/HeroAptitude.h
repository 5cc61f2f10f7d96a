// The tactics that a hero knows, in a row.
#pragma once

#include "game/net/protocol/Hero.h"
#include "platform/display/Container.h"

class HeroAptitude final : public Container {
 public:
  explicit HeroAptitude(float width) : width_(width) {}
  void setHero(const HeroData* hero);  // or nobody

 private:
  float width_;
};
