#include "framework/logger/Log.h"
#include "framework/managers/SystemManager.h"
#include "framework/model/Data.h"
#include "framework/util/LoaderUtil.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/ManagerRecharge.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/openings/Login.h"
#include "game/component/tutorial/TutorialModal.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ReportType.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Player.h"

namespace {
constexpr int NEEDS_PHONE = 9;       // why a login is refused
constexpr int VIEW_CREATE_ROLE = 2;  // of the screen for roles
}  // namespace

void PlayerHandler::GC_LOGIN_FAILED(const std::string& errorMessage, const std::string& extraInfo) {
  LoginManager::hideLoading();
  const bool needsPhone = Data::parse(extraInfo).integer("errorCode") == NEEDS_PHONE;
  if (!needsPhone) return LoginManager::loginRefused(errorMessage);
  if (!SystemManager::isPC()) return TipManager::bubble(errorMessage);
  MessageManager::instance().expectClose();
  TipManager::tell(localText("system.mobileBind"),
                   [] { WebUtil::getURL(GameConfig::mobileBindAddress); });
}

void PlayerHandler::GC_LOGIN_SUCCESS(const std::string& extraInfo) {
  const Data account = Data::parse(extraInfo);
  if (!account.isObject()) return;
  LoginModelLocator::instance().userID = account.text("userid");
  PlayerModelLocator::instance().isSwitchAccount = true;
  LoginManager::letIn();
  NResponder::dispatch(ApplicationCMD::GC_LOGIN_RESULT);
}

void PlayerHandler::GC_ROLE_LIST(const List<RoleInfoData>& roles, int, const std::string&) {
  LoginManager::webLoadingReport(ReportType::LP_CONN_SERVER, ReportType::STEP_SUCCESS);
  if (roles.size() < 2) {
    if (roles.empty()) return LoginManager::chooseOrigin();
    PlayerCGMessage::CG_ROLE_ENTER(roles[0]->roleUUID);
    return;
  }
  LoginManager::hideLoading();
  ScreenManager::showScreen(ScreenType::CREATE_ROLE_SCREEN, RoleOpening{.roles = roles});
}

void PlayerHandler::GC_INITROLE_TEMPLATE(const PlayerGCMessage::GC_INITROLE_TEMPLATE& offer) {
  LoginManager::hideLoading();
  ScreenManager::showScreen(ScreenType::CREATE_ROLE_SCREEN,
                            RoleOpening{offer.templates, offer.recommendCountry, offer.reward, {}});
}

void PlayerHandler::GC_LOGIN_GET_NAME(const std::string& name, const std::string&) {
  const auto screen = ScreenManager::getScene(ScreenType::CREATE_ROLE_SCREEN);
  // Opened by a name alone, that view would have no roles to choose from, and no way back.
  if (screen && screen->views().isActiving(VIEW_CREATE_ROLE)) {
    screen->views().showView(VIEW_CREATE_ROLE, RoleNameOpening{name});
  }
}

void PlayerHandler::GC_CREATE_ROLE_RESULT(int success, const std::string& extraInfo) {
  NResponder::dispatch(ApplicationCMD::GC_CREATE_ROLE_RESULT, success, extraInfo);
  LoginManager::webLoadingReport(ReportType::LP_CREATE_ROLE, ReportType::STEP_SUCCESS,
                                 textOf(success));
}

void PlayerHandler::GC_FAILED_MSG(const std::string& msg, const std::string&) {
  Log::debug(nullptr, msg);
  TutorialModal::instance().unlockStage();  // the answer that it waited for won't come
  TipManager::bubble(msg, nullptr, {.color = rgb(0xff0000)});
  NResponder::dispatch(ApplicationCMD::GC_FAILED_MSG, msg);
}

void PlayerHandler::GC_QUICKER_BIND_RESULT(int success, const std::string& message,
                                           const std::string&) {
  LoginManager::bindAccountResult(success, message);
}

void PlayerHandler::GC_FORBID_CHARGE_CURRENCY_TYPE(const List<std::string>& currencyName,
                                                   const std::string&) {
  std::string names;
  for (const std::string& name : currencyName) names += " " + name;
  Log::fatal(nullptr, "currencies that the store refuses:" + names);
  ManagerRecharge::forbidRechargeLocales = currencyName;
}
