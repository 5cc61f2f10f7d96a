#include "game/common/battle/BattleTactic.h"

#include <algorithm>

#include "game/common/managers/BattleManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/constant/BattleType.h"

namespace {

using namespace BattleType;

Ptr<HeroSoldierData> opponent() {
  const auto& battle = BattleModelLocator::getInstance();
  if (battle.isInAttrackSide == 1) return battle.defenders.skillSoldier;
  return battle.isInAttrackSide == 2 ? battle.attackers.skillSoldier : nullptr;
}

}  // namespace

constexpr BattleTactic BattleTactic::SKILL{ACTION_TYPE_FUNCTION, 4};

BattleTactic BattleTactic::of(int attackId) { return {ACTION_TYPE_SKILL, attackId}; }

int BattleTactic::answerTo(int attackId) {
  switch (attackId) {
    case ACTION_SKILL_RUSH:
      return ACTION_SKILL_DEFANCE;
    case ACTION_SKILL_ATTRACK:
      return ACTION_SKILL_RUSH;
    case ACTION_SKILL_DEFANCE:
      return ACTION_SKILL_ATTRACK;
  }
  return 0;
}

BattleTactic BattleTactic::automatic(const Long& heroUUID, double chance) {
  if (hasSkill(heroUUID)) return SKILL;
  const auto enemy = opponent();
  const int answer = enemy ? answerTo(enemy->attackId) : 0;
  return of(answer ? answer : static_cast<int>(chance / 0.33) % 3 + 1);
}

std::optional<BattleTactic> BattleTactic::advice(const Long& heroUUID) {
  const auto enemy = opponent();
  const bool isKnown = enemy && enemy->actionType == ACTION_TYPE_SKILL;
  const bool isBlocked = isKnown && enemy->attackId == ACTION_SKILL_DEFANCE;
  if (hasSkill(heroUUID) && !isBlocked) return SKILL;
  const int answer = isKnown ? answerTo(enemy->attackId) : 0;
  return answer ? std::optional(of(answer)) : std::nullopt;
}

int BattleTactic::iconOf(int attackId, const Long& heroUUID) {
  constexpr int PLAIN = 1000, TERRAIN = 1003, CITY = 1006;  // icon of a tactic less its id
  const auto hero = BattleManager::getHeroInWaitList(heroUUID);
  if (!hero || BattleManager::terrainBreak(heroUUID)) return PLAIN + attackId;
  for (const auto& tactic : hero->tacticInfos) {
    const bool isCity = attackId != ACTION_SKILL_DEFANCE && tactic->icon == CITY + attackId;
    if (isCity || tactic->icon == TERRAIN + attackId) return tactic->icon;
  }
  return PLAIN + attackId;
}

bool BattleTactic::hasSkill(const Long& heroUUID) {
  const auto hero = BattleManager::getHeroInWaitList(heroUUID);
  return hero && hero->skill > 0;
}

void BattleTactic::useSkill(const Long& heroUUID) {
  const auto hero = BattleManager::getHeroInWaitList(heroUUID);
  if (hero && hero->skill > 0) --hero->skill;
}
