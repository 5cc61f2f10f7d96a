#include "game/common/world/HangupMediator.h"

#include "framework/bus/NResponder.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SlaveModelLocator.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/common/world/WorldMediator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/WindowType.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Battle.h"
#include "game/net/protocol/Common.h"
#include "game/net/protocol/Cross.h"
#include "game/net/protocol/Slave.h"
#include "game/net/protocol/World.h"
#include "platform/core/Loop.h"

namespace {

using namespace BattleType;
using Home = WorldCGMessage;
using Cross = CrossCGMessage;

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

}  // namespace

HangupMediator::HangupMediator(WorldType world)
    : clockName(world == WorldType::Home ? "hangup_home" : "hangup_cross"), world_(world) {
  NResponder::add(ApplicationCMD::GC_HANGUP_STATE, life_, [this](int newState, int cross) {
    if ((cross > 0) == (world_ == WorldType::Cross)) told(newState);
  });
  NResponder::add(ApplicationCMD::ON_GAME_ENTER, life_, [this] { goOn(); });
  NResponder::add(ApplicationCMD::ROLE_END, life_, [this] { clear(); });
}

HangupMediator& HangupMediator::of(WorldType world) {
  static HangupMediator &home = *new HangupMediator(WorldType::Home),
                        &cross = *new HangupMediator(WorldType::Cross);
  return world == WorldType::Home ? home : cross;
}

bool HangupMediator::checkSoldierInHangup(int heroID) {
  const auto hero = player().getUserHeroDataByHeroID(heroID);
  return hero && of(player().world()).isInHangup() &&
         (hero->heroState() & SOLDIER_STATE_DUTY) != 0;
}

WorldModel& HangupMediator::model() const {
  if (world_ == WorldType::Home) return WorldModelLocator::instance();
  return CrossWorldModelLocator::getInstance().model();
}

Ptr<WorldCity> HangupMediator::cityData() const {
  return model().mediator().getCityDataById(goalCityId);
}

// After a new login heroes are still on duty. They find their way by what the map tells as it is
// entered.
void HangupMediator::goOn() {
  const auto isOnDuty = [](const auto& hero) {
    return (hero->getHeroState(WorldType::Home) & SOLDIER_STATE_DUTY) != 0;
  };
  if (world_ != WorldType::Home || std::ranges::none_of(player().heros, isOnDuty)) return;
  model().loadConfigs(life_, [] { Home::CG_ENTER_WORLD(); });
}

void HangupMediator::told(int newState) {
  if (newState != Running) doStopHangup();
  setProperty(&HangupMediator::state, newState == Running || newState == Stopped ? newState : None);
  const auto clock = TimerManager::getClock(clockName);  // the icon makes one that doesn't run
  if (!isInHangup() || (clock && clock->leftTime() > 0)) return;
  // Heroes act by the panel's clock. It follows a start by itself, but not a new login.
  Loop::clock().after(running_, 1s, [this] {
    opensPanel_ = false;
    askPanel();
  });
}

bool HangupMediator::takePanel(const WorldGCMessage::GC_AUTO_HANGUP_PANEL_INFO& panel) {
  constexpr int ATTACK = 1;
  isAttrack = panel.hangUptype == ATTACK;
  canUseGoldRecruit = panel.useGold > 0;
  goalCityId = panel.goalCityId;
  if (isInHangup()) doStartHangup(panel.leftSec);
  return std::exchange(opensPanel_, true);
}

void HangupMediator::openHangupBeginPanel(bool attack) {
  isAttrack = attack;
  const auto& city = model().currentCityInfoData;
  goalCityId = city ? city->cityID : 0;
  WindowManager::setCurrentWindow(WindowType::WINDOW_HANGUP_BEGIN);
}

void HangupMediator::startHangup(const std::vector<int>& heroIDs) {
  lacksFood_ = false;  // it is said anew
  const auto ask =
      world_ == WorldType::Home ? Home::CG_START_AUTO_HANGUP : Cross::CG_CROSS_START_AUTO_HANGUP;
  ask(goalCityId, heroIDs, canUseGoldRecruit);
}

void HangupMediator::openHangupPanel() {
  opensPanel_ = true;
  askPanel();
}

void HangupMediator::askPanel() const {
  const auto ask = world_ == WorldType::Home ? Home::CG_OPEN_AUTO_HANGUP_PANEL_INFO
                                             : Cross::CG_CROSS_OPEN_AUTO_HANGUP_PANEL_INFO;
  ask();
}

void HangupMediator::doStartHangup(double seconds) {
  if (seconds <= 0) return stopHangup();
  running_.end();
  TimerManager::removeClock(clockName);
  const auto clock = TimerManager::addClock(clockName, seconds);
  clock->registCallBack(
      running_, [this] { stopHangup(); }, [this](double) { pass(); });
  updateProperty(&HangupMediator::state);  // the icon finds the clock
}

void HangupMediator::stopHangup() {
  if (isInHangup()) callOff();
}

void HangupMediator::callOff() {
  doStopHangup();
  const auto ask =
      world_ == WorldType::Home ? Home::CG_STOP_AUTO_HANGUP : Cross::CG_CROSS_STOP_AUTO_HANGUP;
  ask();
}

void HangupMediator::doStopHangup() {
  running_.end();
  TimerManager::removeClock(clockName);
  if (isInHangup()) setProperty(&HangupMediator::state, Stopped);
}

void HangupMediator::clear() {
  doStopHangup();
  for (Turns* turns : {&slaveFlags_, &recruitFlags_, &idleFlags_}) turns->clear();
  goalCityId = 0;
  canUseGoldRecruit = lacksFood_ = false;
  opensPanel_ = true;
  setProperty(&HangupMediator::state, None);
}

void HangupMediator::pass() {
  if (!MessageManager::instance().connected()) {
    doStopHangup();
    return model().mediator().clearMoves();
  }
  const auto clock = TimerManager::getClock(clockName);
  if (!clock || clock->leftTime() <= 0) return;
  const int duty = isAttrack ? SOLDIER_STATE_AUTO_ATK : SOLDIER_STATE_AUTO_DEF;
  for (const auto& hero : List<UserHeroData>(player().heros)) {
    if (checkSoldierState(hero->getHeroState(world_), duty)) act(*hero);
  }
}

bool HangupMediator::checkDo(Turns& turns, int heroID, int period) {
  const auto [left, isFirst] = turns.emplace(heroID, period);
  if (isFirst) return true;
  if (left->second-- > 0) return false;
  left->second = period;
  return true;
}

void HangupMediator::act(const UserHeroData& hero) {
  constexpr int BATTLE_PERIOD = 10;
  const int does = hero.getHeroState(world_);
  if (checkSoldierState(does, SOLDIER_STATE_SLAVE)) {
    const auto flight = SlaveModelLocator::instance().getHeroEscapeClock(hero, world_);
    if ((!flight || flight->leftTime() <= 0) && checkDo(slaveFlags_, hero.heroID)) {
      SlaveCGMessage::CG_SLAVE_ESCAPE(hero.heroUUID);
    }
  } else if (checkSoldierState(does, SOLDIER_STATE_RECRUIT)) {
    if (checkDo(recruitFlags_, hero.heroID)) recruit(hero);
  } else if (checkSoldierState(does, SOLDIER_STATE_BATTLE)) {
    if (!checkDo(idleFlags_, hero.heroID, BATTLE_PERIOD)) return;
    const auto ask = world_ == WorldType::Home ? BattleCGMessage::CG_SINGLE_BATTLE
                                               : Cross::CG_CROSS_SINGLE_BATTLE;
    ask(hero.heroUUID);
  } else if (checkSoldierState(does, SOLDIER_STATE_IDLE) || does == SOLDIER_STATE_AUTO_ATK ||
             does == SOLDIER_STATE_AUTO_DEF) {
    if (checkDo(idleFlags_, hero.heroID)) march(hero);
  }
}

void HangupMediator::recruit(const UserHeroData& hero) {
  const bool isHome = world_ == WorldType::Home;
  if (player().specialToken > 0) {
    const double missing = 1. * hero.hpMax - hero.in(world_).hp;
    const bool lacksFood = missing / 1000 * hero.recruitCostGrain > player().food;
    if (lacksFood && !std::exchange(lacksFood_, true)) {
      TipManager::bubble(localText("Hangup.noFood"));
    }
    if (lacksFood) return;
    lacksFood_ = false;
    (isHome ? HeroCGMessage::CG_SPEED_RECRUIT : Cross::CG_CROSS_SPEED_RECRUIT)(hero.heroUUID);
  } else if (canUseGoldRecruit && player().gold() > 0) {
    CommonCGMessage::CG_CONFIRM_CONSUME(ConsumeType::RECRUIT_CD, {hero.heroID, isHome ? 1 : 2});
  }
}

// As far as the next city that has to be fought for, or else one road.
void HangupMediator::march(const UserHeroData& hero) const {
  WorldModel& map = model();
  const int from = hero.getCityID(world_);
  auto path = map.roadManager().getPathByAStar(from, goalCityId);
  if (path.empty()) path = map.roadManager().getHangupPathByAStar(from, goalCityId);
  if (path.size() < 2) return;
  const auto isFoughtFor = [&](int city) {
    const auto info = map.mediator().getCityInfoDataById(city);
    return info && (info->country != map.country() || info->fighting > 0);
  };
  const auto stop = std::find_if(path.begin() + 1, path.end(), isFoughtFor);
  map.mediator().gotoCityByID(from, stop == path.end() ? path[1] : *stop, hero.heroID);
}
