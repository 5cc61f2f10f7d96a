// A troop on the field: as many figures as it has strength left, and what it does and suffers.
#pragma once

#include "game/common/battle/BattleRound.h"
#include "game/module/battle/Formation.h"

class GIcon;
class GLabel;
class Picture;
class ProgressBar;

class Character final : public Container {
 public:
  Character(bool isLeft, Ptr<HeroBattleInfoData> hero, Ptr<HeroSoldierData> troop)
      : soldierData(std::move(troop)), isLeft_(isLeft), hero_(std::move(hero)) {}

  const Ptr<HeroSoldierData> soldierData;

  Formation& formation() { return *formation_; }

  void playAnimation(const char* name, int loops);  // without its side: "Run"
  void setProgressVisible(bool visible);
  void setRemain(int value);
  void setLose(const BattleLoss& loss);
  void setAttack(int result);
  enum class Role { Actor, Hit };
  void playSkillEffect(const std::string& effect, Role role);
  void playCollicion(int result);
  bool isDecidedByGround(int result) const;
  void showSkillIcon();
  void recallSkillIcon();  // between two rounds: what he holds to, as far as one can see
  void hideSkillIcon();
  void raiseIcons(Time duration);  // as he runs to the enemy
  void leaveField();

 protected:
  void initialize() override;

 private:
  struct Group {  // a third of the troop
    Ptr<GLabel> strength;
    Ptr<ProgressBar> bar;
  };

  void makeStrength();
  void makeIcons();
  void lowerIcons();
  void tellLoss(const std::string& text, Color color, Time delay = {});
  void setEffectBuffs(const List<BattleEffectActionData>& effects);

  const bool isLeft_;
  bool isGround_ = false;
  Ptr<HeroBattleInfoData> hero_;
  Ptr<Formation> formation_;
  Ptr<Container> labels_, buffs_, icons_, icon_;
  Group groups_[Formation::GROUPS];
  Ptr<Picture> tactic_;
  Ptr<GIcon> head_;
  std::vector<std::string> shownBuffs_;
};
