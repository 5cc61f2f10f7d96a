#include "game/common/model/SlaveModelLocator.h"

#include "framework/logger/Log.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/Leisure.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Answer.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/ClockType.h"
#include "game/constant/HeroEvents.h"
#include "game/constant/WindowType.h"

namespace {

void startClock(const SlaveData& slave) {
  const ClockID id = SlaveModelLocator::escapeClockOf(slave);
  Log::log(nullptr, "slave:" + textOf(slave.id) + ",escapeTime:" + textOf(slave.escapeTime));
  slave.escapeTime > 0 ? void(TimerManager::addClock(id, slave.escapeTime))
                       : TimerManager::removeClock(id);
}

ClockID clockOf(const Long& hero) {
  return textOf(ClockType::CLOCK_SLAVE_RUN) + "_" + hero.toString();
}

bool isCaptive(const UserHeroData& hero, WorldType world) {
  return BattleType::checkSoldierState(hero.getHeroState(world), BattleType::SOLDIER_STATE_SLAVE);
}

// The screen where the player is, its view, and the window above it.
std::array<int, 3> currentPlace() {
  const int screen = ScreenManager::currentScreen();
  const auto scene = ScreenManager::getScene(screen);
  return {screen, scene ? scene->views().currentView() : ViewNavigator::NONE,
          WindowManager::currentWindow()};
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
    slaves->listen(life);
    return slaves;
  }();
  return one;
}

void SlaveModelLocator::checkOpenSlaveWindow() {
  if (campLevel > 0) return WindowManager::setCurrentWindow(WindowType::GROUP_SLAVE);
  if (building_) return;
  const auto ask = [](const char* question, std::function<void()> then) {
    TipManager::ask(LocaleManager::getString(question), std::move(then));
  };
  if (!ItemModelLocator::instance().getItemsByTemplateIdAndBagId(campFormula).empty()) {
    return ask("Slave.openSlave1.@text", [this] { buildCamp(); });
  }
  ask("Slave.openSlave2.@text", [] { WindowManager::setCurrentWindow(WindowType::WINDOW_COUPON); });
}

// It opens once it stands, unless the player has gone elsewhere meanwhile.
void SlaveModelLocator::buildCamp() {
  if (!SlaveCGMessage::CG_BUILD_SLAVE_CAMP()) return;
  building_.emplace();
  whenRefused(*building_, [this] { building_.reset(); });
  NResponder::add(ApplicationCMD::GC_SLAVE_CAMP_INFO, *building_, [this, from = currentPlace()] {
    if (campLevel == 0) return;
    building_.reset();
    if (currentPlace() == from && !isPlayerBusy())
      WindowManager::setCurrentWindow(WindowType::GROUP_SLAVE);
  });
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

ClockID SlaveModelLocator::escapeClockOf(const SlaveData& slave) {
  return "slaveRun" + textOf(slave.id);
}

void SlaveModelLocator::listen(Scope& life) {
  using namespace ApplicationCMD;
  using Slaves = SlaveModelLocator;
  NResponder::add(GC_SLAVE_PLAYER_CAMP_INFO, life,
                  [this](const std::string& desc) { setProperty(&Slaves::catchDesc, desc); });
  NResponder::add(GC_SLAVE_WORK_INFO, life,
                  [this](int level, const std::string&, int quality, int cost) {
                    workColor = ColorUtil::getColorByQuality(quality);
                    setProperty(&Slaves::workCost, cost);
                    setProperty(&Slaves::workLevel, level);
                  });
  NResponder::add(GC_SLAVE_HELP_DESC, life,
                  [this](const List<std::string>& camp, const List<std::string>& work) {
                    campLevelDesc = camp;
                    workLevelDesc = work;
                  });
  NResponder::add(GC_SLAVE_LIST, life, [this](const List<SlaveData>& slaves) {
    for (const auto& slave : slaves) startClock(*slave);
    setProperty(&Slaves::slaveList, slaves, Push::Always);
  });
  NResponder::add(GC_SLAVE_INFO, life, [this](const Ptr<SlaveData>& slave) { updateSlave(slave); });
  NResponder::add(GC_SLAVE_REMOVE, life, [this](int id) { removeSlave(id); });
  NResponder::add(ROLE_END, life, [this] { clear(); });
}

void SlaveModelLocator::updateSlave(const Ptr<SlaveData>& slave) {
  startClock(*slave);
  const auto known = std::ranges::find(slaveList, slave->id, &SlaveData::id);
  if (known == slaveList.end()) {
    slaveList.push_back(slave);
  } else {
    (*known)->escapeTime = slave->escapeTime;
    (*known)->setProperty(&SlaveData::worked, slave->worked);
    (*known)->setProperty(&SlaveData::extraInfo, slave->extraInfo);
  }
  updateProperty(&SlaveModelLocator::slaveList);
}

void SlaveModelLocator::removeSlave(int id) {
  const auto known = std::ranges::find(slaveList, id, &SlaveData::id);
  if (known == slaveList.end()) return;
  TimerManager::removeClock(escapeClockOf(**known));
  slaveList.erase(known);
  updateProperty(&SlaveModelLocator::slaveList);
}

void SlaveModelLocator::clear() {
  building_.reset();
  campLevelDesc.clear();
  workLevelDesc.clear();
  campFormulaName.clear();
  setProperty(&SlaveModelLocator::catchDesc, "");
  setProperty(&SlaveModelLocator::campFormula, 0);
  setProperty(&SlaveModelLocator::campLevel, 0);
  setProperty(&SlaveModelLocator::workCost, 0);
  setProperty(&SlaveModelLocator::workLevel, 0);
  setProperty(&SlaveModelLocator::slaveList, {});
}
