// Plays what the server has told of a battle, round by round, in the order in which it came.
#pragma once

#include "game/common/model/BattleModelLocator.h"
#include "platform/display/Container.h"

class BattleField;
class BigEffect;
class FrameMoviePlayer;
class SkillPicture;

class BattleLayer final : public Container {
 public:
  void layoutBattleField();  // begins anew
  void clearBattleField();   // ends all that belongs to it

 protected:
  void initialize() override;

 private:
  Sequence play();
  Sequence modelsArrive();
  Sequence playRound(BattleRound round);
  Sequence playCollision(std::vector<BattleBlow> clash);
  Sequence playSkill(BattleBlow skill);
  Sequence playAttacks(std::vector<BattleBlow> attacks);
  Sequence playDeaths();
  Sequence playBonus(List<BonusInfoData> bonuses);

  void place();
  void matchFields();
  void strike(const BattleBlow& blow);
  void showGroundEffects();
  void shake();
  void finish();
  BattleField& field(int location) const { return location == 0 ? *left_ : *right_; }

  Scope playing_;
  Ptr<BattleField> left_, right_;  // the attackers and the defenders
  Ptr<Container> bonuses_[2];      // from where rewards rise
  Ptr<FrameMoviePlayer> restrain_;
  Ptr<SkillPicture> picture_;
  Ptr<BigEffect> effect_;
};
