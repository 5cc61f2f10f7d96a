#include "game/common/battle/BattleRound.h"

#include <algorithm>

#include "framework/model/Data.h"
#include "game/constant/BattleType.h"

bool BattleBlow::isBlocked() const { return target().result == BattleType::ACTION_BLOCK; }

bool BattleBlow::isBounced() const { return target().result == BattleType::ACTION_BOUNCE; }

int BattleBlow::hurtSide() const {
  return kind == Kind::Skill && isBounced() ? location : 1 - location;
}

bool BattleRound::hasGround() const {
  const auto isHurt = [](const BattleActionResultData& record) {
    return Data::parse(record.extraInfo).has("GEHeroId");
  };
  return std::ranges::any_of(all, [&](const BattleBlow& blow) {
    return isHurt(blow.target()) || isHurt(blow.attacker());
  });
}
