#include "game/module/setting/SettingWindow.h"

#include "framework/logger/Log.h"
#include "game/common/ColorUtil.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/PlatformSDKManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/AlertModelLocator.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/common/sdk/IosKits.h"
#include "game/common/sdk/KakaoSdkManager.h"
#include "game/component/tip/TipRenderer.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/net/MessageManager.h"
#include "game/net/protocol/Common.h"
#include "game/net/protocol/Kakao.h"
#include "platform/control/CheckBox.h"

namespace {

SoundModelLocator& sounds() { return SoundModelLocator::instance(); }
constexpr int SERVICE = 4;  // the page that helps players

AlertModelLocator& alerts() { return AlertModelLocator::instance(); }

}  // namespace

SettingWindow::SettingWindow() : Dialog(localText("SettingWindow.systemSetting"), 660, 372) {}

void SettingWindow::initialize() {
  Dialog::initialize();
  addButtons();
  addPages();
  addSwitches();
  add(label("black-20", "Version:" + ApplicationManager::appVersionName,
            {.color = ColorUtil::LABEL_NORMAL}),
      {74, 320});
}

void SettingWindow::addButtons() {
  const auto place = [this](const char* key, Point at, auto act) {
    const auto made = add(button(StyleManager::STYLE_BUTTON_GREEN, localText(key)), at);
    made->on(TRIGGERED, this, act);
    return made;
  };
  place("SettingWindow.openMail", {30, 72},
        [] { WindowManager::showWindow(WindowType::GROUP_MAILS); });
  const std::string& channel = GameConfig::loginSdk;
  const bool isKakao = KakaoSdkManager::isEdition();
  if (channel == "iosky") {
    place("SettingWindow.usercenter", {196, 72}, &SDKManager::userCenter);
  } else {
    place(isKakao ? "KakaoSetting.userquit" : "SettingWindow.changeID", {196, 72},
          [this] { logout(); });
  }
  if (channel == "ppIos") {
    place("SettingWindow.usercenter", {30, 148},
          [] { ppIosSdkManager::getInstance().showCenterView(); });
  }
  if (isKakao) {
    const auto made = add(StyleManager::createButton("4/btn_kakao_setting"), {30, 148});
    made->on(TRIGGERED, this, [this] {
      hide();
      KakaoSdkManager::getInstance().kakaoSetting();
    });
  }
  bindAccount_ = place("SettingWindow.bindAccount", {30, 148},
                       [] { WindowManager::setCurrentWindow(WindowType::DIALOG_LOGIN); });
  if (!isKakao) {
    notices_ = place("SettingWindow.pushSetting", {196, 148},
                     [] { WindowManager::showWindow(WindowType::WINDOW_XG_PUSH_SETTING); });
  }
}

void SettingWindow::addPages() {
  constexpr std::pair<const char*, int> PAGES[] = {
      {"4/xt_guan", 1}, {"4/xt_luntan", 2}, {"4/xt_kefu", SERVICE}};
  const bool isCertified = GameConfig::loginSdk == "airkr";
  const float pitch = isCertified ? 78 : 100;
  float x = 36;
  for (const auto& [picture, page] : PAGES) {
    const auto made = add(StyleManager::createButton(picture), {x, 226});
    made->on(TRIGGERED, this, [type = page] {
      const bool isChannels = type == SERVICE && KakaoSdkManager::isEdition();
      if (isChannels) return KakaoSdkManager::getInstance().customerService();
      CommonCGMessage::CG_REQUEST_WEBURL(type);
    });
    pages_.push_back(made);
    x += pitch;
  }
  if (isCertified) {
    TipManager::registTip(
        *add(StyleManager::createButton("4/renzheng"), {x, 226}),
        [] { return StyleManager::texture("4/renzhengTip"); }, Placement{Anchor::Center},
        make<ImageTipRenderer>(ImageTipRenderer::Around::Dark));
  }
}

void SettingWindow::addSwitches() {
  music_ = addSwitch("SettingWindow.gameMusic", 76, [](bool isOn) { sounds().setMusicOn(isOn); });
  sound_ = addSwitch("SettingWindow.gameSound", 138, [](bool isOn) { sounds().setSoundOn(isOn); });
  gold_ =
      addSwitch("SettingWindow.goldCoinWarning", 200, [this](bool isOn) { goldSwitched(isOn); });
  skill_ = addSwitch("SettingWindow.togBattleSkill", 262,
                     [](bool isOn) { alerts().changeState(AlertType::ALERT_SKILL, isOn); });
  NResponder::add(AlertModelLocator::CHANGED_STATE, scope(), [this](int id, bool isOn) {
    if (id == AlertType::ALERT_SKILL) skill_->setSelected(isOn);
    if (id == AlertType::ALERT_CONSUME && gold_->isSelected() != isOn) {
      gold_->setSelected(isOn);
      if (!isOn) goldSwitched(false);
    }
  });
}

void SettingWindow::logout() {
  hide();
  NResponder::dispatch(ApplicationCMD::SETTING_WINDOW_LOGOUT_GAME);
  MessageManager::instance().logout();
  if (GameConfig::loginSdk != "public") SDKManager::logoutSdk();
  if (GameConfig::loginSdk == "mumayi") PlatformSDKManager::instance().callFunction("acount");
}

Ptr<CheckBox> SettingWindow::addSwitch(const char* key, float y,
                                       std::function<void(bool isOn)> change) {
  const auto made = add(StyleManager::createComponentByStyle<CheckBox>(), {366, y});
  made->setText(localText(key));
  made->on(PICKED, this,
           [raw = made.get(), change = std::move(change)] { change(raw->isSelected()); });
  return made;
}

// Without it gold is spent at a tap, so the player is warned.
void SettingWindow::goldSwitched(bool isOn) {
  if (isOn) return alerts().changeState(AlertType::ALERT_CONSUME, true);
  TipManager::alert(AlertType::ALERT_ERROR, localText("system.consumeAlert"),
                    {.callBack = [] { alerts().changeState(AlertType::ALERT_CONSUME, false); }},
                    {.callBack =
                         [this] {
                           gold_->setSelected(true);
                           alerts().changeState(AlertType::ALERT_CONSUME, true);
                         }},
                    TipManager::Refuse::Offered, TipManager::Window::Second);
}

void SettingWindow::onOpen() {
  music_->setSelected(sounds().musicOn);
  sound_->setSelected(sounds().soundOn);
  gold_->setSelected(alerts().getState(AlertType::ALERT_CONSUME));
  skill_->setSelected(alerts().getState(AlertType::ALERT_SKILL));
  const bool isReviewed = ServiceModelLocator::getInstance().isCheckVersion;
  const bool isOwnQuickUser =
      LoginModelLocator::instance().isQuickUser && GameConfig::loginSdk == "public";
  bindAccount_->setVisible(
      (!isReviewed && isOwnQuickUser) ||
      (!LoginManager::haveUserPlatform && LoginManager::isNoAccountQuickUser()));
  const bool hasNeighbour = bindAccount_->visible() || GameConfig::loginSdk == "ppIos";
  if (notices_) notices_->setX(hasNeighbour ? 196 : 30);
  const bool isKakao = KakaoSdkManager::isEdition();
  const bool hasPages =
      (isKakao || !isReviewed) && ServiceManager::getAppAttributeByKey("hideBBS") != "1";
  if (isKakao) {
    Log::fatal(this, "请求脱退次数");
    KakaoCGMessage::CG_GET_KAKAO_TUOTUI_TIMES();
  }
  for (const auto& page : pages_) page->setVisible(hasPages);
}
