#include "game/common/world/WorldModel.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/common/world/HangupMediator.h"
#include "game/common/world/WorldMediator.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Buff.h"
#include "game/net/protocol/Randomevent.h"
#include "game/net/protocol/Shared.h"
#include "game/net/protocol/World.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"

namespace {

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

}  // namespace

WorldModel::WorldModel(WorldMap which) : map(which), mediator_(make<WorldMediator>(*this)) {
  NResponder::add(ApplicationCMD::ROLE_END, life_, [this] { clear(); });
  NResponder::add(ApplicationCMD::ON_DISCONNECT, life_, [this] { clearAllRandomEvent(); });
}

WorldModel::~WorldModel() = default;

WorldModel& WorldModel::of(WorldMap map) {
  static WorldModel &war = *new WorldModel(WorldMap::War),
                    &quest = *new WorldModel(WorldMap::Quest);
  if (map == WorldMap::Home) return WorldModelLocator::instance();
  return map == WorldMap::War ? war : quest;
}

int WorldModel::screen() const {
  if (map == WorldMap::Home) return ScreenType::WORLD_SCREEN;
  return map == WorldMap::War ? ScreenType::CROSS_WORLD_SCREEN : ScreenType::CROSS_COUNTRY_SCREEN;
}

int WorldModel::country() const {
  return isCrossWorld() ? player().crossCountry : player().country;
}

std::function<void()> WorldModel::enter() {
  const auto go = [](WorldMap entered, bool isAbroad, bool isOnQuest) {
    CrossWorldModelLocator::getInstance().entered = entered;
    player().setProperty(&PlayerModelLocator::inCrossCountry, isOnQuest);
    player().setProperty(&PlayerModelLocator::inCrossWorld, isAbroad);
  };
  const WorldMap before = CrossWorldModelLocator::getInstance().entered;
  const auto back = std::bind(go, before, player().inCrossWorld, player().inCrossCountry);
  go(isCrossWorld() ? map : before, isCrossWorld(), map == WorldMap::Quest);
  return back;
}

void WorldModel::leave() {
  player().setProperty(&PlayerModelLocator::inCrossCountry, false);
  player().setProperty(&PlayerModelLocator::inCrossWorld, false);
}

HangupMediator& WorldModel::hangupMediator() const { return HangupMediator::of(world()); }

void WorldModel::resetCitys(List<WorldCityInfoData> cities, std::vector<int> capitalIDs) {
  capitals = std::move(capitalIDs);
  refreshTime = Loop::date();
  cityInfoArr.clear();
  for (const auto& city : cities) cityInfoArr[city->cityID] = city;
  const auto isOwn = [own = country()](const auto& city) { return city->country == own; };
  setProperty(&WorldModel::totalCityCount, static_cast<int>(std::ranges::count_if(cities, isOwn)));
  setProperty(&WorldModel::cityInfos, std::move(cities), Push::Always);
}

// News of one city tell nothing of its buffs, and what is open stays so.
void WorldModel::updateCity(const Ptr<WorldCityInfoData>& city) {
  auto& known = cityInfoArr[city->cityID];
  if (known) {
    city->buffs = known->buffs;
    if (known->unlocked > 0) city->unlocked = known->unlocked;
    std::ranges::replace(cityInfos, known, city);
  }
  if (currentCityInfoData && currentCityInfoData == known) currentCityInfoData = city;
  known = city;
  updateProperty(&WorldModel::cityInfos);
}

void WorldModel::addBuff(int cityID, const Ptr<BuffInfoData>& buff) {
  const auto city = mediator_->getCityInfoDataById(cityID);
  if (!city) return;
  // Times count from the moment at which the whole list came.
  if (refreshTime > 0) buff->leftTime += static_cast<int>((Loop::date() - refreshTime) / 1000);
  const auto same = std::ranges::find(city->buffs, buff->buffTmplId,
                                      [](const auto& known) { return known->buffTmplId; });
  same == city->buffs.end() ? city->buffs.push_back(buff) : void(*same = buff);
  updateProperty(&WorldModel::cityInfos);
}

void WorldModel::removeBuff(int cityID, int buffTmplId) {
  const auto city = mediator_->getCityInfoDataById(cityID);
  if (!city) return;
  std::erase_if(city->buffs, [=](const auto& buff) { return buff->buffTmplId == buffTmplId; });
  updateProperty(&WorldModel::cityInfos);
}

void WorldModel::requestCity(int cityID) {
  currentCityInfoData = mediator_->getCityInfoDataById(cityID);
  currentCityData = mediator_->getCityDataById(cityID);
  BattleModelLocator::getInstance().countryBattleCityID = cityID;
  WorldMessageManager::CG_REQUEST_WORLD_CITY_EXTRA_INFO(world(), cityID);
}

bool WorldModel::isCurrentCity(int cityID) const {
  return currentCityInfoData && currentCityInfoData->cityID == cityID;
}

void WorldModel::showCity(int cityID, int income, List<BattleCityTroopInfoData> attacking,
                          List<BattleCityTroopInfoData> defending) {
  if (!isCurrentCity(cityID)) return;
  output = income;
  attackers = std::move(attacking);
  defencers = std::move(defending);
  const bool isTribe = currentCityInfoData->initCountry == BattleType::COUNTRY_MAN;
  WindowManager::setCurrentWindow(mediator_->isCapital(cityID) ? WindowType::WINDOW_CITY_CAPITAL
                                  : isTribe                    ? WindowType::WINDOW_CITY_TRIBE
                                                               : WindowType::WINDOW_CITY_INFO);
}

int WorldModel::getTheCountOfIdleHerosInCity(int cityID) const {
  if (cityID == 0) return 0;
  auto& battles = BattleModelLocator::getInstance().heros(world());
  const auto isFree = [&](const auto& hero) {
    if (hero->getCityID(world()) != cityID) return false;
    const int state = hero->getHeroState(world());
    if (!BattleType::checkSoldierState(state, BattleType::SOLDIER_STATE_BATTLE)) return true;
    const auto battle = battles.find(hero->heroUUID.toString());
    return battle != battles.end() && battle->second == BattleType::BATTLE_TYPE_RANDOMEVENT;
  };
  return static_cast<int>(std::ranges::count_if(player().heros, isFree));
}

Ptr<UserHeroData> WorldModel::getRandomHeroInCity(int cityID) const {
  List<UserHeroData> there;
  for (const auto& hero : player().heros) {
    if (hero->getCityID(world()) == cityID) there.push_back(hero);
  }
  if (there.empty()) return nullptr;
  return there[static_cast<std::size_t>(randomPart() * static_cast<double>(there.size()))];
}

void WorldModel::guideToWorldCity(int cityID, const std::string& tip) {
  const auto& war = CrossWorldModelLocator::getInstance();
  const bool isOpen = map == WorldMap::Home  ? GameFuncModelLocator::instance().world
                      : map == WorldMap::War ? war.activityOpen && war.roundOpen
                                             : CrossCountryModelLocator::getInstance().isInBattle;
  if (!isOpen) return;
  if (cityID > 0) {
    saveWorldCityID_ = cityID;
    saveWorldCityInfo_ = tip;
  }
  if (saveWorldCityID_ < 0) return;
  if (!ScreenManager::isOpen(screen())) {
    if (ScreenManager::currentScreen() != screen()) ScreenManager::setCurrentScreen(screen());
    return;
  }
  const int city = std::exchange(saveWorldCityID_, -1);
  mediator_->resetMapPlaceByID(city);
  const auto item = mediator_->getCityItem(city);
  if (!item) return;
  Pointing how{.direction = Pointer::Above};
  if (!saveWorldCityInfo_.empty()) how.tip = saveWorldCityInfo_;
  TutorialModal::instance().pointTarget(item, how);
}

void WorldModel::clear() {
  mediator_->clearMoves();
  clearAllRandomEvent();
  cityInfoArr.clear();
  capitals.clear();
  chests.clear();
  attackers.clear();
  defencers.clear();
  currentCityData = nullptr;
  currentCityInfoData = nullptr;
  totalOutput = militarySupply = maxMilitarySupply = totalKilled = output = 0;
  refreshTime = 0;
  saveWorldCityID_ = -1;
  needRefreshWorld = needRefreshCivils = true;
  setProperty(&WorldModel::currentSelectedHeroID, -1);
  setProperty(&WorldModel::currentCivilData, nullptr);
  setProperty(&WorldModel::civilOfficials, {});
  initFogs({});
  setProperty(&WorldModel::cityInfos, {});
  setProperty(&WorldModel::totalCityCount, 0);
  setProperty(&WorldModel::precondition, false);
}
