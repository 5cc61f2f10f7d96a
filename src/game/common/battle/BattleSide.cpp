#include "game/common/battle/BattleSide.h"

#include <algorithm>

#include "framework/bus/NResponder.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/constant/ApplicationCMD.h"

namespace {

bool isFallen(const Ptr<HeroSoldierData>& soldier) { return soldier->soldierHp <= 0; }

}  // namespace

Ptr<HeroBattleInfoData> BattleSide::hero(const Long& heroUUID) const {
  const auto found = std::ranges::find(awaitHeros, heroUUID, &HeroBattleInfoData::heroUUID);
  return found == awaitHeros.end() ? nullptr : *found;
}

void BattleSide::add(const List<HeroSoldierData>& troops) {
  const auto before = front();
  for (const auto& troop : troops) {
    const auto leader = hero(troop->heroUUID);
    if (!leader) continue;
    leader->heroState = BattleType::BATTLE_STATE_FIGHT;
    soldiers.push_back(troop);
  }
  if (!before) announce();
  NResponder::dispatch(ApplicationCMD::GC_JOIN_WAITQUEUE);
}

void BattleSide::remove(const Long& heroUUID) {
  const auto before = front();
  std::erase_if(soldiers, [&](const auto& troop) {
    if (troop->heroUUID != heroUUID) return false;
    confused_.erase(troop.get());
    return true;
  });
  std::erase_if(awaitHeros, [&](const auto& hero) { return hero->heroUUID == heroUUID; });
  if (front() != before) announce();
  NResponder::dispatch(ApplicationCMD::GC_JOIN_WAITQUEUE);
  if (currentHero && currentHero->heroUUID == heroUUID) stepForward();
}

void BattleSide::choose(int actionType, int attackId) {
  const auto troop = front();
  if (!troop || isFallen(troop)) return;
  if (actionType != 0 || attackId != 0) {
    troop->actionType = actionType;
    troop->attackId = attackId;
  }
  skillSoldier = troop;
}

List<HeroSoldierData> BattleSide::removeFallen() {
  const auto before = front();
  List<HeroSoldierData> fallen;
  std::ranges::copy_if(soldiers, std::back_inserter(fallen), isFallen);
  std::erase_if(soldiers, isFallen);
  for (const auto& troop : fallen) {
    confused_.erase(troop.get());
    const auto& id = troop->heroUUID;
    if (std::ranges::find(soldiers, id, &HeroSoldierData::heroUUID) != soldiers.end()) continue;
    const auto leader = std::ranges::find(awaitHeros, id, &HeroBattleInfoData::heroUUID);
    if (leader != awaitHeros.end()) awaitHeros.erase(leader);
  }
  if (!fallen.empty()) {
    announce();
    NResponder::dispatch(ApplicationCMD::GC_JOIN_WAITQUEUE);
  }
  if (front() != before) stepForward();
  return fallen;
}

void BattleSide::clear() {
  awaitHeros.clear();
  soldiers.clear();
  confused_.clear();
  currentHero = nullptr;
  skillSoldier = nullptr;
  count = 0;
  isWorse = false;
}

// What the server has told of a new front troop's tactic is seen, but never in the arena.
void BattleSide::announce() {
  const auto troop = front();
  const auto leader = troop ? hero(troop->heroUUID) : nullptr;
  if (!leader || leader->roleType == BattleType::HERO_TYPE_SOLDIER) return;
  if (!BattleTypeManager::check(BattleTypeManager::Arena)) skillSoldier = troop;
}

void BattleSide::stepForward() {
  if (awaitHeros.empty()) return;
  currentHero = awaitHeros.front();
  NResponder::dispatch(ApplicationCMD::BATTLE_SHOW_CURRENT_HEROS);
}
