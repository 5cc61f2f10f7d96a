#include "game/common/battle/LineUp.h"

#include <algorithm>

#include "game/common/managers/BattleManager.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/PlayerModelLocator.h"

namespace {

using namespace BattleType;

bool isCopy() { return BattleTypeManager::check(BattleTypeManager::CopyHeroBattle); }

bool hasTroops(const UserHeroData& hero) { return std::int64_t{hero.hp()} * 10 > hero.hpMax; }

bool isFit(const Ptr<UserHeroData>& hero) {
  constexpr int KEPT = SOLDIER_STATE_BATTLE | SOLDIER_STATE_SLAVE;
  if (isCopy()) return true;
  return hasTroops(*hero) && !(hero->heroState() & KEPT);
}

}  // namespace

List<UserHeroData> LineUp::ownHeros() {
  auto heros = PlayerModelLocator::instance().heros;
  std::ranges::stable_sort(heros, {}, [](const auto& hero) {
    return std::pair(hero->order, -std::int64_t{hero->hireDateInSeconds});
  });
  const auto others = std::ranges::stable_partition(heros, isFit);
  std::ranges::reverse(others);
  return heros;
}

bool LineUp::hasEnoughSoldiers(const UserHeroData& hero) { return isCopy() || hasTroops(hero); }

std::string LineUp::busyText(const UserHeroData& hero) {
  const int state = hero.heroState();
  if (isCopy()) return {};
  if (state & SOLDIER_STATE_SLAVE) return localText("Slave.slaving");
  if (state & SOLDIER_STATE_BATTLE)
    return getHeroBattleTypeName(state, BattleManager::getHeroBattleType(hero.heroUUID));
  if (state & SOLDIER_STATE_BLOC) return localText("Battle.btnGroup");
  if (state & SOLDIER_STATE_AUTO_ATK) return localText("Hangup.attracking");
  return state & SOLDIER_STATE_AUTO_DEF ? localText("Hangup.defancing") : std::string();
}

void LineUp::fill(const List<UserHeroData>& heros) {
  for (int i = 0; i < SLOTS; ++i) {
    const auto hero = i < std::ssize(heros) ? heros[static_cast<std::size_t>(i)] : nullptr;
    slot(i) = {hero, hero && hasEnoughSoldiers(*hero) && busyText(*hero).empty()};
  }
}

bool LineUp::exchange(int from, int to) {
  const auto isThere = [](int index) { return index >= 0 && index < SLOTS; };
  if (from == to || !isThere(from) || !isThere(to)) return false;
  if (!at(from).isActive() || !at(to).isActive()) return false;
  swap(from, to);
  return true;
}

int LineUp::toggleRest(int index) {
  if (!at(index).hero || !at(index).canBattle) return index;
  if (at(index).rests) {
    for (; index > 0 && !at(index - 1).isActive(); --index) swap(index, index - 1);
    slot(index).rests = false;
    return index;
  }
  for (; index + 1 < SLOTS && at(index + 1).isActive(); ++index) swap(index, index + 1);
  slot(index).rests = true;
  return index;
}

List<Long> LineUp::chosen() const {
  List<Long> heros;
  for (const Slot& slot : slots_) {
    if (slot.isActive()) heros.push_back(slot.hero->heroUUID);
  }
  return heros;
}

// Every hero is told his place: one who kept an old number could come before them next time.
void LineUp::swap(int one, int other) {
  std::swap(slot(one), slot(other));
  for (int i = 0; i < SLOTS; ++i) {
    if (at(i).hero) slot(i).hero->order = i;
  }
}
