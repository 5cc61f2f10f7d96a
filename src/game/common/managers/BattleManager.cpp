/*
 * Answers questions about the player's heroes and the current battle, and sends the requests that
 * lead to one. Requests for a raid, a fog battle or a palace pass through `checkSoliderFull`,
 * which holds them back while a hero who could fight is short of troops. The answers are worked
 * out afresh from `PlayerModelLocator` and `BattleModelLocator`; what this class keeps itself is
 * where the campaign should open and whether it refreshes.
 */
#include "game/common/managers/BattleManager.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/managers/BattleTypeManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/openings/Hero.h"
#include "game/constant/BattleType.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Official.h"
#include "game/net/protocol/Scene.h"
#include "game/net/protocol/Shared.h"

namespace {

using namespace BattleType;

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

// A state can carry several flags at once, so a recruiting hero counts only if neither of the
// other two is set beside it.
bool recruitsFreely(int state) {
  return checkSoldierState(state, SOLDIER_STATE_RECRUIT) &&
         !checkSoldierState(state, SOLDIER_STATE_BLOC) &&
         !checkSoldierState(state, SOLDIER_STATE_SLAVE);
}

// A hero in any other state is passed over, however few troops are left.
bool isShortOfTroops(const UserHeroData& hero) {
  const int state = hero.heroState();
  const bool fights = checkSoldierState(state, SOLDIER_STATE_IDLE) ||
                      checkSoldierState(state, SOLDIER_STATE_MOVE) || recruitsFreely(state);
  return fights && hero.hp() < hero.hpMax;
}

bool isMine(const Ptr<HeroBattleInfoData>& hero) {
  return std::ranges::find(player().heros, hero->heroUUID, &UserHeroData::heroUUID) !=
         player().heros.end();
}

}  // namespace

bool BattleManager::canBattle() {
  if (player().heros.empty()) {
    TipManager::bubble(localText("Battle.tipHaveNoHero"), nullptr, {.size = 25});
  }
  return !player().heros.empty();
}

Ptr<UserHeroData> BattleManager::whoLacksTroops() {
  Ptr<UserHeroData> found;
  for (const auto& hero : player().heros) {
    if (!isShortOfTroops(*hero)) continue;
    // A hero who isn't recruiting ends the search at once, while the first recruiting one is only
    // remembered. If A recruits and B idles, both short, the result is B; without B it is A. Null
    // means that nobody is short.
    if (!checkSoldierState(hero->heroState(), SOLDIER_STATE_RECRUIT)) return hero;
    if (!found) found = hero;
  }
  return found;
}

// With nobody short the callback runs before this returns. Otherwise it moves into the question
// and may run much later or not at all, so it must own what it needs; the callers below capture
// their ids by value. The other button opens the heroes' window instead.
void BattleManager::checkSoliderFull(std::function<void()> oncallback) {
  if (!whoLacksTroops()) return oncallback();
  TipManager::ask(
      localText("Battle.tipNoEnoughHero"), {.callBack = std::move(oncallback)},
      {localText("HeroWindow.btnCollectSoldier"),
       [] { WindowManager::showWindow(WindowType::WINDOW_HERO, TroopsOpening{}); }, true});
}

void BattleManager::requestRaidInfo(int raidID) {
  checkSoliderFull([raidID] { SceneCGMessage::CG_REQUEST_RAID_INFO(raidID); });
}

void BattleManager::requestFogBattleInfo(int fogID) {
  // The world is read when the request goes out, not when the question is put.
  checkSoliderFull(
      [fogID] { WorldMessageManager::CG_REQUEST_FOG_BATTLE_INFO(player().world(), fogID); });
}

void BattleManager::requestOfficialBattleInfo(int palaceId) {
  checkSoliderFull([palaceId] { OfficialCGMessage::CG_ATTACK_PALACE(palaceId); });
}

void BattleManager::gotoChapterByID(int chapterId, int raidId) {
  // Without a mission model nothing changes, not even the stage to point at.
  if (!GameFuncModelLocator::instance().mission) return;
  gotoRaidID = raidId;
  if (ScreenManager::currentScreen() == ScreenType::MISSION_SCREEN) {
    SceneCGMessage::CG_REQUEST_RAID_CHAPTER_INFO(chapterId, raidId);
    return;
  }
  // Set before the screen changes, because the screen takes its chapter from here as it opens. If
  // it is already open, the branch above asks the server directly instead.
  gotoChapterID = chapterId;
  ScreenManager::setCurrentScreen(ScreenType::MISSION_SCREEN);
}

int BattleManager::getHeroBattleType(const Long& heroUUID, CrossAutoAtk cross) {
  const bool isCross = cross == CrossAutoAtk::Checked && player().ifhasCrossWorldAutoBattle();
  const auto& battles =
      BattleModelLocator::getInstance().heros(isCross ? WorldType::Cross : player().world());
  const auto known = battles.find(heroUUID.toString());
  if (known == battles.end()) return BATTLE_TYPE_SIMPLE;
  // A negative entry stands for a guide battle.
  return known->second < 0 ? BATTLE_TYPE_GUIDE : known->second;
}

// Side 1 attacks and 2 defends. If none of these heroes is the player's, the side stays as it was,
// so the lists of both sides can be passed one after the other without the second undoing the
// first.
void BattleManager::checkMeIsInAttrackSide(const List<HeroBattleInfoData>& heros, int location) {
  int& side = BattleModelLocator::getInstance().isInAttrackSide;
  if (BattleTypeManager::check(BattleTypeManager::HeroInAttrackSide)) {
    side = 1;
  } else if (std::ranges::any_of(heros, isMine)) {
    side = location == LOCATION_ATTRACK ? 1 : 2;
  }
}

bool BattleManager::checkAllSoldierInAttrackSide(const List<HeroBattleInfoData>& heros) {
  // `all_of` is true for an empty list, hence the separate test.
  return !heros.empty() && std::ranges::all_of(heros, isMine);
}

Ptr<HeroBattleInfoData> BattleManager::getHeroInWaitList(const Long& heroUUID) {
  const auto& battle = BattleModelLocator::getInstance();
  const auto attacker = battle.attackers.hero(heroUUID);
  return attacker ? attacker : battle.defenders.hero(heroUUID);
}

Ptr<HeroBattleInfoData> BattleManager::getHeroIn5WaitList(const Long& heroUUID) {
  const auto& battle = BattleModelLocator::getInstance();
  for (const auto* side : {&battle.defenders, &battle.attackers}) {
    const auto& heros = side->awaitHeros;
    // Of eight waiting heroes the first five are searched, of three all three; the end never runs
    // past the list.
    const auto end = heros.begin() + std::min<std::ptrdiff_t>(std::ssize(heros), 5);
    const auto found = std::find_if(heros.begin(), end,
                                    [&](const auto& hero) { return hero->heroUUID == heroUUID; });
    if (found != end) return *found;
  }
  return nullptr;
}

bool BattleManager::terrainBreak(const Long& heroUUID) {
  constexpr int BROKEN = 51;
  const auto& battle = BattleModelLocator::getInstance();
  const auto &attacker = battle.attackers.currentHero, &defender = battle.defenders.currentHero;
  if (!attacker || !defender) return false;
  // The sign is kept among the tips of the other hero. Any id that isn't the current attacker's is
  // taken for the defender's, so ask only about one of the two who are fighting.
  const auto& opponent = attacker->heroUUID == heroUUID ? defender : attacker;
  const auto tips = battle.soldierTips.find(opponent->heroUUID);
  return tips != battle.soldierTips.end() &&
         std::ranges::find(tips->second, BROKEN, &BattleTipInfoDataShort::icon) !=
             tips->second.end();
}

bool BattleManager::haveIdleHeros() {
  return std::ranges::any_of(player().heros, [](const auto& hero) {
    const int state = hero->heroState();
    // Unlike in `recruitsFreely`, SOLDIER_STATE_BLOC doesn't matter here. A recruiting hero with
    // any troops counts unless SOLDIER_STATE_SLAVE is set.
    const bool rests = checkSoldierState(state, SOLDIER_STATE_IDLE) ||
                       checkSoldierState(state, SOLDIER_STATE_RECRUIT);
    return rests && hero->hp() > 0 && !checkSoldierState(state, SOLDIER_STATE_SLAVE);
  });
}

bool BattleManager::checkBuffCanShow(const BuffInfoData& buff, const WorldCityInfoData& city) {
  constexpr int OWN_CITIES = 0, TO_ITS_ENEMIES = 2;
  if (city.country == COUNTRY_NO) return false;
  const bool isOwn = city.country == player().astarCountry();
  if (buff.visible == OWN_CITIES) return isOwn;
  if (buff.visible != TO_ITS_ENEMIES) return true;
  // A city still held by its first country shows such a buff to everyone else; once taken, only to
  // its holder. For a city that began with country 1, country 2 sees the buff while 1 holds it,
  // and still sees it after taking the city itself.
  return city.country == city.initCountry ? !isOwn : isOwn;
}

std::string BattleManager::getTimeString(int seconds) {
  // Widened before the multiplication: 3,000,000 seconds are 3,000,000,000 milliseconds, too many
  // for a 32-bit int.
  return NumberFormatter::formatTime(std::int64_t{seconds} * 1000);
}

void BattleManager::closeAllBattleBeginWindow() {
  for (const int lineUp :
       {WindowType::WINDOW_BATTLE_BEGIN, WindowType::WINDOW_BATTLE_BEGIN_ARENA,
        WindowType::WINDOW_BATTLE_BEGIN_RAID, WindowType::WINDOW_BATTLE_BEGIN_SUPREME,
        WindowType::WINDOW_BATTLE_BEGIN_TOWER, WindowType::WINDOW_CROSSARENA_BEGIN}) {
    WindowManager::hideWindow(lineUp);
  }
}
