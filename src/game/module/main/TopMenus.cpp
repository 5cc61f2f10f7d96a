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
  const auto menu = std::static_pointer_cast<Menu>(UIModelLocator::getUI("btn_crossArena"));
  GButton& button = *menu->displayButton();
  CrossarenaclientCGMessage::CG_CROSS_ARENA(0);
  button.setEnabled(false);
  Loop::clock().after(button.scope(), 5s, [&button] { button.setEnabled(true); });
}

constexpr MenuEntry TOP[] = {
    {0, "btn_supreme", &Functions::openCrossSupreme, Leads::Call, 0, &openSupreme},
    {0, "btn_cross", &Functions::crossBattle, Leads::Call, 0, &openCrossBattle},
    {0, "btn_crossArena", &Functions::openCrossArena, Leads::Call, 0, &openCrossArena},
    {0, "btn_crosscountry", &Functions::crossCountryTask, Leads::Call, 0, &openCrossQuest},
    {1, "btn_activity", &Functions::gameActivity, Leads::Window, 4001},
    {4, "btn_treasure", &Functions::dragonTreasure, Leads::Window, 5601},
    {5, "btn_giftPacket", &Functions::giftPacket, Leads::Window, 2602},
    {5, "btn_lvGiftPacket", &Functions::lvGiftPacket, Leads::Window, 8101},
    {6, "btn_kugong", &Functions::tipSlave, Leads::Window, 7001},
    {6, "btn_newHand", &Functions::newHandTask, Leads::Window, 7800},
};

constexpr MenuEntry ORDERS[] = {
    {0, "btn_officalToken", &Functions::officalToken, Leads::Window, 3401, nullptr, STOPS},
    {0, "btn_personalToken", &Functions::personalToken, Leads::Window, 3403, nullptr, STOPS},
    {0, "btn_jituanjun", &Functions::jituan, Leads::Window, 1205, nullptr, STOPS},
    {0, "btn_tribeWar", &Functions::tribeWar, Leads::Window, 1203, nullptr, STOPS},
    {0, "btn_tribeToken", &Functions::tribeToken, Leads::Window, 3402, nullptr, STOPS},
    {0, "btn_shilian", &Functions::quickmanzu, Leads::Window, 5801, nullptr, STOPS},
};

constexpr MenuEntry THINGS[] = {
    {0, "btn_dayReward", &Functions::dayReward, Leads::Window, 3301},
    {0, "btn_timeReward", &Functions::timeReward, Leads::Window, 3201},
    {0, "btn_salary", &Functions::salary, Leads::Window, 2411},
    {0, "btn_sacrifice", &Functions::quickSacrifice, Leads::Window, 1001},
    {0, "btn_market", &Functions::quickMarket, Leads::Window, 1002},
    {0, "btn_wash", &Functions::quickWash, Leads::Window, 1304},
    {0, "btn_junzi", &Functions::quickJunzi, Leads::Window, 2413},
    {0, "btn_dinner", &Functions::quickDinner, Leads::Window, 1103},
    {0, "btn_countryReward", &Functions::openCountryAward, Leads::Window, 1207, nullptr, STOPS},
    {0, "btn_feats", &Functions::medalOpen, Leads::Window, 1421, nullptr, STOPS},
    {0, "btn_yanwu", &Functions::openYanwu, Leads::Window, 1425, nullptr, STOPS},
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
  group_->addMenu(2, folder("btn_orders", ORDERS));
  group_->addMenu(3, folder("btn_things", THINGS));
  setViewPort(Rect{0, 0, 600, 73});
}

void RightTopMenu::initialize() {
  group_ = add(make<MenuGroup>(75, MenuGroup::Direction::Vertical));
  group_->addMenu(
      0, makeMenu({0, "btn_faceDock", &Functions::dockVisible, Leads::Window,
                   WindowType::WINDOW_GOVER, nullptr, Menu::AfterTap::ShinesOn, "zw_rukou"},
                  SCALE));
  group_->addMenu(1, makeMenu({1, "btn_faceDock_Daily", &Functions::quickOpenDaily, Leads::Window,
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
