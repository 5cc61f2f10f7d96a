// The chosen one of the tavern: his picture, what he can do, his price, and what is done with him.
#pragma once

#include "game/component/common/HeroTraits.h"
#include "game/component/common/SimpleLabel.h"

class GButton;

class PubInfoPanel : public Container {
 public:
  static constexpr float WIDTH = 371;

  void come(bool isShown);  // the tutorial finds the buttons of the panel that is seen

 protected:
  // `heroType` is whom it hires, and whose names its list tells.
  explicit PubInfoPanel(int heroType) : heroType_(heroType) {}
  void initialize() override;

  // How he looks and what he costs: a hero, an advisor, or nobody.
  template <typename Hero>
  void present(const Hero* hero) {
    hero ? present(hero->headIconID, hero->name, hero->quality, hero->hireCurrencyType,
                   hero->hireCost)
         : present(0, "", 0, 0, 0);
  }
  // Whom the buttons act on.
  template <typename Hero>
  void offer(const Hero* hero) {
    heroID_ = hero ? hero->heroID : 0;
    isHired_ = hero && hero->hired != 0;
  }
  enum class Slot { Left, Middle, Right };
  void showHiring(Slot slot);  // the button that hires him, or the one that dismisses him
  void hideHiring();
  static Point placeOf(Slot slot);

  virtual void dismiss() = 0;

  int heroID() const { return heroID_; }
  const std::string& heroName() const { return name_->text(); }
  const Ptr<GButton>& fireButton() const { return fire_; }
  SimpleLabel& fact(int line) { return *facts_[line]; }  // beside his picture

  Ptr<HeroTraits> traits_;

 private:
  void present(int head, const std::string& name, int quality, int currency, int cost);
  Ptr<GButton> action(const char* style, const char* key, void (PubInfoPanel::*act)());
  void hire();

  int heroType_, heroID_ = 0;
  bool isHired_ = false;
  Ptr<GIcon> head_;
  Ptr<GLabel> name_;
  Ptr<SimpleLabel> facts_[3], price_;
  Ptr<GButton> hire_, fire_;
};

// One who leads troops.
class MilitaryInfoPanel : public PubInfoPanel {
 public:
  MilitaryInfoPanel();
  void updateView(const Ptr<MilitaryHeroInfoData>& hero);  // or nobody

 protected:
  void initialize() override;
  void describe(const MilitaryHeroInfoData* hero);
  void dismiss() override;
};

// An advisor.
class CivilInfoPanel final : public PubInfoPanel {
 public:
  CivilInfoPanel();
  void updateView(const Ptr<CivilHeroInfoData>& hero);  // or nobody

 protected:
  void initialize() override;
  void dismiss() override;
};
