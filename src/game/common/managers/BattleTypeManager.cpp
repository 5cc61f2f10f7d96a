/*
 * Keeps one table row for each type of battle and reads titles, line-ups and ways back from it, so
 * that callers needn't switch on the type. A battle is left by cancelling its line-up, by leaving
 * it, or by confirming its result; each way picks a screen through `goTo` and then makes the row's
 * follow-up call, if any. After leaving or confirming, a waiting offer of a next battle comes
 * first and keeps the player where he is. The current type and the offers live in
 * `BattleModelLocator`.
 */
#include "game/common/managers/BattleTypeManager.h"

#include <algorithm>

#include "framework/bus/NResponder.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/JumpManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/BattleModelLocator.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/SupremeModelLocator.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Crossarenaclient.h"
#include "game/net/protocol/Dialogue.h"
#include "game/net/protocol/Expedition.h"
#include "game/net/protocol/Herostar.h"
#include "platform/device/Device.h"

namespace {

using namespace BattleType;
using namespace ScreenType;
using namespace WindowType;

BattleModelLocator& battle() { return BattleModelLocator::getInstance(); }

void showStars() { WindowManager::setCurrentWindow(WINDOW_JIANGXING_CHALLENGE); }
void enterExpedition() { ExpeditionCGMessage::CG_EXPEDITION_PERMIT(); }
void enterTower() { HerostarCGMessage::CG_TOUGHEN(); }
void enterCrossArena() { CrossarenaclientCGMessage::CG_CROSS_ARENA(0); }
void enterSupreme() { SupremeModelLocator::enterPortal(); }
void showSchedule() { CrosssupremeclientCGMessage::CG_CROSS_SUPREME_SCHEDULE(); }

// Where ways lead that depend on more than the type.
constexpr int BACK = 0, ABROAD = -1;

// A row names only what differs from these defaults: the general line-up, the game world after
// leaving, and the screen before the battle after its end. A null function means that nothing
// follows.
struct Type {
  const char* title = nullptr;  // else the name that the server gives
  int lineUp = WINDOW_BATTLE_BEGIN;
  int left = GAMEWORLD_SCREEN, ended = BACK;
  void (*afterCancel)() = nullptr;
  void (*afterLeaving)() = nullptr;
  void (*afterEnd)() = nullptr;
};

// Rows are found by the number of the type, so their order must follow the constants in
// `BattleType`. A new type goes at the place of its number; put elsewhere, it would shift the ways
// back of the types behind it.
constexpr Type TYPES[] = {
    /* SIMPLE */ {.lineUp = WINDOW_BATTLE_BEGIN_RAID},
    /* MORE */ {.lineUp = WINDOW_BATTLE_BEGIN_RAID},
    /* SPECIAL */ {.title = "Battle.typeOfficialBattle"},
    /* COUNTRY */ {.left = WORLD_SCREEN},
    /* FOG */ {.title = "Battle.battleType4", .left = WORLD_SCREEN},
    /* SINGLE */ {.title = "Battle.heroSingle", .left = WORLD_SCREEN},
    /* GUIDE */ {.title = "Battle.cityEdge"},
    /* TRIBE */ {.left = WORLD_SCREEN},
    /* ARENA */ {.lineUp = WINDOW_BATTLE_BEGIN_ARENA},
    /* TOWER */
    {.lineUp = WINDOW_BATTLE_BEGIN_TOWER, .ended = GAMEWORLD_SCREEN, .afterEnd = enterTower},
    /* CROSS */ {.left = ABROAD, .ended = ABROAD},
    /* CROSSARENA */ {.lineUp = WINDOW_CROSSARENA_BEGIN, .afterEnd = enterCrossArena},
    /* EXPEDITION */
    {.ended = GAMEWORLD_SCREEN, .afterCancel = enterExpedition, .afterEnd = enterExpedition},
    /* SUPREME */
    {.lineUp = WINDOW_BATTLE_BEGIN_SUPREME, .afterLeaving = showSchedule, .afterEnd = enterSupreme},
    /* RANDOMEVENT */ {},
    /* JIANGXING */ {.afterCancel = showStars, .afterEnd = showStars}};

const Type& typeOf(int type) {
  // Static, because a reference to it is returned. With 16 rows, type 15 is the last one known; 16
  // or a negative number gets the defaults.
  static constexpr Type OTHER;
  const bool isKnown = type >= 0 && type < static_cast<int>(std::size(TYPES));
  return isKnown ? TYPES[type] : OTHER;
}

int screenAbroad() {
  if (CrossCountryModelLocator::getInstance().isInBattle) return CROSS_COUNTRY_SCREEN;
  return GameFuncModelLocator::instance().crossBattle ? CROSS_WORLD_SCREEN : GAMEWORLD_SCREEN;
}

// Not to the login, nor to a screen that nobody has built, nor to the battle itself.
int screenBefore() {
  const int before = ScreenManager::previousScreen();
  // The comparison leans on the order of the screen constants: whatever isn't above BATTLE_SCREEN
  // is turned down, except the game world.
  const bool isGood =
      before == GAMEWORLD_SCREEN || (before > BATTLE_SCREEN && ScreenManager::hasScene(before));
  return isGood ? before : GAMEWORLD_SCREEN;
}

// BACK and ABROAD are only turned into real screens here, at the moment of going. A screen without
// a scene ends in the game world.
void goTo(int screen) {
  if (screen == BACK) screen = screenBefore();
  if (screen == ABROAD) screen = screenAbroad();
  ScreenManager::setCurrentScreen(ScreenManager::hasScene(screen) ? screen : GAMEWORLD_SCREEN);
}

void call(void (*next)()) {
  if (next) next();
}

bool showNextOffer() {
  battle().isSeen = false;
  // The order matters: while the app is inactive no offer is taken, so it isn't used up unseen.
  // `isSeen` is cleared in either case.
  if (!Device::isActive() || !battle().takeNextOffer()) return false;
  battle().isNext = true;
  NResponder::dispatch(ApplicationCMD::BATTLE_NEXT_OFFER);
  return true;
}

}  // namespace

bool BattleTypeManager::check(std::span<const int> types, int thetype) {
  return std::ranges::find(types, thetype < 0 ? battle().battleType : thetype) != types.end();
}

std::string BattleTypeManager::getBattleNameByType(int thetype,
                                                   std::optional<std::string> thename) {
  const Type& type = typeOf(thetype < 0 ? battle().battleType : thetype);
  // The row's title wins over a given name, and that over the city's. A given but empty name still
  // counts as given. Without any of these the result is empty.
  if (type.title) return localText(type.title);
  if (thename) return *thename;
  return battle().cityInfo ? battle().cityInfo->name : std::string();
}

void BattleTypeManager::showBattleBeginWin(int thetype) {
  WindowManager::setCurrentWindow(typeOf(thetype).lineUp);
}

void BattleTypeManager::battleBegionCancleClick() {
  const int type = battle().battleType;
  if (type == BATTLE_TYPE_SPECIAL) {
    JumpManager::jump({"1", textOf(GAMEWORLD_SCREEN), textOf(ScreenViewType::VIEW_PALACES_CITY)});
    return;
  }
  // A battle that was fought in between may have changed the campaign.
  if (screenBefore() == MISSION_SCREEN && !battle().isNext) BattleManager::needRefresh = false;
  // `needRefresh` has to be settled before this, since the campaign's screen looks at it when it
  // opens.
  goTo(BACK);
  call(typeOf(type).afterCancel);
}

void BattleTypeManager::battleReturn() {
  if (showNextOffer()) return;
  const int type = battle().battleType;
  // A duel normally leads to the world map, but one fought abroad leads back there; the type alone
  // can't tell them apart.
  const bool isDuelAbroad = type == BATTLE_TYPE_SINGLE && battle().isCrossBattle;
  goTo(isDuelAbroad ? ABROAD : typeOf(type).left);
  call(typeOf(type).afterLeaving);
}

void BattleTypeManager::battleEndConfirm(const std::function<void()>& onLost) {
  // Taken at the start, so that every step below speaks of the battle that has ended, whatever
  // `showNextOffer` changes in the model.
  const int type = battle().battleType;
  battle().baizhanAnger = 0;
  if (battle().resultWin == 1 && check(Mission, type)) {
    onLost();
    TutorialModal::instance().lockStage();
    DialogueCGMessage::CG_REQUEST_BATTLEFAIL_DIALOGUE();
  }
  const bool isLast = !showNextOffer();
  if (isLast) goTo(typeOf(type).ended);
  // Goes out even when a next offer keeps the player here. After a tower battle the order is: game
  // world, this event, `enterTower`. With an offer waiting only the event remains.
  NResponder::dispatch(ApplicationCMD::BATTLE_FINISHED);
  if (isLast) call(typeOf(type).afterEnd);
}
