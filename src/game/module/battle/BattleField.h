// One side of a battle: its troops in a line behind the one that fights.
#pragma once

#include "game/common/model/BattleModelLocator.h"
#include "platform/core/Sequence.h"
#include "platform/display/Container.h"

class Character;
class GroundEffectField;

class BattleField final : public Container {
 public:
  explicit BattleField(bool isLeft) : isLeft_(isLeft) {}

  void match(const BattleSide& side);  // shows its troops, and no others
  void clear();
  void showFigures();    // of those who stand on the stage
  bool isReady() const;  // the first ones look as they should
  int shot() const;      // of the front troop, or 0

  enum class Who { Front, All };
  void playAnimation(const char* name, int loops, Who who);
  void playHurt(int row);

  Sequence runToAttrackPoint();
  void show(const BattleLoss& loss);
  void setAttack(int result);
  void playDie(const List<HeroSoldierData>& fallen);
  void playBigHitEffect(int row, const std::string& effect);
  void playCollicion(int result);
  bool isDecidedByGround(int result) const;
  void showSkillIcon();
  void lunge();
  void setGroundEffects(const std::vector<int>& types);

 protected:
  void initialize() override;

 private:
  Point slot(std::size_t place) const;
  Point placeInFight(std::size_t place) const;  // once the front has run to the enemy
  Ptr<Character> find(const HeroSoldierData* troop) const;
  Ptr<Character> front() const;

  bool isLeft_;
  Ptr<GroundEffectField> ground_;
  Ptr<Container> troops_;
  std::vector<Ptr<Character>> characters_;  // the front one first
  Scope leaving_;
};
