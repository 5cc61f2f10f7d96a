#include "game/module/login/QuickLoginScreen.h"

#include "game/common/GameConfig.h"
#include "game/common/managers/FacebookUtils.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/sdk/KakaoSdkManager.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/module/login/ServiceTerms.h"

namespace {

enum class Channel { Own, Tencent, Kakao, Other };

Channel channel() {
  const std::string& key = GameConfig::loginSdk;
  if (LoginManager::isOwnPlatform()) return Channel::Own;
  if (key.starts_with("tencent") || key == "iosmsdk") return Channel::Tencent;
  return key.starts_with("kakao") ? Channel::Kakao : Channel::Other;
}

// Those of the others are the channel's buttons.
bool hasEnterButton() { return channel() == Channel::Own || channel() == Channel::Other; }

LoginModelLocator& account() { return LoginModelLocator::instance(); }
std::string text(const std::string& key) { return localText("login." + key); }

}  // namespace

void QuickLoginScreen::build() {
  accountBox_ = addBox({300, 291}, [this] { accountTapped(); });
  accountLabel_ =
      accountBox_->add(label("black-24", "", {.align = Align::Center, .maxWidth = 340}), {10, 14});
  accountLabel_->setShrinks(true);
  const auto enterButton = [&](const char* picture) {
    const auto made = StyleManager::createButton(picture);
    made->setName(picture);
    made->on(TRIGGERED, this, &QuickLoginScreen::enter);
    return panel->add(made, {(960 - made->width()) / 2, 451});
  };
  enter_ = enterButton("dl-jinru");
  quickEnter_ = enterButton("quick-dl-jinru");
  terms_ = panel->add(make<ServiceTerms>(), {0, 551});

  // It may be another one.
  always(ApplicationCMD::ON_WINDOW_CLOSE, &QuickLoginScreen::showAccount);
  LoginManager::loginStarted().add(scope(), [this] { showAccount(); });

  accountBox_->setVisible(hasEnterButton() && GameConfig::loginSdk != "iosky");
  if (!hasEnterButton()) serverBox->setY(accountBox_->y() + 50);
  terms_->setVisible(channel() != Channel::Kakao);
  if (channel() == Channel::Kakao) {
    addChannelButton("btn_kakao_login", {350, 457}, [] { SDKManager::loginSdk(); });
  }
}

void QuickLoginScreen::addChannelButton(const std::string& picture, Point position,
                                        std::function<void()> login) {
  const auto made = panel->add(StyleManager::createButton(picture), position);
  made->setName(picture);
  made->on(TRIGGERED, this, std::move(login));
}

void QuickLoginScreen::showChannels() {
  if (ServiceModelLocator::getInstance().isCheckVersion) return;
  if (FacebookUtils::check()) {
    addChannelButton("facebook", {740, 457}, [this] {
      if (!terms_->checkIsAgree()) return;
      if (LoginManager::isQuickUser()) return TipManager::bubble(text("tipCannotClick"));
      FacebookUtils::login();
    });
  }
  if (channel() != Channel::Tencent) return;
  const std::string device = GameConfig::loginSdk == "iosmsdk" ? "" : "And";
  addChannelButton("VJtencentQQ", {270, 457}, [=] { SDKManager::loginSdk("loginByQQ" + device); });
  addChannelButton("VJtencentWX", {500, 457},
                   [=] { SDKManager::loginSdk("loginByWeiXin" + device); });
}

void QuickLoginScreen::onOpen() {
  LoginScreen::onOpen();
  if (channel() == Channel::Kakao) KakaoSdkManager::getInstance().openProtocol();
}

void QuickLoginScreen::openForReview() {
  if (GameConfig::language != "ko_KR") WindowManager::setCurrentWindow(WindowType::DIALOG_LOGIN);
}

void QuickLoginScreen::showAccount() {
  const auto& me = account();
  std::string shown = me.userName;
  if (me.isFacebook) {
    shown = text("facebook");
  } else if (me.userName.empty() || me.userPassword.empty()) {
    shown = text("tipAccount");
  } else if (me.isThirdLogin) {
    shown = accountBox_->visible() ? text("and" + GameConfig::loginSdk) : "";
  } else if (me.isQuickUser && me.userName == me.quickUserName) {
    shown = channel() == Channel::Own ? text("localAccount") : accountLabel_->text();
  }
  accountLabel_->setText(shown);
  const bool quick = LoginManager::isQuickUser();
  quickEnter_->setVisible(hasEnterButton() && quick);
  enter_->setVisible(hasEnterButton() && !quick);
}

void QuickLoginScreen::enter() {
  if (!terms_->checkIsAgree()) return;
  if (account().userServer.empty()) {
    return TipManager::bubble(text("tipNoSelectService"), nullptr, {.size = 25});
  }
  if (channel() != Channel::Own && LoginManager::haveUserPlatform) return SDKManager::loginSdk();
  login();
}

void QuickLoginScreen::login() {
  if (account().isFacebook) {
    LoginManager::cookie_token = account().fbToken;
    LoginManager::doLogin(LoginManager::Road::Cookie);
  } else if (!account().userName.empty() && !account().userPassword.empty()) {
    LoginManager::doLogin();
  } else if (ServiceModelLocator::getInstance().isQuickLogin &&
             (account().userName.empty() || account().userName == account().quickUserName)) {
    LoginManager::quickUserRegister();
  } else {
    WindowManager::setCurrentWindow(WindowType::DIALOG_LOGIN);
  }
}

void QuickLoginScreen::accountTapped() {
  if (!terms_->checkIsAgree()) return;
  if (LoginManager::isQuickUser()) return LoginManager::checkQuickUser(text("quickUserTip"));
  if (channel() != Channel::Own) {
    if (LoginManager::haveUserPlatform) return SDKManager::loginSdk();
    if (LoginManager::isNoAccountQuickUser()) return TipManager::bubble(text("tipCannotClick"));
  }
  WindowManager::setCurrentWindow(WindowType::DIALOG_LOGIN);
}
