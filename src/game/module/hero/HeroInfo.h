// The chosen hero: his portrait, what he is worth, and what he wears.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/item/ItemIcon.h"
#include "game/module/hero/HeroEquipItem.h"
#include "platform/core/OncePerTurn.h"

class GButton;
class GProgressBar;
class HeroAptitude;
class IconSuit;
class Menu;
class NpcTalker;

class HeroInfo final : public Container {
 public:
  static constexpr Point SIZE{562, 480};

  void setHero(const Ptr<UserHeroData>& hero);  // or nobody
  const Ptr<GLabel>& heroNameLabel() const { return name_; }
  const Ptr<Container>& values() const { return values_; }

 protected:
  void initialize() override;

 private:
  void addValues();
  void bind();
  void showGear();
  void changeGear(int place);
  void openCards();

  Ptr<UserHeroData> hero_;
  Scope bound_;
  OncePerTurn redraw_{[this] { showGear(); }};
  Ptr<Container> portraitRoom_, values_;
  Ptr<GIcon> portrait_;
  Ptr<Node> nameGround_;
  Ptr<GLabel> name_;
  Ptr<NpcTalker> adviser_;
  Ptr<SimpleLabel> force_, commander_;
  Ptr<GLabel> skill_, attack_, defence_, troops_;
  Ptr<HeroAptitude> tactics_;
  Ptr<GProgressBar> experience_;
  Ptr<GList<HeroEquipItem>> gear_, adornment_;
  Ptr<IconSuit> suit_;
  Ptr<GButton> train_;
  Ptr<Menu> cards_;
  bool hasSeenCards_ = false;  // in this run
};
