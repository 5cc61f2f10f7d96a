#include "game/module/main/TopMenus.h"

#include "game/common/GameConfig.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/module/main/MenuEntries.h"
#include "game/net/protocol/Crossarenaclient.h"
#include "game/net/protocol/Crossquest.h"
#include "game/net/protocol/Crosssupremeclient.h"
#include "platform/core/Loop.h"

namespace {

using namespace UINameType;
using Functions = GameFuncModelLocator;
constexpr auto STOPS = Menu::AfterTap::Stops;
constexpr float SCALE = 0.9f;

void openSupreme() { CrosssupremeclientCGMessage::CG_CROSS_SUPREME_PORTAL(0, -1); }

// Between the rounds there is no war to see, only its ranks.
void openCrossBattle() {
  const auto& world = CrossWorldModelLocator::getInstance();
  if (world.activityOpen && !world.roundOpen) {
    return WindowManager::setCurrentWindow(WindowType::WINDOW_CROSS_RANK);
  }
  ScreenManager::setCurrentScreen(ScreenType::CROSS_WORLD_SCREEN);
}

void openCrossQuest() {
  if (CrossCountryModelLocator::getInstance().isInBattle) {
    return ScreenManager::setCurrentScreen(ScreenType::CROSS_COUNTRY_SCREEN);
  }
  CrossquestCGMessage::CG_OPEN_CROSS_QUEST_PANEL();
}

// The answer opens its window; until then a second press would ask again.
void openCrossArena() {
  const auto menu = std::static_pointer_cast<Menu>(UIModelLocator::getUI(BUTTON_CROSS_ARENA));
  GButton& button = *menu->displayButton();
  CrossarenaclientCGMessage::CG_CROSS_ARENA(0);
  button.setEnabled(false);
  Loop::clock().after(button.scope(), 5s, [&button] { button.setEnabled(true); });
}

constexpr MenuEntry TOP[] = {
    {0, BUTTON_CROSS_SUPREME, &Functions::openCrossSupreme, Leads::Call, 0, &openSupreme},
    {0, BUTTON_CROSS_BATTLE, &Functions::crossBattle, Leads::Call, 0, &openCrossBattle},
    {0, BUTTON_CROSS_ARENA, &Functions::openCrossArena, Leads::Call, 0, &openCrossArena},
    {0, BUTTON_CROSS_COUNTRY_TASK, &Functions::crossCountryTask, Leads::Call, 0, &openCrossQuest},
    {1, BUTTON_ACTIVITY, &Functions::gameActivity, Leads::Window, 4001},
    {4, BUTTON_TREASURE, &Functions::dragonTreasure, Leads::Window, 5601},
    {5, BUTTON_GIFTPACKET, &Functions::giftPacket, Leads::Window, 2602},
    {5, BUTTON_LVGIFTPACKET, &Functions::lvGiftPacket, Leads::Window, 8101},
    {6, BUTTON_KUGONG, &Functions::tipSlave, Leads::Window, 7001},
    {6, BUTTON_NEWHAND, &Functions::newHandTask, Leads::Window, 7800},
};

constexpr MenuEntry ORDERS[] = {
    {0, BUTTON_OFFICAL, &Functions::officalToken, Leads::Window, 3401, nullptr, STOPS},
    {0, BUTTON_PERSONTOKEN, &Functions::personalToken, Leads::Window, 3403, nullptr, STOPS},
    {0, BUTTON_JITUAN, &Functions::jituan, Leads::Window, 1205, nullptr, STOPS},
    {0, BUTTON_TRIBE, &Functions::tribeWar, Leads::Window, 1203, nullptr, STOPS},
    {0, BUTTON_TRIBETOKEN, &Functions::tribeToken, Leads::Window, 3402, nullptr, STOPS},
    {0, BUTTON_SHILIAN, &Functions::quickmanzu, Leads::Window, 5801, nullptr, STOPS},
};

constexpr MenuEntry THINGS[] = {
    {0, BUTTON_DAYREWARD, &Functions::dayReward, Leads::Window, 3301},
    {0, BUTTON_TIMEREWARD, &Functions::timeReward, Leads::Window, 3201},
    {0, BUTTON_SALARY, &Functions::salary, Leads::Window, 2411},
    {0, BUTTON_SACRIFICE, &Functions::quickSacrifice, Leads::Window, 1001},
    {0, BUTTON_MARKET, &Functions::quickMarket, Leads::Window, 1002},
    {0, BUTTON_WASH, &Functions::quickWash, Leads::Window, 1304},
    {0, BUTTON_JUNZI, &Functions::quickJunzi, Leads::Window, 2413},
    {0, BUTTON_DINNER, &Functions::quickDinner, Leads::Window, 1103},
    {0, BUTTON_COUNTRYREWARD, &Functions::openCountryAward, Leads::Window, 1207, nullptr, STOPS},
    {0, BUTTON_FEATS, &Functions::medalOpen, Leads::Window, 1421, nullptr, STOPS},
    {0, BUTTON_YANWU, &Functions::openYanwu, Leads::Window, 1425, nullptr, STOPS},
};

template <std::size_t Count>
Ptr<Menu> folder(const char* name, const MenuEntry (&entries)[Count]) {
  const auto menu = makeMenu({0, name}, SCALE);
  for (const MenuEntry& entry : entries) menu->addMenu(makeMenu(entry, SCALE));
  return menu;
}

}  // namespace

void TopMenu::initialize() {
  group_ = add(make<MenuGroup>(81));
  group_->onLayout = [this] { ResizeManager::refresh(*this); };
  for (const MenuEntry& entry : TOP) group_->addMenu(entry.slot, makeMenu(entry, SCALE));
  group_->addMenu(2, folder(BUTTON_ORDERS, ORDERS));
  group_->addMenu(3, folder(BUTTON_THINGS, THINGS));
  setViewPort(Rect{0, 0, 600, 73});
}

void RightTopMenu::initialize() {
  group_ = add(make<MenuGroup>(75, MenuGroup::Direction::Vertical));
  group_->addMenu(
      0, makeMenu({0, BUTTON_FACE_DOCK, &Functions::dockVisible, Leads::Window,
                   WindowType::WINDOW_GOVER, nullptr, Menu::AfterTap::ShinesOn, "zw_rukou"},
                  SCALE));
  group_->addMenu(1, makeMenu({1, BUTTON_FACE_DOCK_DAILY, &Functions::quickOpenDaily, Leads::Window,
                               2302, nullptr, Menu::AfterTap::ShinesOn, "daily"},
                              SCALE));
  if (GameConfig::loginSdk == "airkr")
    group_->addMenu(2, makeMenu({2, "renzhengBtn", nullptr, Leads::Nowhere, 0, nullptr,
                                 Menu::AfterTap::ShinesOn, "renzhengIcon"},
                                SCALE));
  // Beside the column the last entries of the top menu would lie on it.
  group_->addMenu(
      3, makeNamedButton({3, "btn_aims_2", &Functions::openAims, Leads::Window, 5301}, SCALE));
  setViewPort(Rect{0, 0, 72, 240});
  PlayerModelLocator::instance().bind(&PlayerModelLocator::politicsAmount, this,
                                      [this] { checkDock(); });
  Functions::instance().bind(&Functions::dock, this, [this] { checkDock(); });
}

void RightTopMenu::checkDock() {
  auto& functions = Functions::instance();
  const int matters = PlayerModelLocator::instance().politicsAmount;
  functions.setProperty(&Functions::dockVisible, functions.dock && matters > 0);
  if (matters == 0) WindowManager::hideWindow(WindowType::WINDOW_GOVER);
}
