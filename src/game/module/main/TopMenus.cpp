/*
 * Builds two groups of entry buttons, mostly from tables in which a MenuEntry joins a slot, a UI
 * name, a property of GameFuncModelLocator and what a tap leads to. TopMenu adds the TOP table to
 * its group along with two folders, while RightTopMenu makes its column entry by entry. Entries
 * whose target depends on the state of the game lead to the small functions at the top, which look
 * at the models when tapped. The column also derives dockVisible from two other properties, and so
 * governs its own first entry.
 */
#include "game/module/main/TopMenus.h"

#include "game/common/GameConfig.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SupremeModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/component/common/Answer.h"
#include "game/component/common/MenuEntries.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/Crossarenaclient.h"
#include "game/net/protocol/Crossquest.h"

namespace {

using namespace UINameType;
using namespace WindowType;
using Functions = GameFuncModelLocator;
constexpr auto STOPS = Menu::AfterTap::Stops;
constexpr float SCALE = 0.9f;

void openSupreme() { SupremeModelLocator::enterPortal(); }

// Between the rounds there is no war to see, only its ranks.
void openCrossBattle() {
  const auto& world = CrossWorldModelLocator::getInstance();
  // Both flags count. While a round is open, or when the activity is closed altogether, the tap
  // goes on to the screen of the war.
  if (world.activityOpen && !world.roundOpen) {
    return WindowManager::setCurrentWindow(WindowType::WINDOW_CROSS_RANK);
  }
  ScreenManager::setCurrentScreen(ScreenType::CROSS_WORLD_SCREEN);
}

void openCrossQuest() {
  // Who is already in the battle goes straight back to its screen without a request. Otherwise
  // only the request is sent, and nothing is opened here.
  if (CrossCountryModelLocator::getInstance().isInBattle) {
    return ScreenManager::setCurrentScreen(ScreenType::CROSS_COUNTRY_SCREEN);
  }
  CrossquestCGMessage::CG_OPEN_CROSS_QUEST_PANEL();
}

// The answer opens one of its windows.
void openCrossArena() {
  // The menu is looked up at the tap, because the table is a constant and exists before any button
  // does. The cast is not checked at run time, so what is registered under BUTTON_CROSS_ARENA has
  // to be a Menu.
  const auto menu = std::static_pointer_cast<Menu>(UIModelLocator::getUI(BUTTON_CROSS_ARENA));
  // ON_WINDOW_OPEN counts as the answer, whichever of the windows it is that opens.
  awaitAnswer(*menu->displayButton(), CrossarenaclientCGMessage::CG_CROSS_ARENA(0),
              ApplicationCMD::ON_WINDOW_OPEN);
}

// The first number is the slot in the group, and entries may share one: four stand in 0, two in 5
// and two in 6. Slots 2 and 3 are left out because TopMenu::initialize puts the folders there.
constexpr MenuEntry TOP[] = {
    {0, BUTTON_CROSS_SUPREME, &Functions::openCrossSupreme, Leads::call(&openSupreme)},
    {0, BUTTON_CROSS_BATTLE, &Functions::crossBattle, Leads::call(&openCrossBattle)},
    {0, BUTTON_CROSS_ARENA, &Functions::openCrossArena, Leads::call(&openCrossArena)},
    {0, BUTTON_CROSS_COUNTRY_TASK, &Functions::crossCountryTask, Leads::call(&openCrossQuest)},
    {1, BUTTON_ACTIVITY, &Functions::gameActivity, Leads::window(WINDOW_EXCITINGACTIVITY)},
    {4, BUTTON_TREASURE, &Functions::dragonTreasure, Leads::window(WINDOW_TREASURE)},
    {5, BUTTON_GIFTPACKET, &Functions::giftPacket, Leads::window(WINDOW_GIFT)},
    {5, BUTTON_LVGIFTPACKET, &Functions::lvGiftPacket, Leads::window(WINDOW_LVGIFT)},
    {6, BUTTON_KUGONG, &Functions::tipSlave, Leads::window(WINDOW_SLAVE)},
    {6, BUTTON_NEWHAND, &Functions::newHandTask, Leads::window(GROUP_WEAPON_LEVEL)},
};

// The slots are all 0 because folder calls addMenu without one; the entries are added in the order
// of the table.
constexpr MenuEntry ORDERS[] = {
    {0, BUTTON_OFFICAL, &Functions::officalToken, Leads::window(WINDOW_OFFICALTOKEN), STOPS},
    {0, BUTTON_PERSONTOKEN, &Functions::personalToken, Leads::window(WINDOW_PERSONTOKEN), STOPS},
    {0, BUTTON_JITUAN, &Functions::jituan, Leads::window(WINDOW_BLOC), STOPS},
    {0, BUTTON_TRIBE, &Functions::tribeWar, Leads::window(WINDOW_WAR), STOPS},
    {0, BUTTON_TRIBETOKEN, &Functions::tribeToken, Leads::window(WINDOW_BARBARIANKINGTOKEN), STOPS},
    {0, BUTTON_SHILIAN, &Functions::quickmanzu, Leads::window(WINDOW_TRIBE_TRIAL), STOPS},
};

// Only the last three entries say what happens after a tap; the others keep the default of
// MenuEntry.
constexpr MenuEntry THINGS[] = {
    {0, BUTTON_DAYREWARD, &Functions::dayReward, Leads::window(WINDOW_DAILYREWARD)},
    {0, BUTTON_TIMEREWARD, &Functions::timeReward, Leads::window(WINDOW_HOURREWARD)},
    {0, BUTTON_SALARY, &Functions::salary, Leads::window(WINDOW_OFFICIAL)},
    {0, BUTTON_SACRIFICE, &Functions::quickSacrifice, Leads::window(WINDOW_SACRIFICE)},
    {0, BUTTON_MARKET, &Functions::quickMarket, Leads::window(WINDOW_MARKET)},
    {0, BUTTON_WASH, &Functions::quickWash, Leads::window(WINDOW_WASH)},
    {0, BUTTON_JUNZI, &Functions::quickJunzi, Leads::window(WINDOW_JUN_ZI)},
    {0, BUTTON_DINNER, &Functions::quickDinner, Leads::window(WINDOW_DINNER)},
    {0, BUTTON_COUNTRYREWARD, &Functions::openCountryAward, Leads::window(WINDOW_COUNTRY_PRIZE),
     STOPS},
    {0, BUTTON_FEATS, &Functions::medalOpen, Leads::window(WINDOW_MEDAL), STOPS},
    {0, BUTTON_YANWU, &Functions::openYanwu, Leads::window(WINDOW_YANWU), STOPS},
};

// The table is taken as a reference to an array so that its length is deduced, 6 for ORDERS and 11
// for THINGS. As a plain pointer it would lose the length, and the loop over it would not compile.
template <std::size_t Count>
Ptr<Menu> folder(const char* name, const MenuEntry (&entries)[Count]) {
  // The head of a folder gets just a slot and a name, with no property and no lead of its own.
  const auto menu = makeMenu({0, name}, {.scale = SCALE});
  for (const MenuEntry& entry : entries) menu->addMenu(makeMenu(entry, {.scale = SCALE}));
  return menu;
}

}  // namespace

void TopMenu::initialize() {
  group_ = add(make<MenuGroup>(81));
  // When the group lays out its buttons anew, the whole menu is handed to ResizeManager again.
  group_->onLayout = [this] { ResizeManager::refresh(*this); };
  for (const MenuEntry& entry : TOP) group_->addMenu(entry.slot, makeMenu(entry, {.scale = SCALE}));
  group_->addMenu(2, folder(BUTTON_ORDERS, ORDERS));
  group_->addMenu(3, folder(BUTTON_THINGS, THINGS));
  setViewPort(Rect{0, 0, 600, 73});
}

void RightTopMenu::initialize() {
  group_ = add(make<MenuGroup>(75, MenuGroup::Direction::Vertical));
  // This entry is tied to dockVisible, which checkDock works out, and not to dock itself, which
  // knows nothing of the number of matters.
  group_->addMenu(0, makeMenu({0, BUTTON_FACE_DOCK, &Functions::dockVisible,
                               Leads::window(WINDOW_GOVER), Menu::AfterTap::ShinesOn, "zw_rukou"},
                              {.scale = SCALE}));
  group_->addMenu(1,
                  makeMenu({1, BUTTON_FACE_DOCK_DAILY, &Functions::quickOpenDaily,
                            Leads::window(WINDOW_QUEST_MISSION), Menu::AfterTap::ShinesOn, "daily"},
                           {.scale = SCALE}));
  // Only this login gets an entry in slot 2, and it has neither a property nor a lead. The next
  // entry keeps slot 3 in either case.
  if (GameConfig::loginSdk == "airkr")
    group_->addMenu(
        2, makeMenu({2, "renzhengBtn", nullptr, Leads(), Menu::AfterTap::ShinesOn, "renzhengIcon"},
                    {.scale = SCALE}));
  // Beside the column the last entries of the top menu would lie on it.
  group_->addMenu(
      3, makeMenu({3, "btn_aims_2", &Functions::openAims, Leads::window(WINDOW_LOGINAIMS_AWARD)},
                  {.scale = SCALE, .named = Named::Button}));
  setViewPort(Rect{0, 0, 72, 240});
  // Both properties that checkDock reads are bound, since a change in either can show or hide the
  // entry. Writing dockVisible does not lead back here, as that one is not bound to it.
  PlayerModelLocator::instance().bind(&PlayerModelLocator::politicsAmount, this,
                                      [this] { checkDock(); });
  Functions::instance().bind(&Functions::dock, this, [this] { checkDock(); });
}

void RightTopMenu::checkDock() {
  auto& functions = Functions::instance();
  const int matters = PlayerModelLocator::instance().politicsAmount;
  // With dock set and 3 matters the entry shows; with 0 matters, or without dock, it does not.
  functions.setProperty(&Functions::dockVisible, functions.dock && matters > 0);
  // The window closes only when the matters run out. If dock alone is withdrawn, the entry goes
  // but an open window stays.
  if (matters == 0) WindowManager::hideWindow(WindowType::WINDOW_GOVER);
}
