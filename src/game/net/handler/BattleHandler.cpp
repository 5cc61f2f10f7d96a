/*
 * Turns the server's battle messages into state of the shared battle model and events on the bus.
 * GC_BATTLE_INFO stores what is offered; GC_ENTER_BATTLEFIELD clears the field, opens the queue
 * and fills both sides, which later messages extend. Troops, actions, round bonuses and the final
 * result are announced at once and also put into the model's queue, where they wait for their
 * turn. Other state is stored before its event goes out, so listeners find the new values in the
 * model.
 */
#include "framework/bus/NResponder.h"
#include "framework/model/Data.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/CapitalType.h"

namespace {

using Offer = BattleGCMessage::GC_BATTLE_INFO;

BattleModelLocator& battle() { return BattleModelLocator::getInstance(); }

// Whatever is not the attacker's location counts as defence, so the queue gets one of two values.
int sideOf(int location) {
  return location == BattleType::LOCATION_ATTRACK ? location : BattleType::LOCATION_DEFANCE;
}

Ptr<BonusInfoData> reward(int type, int value) {
  auto reward = std::make_shared<BonusInfoData>();
  reward->bonusType = type;
  reward->bonusValue = value;
  return reward;
}

// Gold and grain count from 1 up, but costAmount counts as soon as it is present, even as 0. With
// no gold, 500 grain and a wuhunCost of 2, an offer outside a contest lists 500 food and 2 bazaar
// times.
std::vector<BattleOffer::Cost> costsOf(const Offer& offer, const Data& info) {
  std::vector<BattleOffer::Cost> costs;
  if (offer.goldCost > 0) costs.push_back({CapitalType::TYPE_GOLD_CHARGE, offer.goldCost});
  if (offer.grainCost > 0) costs.push_back({CapitalType::TYPE_FOOD, offer.grainCost});
  if (info.has("costAmount"))
    costs.push_back({info.integer("costCurrency"), info.integer("costAmount")});
  // Either key marks a contest, and a wuhunCost sent along with it is left out of the costs.
  const bool isContest = info.has("priorOpp") || info.has("towerFloor");
  if (!isContest && info.integer("wuhunCost") > 0)
    costs.push_back({CapitalType::TYPE_BAZAAR_TIME, info.integer("wuhunCost")});
  return costs;
}

// The map knows the city that is fought over; whoever comes from elsewhere has a hero there.
void findCity(const BattleSide& side) {
  if (!BattleTypeManager::check(BattleTypeManager::CountryOrTribeOrCross)) return;
  // Reads the flag of the battle being entered, so that flag has to be in the model before this is
  // called.
  const auto world = battle().isCrossBattle ? WorldType::Cross : WorldType::Home;
  for (const auto& hero : side.awaitHeros) {
    const auto own = PlayerModelLocator::instance().getUserHeroDataByHeroUUID(hero->heroUUID);
    // There is no break: when several of the player's heroes wait, the city of the last one stays.
    if (own && own->getCityID(world) > 0) battle().countryBattleCityID = own->getCityID(world);
  }
}

// What stands around a battle, such as the list of the player's heroes, is made with his city.
bool isCityOnItsWay() {
  // The scene is looked up while the world screen is current; on other screens there is no city to
  // wait for.
  const auto city = ScreenManager::currentScreen() == ScreenType::GAMEWORLD_SCREEN
                        ? ScreenManager::getScene(ScreenType::GAMEWORLD_SCREEN)
                        : nullptr;
  return city && !city->isInitialized();
}

}  // namespace

void BattleHandler::GC_BATTLE_INFO(const Offer& offer) {
  const Data info = Data::parse(offer.extraInfo);
  auto& model = battle();
  model.npcs = offer.battleRoles;
  model.battleID = offer.id;
  model.raidName = BattleTypeManager::getBattleNameByType(offer.battleType, offer.raidName);
  model.terrain = offer.terrain;
  model.costArr = costsOf(offer, info);
  model.description = offer.description;
  model.isSeeRank = info.flag("showArray");
  model.isNext = false;
  if (info.has("priorOpp")) {
    model.arenaPriorOpp = info.integer("priorOpp");
    model.arenaPriorSelf = info.integer("priorSelf");
    model.arenaDesc = info.text("desc");
    // Without a leftTime in the message, the earlier value stays.
    model.leftTime = info.integer("leftTime", model.leftTime);
  } else if (info.has("towerFloor")) {
    model.towerFloor = info.text("towerFloor");
    model.towerBarrier = info.text("towerBarrier");
  }
  // An offer can come while the last battle is still being looked at. It is kept aside then, and
  // taken at once when isSeen is false.
  model.nextOffer = {offer.battleType, offer.mapID};
  if (!model.isSeen) model.takeNextOffer();
  ScreenManager::setCurrentScreen(ScreenType::BATTLE_SCREEN);
  NResponder::dispatch(ApplicationCMD::GC_BATTLE_INFO, offer);
}

void BattleHandler::GC_ENTER_BATTLEFIELD(const BattleGCMessage::GC_ENTER_BATTLEFIELD& field) {
  const Data info = Data::parse(field.extraInfo);
  auto& model = battle();
  // Clearing comes before the first value is filled in; done later it could wipe what this message
  // brings.
  model.clearField();
  model.queue.open();
  model.battleType = field.battleType;
  // Reads the old value and sets the new one in one step, because the next lines need to know how
  // it was before.
  const bool wasSeen = std::exchange(model.isSeen, true);
  const bool isOffered = model.nextOffer && model.nextOffer->battleType == field.battleType;
  // An offer of another type that came during a battle still in view survives this; one of the
  // same type is now being fought and is used up.
  if (!wasSeen || isOffered) model.nextOffer.reset();
  // Set before the loop over the sides, where findCity uses it to choose the world.
  model.isCrossBattle = info.flag("cross");
  model.mapID = field.mapId;
  model.cityInfo = field.cityInfo;
  model.ownerBattle = field.ownerBattle;
  // Zero is neither of the values that GC_ASSIST_INFO sets: 1 for attack, 2 for defence.
  model.isInAttrackSide = 0;
  for (auto* side : {&model.attackers, &model.defenders}) {
    const bool attacks = side == &model.attackers;
    side->awaitHeros = attacks ? field.awaitAttackHeros : field.awaitDefenseHeros;
    // An empty list has no front to take as the current hero.
    if (side->awaitHeros.empty()) continue;
    side->currentHero = side->awaitHeros.front();
    BattleManager::checkMeIsInAttrackSide(side->awaitHeros, side->location);
    findCity(*side);
  }
  const Data grounds = info["groundCountInfos"];
  for (const int type : {BattleType::ACTION_PITFALL, BattleType::ACTION_BAZHENGTU}) {
    const auto counts = grounds.list(std::to_string(type));
    // An entry needs two numbers: a list of 3 and 5 gives the type with 3 and 5, while a missing
    // or shorter list gives none.
    if (counts.size() < 2) continue;
    model.groundEffectMap[type] = {type, static_cast<int>(counts[0].real()),
                                   static_cast<int>(counts[1].real())};
  }
  // A zero leaves the id that is already there.
  if (const int item = info.integer("freeItemId")) model.freeBorrowItemId = item;
  model.isBattling = true;
  model.followsCity = isCityOnItsWay();
  // While the city is still being made the screen is left alone, and followsCity keeps note of it.
  if (!model.followsCity && ScreenManager::currentScreen() != ScreenType::BATTLE_SCREEN)
    ScreenManager::setCurrentScreen(ScreenType::BATTLE_SCREEN);
  NResponder::dispatch(ApplicationCMD::GC_ENTER_BATTLEFIELD, field);
}

void BattleHandler::GC_START_TIMER(const Long& heroUUID, int startTimer, const std::string&) {
  // Until the battle control is ready nobody could act on the event, so the timer is kept in the
  // model and no event is sent.
  if (!battle().battleControlInited) {
    battle().startTimerArr.push_back({heroUUID, startTimer});
    return;
  }
  NResponder::dispatch(ApplicationCMD::GC_START_TIMER, heroUUID, startTimer);
}

void BattleHandler::GC_JOIN_WAITQUEUE(int location, const List<HeroBattleInfoData>& heros,
                                      const std::string&) {
  auto& side = battle().side(location);
  side.awaitHeros.insert(side.awaitHeros.end(), heros.begin(), heros.end());
  // Checks the newcomers alone; those already waiting were checked when they came.
  BattleManager::checkMeIsInAttrackSide(heros, side.location);
  NResponder::dispatch(ApplicationCMD::GC_JOIN_WAITQUEUE);
}

// Who has troops leaves with them, when the player has seen what happened until then.
void BattleHandler::GC_REMOVE_WAITQUEUE(int location, const Long& heroUUID, const std::string&) {
  auto& side = battle().side(location);
  // A hero has troops when they stand on the field or still wait in the queue. Asking the field
  // alone would miss those who have arrived but haven't been shown yet.
  const bool fights = std::ranges::find(side.soldiers, heroUUID, &HeroSoldierData::heroUUID) !=
                          side.soldiers.end() ||
                      battle().queue.holdsTroop(heroUUID);
  if (!fights) return side.remove(heroUUID);
  // Queued behind the troops and actions that came before, so the hero doesn't vanish in the
  // middle of them.
  battle().queue.add(BattleQueue::Leaving{sideOf(location), heroUUID});
}

void BattleHandler::GC_BATTLEFIELD_QUANTITY(int location, int quantity, const std::string&) {
  battle().side(location).count = quantity;
  NResponder::dispatch(ApplicationCMD::GC_BATTLEFIELD_QUANTITY);
}

void BattleHandler::GC_ON_BATTLE(int location, const List<HeroSoldierData>& soldiers,
                                 const std::string&) {
  // The event carries the location as it came, the queue the one that sideOf has settled.
  NResponder::dispatch(ApplicationCMD::GC_ON_BATTLE, location, soldiers);
  battle().queue.add(BattleQueue::Troops{sideOf(location), soldiers});
}

void BattleHandler::GC_BATTLE_RESULT(const List<BattleResultData>& actions, const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_BATTLE_RESULT, actions);
  battle().queue.add(BattleQueue::Actions{actions});
}

void BattleHandler::GC_BATTLE_ROUND_REWARD(const List<BonusInfoData>& bonuses, const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_BATTLE_ROUND_REWARD, bonuses);
  battle().queue.add(BattleQueue::Bonus{bonuses});
}

void BattleHandler::GC_BATTLE_FINISH_REWARD(
    const BattleGCMessage::GC_BATTLE_FINISH_REWARD& result) {
  const Data info = Data::parse(result.extraInfo);
  auto& model = battle();
  // The fight is over for the model as soon as the message is here, even if the queue still has
  // actions to show.
  model.isBattling = false;
  model.resultWin = result.win;
  model.resultExtraBonus = result.bonuses;
  model.resultExtraPrompt = result.extraPrompt;
  model.resultHighKill = result.highKill;
  model.resultEnemyLossTotalHp = result.enemyLossTotalHp;
  model.resultFriendFossTotalHp = result.friendFossTotalHp;
  model.resultEnemyName = result.enemyName;
  model.resultItems = result.items;
  model.resultRewardName = result.rewardName;
  model.baizhanAnger = info.integer("anger");
  model.rewards = {reward(CapitalType::TYPE_CHARACTER_EXP, result.exp),
                   reward(CapitalType::TYPE_SILVER, result.silver)};
  // A challengeReward without anger replaces experience and silver. With 300 experience, 50 silver
  // and a list of one bonus, that one bonus is left; with anger present, the 300 and 50 stay.
  if (info.has("challengeReward") && !info.has("anger")) {
    model.rewards.clear();
    for (const Data& entry : info.list("challengeReward"))
      model.rewards.push_back(reward(entry.integer("bonusType"), entry.integer("bonusValue")));
  }
  NResponder::dispatch(ApplicationCMD::GC_BATTLE_FINISH_REWARD, result);
  // Added last, when the result fields are filled, and behind the actions that are still waiting.
  model.queue.add(BattleQueue::Result());
}

void BattleHandler::GC_ASSIST_INFO(int location, int phantomGlod, int singleGlod, int singleCd,
                                   const std::string&) {
  auto& model = battle();
  model.location = location;
  model.phantomGlod = phantomGlod;
  model.singleGlod = singleGlod;
  model.singleCd = singleCd;
  model.isInAttrackSide = location == BattleType::LOCATION_ATTRACK ? 1 : 2;
  NResponder::dispatch(ApplicationCMD::GC_ASSIST_INFO);
}

void BattleHandler::GC_PHANTOM_BATTLE(int nextGold, const std::string& extraInfo) {
  // The same field that GC_ASSIST_INFO fills, now with the price of the next one.
  battle().phantomGlod = nextGold;
  NResponder::dispatch(ApplicationCMD::GC_PHANTOM_BATTLE, extraInfo);
}

void BattleHandler::GC_REIN_FORCE_CD(int, int cd, const std::string&) {
  battle().battleHelpCd = cd;
  NResponder::dispatch(ApplicationCMD::GC_REIN_FORCE_CD);
}

void BattleHandler::GC_HEROBATTLE_TIPS(const Long& heroUUID,
                                       const List<BattleTipInfoDataShort>& tips,
                                       const std::string&) {
  if (heroUUID.isEmpty() || tips.empty()) return;
  // Replaces the hero's earlier tips and doesn't add to them.
  battle().soldierTips[heroUUID] = tips;
  NResponder::dispatch(ApplicationCMD::GC_HEROBATTLE_TIPS, heroUUID);
}

void BattleHandler::GC_BATTLE_HERO_AMEND(const Long& heroId, int amendType, int value,
                                         const std::string&) {
  constexpr int SKILL_USES = 1;
  const auto hero = BattleManager::getHeroInWaitList(heroId);
  // A hero who is not in the waiting list, or another kind of change, is passed over without an
  // event.
  if (hero && amendType == SKILL_USES) hero->skill = value;
}
