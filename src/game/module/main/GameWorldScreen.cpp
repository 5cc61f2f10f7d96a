#include "game/module/main/GameWorldScreen.h"

#include "game/common/managers/ActivityManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/QuestManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/openings/Main.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GIcon.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/main/Hud.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Common.h"
#include "game/net/protocol/Player.h"
#include "game/net/protocol/Scene.h"

namespace {

constexpr int ASKS_FOR_ACCOUNT = 74;  // the level from which a quick account is a risk

constexpr Rect CITY{0, 0, 1280, 800};
struct Building {
  const char* picture;
  Point place;
};
constexpr Building BUILDINGS[] = {{"4/1", {493, 269}}, {"4/2", {175, 222}}, {"4/3", {309, 356}},
                                  {"4/4", {505, 450}}, {"4/5", {707, 494}}, {"4/7", {699, 378}},
                                  {"4/8", {185, 425}}, {"4/9", {357, 524}}, {"4/6", {638, 135}}};

}  // namespace

void GameWorldScreen::initialize() {
  Screen::initialize();
  ActivityManager::instance().initialize();
  QuestManager::instance().initialize();
  SDKManager::initGame();
  Hud::build();
}

void GameWorldScreen::onOpen() {
  const auto* opening = data<ViewOpening>();
  views().setCurrentView(opening && opening->viewType != 0 ? opening->viewType
                                                           : ScreenViewType::VIEW_MAIN_CITY);
  auto& player = PlayerModelLocator::instance();
  if (std::exchange(player.isSwitchAccount, false)) {
    PlayerCGMessage::CG_LOGIN_BRAND_NEW();
    CommonCGMessage::CG_POP_MESSAGE();
  }
  ActivityManager::instance().requestActivities();
  QuestManager::instance().requestQuestes();
  if (player.level >= ASKS_FOR_ACCOUNT) {
    LoginManager::checkQuickUser(localText("login.quickUserTipTwo"));
  }
  SDKManager::reportInfo();
}

void MainCityView::initialize() {
  TextureWindow::initialize();
  land_ = add(make<Container>());
  const auto ground = land_->add(make<GIcon>(Point{}, GIcon::Memory::Kept));
  ground->registCallBack([this] { onResize(); });
  ground->setSource(ResourcePath::getAreaBackgroundPath(0));
  for (const Building& building : BUILDINGS) land_->add(image(building.picture), building.place);
  land_->setUnit(true);
  setViewPort(CITY);  // whatever is loaded by then
}

void MainCityView::onOpen() {
  if (MessageManager::instance().connected()) SceneCGMessage::CG_ENTER_SCENE();
  SoundModelLocator::playMusic(SoundType::MUSIC_CITY);
  NResponder::dispatch(ApplicationCMD::MAINCITY_AREA_SWITCH, false);
}

void MainCityView::onResize() { StageManager::cover(*land_, CITY.width, CITY.height); }
