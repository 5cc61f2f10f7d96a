// All that a hero can do, in words, over his panel.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "platform/display/Container.h"

class GLabel;
class HeroTraits;

class HeroAttributes final : public Container {
 public:
  explicit HeroAttributes(Ptr<GLabel> heroNameLabel) : heroNameLabel_(std::move(heroNameLabel)) {}

  void setHero(const Ptr<UserHeroData>& hero) { hero_ = hero; }
  void show(bool isShown);  // he is read now, and not followed

 protected:
  void initialize() override;

 private:
  Ptr<UserHeroData> hero_;
  Ptr<GLabel> heroNameLabel_;  // hidden meanwhile
  Ptr<HeroTraits> traits_;
};
