/*
 * Keeps which functions and windows of the game are open for the player, as a bool for each
 * function and a list of window ids. setOpenlist sorts a list of ids into flags and windows and
 * hands the windows to WindowManager in one go; conditionOpenList changes single flags and what
 * their menu buttons show. FLAGS ties ids to members and drives lookup and closing alike. A list
 * that is Whole first closes what was open, but the button states in menus_ last until the role
 * ends.
 */
#include "game/common/model/GameFuncModelLocator.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/model/Data.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/WindowType.h"
#include "platform/data/Text.h"

namespace {

using namespace GameFuncType;
using Flag = GameFuncModelLocator::Flag;

// Each row ties an id to a pointer to the bool member that it opens. flagOf, set and closeAll work
// from this table, so a new function needs its row here or its id will only be logged.
constexpr std::pair<int, Flag> FLAGS[] = {
    {MATERIAL, &GameFuncModelLocator::material},
    {GENERAL, &GameFuncModelLocator::general},
    {EQUIP, &GameFuncModelLocator::equip},
    {TECH, &GameFuncModelLocator::tech},
    {RANK, &GameFuncModelLocator::rank},
    {WEAPONS, &GameFuncModelLocator::weapons},
    {QUEST, &GameFuncModelLocator::quest},
    {SETTING, &GameFuncModelLocator::setting},
    {PAY, &GameFuncModelLocator::pay},
    {MAINCITY, &GameFuncModelLocator::city},
    {MISSION, &GameFuncModelLocator::mission},
    {WORLD, &GameFuncModelLocator::world},
    {AREA_RESIDENT, &GameFuncModelLocator::area_resident},
    {AREA_MILL, &GameFuncModelLocator::area_mill},
    {AREA_FARM, &GameFuncModelLocator::area_farm},
    {AREA_BARRACKS, &GameFuncModelLocator::area_barracks},
    {AREA_STEEL, &GameFuncModelLocator::area_steel},
    {AREA_PALACE, &GameFuncModelLocator::area_palace},
    {LIST_GENERAL, &GameFuncModelLocator::list_general},
    {LIST_BUILDING, &GameFuncModelLocator::list_building},
    {EARNMODE, &GameFuncModelLocator::earnMode},
    {AUTO_BUILDING, &GameFuncModelLocator::autoBuilding},
    {AUTO_BATTLE, &GameFuncModelLocator::autoBattle},
    {ADORN, &GameFuncModelLocator::adorn},
    {SITUATION, &GameFuncModelLocator::situation},
    {TRICKS, &GameFuncModelLocator::tricks},
    {FIRE, &GameFuncModelLocator::fire},
    {SHOP_REFRESH, &GameFuncModelLocator::shopRefresh},
    {CIVILIAN, &GameFuncModelLocator::civilian},
    {BUILDING1, &GameFuncModelLocator::building1},
    {BUILDING2, &GameFuncModelLocator::building2},
    {BUILDING3, &GameFuncModelLocator::building3},
    {BUILDING4, &GameFuncModelLocator::building4},
    {RESIDENT1, &GameFuncModelLocator::resident1},
    {BUILDINGGOLD, &GameFuncModelLocator::buildingGold},
    {DOCK, &GameFuncModelLocator::dock},
    {COUNTRY, &GameFuncModelLocator::country},
    {DAY_REWARD, &GameFuncModelLocator::dayReward},
    {TIME_REWARD, &GameFuncModelLocator::timeReward},
    {TRIBE_WAR, &GameFuncModelLocator::tribeWar},
    {TAB_TRIBE_WAR, &GameFuncModelLocator::tribeWarTab},
    {GIFTPACKET, &GameFuncModelLocator::giftPacket},
    {ACTIVITY, &GameFuncModelLocator::activity},
    {SALARY, &GameFuncModelLocator::salary},
    {GUOGUAN, &GameFuncModelLocator::quickGuoguan},
    {QUICK_NOTE, &GameFuncModelLocator::quickNote},
    {QUICK_SACRIFICE, &GameFuncModelLocator::quickSacrifice},
    {QUICK_MARKET, &GameFuncModelLocator::quickMarket},
    {QUICK_WASH, &GameFuncModelLocator::quickWash},
    {QUICK_JUNZI, &GameFuncModelLocator::quickJunzi},
    {QUICK_DINNER, &GameFuncModelLocator::quickDinner},
    {STRATEGY, &GameFuncModelLocator::strategy},
    {QUICK_ARENA, &GameFuncModelLocator::arena},
    {QUICK_JITUAN, &GameFuncModelLocator::jituan},
    {VIP_WASH, &GameFuncModelLocator::vipWash},
    {TEN_SACRIFICE, &GameFuncModelLocator::tenSacrifice},
    {ARENA_TIP, &GameFuncModelLocator::arenaTip},
    {FIRST_RECHARGE, &GameFuncModelLocator::firstRecharge},
    {GAME_ACTIVITY, &GameFuncModelLocator::gameActivity},
    {WORLD_CHAT, &GameFuncModelLocator::worldChat},
    {GAME_TOWER, &GameFuncModelLocator::tower},
    {OPEN_CARD_HERO, &GameFuncModelLocator::openCardHero},
    {OPEN_COUNTRY_PRIZE, &GameFuncModelLocator::openCountryPrize},
    {OPEN_EMAIL, &GameFuncModelLocator::openEmail},
    {OPEN_SLAVE, &GameFuncModelLocator::slave},
    {TIP_SLAVE, &GameFuncModelLocator::tipSlave},
    {QUICK_CROSS_BATTLE, &GameFuncModelLocator::crossBattle},
    {OPEN_AIMS, &GameFuncModelLocator::openAims},
    {QUICK_TRIBE_TOKEN, &GameFuncModelLocator::tribeToken},
    {OPEN_WEAPON_GRADEUP, &GameFuncModelLocator::openWeaponGradeUp},
    {QUICK_DAILY, &GameFuncModelLocator::quickOpenDaily},
    {OPEN_CROSS_ARENA, &GameFuncModelLocator::openCrossArena},
    {OPEN_EXPEDITION, &GameFuncModelLocator::expedition},
    {OPEN_HEROTRAIN, &GameFuncModelLocator::openHeroTrain},
    {QUICK_TREASURE, &GameFuncModelLocator::dragonTreasure},
    {EVENT_TIP, &GameFuncModelLocator::eventTip},
    {OPEN_CROSS_SUPREME, &GameFuncModelLocator::openCrossSupreme},
    {OPEN_MEDAL, &GameFuncModelLocator::medalOpen},
    {OPEN_YANWU, &GameFuncModelLocator::openYanwu},
    {OPEN_JIAOCHANG, &GameFuncModelLocator::openJiaoChang},
    {OPEN_COUNTYU_AWARD, &GameFuncModelLocator::openCountryAward},
    {OPEN_NEW_HAND, &GameFuncModelLocator::newHandTask},
    {COUNTRY_TRIBE_TRAIN, &GameFuncModelLocator::countryTribeTrain},
    {COUNTRY_TRIBE_DIPLOMAT, &GameFuncModelLocator::countryTribeDiplomat},
    {CROSS_COUNTRY_TASK, &GameFuncModelLocator::crossCountryTask},
    {OPEN_LVGIFTPACKET, &GameFuncModelLocator::lvGiftPacket},
    {QUICK_OPEN_MANZU, &GameFuncModelLocator::quickmanzu},
    {OPEN_COMMERCE, &GameFuncModelLocator::open_commerce},
    {OPEN_AUTO_HANGUP, &GameFuncModelLocator::autoHangUp},
    {OPENTRIBEWAR, &GameFuncModelLocator::tribeWarisOpen},
    {OPEN_KAKAO_INVITE, &GameFuncModelLocator::kakaoInvate},
    {OPEN_KAKAO_REWARD, &GameFuncModelLocator::kakaoReward},
};

// Flags without a function's id. `officalToken` isn't here: like `openEmail`, it outlives a new
// list.
constexpr Flag OTHERS[] = {
    &GameFuncModelLocator::recharge,      &GameFuncModelLocator::dockVisible,
    &GameFuncModelLocator::personalToken, &GameFuncModelLocator::crossPersonalToken,
    &GameFuncModelLocator::cardhero,      &GameFuncModelLocator::hasNewActivity};

// Windows that open and close together.
const std::map<int, std::vector<int>> SETS{
    {WindowType::WINDOW_JIANG_XING,
     {WindowType::WINDOW_JIANG_XING, WindowType::WINDOW_HERO_STAR_IMAGE,
      WindowType::WINDOW_ZHANXING}}};

// Only the id that leads a set brings the others along: WINDOW_JIANG_XING gives all three,
// WINDOW_ZHANXING just itself.
std::vector<int> setOf(int window) {
  const auto known = SETS.find(window);
  return known == SETS.end() ? std::vector{window} : known->second;
}

bool levelReached(const char* key) {
  const int level = integerOf(ServiceManager::getGlobalValueByName(key));
  // The value is the level from which something is offered: at 30, level 29 gets false and level
  // 30 true. A value of 0 or less turns it off at any level.
  return level > 0 && PlayerModelLocator::instance().level >= level;
}

// Ways to pay that only some editions and devices offer.
std::vector<int> paymentWindows() {
  struct Offer {
    int window;
    const char* key;
  };
  constexpr Offer OFFERS[] = {{WindowType::WINDOW_MY_CARD, "openMyCard"},
                              {WindowType::WINDOW_PEL_LOQ, "openPelloqRecharge"},
                              {WindowType::WINDOW_CPI_TW, "openCpiTw"},
                              {WindowType::WINDOW_LORWICK, "openVnCard"},
                              {WindowType::WINDOW_MOL, "openMol"}};
  std::vector<int> windows;
  for (const auto& [window, key] : OFFERS) {
    const bool onlyAndroid = window == WindowType::WINDOW_CPI_TW;
    // WINDOW_CPI_TW needs Android; the others are held back just on iOS, so they also appear where
    // a device is neither.
    const bool fits = onlyAndroid ? SystemManager::isAndroid() : !SystemManager::isIOS();
    if (fits && levelReached(key)) windows.push_back(window);
  }
  if (GameConfig::platform == 2) windows.push_back(WindowType::WINDOW_QQ_VIP);
  return windows;
}

std::vector<int> closedFunctions() {
  std::vector<int> closed;
  const std::string list = ServiceManager::getGlobalValueByName("closeFunctions");
  // Leaves before split, so that an empty setting can't yield an empty piece that would then be
  // read as an id.
  if (list.empty()) return closed;
  for (const std::string& id : split(list, ',')) closed.push_back(integerOf(id));
  return closed;
}

template <typename Value>
bool has(const std::vector<Value>& list, const Value& value) {
  return std::ranges::find(list, value) != list.end();
}

}  // namespace

GameFuncModelLocator::GameFuncModelLocator() {
  NResponder::add(ApplicationCMD::ROLE_END, life_, [this] { clear(); });
}

// Returns null after logging when no row has the id, so callers have to test the result before
// they reach a member through it.
Flag GameFuncModelLocator::flagOf(int function) {
  for (const auto& [id, flag] : FLAGS) {
    if (id == function) return flag;
  }
  Log::fatal(nullptr, "getPropertyByID未找到对应的功能 ID:" + std::to_string(function));
  return nullptr;
}

void GameFuncModelLocator::set(int function, bool open) {
  if (const Flag flag = flagOf(function)) setProperty(flag, open);
}

void GameFuncModelLocator::closeAll() {
  for (const auto& [id, flag] : FLAGS) {
    if (flag != &GameFuncModelLocator::openEmail) setProperty(flag, false);
  }
  for (const Flag flag : OTHERS) setProperty(flag, false);
  // Empties just this model's list; telling WindowManager is left to setOpenlist, which does so at
  // its end.
  windowOpenList_.clear();
}

void GameFuncModelLocator::clear() {
  closeAll();
  // Goes further than closeAll: the two flags that outlive a new list fall here as well.
  setProperty(&GameFuncModelLocator::openEmail, false);
  setProperty(&GameFuncModelLocator::officalToken, false);
  // The states are set back and not erased, since menu() hands out references that would be left
  // dangling.
  for (const auto& [flag, state] : menus_) {
    state->setProperty(&MenuState::count, 0);
    state->setProperty(&MenuState::shine, false);
    state->setProperty(&MenuState::showtip, false);
  }
}

void GameFuncModelLocator::setOpenlist(std::vector<int> functions, Listing listing) {
  // Must come first, or it would close what the loop below has opened. With Listing::Added the
  // earlier flags and windows stay.
  if (listing == Listing::Whole) closeAll();
  // Added before the loop, so closeFunctions can shut a way to pay just as it does the ids in the
  // list.
  for (const int window : paymentWindows()) functions.push_back(window);
  const std::vector<int> closed = closedFunctions();
  std::vector<int> windows;
  const auto openWindow = [&](int window) {
    openclientSystemList(window);
    for (const int id : setOf(window)) windows.push_back(id);
  };
  for (const int id : functions) {
    // Tests the id as it is named; windows that come along through setOf or with
    // OPEN_WEAPON_GRADEUP aren't tested on their own.
    if (has(closed, id)) continue;
    if (id == WindowType::WINDOW_RECHARGE) {
      // Without a recharge type the window is passed over and the flag stays as it is; otherwise
      // the flag is set and the id goes on to the test below.
      if (ServiceModelLocator::getInstance().rechargeType == 0) continue;
      setProperty(&GameFuncModelLocator::recharge, true);
    }
    // Ids from 1000 up are opened as windows; those below go to set() and so need a row in FLAGS.
    if (id >= 1000) {
      openWindow(id);
      continue;
    }
    set(id, true);
    if (id == OPEN_WEAPON_GRADEUP) openWindow(WindowType::WINDOW_WEAPONSOUL);
  }
  // A tab that the server has closed meanwhile stays closed unless it is named.
  WindowManager::setWindowOpenList(windows, listing == Listing::Whole
                                                ? WindowManager::Listing::Whole
                                                : WindowManager::Listing::Added);
}

void GameFuncModelLocator::conditionOpenList(const List<ConditionCharFuncInfoData>& functions) {
  for (const auto& function : functions) {
    const Flag flag = flagOf(function->funcId);
    // Functions that aren't named keep their state, and an id without a flag is skipped after
    // flagOf has logged it.
    if (flag) conditionOpen(flag, function->state != 0, Data::parse(function->extraInfo));
  }
  // Set after the loop, so these two end up open whatever the list said of them.
  setProperty(&GameFuncModelLocator::kakaoReward, true);
  setProperty(&GameFuncModelLocator::kakaoInvate, true);
}

void GameFuncModelLocator::conditionOpen(Flag flag, bool open, const Data& extras) {
  setProperty(flag, open);
  MenuState& state = menu(flag);
  // A button stops shining when it is touched, so the same value is told again.
  const auto tell = [&state](auto field, auto value) {
    state.setProperty(field, value, Push::Always);
  };
  // Extras that are missing leave their field alone: a count of 3 and a shine of 1 set count to 3
  // and shine to true, while showtip keeps its value.
  if (extras.has("count")) tell(&MenuState::count, extras.integer("count"));
  // The count of gameActivity decides hasNewActivity too; 0 takes it back, and without a count it
  // stays.
  if (extras.has("count") && flag == &GameFuncModelLocator::gameActivity)
    hasNewActivity = state.count >= 1;
  if (extras.has("shine")) tell(&MenuState::shine, extras.integer("shine") == 1);
  if (extras.has("alert")) tell(&MenuState::showtip, extras.integer("alert") != 0);
}

MenuState& GameFuncModelLocator::menu(Flag flag) {
  for (const auto& [known, state] : menus_) {
    if (known == flag) return *state;
  }
  // Each state is allocated on its own, so references given out earlier stay valid when menus_
  // grows.
  return *menus_.emplace_back(flag, std::make_unique<MenuState>()).second;
}

bool GameFuncModelLocator::isOpen(int id) const {
  const Flag flag = flagOf(id);
  // An id with no row in FLAGS is taken for a window and looked up in windowOpenList_.
  return flag ? this->*flag : getWindowTabOpen(id);
}

bool GameFuncModelLocator::getWindowTabOpen(int window) const {
  return has(windowOpenList_, window);
}

void GameFuncModelLocator::openclientSystemList(int window, Tab tab) {
  for (const int id : setOf(window)) {
    // A window that is in the list already is neither added twice nor shown again.
    if (has(windowOpenList_, id)) continue;
    windowOpenList_.push_back(id);
    if (tab == Tab::ShownNow) WindowManager::setWindowOpen(id, true);
  }
}

void GameFuncModelLocator::closeclientSystemList(int window) {
  const std::vector<int> windows = setOf(window);
  // A single window that isn't open needs nothing. A set goes on regardless, as the others in it
  // may be open though this one isn't.
  if (windows.size() == 1 && !has(windowOpenList_, window)) return;
  std::erase_if(windowOpenList_, [&](int id) { return has(windows, id); });
  WindowManager::closeOpenWindows(windows);
}
