// The player picks heroes of his own. Those who can't be taken are grey, and tell why.
#pragma once

#include "game/common/model/PlayerModelLocator.h"
#include "game/component/GList.h"
#include "game/component/common/HeroIcon.h"

using HeroPredicate = std::function<bool(const UserHeroData&)>;

struct HeroChoice {
  Ptr<UserHeroData> hero;
  bool isValid = true, canSelect = true;
};

class GHerosSelectorRender : public GListItemRenderer<HeroChoice> {
 public:
  void setSelected(bool selected) override;

 protected:
  void initialize() override;
  void show(HeroChoice* choice) override;
  bool takesTap() override { return data() && data()->isValid; }

 private:
  Ptr<HeroIcon> head_;
  Ptr<GLabel> name_, reason_;
  Ptr<GIcon> check_;
  Ptr<Node> strip_;
};

class GHerosSelector : public Container {
 public:
  enum class Kind { Fighting, Waiting, All };
  enum class Selects { One, Several };
  enum class Checks { Shown, None };
  enum class Fills { AtOnce, Later };  // when the window opens

  explicit GHerosSelector(Kind kind, Selects selects = Selects::One, Checks checks = Checks::Shown,
                          Fills fills = Fills::AtOnce)
      : kind_(kind), selects_(selects), checks_(checks), fills_(fills) {}

  void setValidPredicate(HeroPredicate isValid);  // none: everybody; fills the list anew
  void updateList();

  int selectFirstValidItem();  // -1 when there is none
  Ptr<UserHeroData> selectedItem() const;
  std::vector<Ptr<UserHeroData>> selectedItems() const;
  // Such as their ids: getSelectedItemsProperties(&HeroData::heroUUID).
  template <typename Hero, typename Value>
  std::vector<Value> getSelectedItemsProperties(Value Hero::*property) const {
    std::vector<Value> values;
    for (const auto& hero : selectedItems()) values.push_back(hero.get()->*property);
    return values;
  }
  void selectAll();
  // One who can be lent, with troops if somebody has them: the first ones lead the player's fights.
  enum class Troops { Wanted, Any };
  void selectLast(Troops troops = Troops::Wanted);
  void selectNone() { list_->setSelectedIndex(-1); }
  bool isSelectAll() const;

  GList<GHerosSelectorRender>& heroList() { return *list_; }  // its CHANGED and PICKED

 protected:
  void initialize() override;

 private:
  Kind kind_;
  Selects selects_;
  Checks checks_;
  Fills fills_;
  HeroPredicate isValid_;
  Ptr<GList<GHerosSelectorRender>> list_;
  Ptr<GLabel> nobody_;
};

// One hero out of those who fight and those who wait. CHANGED tells of another one.
class GHerosSelectorGroup : public Container {
 public:
  const Ptr<UserHeroData>& heroSelected() const { return hero_; }
  void setValidPredicate(HeroPredicate isValid = nullptr);  // at each opening

 protected:
  void initialize() override;
  void leaveStage() override;

 private:
  void choose(GHerosSelector& from, GHerosSelector& other);

  Ptr<GHerosSelector> fighting_, waiting_;
  Ptr<Node> waitingTitle_;
  Ptr<UserHeroData> hero_;
  bool opened_ = false;
};
