#include "game/common/managers/BattleManager.h"

#include "game/common/managers/WindowManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/BattleType.h"

int BattleManager::getHeroBattleType(const Long& heroUUID, CrossAutoAtk cross) {
  const auto& player = PlayerModelLocator::instance();
  const bool isCross = cross == CrossAutoAtk::Checked && player.ifhasCrossWorldAutoBattle();
  const auto& battles =
      BattleModelLocator::getInstance().heros(isCross ? World::Cross : player.world());
  const auto known = battles.find(heroUUID.toString());
  if (known == battles.end()) return BattleType::BATTLE_TYPE_SIMPLE;
  return known->second < 0 ? BattleType::BATTLE_TYPE_GUIDE : known->second;
}

void BattleManager::closeAllBattleBeginWindow() {
  for (const int lineUp :
       {WindowType::WINDOW_BATTLE_BEGIN, WindowType::WINDOW_BATTLE_BEGIN_ARENA,
        WindowType::WINDOW_BATTLE_BEGIN_RAID, WindowType::WINDOW_BATTLE_BEGIN_SUPREME,
        WindowType::WINDOW_BATTLE_BEGIN_TOWER, WindowType::WINDOW_CROSSARENA_BEGIN}) {
    WindowManager::hideWindow(lineUp);
  }
}
