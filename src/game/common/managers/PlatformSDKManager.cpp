/*
 * Turns each game operation, such as login or pay, into a call of the channel's own kit, driven by
 * two tables. One gives the kit's id and system for the channel, the other the function's name and
 * arguments for each operation. run() joins them: it finds the kit, takes the first row that fits
 * the channel and the road, and passes it to callKit. News from the kit arrives at the listener
 * set in initialize(), which signs the player in or out. The channel is read from
 * GameConfig::loginSdk at each call, so no choice of kit is stored here.
 */
#include "game/common/managers/PlatformSDKManager.h"

#include "framework/logger/Log.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/net/protocol/Charge.h"
#include "platform/data/Text.h"

namespace {

constexpr int PLATFORM_ID = 20;

enum class System { Android, IOS };

struct Kit {
  const char *channel, *id;
  // Rows that leave it out count as Android. It decides how run() passes the arguments, and
  // whether callFunction() calls at all.
  System system = System::Android;
};

// A new channel needs a row here and its name in the rows of operations(). With the first alone it
// is heard, but each run() answers false.
constexpr Kit KITS[] = {{"mumayi", "com.pelloq.mumayi"},
                        {"dangle", "com.pelloq.dangle"},
                        {"letv", "com.pelloq.letv"},
                        {"xiaomi", "com.pelloq.xiaomi"},
                        {"360", "com.pelloq.sdk360"},
                        {"uc", "com.pelloq.sdkuc"},
                        {"tencent", "com.pelloq.sdktencent"},
                        {"tencentky", "com.pelloq.sdktencentky"},
                        {"tencentlumet", "com.pelloq.sdktencentlumet"},
                        {"publicvn", "com.pelloq.sdklorwick"},
                        {"amazon", "com.pelloq.sdklorwickamazon"},
                        {"publicth", "com.pelloq.mol"},
                        {"ioshaima", "com.pelloq.ios.haima", System::IOS},
                        {"iosmsdk", "cn.zarvel.ios.pelloqSdkMSDK.ane", System::IOS},
                        {"iositools", "com.pelloq.ios.itools", System::IOS},
                        {"iosxy", "com.pelloq.ios.xy", System::IOS},
                        {"iosky", "com.pelloq.ios.ky", System::IOS},
                        {"iostongbutui", "com.pelloq.ios.tongbutui", System::IOS},
                        {"iospp", "com.pelloq.ios.pp", System::IOS},
                        {"iosi4", "com.pelloq.ios.i4", System::IOS}};

// Compares the text of the whole channel name. Null means that the channel has no row, so callers
// test the result before they use the id.
const Kit* kit() {
  const auto* found = std::ranges::find(KITS, GameConfig::loginSdk, &Kit::channel);
  return found == std::end(KITS) ? nullptr : found;
}

using namespace Told;

// A server code of "s12" gives "111111111:s12". Only iosi4 gets it, as the fourth argument of
// init, where the other iOS kits get an empty text.
Json reviewCode(const Occasion& now) { return "111111111:" + serverCode(now).get<std::string>(); }

// The values are moved into the function that is returned and worked out only when the kit is
// called. Two that give "a" and "b" make "0,a,b".
KitValue list(KitValues values) {  // with commas, for kits that take only one more text
  return [values = std::move(values)](const Occasion& now) {
    std::string text = "0";
    for (const KitValue& value : values) text += "," + value.at(now).get<std::string>();
    return text;
  };
}

// The kit gets no labels, so the order counts: 500 gold, VIP level 3, level 42, country 1 and the
// name Ann make "500*3*42*1*Ann".
Json xiaomiPlayer(const Occasion& now) {
  const auto& player = PlayerModelLocator::instance();
  return textOf(player.gold()) + "*" + textOf(player.vipLevel) + "*" + textOf(player.level) + "*" +
         textOf(player.country) + "*" + plainName(now).get<std::string>();
}
// Here the name comes first: "Ann*42".
Json ucPlayer(const Occasion& now) {
  return plainName(now).get<std::string>() + "*" + textOf(PlayerModelLocator::instance().level);
}

struct Function {
  std::string channels, name;  // channels with a blank between them
  KitValues values = {};
  // Has to equal the road of the occasion. It tells apart two rows that serve the same channels,
  // as with the two logins of the tencent ones.
  std::string road = {};  // only for a login by it
};
using Operations = std::map<std::string, std::vector<Function>>;

// The keys have to match the names that run() is called with, since at() throws on an unknown one.
// Within a key the first fitting row wins, so rows for the same channel need different roads.
const Operations& operations() {
  // The blanks between the joined parts matter: without them "uc" and "tencent" would become one
  // name that fits no channel. MAKERS leaves out letv and publicth, so rows that serve them name
  // them.
  static const std::string TENCENT = "tencent tencentky tencentlumet", LORWICK = "publicvn amazon",
                           MAKERS = "mumayi dangle xiaomi 360 uc " + TENCENT + " " + LORWICK;
  // Built at the first call and never freed, so it can still be used while other statics are
  // destroyed at exit.
  static const auto& operations = *new Operations{
      {"init",
       {{MAKERS + " letv", "init", {gameID, appVersion, fValue}},
        {"iosky iosxy iositools iosmsdk ioshaima iostongbutui iospp",
         "init",
         {gameID, appVersion, fValue, ""}},
        {"iosi4", "init", {gameID, appVersion, fValue, reviewCode}}}},
      {"login",
       {{"mumayi dangle letv xiaomi 360 uc " + LORWICK, "login", {serverCode}},
        {TENCENT, "loginByWeixin", {serverCode}, "loginByWeiXinAnd"},
        {TENCENT, "loginByqq", {serverCode}, "loginByQQAnd"},
        {"iosky iosxy ioshaima iospp iosi4", "login", {serverCode, "0", ""}},
        {"iostongbutui",
         "login",
         {serverCode, "0", list({gameID, appVersion, fValue, vendor("tongbutuiApp")})}},
        {"iositools", "login", {serverCode, "0", list({vendor("itoolsApp"), vendor("itoolsKey")})}},
        {"iosmsdk", "loginByWeiXin", {serverCode, "0", ""}, "loginByWeiXin"},
        {"iosmsdk", "loginByQQ", {serverCode, "0", ""}, "loginByQQ"}}},
      {"pay",
       {{"xiaomi", "pay", {userID, roleID, serverCode, orderID, xiaomiPlayer}},
        {"uc", "pay", {userID, roleID, serverCode, orderID, ucPlayer}},
        {"mumayi dangle letv 360 publicth " + TENCENT + " " + LORWICK,
         "pay",
         {userID, roleID, serverCode, orderID, roleName}},
        {"iosky iosxy ioshaima iositools iostongbutui iospp iosi4",
         "pay",
         {userID, roleID, serverCode, orderID, ""}}}},
      {"createRole",
       {{MAKERS, "createRole", {userID, roleID, roleName, serverCode}},
        {"ioshaima", "createRole", {userID, roleID, plainName, serverCode, ""}}}},
      {"logout",
       {{MAKERS + " letv", "logout", {userID, serverCode}},
        {"ioshaima", "logout", {userID, serverCode, ""}}}},
      {"userCenter", {{"iosky", "showPlatform"}}},
      {"ads", {{MAKERS, "ads"}, {"ioshaima", "ads", {""}}}},
      {"openURL",
       {{MAKERS, "getUrl", {userID, urlType, url, serverCode}},
        {"ioshaima", "getUrl", {userID, urlType, url, serverCode, ""}}}},
      {"pause", {{TENCENT + " dangle", "pause"}}},
      {"resume", {{TENCENT + " dangle", "resume"}}},
      {"destrory", {{TENCENT, "destrory"}}},
      {"intent", {{TENCENT, "intent"}}}};
  return operations;
}

// The token is what stands before the first colon: "abc:7" gives "abc". A new intent with the
// token already in use is ignored during play, while one with another token signs in again.
void signIn(const std::string& code, const std::string& level) {
  const std::string token = split(level, ':')[0];
  // Asked again whenever the player comes back to the game.
  if (code == "OnNewIntent" && SDKManager::isPlaying() && token == LoginManager::cookie_token)
    return;
  // Stands before the check of the token, so that a login that failed counts as answered too.
  SDKManager::answered();
  if (token.empty()) return TipManager::bubble(localText("system.returnError"));
  // doLogin() is not handed the token, so it has to be stored first. The next OnNewIntent is
  // compared with it as well.
  LoginManager::cookie_token = token;
  LoginManager::doLogin(LoginManager::Road::Cookie);
}

// Splits first and compares whole names, so that "tencent" does not also match a row that lists
// only "tencentky".
bool isOneOf(const std::string& channels) {
  return std::ranges::count(split(channels, ' '), GameConfig::loginSdk) > 0;
}

}  // namespace

void PlatformSDKManager::initialize() {
  Log::log(this, "PlatformSDKBase 开始");
  const Kit* own = kit();
  // Logged before the check, so a channel without a kit shows up too, with nothing after "ID:".
  Log::fatal(nullptr, "init platformSdk:" + GameConfig::loginSdk + " ID:" + (own ? own->id : ""));
  if (!own) return;
  // Listens under the id of this one kit. Codes other than these three are ignored.
  hear(own->id, [](const std::string& code, const std::string& level) {
    if (code == "OnLogin" || code == "OnNewIntent") return signIn(code, level);
    if (code == "OnLogout") SDKManager::signedOut();
  });
}

// Tells only that the channel has a row in KITS. publicth has one, yet pay is its only operation.
bool PlatformSDKManager::isPlatformSDK() { return kit() != nullptr; }

// Does not ask for a kit, so the request goes out with the same PLATFORM_ID whatever the channel.
void PlatformSDKManager::requestOrderID() {
  const std::string& id = LoginModelLocator::instance().userID;
  Log::log(nullptr, "requestOrderID", PLATFORM_ID, id);
  ChargeCGMessage::CG_REQUEST_ORDER_ID(PLATFORM_ID, id, "0", "0", 0);
}

bool PlatformSDKManager::run(const char* operation, const Occasion& occasion) {
  const Kit* own = kit();
  if (!own) return Log::log(this, "sdk new 失败了"), false;
  for (const Function& function : operations().at(operation)) {
    // Both have to fit. For tencent the road "loginByQQAnd" passes over the loginByWeixin row and
    // ends at loginByqq; an empty road would find no login for it.
    if (function.road != occasion.road || !isOneOf(function.channels)) continue;
    return callKit(own->id, function.name, function.values,
                   own->system == System::IOS ? Pass::Joined : Pass::Each, occasion);
  }
  // The kit exists, but has no function for this operation or road.
  return false;
}

// Goes past the table, for functions that only some kits know. On iOS, or without a kit, it
// answers false and calls nothing.
bool PlatformSDKManager::callFunction(const std::string& function, const KitValues& values) {
  const Kit* own = kit();
  return own && own->system == System::Android && callKit(own->id, function, values);
}
