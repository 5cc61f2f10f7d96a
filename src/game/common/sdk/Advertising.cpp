/*
 * Starts the kits that count or show advertisements, with keys from the vendors' settings. The
 * functions that take an Occasion can serve as steps of a channel and answer whether their call
 * went through, while startByLanguage picks kits by the edition's language. Both that function and
 * japan go through AppsFlyerSdkManager::init, each with a key of its own.
 */
#include "game/common/sdk/Advertising.h"

#include "framework/logger/Log.h"
#include "framework/managers/SystemManager.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/FacebookManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/sdk/Vendors.h"
#include "platform/data/Numbers.h"

namespace {

using namespace Vendors;
using Told::vendor;

}  // namespace

bool Advertising::adways(const Occasion&) {
  return callKit(ADWAYS, "adways_function_init",
                 {integerOf(Vendors::setting("adwaysApp")), vendor("adwaysKey")});
}

bool Advertising::cnosny(const Occasion&) {
  // Without an "adsID" the kit isn't called and the answer is false.
  const auto id = ServiceManager::getValueFromAppOrGlobal("adsID");
  return id && callKit(CNOSNY, "cnosny_function_ad", {integerOf(*id)});
}

bool Advertising::japan(const Occasion&) {
  // The outcome is left aside: attribution that fails to start doesn't keep adways from starting.
  AppsFlyerSdkManager::init(Vendors::setting("attributionKeyJapan"));
  return adways();
}

bool Advertising::tapjoy(const Occasion&) {
  return ServiceManager::checkAppFuncOpen("isOpenTapJoy") &&
         callKit(OFFER_WALL, "connect", {vendor("tapjoyApp"), vendor("tapjoyKey")});
}

bool Advertising::endChartboost(const Occasion&) {
  return GameConfig::language == "en_US" && SystemManager::isAndroid() &&
         callKit(CHARTBOOST, "chartboost_function_free");
}

void Advertising::startByLanguage() {
  constexpr const char* SOCIAL[] = {"zh_TW", "en_US", "vi_VN", "th_TH"};
  const std::string& language = GameConfig::language;
  // Chinese counts just with loginSdk "public", the languages in SOCIAL with whatever channel.
  const bool isOwn = language == "zh_CN" && GameConfig::loginSdk == "public";
  if (isOwn || std::ranges::count(SOCIAL, language) > 0) FacebookManager::getInstance().ads();
  if (language == "en_US") {
    if (SystemManager::isAndroid()) {
      callKit(CHARTBOOST, "chartboost_function_init",
              {vendor("chartboostApp"), vendor("chartboostSignature")});
    }
    // Outside the check for Android, so the English edition calls these two on other systems as
    // well.
    callKit(LINE, "startGame", {0});
    callKit(INMOBI, "startGame", {vendor("inmobiKey")});
  }
  if (language == "zh_TW") {
    callKit(LINE, "startGame", {0});
    AppsFlyerSdkManager::init(Vendors::setting("attributionKeyTaiwan"),
                              Vendors::setting("attributionApp"));
  }
}

bool AppsFlyerSdkManager::init(const std::string& key, const std::string& app) {
  if (SystemManager::isPC()) return false;
  // With key "k" and app "1", iOS sends both, and other systems send "k" alone and do without the
  // app.
  const bool needsApp = SystemManager::isIOS();
  if (key.empty() || (needsApp && app.empty())) {
    Log::error(nullptr, needsApp ? "appsflyer appKey或者appId 不正确" : "appsflyer appKey 不正确");
    return false;
  }
  callKit(ATTRIBUTION, "setKey", needsApp ? KitValues{key, app} : KitValues{key});
  // The key has to be set before tracking is sent, and this call alone decides the outcome.
  if (!callKit(ATTRIBUTION, "sendTracking")) return false;
  const std::string id = Kits::ask(ATTRIBUTION, "getId");
  // An empty id leaves the one already stored in place.
  if (!id.empty()) PlayerModelLocator::instance().appsflayerid = id;
  return true;
}

void CpiTwSdkManager::init() { callKit(CPI, "ads", {Told::userID, "0", "0"}, Pass::List); }
