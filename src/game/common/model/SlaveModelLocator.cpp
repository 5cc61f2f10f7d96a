#include "game/common/model/SlaveModelLocator.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/ClockType.h"
#include "game/constant/HeroEvents.h"
#include "game/net/protocol/Slave.h"

namespace {

ClockID clockOf(const Long& hero) {
  return textOf(ClockType::CLOCK_SLAVE_RUN) + "_" + hero.toString();
}

bool isCaptive(const UserHeroData& hero, WorldType world) {
  return BattleType::checkSoldierState(hero.getHeroState(world), BattleType::SOLDIER_STATE_SLAVE);
}

}  // namespace

SlaveModelLocator& SlaveModelLocator::instance() {
  static SlaveModelLocator& one = *[] {
    static Scope& life = *new Scope;
    auto* slaves = &singleton<SlaveModelLocator>();
    NResponder::add(ApplicationCMD::ON_HERO_STATE_CHANGE, life, [slaves](const auto& hero) {
      slaves->getHeroEscapeClock(*hero, PlayerModelLocator::instance().world());
      NResponder::dispatch(ApplicationCMD::SLAVE_LIST_CHANGE);
    });
    return slaves;
  }();
  return one;
}

void SlaveModelLocator::checkOpenSlaveWindow() const {
  if (campLevel > 0) return WindowManager::setCurrentWindow(WindowType::GROUP_SLAVE);
  const auto ask = [](const char* question, std::function<void()> then) {
    TipManager::alert(AlertType::ALERT_ERROR, LocaleManager::getString(question),
                      {.callBack = std::move(then)});
  };
  if (!ItemModelLocator::instance().getItemsByTemplateIdAndBagId(campFormula).empty()) {
    return ask("Slave.openSlave1.@text", [] { SlaveCGMessage::CG_BUILD_SLAVE_CAMP(); });
  }
  ask("Slave.openSlave2.@text", [] { WindowManager::setCurrentWindow(WindowType::WINDOW_COUPON); });
}

Ptr<TimerClock> SlaveModelLocator::getHeroEscapeClock(const UserHeroData& hero, WorldType world) {
  const ClockID id = clockOf(hero.heroUUID);
  const auto clock = TimerManager::getClock(id);
  if (isCaptive(hero, world)) {
    if (clock) return clock;
    const auto held = TimerManager::getClock(id, TimerManager::Missing::IsMade);
    NResponder::dispatch(ApplicationCMD::UPDATE_SLAVE_TIME);
    return held;
  }
  const bool isFree = !isCaptive(hero, WorldType::Home) && !isCaptive(hero, WorldType::Cross);
  if (isFree && clock && clock->leftTime() > 0) clock->reset();  // if caught again, he starts anew
  return nullptr;
}

void SlaveModelLocator::setEscapeTime(const Long& heroUUID, int seconds) {
  if (!PlayerModelLocator::instance().getUserHeroDataByHeroUUID(heroUUID)) return;
  TimerManager::addClock(clockOf(heroUUID), seconds);
  NResponder::dispatch(ApplicationCMD::UPDATE_SLAVE_TIME);
}
