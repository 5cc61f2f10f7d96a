/*
 * Builds the table that says what each channel does at start, login, payment and so on, every step
 * being a function that is called later. makeAll writes the rows, with store, publisher and kakao
 * making those that are alike, and Channel::all fills the gaps with PlatformSDKManager at first
 * use. Channel::of then finds a row by its key, and the platform IDs are read from that row.
 */
#include "game/common/sdk/Channel.h"

#include "framework/logger/Log.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/FacebookManager.h"
#include "game/common/managers/PlatformSDKManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/sdk/Advertising.h"
#include "game/common/sdk/AirKrSdkManager.h"
#include "game/common/sdk/AndroidIABManager.h"
#include "game/common/sdk/IosKits.h"
#include "game/common/sdk/KakaoSdkManager.h"
#include "game/common/sdk/Vendors.h"
#include "game/constant/SDKType.h"
#include "platform/data/Numbers.h"

namespace {

using namespace Told;
using namespace SDKType;
using namespace Vendors;

// Makes a step of an adapter's method. The adapter is looked up when the step runs, not when the
// table is built: building the table makes no adapters, and after Adapter::endRun the same step
// reaches a new adapter instead of a destroyed one.
template <typename Manager>
Act by(bool (Manager::*operation)(const Occasion&)) {
  return [=](const Occasion& now) { return (Adapter::of<Manager>().*operation)(now); };
}

// The kit gets these without names, so their order is part of the call. The row of
// PLATFORM_KOREA_NSTORE puts roleName before level and therefore can't share PAYER.
const KitValues PAYER{user, roleID, serverID, level, roleName, orderID},
    SUPPLIER{vendor("jinshanSupplier"), vendor("jinshanKey")};

// These tell whom to charge, so there is nothing to pay before the kit has named him.
Act paysSignedIn(Act pay) {
  // The session is looked at when the player pays, not when the table is built. While it is empty,
  // the kit isn't called and the payment answers false.
  return [pay = std::move(pay)](const Occasion& order) {
    if (!SDKManager::session.empty()) return pay(order);
    Log::error(nullptr, "韩国 sdk初始化化失败");
    return false;
  };
}

// Guards a login in the same way: isInitialized is asked at each attempt, so a login refused too
// early can succeed later without a change to the table.
Act afterInit(Act login) {
  return [login = std::move(login)](const Occasion& now) {
    if (SDKManager::isInitialized()) return login(now);
    Log::error(nullptr, "尚未成功初始化，不能登录。");
    return false;
  };
}

Json wholeAmount(const Occasion& order) { return integerOf(order.amount); }
Json realAmount(const Occasion& order) { return realOf(order.amount); }
// An amount of 60 goes out as 6.
Json tenth(const Occasion& order) { return integerOf(order.amount) / 10; }
// Server 3 becomes "ppsmobile_s3".
Json ppsServer(const Occasion&) { return "ppsmobile_s" + SDKManager::getServerID(); }
// serverCode comes as text, but this kit is given the zone as a number.
Json zone(const Occasion& now) { return integerOf(serverCode(now).get<std::string>()); }
Json appName(const Occasion&) { return ApplicationManager::appName; }

// An edition whose players sign in with Facebook and pay in the phone's own store.
Channel store(const char* key, int platformID, Channel row = {}) {
  // These three and the login are set whatever the caller's row holds, so a different login can't
  // be passed in. What the row says of init, pay and logout is kept.
  row.key = key;
  row.platformID = platformID;
  row.showsLoading = true;
  // Fills a gap and leaves a step that is there. PLATFORM_JAPAN_ADWAYS_IOS passes nothing, which
  // is a step too, and so keeps billing from being started.
  if (!row.init) row.init = by(&AndroidIABManager::startBillingService);
  row.login = by(&FacebookManager::loginFacebook);
  if (!row.pay) row.pay = by(&AndroidIABManager::purchaseItem);
  if (!row.logout) row.logout = by(&FacebookManager::logoutFacebook);
  return row;
}

// One of the Korean publisher's, by the names of its functions.
Channel publisher(const char* key, const char* kit, const std::string& prefix, Act startUp) {
  // The prefix is put before each name: "cnosny_function_" and "pay" call "cnosny_function_pay",
  // while an empty prefix calls plain "pay".
  const auto does = [=](const char* function, KitValues values = {}, Pass pass = Pass::Each) {
    return calls(kit, prefix + function, std::move(values), pass);
  };
  // createRole, logout and exit stay open here and are filled in by Channel::all. Payment alone
  // needs the session; init and login have to work before there is one.
  return {.key = key,
          .platformID = 13,
          .showsLoading = true,
          .startUp = std::move(startUp),
          .init = does("init"),
          .login = does("login"),
          .pay = paysSignedIn(does("pay", PAYER, Pass::List))};
}

Channel kakao(const char* key) {
  // The four Kakao rows differ in their key alone. KakaoSdkManager chooses the store's functions
  // itself, by GameConfig::loginSdk, so a new Kakao store needs an entry in its table as well as a
  // row here.
  return {.key = key,
          .platformID = 13,
          .showsLoading = true,
          .startUp = by(&KakaoSdkManager::ads),
          .init = by(&KakaoSdkManager::init),
          .login = by(&KakaoSdkManager::login),
          .pay = paysSignedIn(by(&KakaoSdkManager::pay)),
          .enterGame = by(&KakaoSdkManager::adsWall),
          .logout = by(&KakaoSdkManager::onPause)};
}

// A card, where the player has chosen to pay by one; else the store.
bool payByCardOrStore(const Occasion& order) {
  // Both ways get the same order, so the choice rests on isCard alone.
  return order.isCard ? PlatformSDKManager::instance().pay(order)
                      : AndroidIABManager::getInstance().purchaseItem(order);
}

std::vector<Channel> makeAll() {
  // Named because they are combined in different orders: PLATFORM_PUBLICVN lists generic before
  // billing, PLATFORM_AMAZON billing before generic.
  const Act generic = by(&PlatformSDKManager::init),
            billing = by(&AndroidIABManager::startBillingService);
  // PLATFORM_PUBLIC has to stay first, as Channel::of falls back on the first row. A row with just
  // a key takes the defaults of Channel, such as platformID 20, and the steps of
  // PlatformSDKManager. Leaving a step out differs from giving it as nothing: PLATFORM_LETV logs
  // out through PlatformSDKManager, PLATFORM_ANZHI does nothing at logout. Within a row the fields
  // must follow the order in which Channel declares them, or it won't compile.
  return {
      {.key = PLATFORM_PUBLIC},
      {.key = PLATFORM_XIAOMI},
      {.key = PLATFORM_360},
      {.key = PLATFORM_UC},
      {.key = PLATFORM_ANZHI,
       .platformID = 4,
       .hasAccounts = false,
       .init = calls(ANZHI, "init", {vendor("anzhiKey"), vendor("anzhiSecret")}),
       .login = nothing,
       .pay =
           calls(ANZHI, "pay",
                 {orderID, amount, "1", name, serverID, vendor("anzhiKey"), vendor("anzhiSecret")}),
       .logout = nothing,
       .exit = nothing},
      {.key = PLATFORM_DANGLE},
      {.key = PLATFORM_LETV},
      {.key = PLATFORM_PPS,
       .platformID = 6,
       .init = steps({calls(PPS, "init", {vendor("ppsGame")}), calls(PPS, "startGame")}),
       .login = steps({calls(PPS, "init", {vendor("ppsGame")}), calls(PPS, "login")}),
       .pay = calls(PPS, "pay", {wholeAmount, userID, serverID, orderID}),
       .createRole = calls(PPS, "createRole", {ppsServer}),
       .initGame = calls(PPS, "enterGame", {ppsServer}),
       .logout = nothing,
       .exit = nothing},
      {.key = PLATFORM_WDJ,
       .platformID = 7,
       .init = calls(WDJ, "init", {vendor("wdjApp"), vendor("wdjSecret")}, Pass::List),
       .login = calls(WDJ, "login"),
       .pay = calls(WDJ, "pay", {appName, name, cents, orderID}, Pass::List),
       .logout = calls(WDJ, "logout"),
       .exit = nothing},
      {.key = PLATFORM_JINSHAN,
       .platformID = 14,
       .showsLoading = true,
       .init = calls(JINSHAN, "init", SUPPLIER, Pass::List),
       .login = calls(JINSHAN, "login"),
       .pay = calls(JINSHAN, "pay", {orderID, cents, vendor("jinshanGame"), "1", "Dunmere"},
                    Pass::List)},
      {.key = PLATFORM_QIDIAN,
       .platformID = 17,
       .showsLoading = true,
       .init = calls(QIDIAN, "qidian_function_init", {vendor("qidianApp")}),
       .login = calls(QIDIAN, "qidian_function_login"),
       .pay = calls(QIDIAN, "qidian_function_pay", {serverID, orderID, 1, tenth}),
       .exit = calls(QIDIAN, "qidian_function_exit")},
      publisher(PLATFORM_KOREA_OSNY, OSNY, "", calls(OSNY, "ads")),
      {.key = PLATFORM_KOREA_OSNY_IOS,
       .platformID = 13,
       .init = by(&OsnyIOSSdkManager::init),
       .login = by(&OsnyIOSSdkManager::login),
       .pay = paysSignedIn(by(&OsnyIOSSdkManager::buy))},
      publisher(PLATFORM_KOREA_OLLEH, OLLEH, "", calls(OLLEH, "ads")),
      publisher(PLATFORM_KOREA_TSTORE, TSTORE, "", calls(TSTORE, "ads")),
      {.key = PLATFORM_KOREA_NSTORE,
       .platformID = 13,
       .showsLoading = true,
       .startUp = calls(NSTORE, "init"),
       .login = calls(NSTORE, "login"),
       .pay = calls(NSTORE, "pay", {user, roleID, serverID, roleName, level, orderID})},
      kakao(PLATFORM_KOREA_KAKAO),
      kakao(PLATFORM_KOREA_KAKAO_NAVER),
      kakao(PLATFORM_KOREA_KAKAO_TSTORE),
      kakao(PLATFORM_KOREA_KAKAO_SHOP),
      store(PLATFORM_JAPAN_ADWAYS, 18, {.hasAccounts = false, .startUp = Advertising::adways}),
      store(PLATFORM_JAPAN_FOX, 18, {.hasAccounts = false, .startUp = Advertising::japan}),
      store(PLATFORM_JAPAN_FOX2, 18, {.hasAccounts = false, .startUp = Advertising::japan}),
      store(PLATFORM_JAPAN_ADWAYS_IOS, 20,
            {.hasAccounts = false, .init = nothing, .pay = by(&PlatformSDKManager::pay)}),
      {.key = PLATFORM_PPS_IOS,
       .startUp = calls(PPS_IOS, "reportStart", {serverID}, Pass::Joined),
       .init = calls(PPS_IOS, "init", {vendor("ppsIosGame"), "wyln_app"}, Pass::Joined),
       .login = afterInit(calls(PPS_IOS, "login")),
       .pay =
           calls(PPS_IOS, "purchase", {orderID, amount, roleID, serverID, orderID}, Pass::Joined),
       .createRole = calls(PPS_IOS, "reportActivate", {serverID}, Pass::Joined),
       .initGame = calls(PPS_IOS, "reportToGame", {serverID}, Pass::Joined),
       .exit = calls(PPS_IOS, "exiting")},
      {.key = PLATFORM_BAIDU, .platformID = 9},
      {.key = PLATFORM_MUMAYI},
      {.key = PLATFORM_TENCENT},
      {.key = PLATFORM_TENCENTKY},
      {.key = PLATFORM_TENCENTLUMET},
      {.key = PLATFORM_GOOGLE_TW,
       .platformID = 10,
       .init = billing,
       .pay = by(&AndroidIABManager::purchaseItem),
       .exit = by(&AndroidIABManager::exitSDK)},
      store(PLATFORM_FACEBOOK, 11,
            {.init = steps({billing, Advertising::tapjoy}),
             .logout = steps({by(&FacebookManager::logoutFacebook), Advertising::endChartboost})}),
      store(PLATFORM_PUBLICVN, 21, {.init = steps({generic, billing}), .pay = payByCardOrStore}),
      store(PLATFORM_PUBLICTH, 23, {.pay = payByCardOrStore}),
      {.key = PLATFORM_VETRANO,
       .platformID = 14,
       .init = calls(VETRANO, "vetrano_init"),
       .login = calls(VETRANO, "vetrano_login"),
       .pay = calls(VETRANO, "vetrano_purchase")},
      {.key = PLATFORM_KR_AIR,
       .platformID = 13,
       .login = by(&AirKrSdkManager::login),
       .pay = by(&AirKrSdkManager::pay)},
      publisher(PLATFORM_CN_OSNY, CNOSNY, "cnosny_function_", Advertising::cnosny),
      publisher(PLATFORM_KR_UPLUS, UPLUS, "uplus_function_", calls(UPLUS, "uplus_function_ad")),
      store(PLATFORM_AMAZON, 20,
            {.hasAccounts = false,
             .init = steps({billing, generic}),
             .pay = by(&PlatformSDKManager::pay)}),
      {.key = PLATFORM_CN_PP_IOS,
       .platformID = 19,
       .init = by(&ppIosSdkManager::initSDK),
       .login = calls(PP, "login"),
       .pay = calls(PP, "exchange", {realAmount, orderID, name, roleID, zone})},
      {.key = PLATFORM_IOS_HAIMA_NEW},
      {.key = PLATFORM_IOS_MSDK_NEW},
      {.key = PLATFORM_IOS_ITOOLS_NEW},
      {.key = PLATFORM_IOS_XY_NEW},
      {.key = PLATFORM_IOS_KY_NEW},
      {.key = PLATFORM_IOS_TONGBUTUI_NEW},
      {.key = PLATFORM_IOS_PP_NEW},
      {.key = PLATFORM_IOS_I4_NEW}};
}

}  // namespace

const std::vector<Channel>& Channel::all() {
  // Built once, at the first call, and not freed, so references to rows hold until the program
  // ends.
  static const auto& all = *[] {
    auto* made = new std::vector<Channel>(makeAll());
    for (Channel& channel : *made) {
      // After this loop no step is null, and callers can run one without a check. startUp,
      // initGame and enterGame aren't listed, because Channel already sets them to nothing.
      if (!channel.init) channel.init = by(&PlatformSDKManager::init);
      if (!channel.login) channel.login = by(&PlatformSDKManager::login);
      if (!channel.pay) channel.pay = by(&PlatformSDKManager::pay);
      if (!channel.createRole) channel.createRole = by(&PlatformSDKManager::createRole);
      if (!channel.logout) channel.logout = by(&PlatformSDKManager::logout);
      // A missing exit becomes the logout of PlatformSDKManager, not the row's own: the Kakao rows
      // log out with onPause but exit through PlatformSDKManager.
      if (!channel.exit) channel.exit = by(&PlatformSDKManager::logout);
    }
    return made;
  }();
  return all;
}

const Channel& Channel::of(const std::string& key) {
  // The first match wins, so a second row with the same key would not be found.
  const auto found = std::ranges::find(all(), key, &Channel::key);
  // An unknown or empty key gets the first row instead of an error.
  return found == all().end() ? all().front() : *found;
}

// Several channels share an ID, 13 for instance, so this can't be turned round to find a channel.
// An unknown key gives 20, the ID of the first row.
int SDKType::getPlatformID(const std::string& key) { return Channel::of(key).platformID; }
// Follows loginSdk as it is at the moment of the call.
int SDKType::PlatformID() { return getPlatformID(GameConfig::loginSdk); }
