/*
 * Plays the Kakao editions, which share one kit and differ by the entry that edition picks.
 * Opening a screen sets isKakaoUiOpend, and the kit's news about that screen clears it in take. A
 * login leaves its ID, timestamp and sign there for reportKakaoInfo, which therefore has to come
 * after "loginSuccess". Disconnecting takes two steps: take tells the game's server, and leave
 * runs when GC_GET_TUO_TUI is raised.
 */
#include "game/common/sdk/KakaoSdkManager.h"

#include "framework/bus/NResponder.h"
#include "framework/managers/SystemManager.h"
#include "framework/model/Data.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/sdk/Vendors.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/protocol/Kakao.h"
#include "platform/files/Store.h"

namespace {

using namespace Told;
using Vendors::KAKAO;

// The editions differ only in the store that sells them.
struct Edition {
  const char *channel, *ads, *pay, *invitation, *ranking;
};
// The first entry also serves when loginSdk names none of these.
constexpr Edition STORES[] = {{"kakao", "ads", "pay", "2675", "2721"},
                              {"kakaoNaver", "adsByNaver", "payByNaver", "2675", "2721"},
                              {"kakaoTstore", "adsByTstore", "payByTstore", "2675", "2721"},
                              {"kakaoShop", "adsByKakaoshop", "payByKakaoshop", "3091", "3092"}};

const Edition* find() {
  const auto* found = std::ranges::find(STORES, GameConfig::loginSdk, &Edition::channel);
  return found == std::end(STORES) ? nullptr : found;
}
// Falls back so that callers needn't check for null; isEdition asks find instead, which can tell
// that there is no match.
const Edition& edition() { return find() ? *find() : STORES[0]; }

// The player has left Kakao: the next run asks for everything anew.
void leave() {
  // Written before the exit, after which nothing more may run.
  Store::write("KoreaOpenProtocol", {{"args", "false"}});
  SystemManager::exit();
}

}  // namespace

bool KakaoSdkManager::isEdition() { return find() != nullptr; }

void KakaoSdkManager::initialize() {
  hear(KAKAO, [this](const auto& code, const auto& level) { take(code, level); });
  NResponder::add(ApplicationCMD::GC_GET_TUO_TUI, scope(), &leave);
}

bool KakaoSdkManager::open(const char* screen, const KitValues& values) {
  // The flag takes the call's own outcome: after a failed call it is false, as no screen is there
  // to report its end.
  return isKakaoUiOpend = callKit(KAKAO, screen, values, Pass::List);
}

bool KakaoSdkManager::init(const Occasion&) { return callKit(KAKAO, "init"); }
bool KakaoSdkManager::login(const Occasion&) { return isKakaoUiOpend = callKit(KAKAO, "login"); }
bool KakaoSdkManager::pay(const Occasion& order) {
  // With loginSdk "kakaoNaver" this calls "payByNaver".
  return callKit(KAKAO, edition().pay, {user, roleID, serverID, level, roleName, orderID},
                 Pass::List, order);
}
bool KakaoSdkManager::ads(const Occasion&) { return callKit(KAKAO, edition().ads, {}, Pass::List); }
bool KakaoSdkManager::adsWall(const Occasion&) { return open("adsWall"); }
bool KakaoSdkManager::onPause(const Occasion&) { return callKit(KAKAO, "onPause", {}, Pass::List); }
void KakaoSdkManager::openProtocol() { open("OpenProtocol"); }

void KakaoSdkManager::reportKakaoInfo() {
  // The user is read with an empty occasion, since no order is involved.
  KakaoCGMessage::CG_KAKAO_LOGIN(kakaoId_, user({}), timestamp_, sign_);
  KakaoCGMessage::CG_GET_KAKAO_TUOTUI_TIMES();
}

void KakaoSdkManager::invite() {
  open("Invite", {serverCode, user, roleID, edition().invitation, "remark"});
}
void KakaoSdkManager::ranking() {
  open("Ranking", {serverCode, user, roleID, edition().ranking, roleName, "remark"});
}
void KakaoSdkManager::kakaoSetting() {
  // With a maximum of 3, a count of 2 sends "1" and a count of 3 sends "0".
  open("KakaoSetting", {serverCode, user, roleID, tuotuiTimes < maxTuotuiTimes ? "1" : "0",
                        localText("KakaoSetting.quit"), "remark"});
}
void KakaoSdkManager::customerService() {
  open("customerService", {serverCode, serverCode, user, vipLevel, roleID, roleName, "remark"});
}

void KakaoSdkManager::take(const std::string& code, const std::string& level) {
  constexpr const char* SCREENS[] = {"KoreaLogin",       "KoreaOpenProtocol", "KoreaInvite",
                                     "KoreaRanking",     "AdsWallFunction",   "ShowNoteFunction",
                                     "KoreaKakaoSetting"};
  // Other news must not touch the flag, since a screen may still be open.
  if (std::ranges::count(SCREENS, code) == 0) return;
  // Cleared before the outcome is read, so it also holds for a tag that isn't handled below.
  isKakaoUiOpend = false;
  const Data outcome = Data::parse(level);
  const std::string tag = outcome.text("tag");
  if (tag == "loginSuccess") {
    kakaoId_ = outcome.text("thirdPlateId");
    timestamp_ = outcome.text("timestamp");
    sign_ = outcome.text("sign");
  } else if (tag == "CancelOsnyProtocol") {
    // Ends the run without the write that leave makes.
    SystemManager::exit();
  } else if (tag == "OnInviteViewClose" || tag == "OnRankingViewClose") {
    KakaoCGMessage::CG_GET_KAKAO_PRIZE();
  } else if (tag == "disconnectSuccess") {
    // The server is told first; the app doesn't exit here.
    KakaoCGMessage::CG_TUO_TUI();
  } else if (tag == "loginOutSuccess") {
    leave();
  }
}
