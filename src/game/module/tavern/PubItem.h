// Whom the tavern offers, in a cell, or an empty cell.
#pragma once

#include "game/common/model/MilitaryHeroAllInfoData.h"
#include "game/component/common/HeroIcon.h"
#include "game/component/common/Panels.h"

// What all cells show of him.
class PubCard : public Container {
 public:
  template <typename Hero>
  void show(const Hero* hero, const std::string& secondLine, int soldierType) {
    icon_->setHero(hero);
    hero ? describe(hero->name, hero->quality, secondLine, soldierType, hero->hired != 0) : clear();
  }

 protected:
  void initialize() override;

 private:
  void describe(const std::string& name, int quality, const std::string& secondLine,
                int soldierType, bool isHired);
  void clear();

  Ptr<HeroIcon> icon_;
  Ptr<GLabel> name_, line_;
  Ptr<Picture> soldiers_;
  Ptr<Node> ground_, stamp_;
};

template <typename Hero>
class PubItem : public SimpleListItem<Hero> {
 public:
  PubItem() : SimpleListItem<Hero>({245, 98}) {}

 protected:
  void initialize() override {
    SimpleListItem<Hero>::initialize();
    card_ = this->add(make<PubCard>());
  }
  void show(Hero* hero) override;
  bool takesTap() override { return this->data() != nullptr; }

 private:
  Ptr<PubCard> card_;
};

using PubWjItem = PubItem<MilitaryHeroAllInfoData>;  // heroes and legends
using PubWgItem = PubItem<CivilHeroInfoData>;        // advisors
