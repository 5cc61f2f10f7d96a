#include "game/common/battle/BattleCommand.h"

#include <algorithm>

#include "game/common/managers/BattleManager.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "platform/core/Loop.h"

namespace {

using namespace BattleType;

BattleModelLocator& battle() { return BattleModelLocator::getInstance(); }

bool waits(const HeroBattleInfoData& hero) {
  return hero.heroState == BATTLE_STATE_WAIT && hero.roleType != HERO_TYPE_PHANTOM;
}

template <typename Test>
List<UserHeroData> herosWho(Test test) {
  List<UserHeroData> heros;
  std::ranges::copy_if(PlayerModelLocator::instance().heros, std::back_inserter(heros),
                       [&](const auto& hero) { return test(*hero); });
  return heros;
}

// In this city's battle, and not held at its front.
List<UserHeroData> herosInCity(std::span<const int> types) {
  return herosWho([types](const UserHeroData& hero) {
    const auto entry = BattleManager::getHeroIn5WaitList(hero.heroUUID);
    return hero.cityID() == battle().countryBattleCityID && (!entry || waits(*entry)) &&
           BattleTypeManager::check(types, BattleManager::getHeroBattleType(hero.heroUUID));
  });
}

}  // namespace

List<UserHeroData> BattleCommand::retreating() {
  if (BattleTypeManager::check(BattleTypeManager::CountryOrTribeOrCross))
    return herosInCity(BattleTypeManager::CountryOrTribeOrCross);
  return herosWho([](const UserHeroData& hero) {
    const auto entry = BattleManager::getHeroInWaitList(hero.heroUUID);
    return entry && waits(*entry);
  });
}

List<UserHeroData> BattleCommand::rushing() {
  return herosInCity(BattleTypeManager::CountryOrCross);
}

bool BattleCommand::outnumbers() {
  const int location = battle().location == LOCATION_ATTRACK ? LOCATION_ATTRACK : LOCATION_DEFANCE;
  return battle().side(location).count >= 2 * battle().side(1 - location).count;
}

Ptr<UserHeroData> BattleCommand::luring() {
  const auto heros = herosInCity(BattleTypeManager::CountryOrTribeOrCross);
  const auto strongest =
      std::ranges::max_element(heros, {}, [](const auto& hero) { return hero->hp(); });
  return strongest != heros.end() && (*strongest)->hp() > 0 ? *strongest : nullptr;
}

bool BattleCommand::isOnDuty(const UserHeroData& hero) {
  return (hero.heroState() & SOLDIER_STATE_DUTY) != 0;
}

BattleBorrow::Payment BattleBorrow::payment() {
  if (battle().freePhantomAmount > 0) return Payment::Free;
  const int item = battle().freeBorrowItemId;
  const bool hasItem =
      item > 0 && ItemModelLocator::instance().getItemNumberByTemplateIdAndBagId(item) > 0;
  return hasItem ? Payment::Item : Payment::Gold;
}

bool BattleBorrow::isForbidden() {
  return battle().isCrossBattle && CrossCountryModelLocator::getInstance().isBorrowForbid;
}

void BattleBorrow::ask() {
  const Payment by = payment();
  if (!isOn() || by == Payment::Gold) return;
  if (WorldMessageManager::CG_PHANTOM_BATTLE(Long::empty())) await(by);
}

void BattleBorrow::paid(Payment by) {
  if (by == awaited_ && !isForbidden()) await(Payment::None);
}

void BattleBorrow::await(Payment payment) {
  constexpr Time LONGEST = 5s;
  awaited_ = payment;
  if (longest_) longest_->over = true;
  longest_ = payment == Payment::None
                 ? nullptr
                 : Loop::clock().after(scope(), LONGEST, [this] { await(Payment::None); });
  changed_.call();
}
