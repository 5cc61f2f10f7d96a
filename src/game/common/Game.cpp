/*
 * Brings the game up in two steps and then answers the device and the network. Game::start
 * prepares paths, fonts and screens and shows LoadingScreen; once its textures are there and it
 * opens, onAllInit sets up the managers, hooks up the handlers and moves on to the login. The
 * handlers for leaving, coming back, quitting and touches share one State: when the game was left,
 * how often back was pressed, and the scopes that end their timers and listeners.
 */
#include "game/common/Game.h"

#include "framework/logger/Log.h"
#include "framework/managers/SystemManager.h"
#include "framework/util/FileUtil.h"
#include "framework/util/NumberFormatter.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/PlatformSDKManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/UIFaceManager.h"
#include "game/common/managers/VersionManager.h"
#include "game/common/managers/WayBack.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/ChatModelLocator.h"
#include "game/common/model/SlaveModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/common/sdk/KakaoSdkManager.h"
#include "game/common/world/HangupMediator.h"
#include "game/component/common/GLvUp.h"
#include "game/component/window/EmbedWebPage.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/net/MessageManager.h"
#include "game/net/NetworkManager.h"
#include "platform/core/Loop.h"
#include "platform/data/Utf8.h"
#include "platform/device/Device.h"
#include "platform/device/Kits.h"
#include "platform/display/Movie.h"
#include "platform/display/Stage.h"
#include "platform/files/Files.h"
#include "platform/text/Fonts.h"
#include "platform/text/Markup.h"

namespace {

// SECOND_PRESS is both how long the quit tip stays and how long the first press counts.
constexpr Time LONGEST_ABSENCE = 180s, SECOND_PRESS = 5s, HASTE = 700ms;

struct State {
  // `life` holds what listens for the whole run. `pressed` is ended at each back press, which
  // drops the timer and the listener of the press before.
  Scope life, pressed;
  Ptr<Movie> wave;
  int backCount = 0;
  // Zero in `left` means that there is no absence to judge. `closed` starts at -HASTE so that a
  // press at time 0 isn't taken for a hasty one: 0 + 700 ms is not below 700 ms.
  Time left{}, closed = -HASTE;  // when the game was left, when Escape last closed something
  bool initialized = false;
};

State& state() {
  // Made on the heap and not deleted, so handlers that run while the program ends still find it.
  static auto& state = *new State;
  return state;
}

// The packs that everything is drawn with. The opening screen still covers it.
class LoadingScreen final : public Screen {
 public:
  static void onAllInit();

 protected:
  void made() override {
    // Three lists joined into one, so the screen waits for the textures and the fonts together.
    auto files = ResourcePath::getTextureDictionary("global");
    for (const auto& more :
         {ResourcePath::getTextureDictionary("highTexture"), ResourcePath::getFontDictionary()}) {
      files.insert(files.end(), more.begin(), more.end());
    }
    setTextures(files, "global");
    setHasLoadingState(false);
  }
  bool canOpenWith(const TextureResource& pack) const override { return pack.isLoaded(); }
  // onAllInit switches to another screen itself, so it is handed to the clock instead of being run
  // in the middle of this opening.
  void onOpen() override { Loop::clock().after(scope(), 0ms, &LoadingScreen::onAllInit); }
};

// Writes the log and the player's own chat lines to two files. The texts are gathered before the
// loop, so the lines it logs itself are not in the file just written.
void saveLog() {
  if (!SystemManager::isNativeApplication) return;
  std::string lines, said;
  for (const auto& line : Log::getAllLogs()) lines += (lines.empty() ? "" : "\n") + line;
  for (const auto& [time, text] : ChatModelLocator::instance().chatSendList) {
    said += "[" + time + "]" + text + "\n";
  }
  for (const auto& [name, text] : {std::pair{"vokr_log.txt", lines}, {"vokr_chat.txt", said}}) {
    const std::string file = Files::in(Folder::Home, name);
    Files::write(file, text, Files::Access::PlayerOnly);
    Log::log(nullptr, "saveLog file:" + Files::urlOf(file));
  }
}

void noteMissing(const std::string& font, char32_t character) {
  if (!GameConfig::checkMissingChar || !SystemManager::isNativeApplication) return;
  const std::string file = "missing_char.txt", entry = font + "_" + utf8(character);
  // The whole file is read and written again with one entry more, parted by "|". If it can't be
  // read, the list starts afresh. Repeated entries are kept.
  const std::string before = FileUtil::readFile(file).value_or("");
  FileUtil::writeFile(file, before.empty() ? entry : before + "|" + entry);
  Log::log(nullptr,
           "missing char " + utf8(character) + " :" + Files::urlOf(FileUtil::getFile(file)));
}

// Some stores want it so, unless the player only pays or signs in elsewhere.
bool endsWhenLeft() {
  const std::string& channel = GameConfig::loginSdk;
  if (channel != "tstore" && channel != "kakaoTstore") return false;
  // A recharge window, a loading state or Kakao's own screen can be the very reason why the game
  // went to the back, and then it has to be there for the return.
  return !WindowManager::isOpen(WindowType::WINDOW_RECHARGE) && !ScreenManager::loadingState() &&
         !KakaoSdkManager::isKakaoUiOpend;
}

void onDeactivate() {
  SoundModelLocator::instance().activeSoundAndMusic(false);
  Log::fatal(nullptr, "onGameDeactivate");
  PlatformSDKManager::instance().pause();
  if (endsWhenLeft()) {
    Log::fatal(nullptr, "SystemManager.exit");
    SystemManager::exit();
  }
  // The world isn't kept through an absence: the player falls back to the screen GAMEWORLD_SCREEN,
  // and the flag asks for fresh data at the next visit.
  if (ScreenManager::currentScreen() == ScreenType::WORLD_SCREEN) {
    WindowManager::hideWindow(WindowType::WINDOW_RANDOM_EVENT);
    WorldModelLocator::instance().needRefreshWorld = true;
    ScreenManager::setCurrentScreen(ScreenType::GAMEWORLD_SCREEN);
  }
  // onActivate measures the absence from here.
  state().left = Loop::clock().now();
  SoundModelLocator::instance().pause();
  if (!SystemManager::isPC() && ScreenManager::currentScreen() == ScreenType::BATTLE_SCREEN) {
    NResponder::dispatch(ApplicationCMD::BATTLE_RETURN);
  }
  if (GameConfig::savelog) saveLog();
  NResponder::dispatch(ApplicationCMD::ON_GAME_DEACTIVATE);
}

void onActivate() {
  SoundModelLocator::instance().activeSoundAndMusic(true);
  Log::fatal(nullptr, "onGameActive");
  SoundModelLocator::instance().resume();
  PlatformSDKManager::instance().resume();
  PlatformSDKManager::instance().intent();
  const bool isPhone = !SystemManager::isPC();
  // Left at 100 s and back at 281 s makes 181 s, so the player has to log in again; back at 280 s
  // the session goes on. A start without an earlier leave has zero in `left` and passes by.
  if (isPhone && state().left > Time{} && Loop::clock().now() - state().left > LONGEST_ABSENCE) {
    // Cleared so that the same absence doesn't log the player out twice.
    state().left = {};
    MessageManager::instance().logout();  // the windows of that session go with it
    ScreenManager::setCurrentScreen(ScreenType::QUICK_LOGIN_SCREEN);
  }
  if (isPhone) BattleManager::closeAllBattleBeginWindow();
  NResponder::dispatch(ApplicationCMD::ON_GAME_ACTIVATE);
  if (SystemManager::isIOS()) WindowManager::hideWindow(WindowType::GROUP_RECHARGE);
}

// This channel ends the game once its kit has signed the player out.
void awaitSignOut() {
  // Bound to `pressed`, so a further back press stops the waiting.
  Kits::news().add(state().pressed, [](const Kits::News& news) {
    if (news.code == "OnLogout" || news.code == Kits::MISSING) SystemManager::exit();
  });
}

void onBack() {
  // Must come before the new timer. Otherwise the timer of the first press could set the count
  // back soon after the second.
  state().pressed.end();
  Loop::clock().after(state().pressed, SECOND_PRESS, [] { state().backCount = 0; });
  // The first press shows the tip. A second within 5 s goes on to quit, while after that time, or
  // after a touch, the count starts again at one.
  if (++state().backCount < 2) {
    return TipManager::tip(localText("system.quitGame"), SECOND_PRESS);
  }
  const bool isHeard = SDKManager::exitSdk();
  const bool isPatient = state().backCount == 2;  // the third press waits for nobody
  // If all three hold, the exit is left to awaitSignOut; otherwise the game ends at once.
  const bool isKitsTurn = isHeard && isPatient && GameConfig::loginSdk == "uc";
  isKitsTurn ? awaitSignOut() : SystemManager::exit();
  PlatformSDKManager::instance().destrory();
}

// Whoever hammers it to get rid of all that is open doesn't mean to leave.
void onKey(DeviceKeyPress& press) {
  if (press.key != DeviceKey::Escape) return;
  const Time now = Loop::clock().now();
  // The chain stops at the first that succeeds, so one press closes one thing: tip, question,
  // panel, then the top window.
  press.prevented = closeTip() || refuseQuestion() || closePanel() || closeTopWindow() ||
                    now - state().closed < HASTE;
  // Swallowed presses renew the time too. After a close at 10.0 s, presses at 10.5 s and 11.0 s
  // are both swallowed, and it takes a pause of 700 ms to get through.
  if (press.prevented) state().closed = now;
}

// An empty notice is a disconnect without a message, and the way back is forgotten. Otherwise the
// way is remembered and the notice, a key for LocaleManager, is told once the login is up.
void onDisconnect(const std::string& notice) {
  notice.empty() ? WayBack::forget() : WayBack::remember();
  WindowManager::hideAllWindow();
  ScreenManager::setCurrentScreen(ViewNavigator::NONE);  // the login opens afresh in any case
  ScreenManager::setCurrentScreen(ScreenType::QUICK_LOGIN_SCREEN);
  UIFaceManager::reset();
  if (notice.empty()) return;
  TipManager::tell(LocaleManager::getString(notice));
}

void onServerClosed() {
  // Both loading states go first, so that the player isn't left waiting behind the message.
  WindowManager::setLoadingState(false);
  ScreenManager::setLoadingState(false);
  TipManager::tell(localText("system.tipCloseServer"));
}

// What the network tells concerns the whole game.
void listen() {
  // These calls are made for their effect alone: the objects must exist before messages come in.
  SlaveModelLocator::instance();        // hears who is caught
  WorldModelLocator::instance();        // who leads the player to a city
  HangupMediator::of(WorldType::Home);  // and which heroes march by themselves
  Scope& life = state().life;
  Device::keys().add(life, &onKey);
  Device::unopened().add(life, [](const std::string& url) {
    // The tip's text is read as markup, so signs such as < in the address have to be escaped.
    TipManager::tell(localText("system.noBrowser") + "\n" + escapeMarkup(url));
  });
  NResponder::add(ApplicationCMD::ON_DISCONNECT, life, &onDisconnect);
  NResponder::add(ApplicationCMD::ON_SERVER_CLOSED, life, &onServerClosed);
  NResponder::add(ApplicationCMD::ON_SLOW_NETWORK, life,
                  [] { TipManager::tip(localText("system.tipping"), 2s, Anchor::TopCenter); });
}

// A touch takes the line away that asks for a second press.
void forgetPress(Touch& touch) {
  // The timer may still run, but it sets the same zero.
  if (touch.phase() == Phase::Began) state().backCount = 0;
}

// A ring of light where the player touched.
void ripple(Touch& touch) {
  const auto& wave = state().wave;
  if (touch.phase() != Phase::Ended || !wave) return;
  // Asked before the add, after which the answer would be yes in any case. A ring that still plays
  // is just moved; one that has ended starts from its first frame.
  const bool plays = wave->isOnStage();
  wave->setPosition(Stage::game().fromStage(touch.position()));
  Stage::game().add(wave);
  if (!plays) wave->setCurrentFrame(0);
}

}  // namespace

bool Game::isInitialized() { return state().initialized; }

void Game::start(const std::function<void()>& registViews) {
  // Set before the loading screen is made, since that one already asks ResourcePath for its files.
  ResourcePath::setSubstitutes(
      [](const std::string& path) { return VersionManager::instance().substitute(path); });
  Fonts::missing().add(state().life, &noteMissing);
  NumberFormatter::locale = GameConfig::language;
  ScreenManager::registScreen<LoadingScreen>(ScreenType::LOADING_SCREEN);
  // Runs before the first screen is chosen, so what it registers is known when onAllInit opens the
  // login. It may be empty.
  if (registViews) registViews();
  ScreenManager::setCurrentScreen(ScreenType::LOADING_SCREEN);
}

void LoadingScreen::onAllInit() {
  State& game = state();
  NetworkManager::initializeOnce();
  // Has to come before the wave, which takes its textures from StyleManager.
  StyleManager::initialize();
  TipManager::initialize();
  GLvUp::listen();
  game.wave = make<Movie>(StyleManager::textures("EffectWave"), 40.f);
  game.wave->setPivot({22, 22});
  // The ring lies right under the finger and would otherwise catch the next touch.
  game.wave->setTouchable(false);
  game.wave->setLoops(false);
  // Leaving the stage at its end is what tells ripple to start it anew.
  game.wave->on(MOVIE_ENDED, game.wave.get(), &Node::removeFromParent);
  Stage::root().on(TOUCHED, game.wave.get(), &ripple);
  Stage::root().on(TOUCHED, game.wave.get(), &forgetPress);
  // Hooked up this late, the handlers can count on the managers above.
  SystemManager::registDiviceState(
      {.onDeactivate = &onDeactivate, .onBack = &onBack, .onActive = &onActivate, .onSuspend = [] {
         NResponder::dispatch(ApplicationCMD::ON_GAME_SUSPEND);
         Log::fatal(nullptr, "onIosSuspend");
       }});
  listen();
  WindowManager::registWindow<EmbedWebPage>(WindowType::WINDOW_WEB_PAGE);
  WindowManager::initialize();
  // Set before the login opens, so isInitialized is already true for it.
  game.initialized = true;
  ScreenManager::setCurrentScreen(ScreenType::QUICK_LOGIN_SCREEN);
}
