/*
 * Puts one front for sign-in and payment before the channel that GameConfig::loginSdk picks.
 * startUp and initSDK do their work once; initSDK also listens on the bus for orders, new roles
 * and game entry, and passes them to the channel. A sign-in runs from loginSdk either to
 * quickRegister, which hands the player to LoginManager, or to answered, which takes the loading
 * sign away. Between the two, the shared Run holds the wait, and heard marks it as over.
 */
#include "game/common/managers/SDKManager.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/PlatformSDKManager.h"
#include "game/common/managers/QQManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/sdk/Adapter.h"
#include "game/common/sdk/Advertising.h"
#include "game/common/sdk/Channel.h"
#include "game/common/sdk/SignIns.h"
#include "game/common/sdk/XgSdkManager.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Charge.h"
#include "platform/core/Loop.h"
#include "platform/data/Text.h"

namespace {

constexpr Time PATIENCE = 60s;  // with a kit that the player has been sent to

struct Run : Adapter {
  void initialize() override {
    // A missing kit ends a running wait at once instead of after the full PATIENCE. With no wait
    // under way the news changes nothing.
    Kits::news().add(scope(), [this](const Kits::News& news) {
      if (news.code == Kits::MISSING && waiting && !waiting->over) SDKManager::answered();
    });
  }

  bool hasStarted = false, isInitialized = false;
  // Stays set after it is over, so a running wait means both that it isn't null and that it isn't
  // over.
  Ptr<Activity> waiting;
};

Run& run() { return Adapter::of<Run>(); }
const Channel& channel() { return Channel::of(GameConfig::loginSdk); }

// Recorded even where no log is kept: it tells which road an edition has taken.
void note(const std::string& step) {
  Log::fatal(nullptr, "SDKManager " + step + GameConfig::loginSdk);
}

// The token is amount, name and product with bars between. "100|gems" gives an empty product, so
// it is paid by card if either account flag was set.
void payOrder(const std::string& orderID, const std::string& token) {
  Log::log(nullptr, "payOrder", orderID, token);
  note("payOrder:");
  auto parts = split(token, '|');
  // Missing parts become empty strings, which keeps the three reads below in range; parts beyond
  // the third are dropped.
  parts.resize(3);
  auto& account = LoginModelLocator::instance();
  const bool wantsCard = account.isLorwickPay || account.isMolPay;
  // The choice counts for one order: it is read first and then cleared, so the next order doesn't
  // inherit it.
  account.isLorwickPay = account.isMolPay = false;
  channel().pay({.orderID = orderID,
                 .amount = parts[0],
                 .name = parts[1],
                 .product = parts[2],
                 .isCard = wantsCard && parts[2].empty()});
}

}  // namespace

void SDKManager::startUp() {
  note("startUp:");
  if (std::exchange(run().hasStarted, true)) return;
  QQManager::init();
  channel().startUp({});
  Advertising::startByLanguage();
}

bool SDKManager::initSDK() {
  note("initSDK:");
  // A second pass would add the listeners again and send an order to the channel twice.
  if (std::exchange(run().isInitialized, true)) return LoginManager::haveUserPlatform;
  Adapter::of<SignIns>();
  channel().init({});
  NResponder::add(ApplicationCMD::GC_ORDER_ID, run().scope(), &payOrder);
  NResponder::add(ApplicationCMD::ON_CREATE_ROLE, run().scope(), [] { channel().createRole({}); });
  NResponder::add(ApplicationCMD::ON_GAME_ENTER, run().scope(), [] {
    XgSdkManager::start();
    channel().enterGame({});
  });
  return channel().hasAccounts;
}

bool SDKManager::isInitialized() { return run().isInitialized; }
void SDKManager::initGame() {
  channel().initGame({});
  XgSdkManager::init();
}
void SDKManager::logoutSdk() { channel().logout({}); }
bool SDKManager::exitSdk() { return channel().exit({}); }
void SDKManager::userCenter() { PlatformSDKManager::instance().userCenter(); }

std::string SDKManager::getServerID() {
  const auto& server = ServiceModelLocator::getInstance().serverData;
  return server ? server->text("id", "1") : "1";
}

void SDKManager::loginSdk(const std::string& extdata) {
  note("loginPlatformAccount:");
  // An older wait must not run out during this attempt and hide its loading sign.
  heard();
  if (channel().showsLoading) ScreenManager::setLoadingState(true);
  if (!channel().login({.road = extdata})) return answered();
  // The loading sign may be gone by the time login returns, and then there is nothing to time out.
  if (!ScreenManager::loadingState()) return;
  run().waiting = Loop::stageClock().after(run().scope(), PATIENCE, &SDKManager::answered);
}

void SDKManager::heard() {
  if (run().waiting) run().waiting->over = true;
}

void SDKManager::answered() {
  heard();
  LoginManager::hideLoading();
}

void SDKManager::quickRegister(const std::string& uid, const std::string& token,
                               const std::string& timestamp) {
  if (uid.empty()) return answered();  // all who have no name would share an account
  heard();
  Log::log(nullptr, "quickRegister", uid);
  platformUid = uid;
  platformToken = token;
  // Without a timestamp the middle stays empty: uid 7 and token t give "7,,t".
  session = uid + "," + timestamp + "," + token;
  auto& account = LoginModelLocator::instance();
  account.isThirdLogin = true;
  const std::string owner = GameConfig::language == "ko_KR" ? "osnyios" : GameConfig::loginSdk;
  // The prefix keeps equal ids of different channels apart: uid 7 under facebook becomes
  // facebook_7. The static platformUid stays bare.
  account.platformUid = owner + "_" + uid;
  LoginManager::quickUserRegister(account.platformUid);
}

bool SDKManager::isPlaying() {
  auto& messages = MessageManager::instance();
  return messages.connected() && messages.socket().isShaken;
}

// Late news of a sign-out doesn't end the sign-in that followed it.
void SDKManager::signedOut() {
  if (!isPlaying()) return;
  NResponder::dispatch(ApplicationCMD::SETTING_WINDOW_LOGOUT_GAME);
  MessageManager::instance().logout();
}
