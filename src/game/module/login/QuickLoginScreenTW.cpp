#include "game/module/login/QuickLoginScreenTW.h"

#include "game/common/managers/LoginManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/component/common/Field.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "game/module/login/AccountForm.h"
#include "platform/data/Text.h"

namespace {
LoginModelLocator& account() { return LoginModelLocator::instance(); }
}  // namespace

void QuickLoginScreenTW::build() {
  serverBox->setY(496);
  name_ = panel->add(AccountForm::field(AccountForm::Shows::Text, Align::Center), {300, 364});
  name_->setPrompt(loginText("tipAccount"));
  password_ = panel->add(AccountForm::field(AccountForm::Shows::Dots, Align::Center), {300, 430});
  password_->setPrompt(loginText("tipPassword"));
  const auto addButton = [&](Ptr<GButton> made, Point position, std::function<void()> action) {
    panel->add(made, position)->on(TRIGGERED, this, std::move(action));
    return made;
  };
  enterPresses(addButton(button(StyleManager::STYLE_BUTTON_GREEN, loginText("login")), {675, 436},
                         [this] { login(); }),
               {name_, password_});
  addButton(button(StyleManager::STYLE_BUTTON_YELLOW, loginText("regist")), {312, 570},
            [] { WindowManager::setCurrentWindow(WindowType::DIALOG_CREATE_ACCOUNT_TW); });
  addButton(button(StyleManager::STYLE_BUTTON_YELLOW, loginText("changePw")), {498, 570}, [] {
    if (account().userName.empty()) return refuse(loginText("haveNoAccount"));
    WindowManager::setCurrentWindow(WindowType::DIALOG_CHANGE_PASSWORD_TW);
  });
  const auto quick = StyleManager::createButton("dl-jinru");
  quick->setName("dl-jinru");
  addButton(quick, {350, 281},
            [] { WindowManager::setCurrentWindow(WindowType::DIALOG_QUICK_REGIST_TW); });
  always(ApplicationCMD::TW_CREATE_ACCOUNT_SUCCESS, &QuickLoginScreenTW::showAccount);
  always(ApplicationCMD::TW_CHANGE_PW_SUCCESS, &QuickLoginScreenTW::passwordChanged);
  always(ApplicationCMD::TW_QUICK_LOGIN_SET_INPUT, &QuickLoginScreenTW::showInputs);
  name_->focusAtOnce();
}

void QuickLoginScreenTW::showAccount() {
  const bool known = !account().userName.empty() && !account().userPassword.empty();
  name_->setText(known ? account().userName : "");
  password_->setText(known ? account().userPassword : "");
}

void QuickLoginScreenTW::showInputs(bool shown) {
  name_->setVisible(shown);
  password_->setVisible(shown);
}

void QuickLoginScreenTW::passwordChanged() {
  WindowManager::hideWindow(WindowType::DIALOG_CHANGE_PASSWORD_TW);
  if (LoginManager::changedUserName != account().userName) return;
  account().userPassword = LoginManager::changedPassword;
  SystemManager::saveModel(account());
  if (name_->text() == account().userName) password_->setText(account().userPassword);
}

void QuickLoginScreenTW::login() {
  const std::string name(trimmed(name_->text())), password = password_->text();
  if (name.empty()) return refuse(loginText("nullAccount"));
  if (password.empty()) return refuse(loginText("nullPW"));
  account().userName = name;
  account().userPassword = password;
  LoginManager::doLogin();
}
