// One round of a battle in the order in which it is seen, and what each step costs whom.
//
//   for (const auto& blow : round.clash) {
//     for (const auto& loss : battle.strike(blow)) field(loss.location).show(loss);
//   }
#pragma once

#include "game/net/protocol/Battle.h"

struct BattleLoss {
  enum class Cause { Ground, Clash, Blow, Reverse };
  Cause cause;
  int location;
  Ptr<HeroSoldierData> soldier;  // the troop that loses; its strength is the new one already
  int hp, curHp;                 // what it loses, and what is left of it
  int result;                    // an action result of BattleType, or the kind of ground
  List<BattleEffectActionData> effects = {};  // lasting states
};

struct BattleBlow {
  enum class Kind { Clash, Skill, Attack };
  Kind kind;
  int location;  // the side that acts
  Ptr<BattleResultData> action;

  const BattleActionResultData& attacker() const { return *action->attackHero.front(); }
  const BattleActionResultData& target() const { return *action->defenseHeros.front(); }
  bool isBlocked() const;  // a skill that does nothing
  bool isBounced() const;  // a skill that hits its own side
  int hurtSide() const;
};

struct BattleRound {
  std::vector<BattleBlow> all;      // `all.front()` tells both sides' tactics
  std::vector<BattleBlow> clash;    // at most two tactics that meet
  std::vector<BattleBlow> skills;   // one after the other
  std::vector<BattleBlow> attacks;  // two in each tick

  bool hasGround() const;  // somebody is hurt by what lies on the ground
};
