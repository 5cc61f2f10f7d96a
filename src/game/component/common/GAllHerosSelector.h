// Several of the heroes who fight, under a box that takes all of them or nobody.
//
//   heroes_ = add(make<GAllHerosSelector>(&canJoin), {30, 110});
//   heroes_->chooseAll();  // at each opening
#pragma once

#include "game/component/common/GHerosSelector.h"

class CheckBox;

class GAllHerosSelector : public Container {
 public:
  static constexpr float HEIGHT = 156;

  explicit GAllHerosSelector(HeroPredicate canJoin) : canJoin_(std::move(canJoin)) {}

  void chooseAll();  // who may join, as things are now
  std::vector<Ptr<UserHeroData>> chosen() const { return heros_->selectedItems(); }
  // Such as their ids: chosen(&HeroData::heroUUID).
  template <typename Hero, typename Value>
  std::vector<Value> chosen(Value Hero::*property) const {
    return heros_->getSelectedItemsProperties(property);
  }

 protected:
  void initialize() override;

 private:
  HeroPredicate canJoin_;
  Ptr<CheckBox> all_;
  Ptr<GHerosSelector> heros_;
};
