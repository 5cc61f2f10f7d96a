#include "game/common/sdk/SignIns.h"

#include "framework/logger/Log.h"
#include "framework/model/Data.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/sdk/Vendors.h"
#include "game/constant/SDKType.h"
#include "platform/data/Text.h"
#include "platform/net/Http.h"

namespace {

using namespace Vendors;

// An answer whose level is an object: the tag that means yes, where it has tags, and who signed in.
struct Form {
  const char *kit, *code, *tag, *user, *token = "", *timestamp = "";
  bool needsAll = false;
};

constexpr Form FORMS[] = {{OSNY, "KoreaLogin", "登陆成功", "userId", "sign", "timestamp"},
                          {CNOSNY, "CnOsnyLogin", "登陆成功", "userId", "sign", "timestamp"},
                          {OLLEH, "KoreaLogin", "登陆成功", "userId", "sign", "timestamp"},
                          {TSTORE, "KoreaLogin", "登陆成功", "userId", "sign", "timestamp"},
                          {UPLUS, "UplusLogin", "login_sucess", "userId", "sign", "timestamp"},
                          {KAKAO, "KoreaLogin", "loginSuccess", "userId", "sign", "timestamp"},
                          {NSTORE, "onLogin", "", "userid", "sign"},
                          {OSNY_IOS, "userInfo", "", "userid", "sign", "timestamp", true},
                          {WDJ, "wdj_login_sucess", "", "uid", "token"},
                          {JINSHAN, "Login", "登陆结果", "guid"},
                          {PPS_IOS, "login_success", "", "id"}};

// That channel writes it as a text; a flag there means something else.
bool isSuccess(const std::string& level) {
  const auto told = Kits::Json::parse(level, nullptr, false);
  return told.is_object() && told.value("loginSuccess", Kits::Json()) == "true";
}

void read(const Form& form, const std::string& level) {
  SDKManager::answered();
  const Data told = Data::parse(level);
  if (!told.isObject() && !told.isList()) {
    if (level != "Login 返回") Log::error(nullptr, form.code + std::string(" 登陆失败"));
    return;
  }
  const Data answer = told.isList() && !told.list().empty() ? told.list()[0] : told;
  const std::string why = answer.text("msg");
  if (!why.empty()) Log::error(nullptr, why);
  if (*form.tag && answer.text("tag") != form.tag) return;
  if (form.kit == JINSHAN && !isSuccess(level)) return;
  const std::string user = answer.text(form.user), token = answer.text(form.token),
                    timestamp = answer.text(form.timestamp);
  if (user.empty() || (form.needsAll && (token.empty() || timestamp.empty()))) return;
  SDKManager::quickRegister(user, token, timestamp);
}

// Only the maker's own service knows who that is.
void askWho(Scope& scope, const std::string& signIn) {
  const std::string address = GameConfig::pelloqCenter +
                              "userinfo?pid=" + textOf(SDKType::PlatformID()) +
                              "&sid=" + escapedValue(signIn);
  Http::get(scope, {.url = address, .staysOnHost = true, .isPrivate = true},
            [](const HttpResult& result) {
              const auto answer = split(trimmed(result.body), ':');
              if (result && answer[0] == "ok" && answer.size() > 1 && !answer[1].empty()) {
                return SDKManager::quickRegister(answer[1], "");
              }
              SDKManager::answered();
              if (result && answer[0] == "fail") TipManager::bubble("qidian login error ！！！");
            });
}

}  // namespace

void SignIns::initialize() {
  for (const Form& form : FORMS) {
    hear(form.kit, [&form](const std::string& code, const std::string& level) {
      if (code == form.code) read(form, level);
    });
  }
  hear(VETRANO, [](const std::string& code, const std::string& level) {
    const auto parts = split(level, ':');
    if (code != "vetrano_login") return;
    SDKManager::answered();
    if (parts.size() > 1 && !parts[0].empty()) SDKManager::quickRegister(parts[0], parts[1]);
  });
  hearPps();
  hearQidian();
}

void SignIns::hearPps() {
  hear(PPS, [](const std::string& code, const std::string& level) {
    const auto parts = split(level, ':');
    const bool isGood = realOf(parts[0]) == 1;
    if (code == "login") {
      SDKManager::answered();
      if (isGood && parts.size() >= 5) return SDKManager::quickRegister(parts[2], parts[4]);
      TipManager::bubble("PPS登录失败!");
    } else if (code == "pay") {
      TipManager::bubble(isGood && parts.size() >= 2 ? parts[1] : "PPS充值失败!");
    }
  });
}

void SignIns::hearQidian() {
  hear(QIDIAN, [this](const std::string& code, const std::string& level) {
    if (code == "QiDianLogin") askWho(scope(), level);
    if (code == "QiDianPay") TipManager::bubble(localText("system.paysuc"));
  });
}
