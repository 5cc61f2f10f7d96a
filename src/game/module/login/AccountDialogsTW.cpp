#include "game/module/login/AccountDialogsTW.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/module/login/ServiceTerms.h"
#include "platform/data/Utf8.h"

namespace {

LoginModelLocator& account() { return LoginModelLocator::instance(); }

bool isWrongLength(const std::string& password) {
  const std::size_t length = utf16Length(password);
  return length < 8 || length > 16;
}

}  // namespace

void AccountDialogTW::onOpen() {
  Dialog::onOpen();
  NResponder::dispatch(ApplicationCMD::TW_QUICK_LOGIN_SET_INPUT, false);
}

void AccountDialogTW::onClose() {
  Dialog::onClose();
  NResponder::dispatch(ApplicationCMD::TW_QUICK_LOGIN_SET_INPUT, true);
}

bool AccountDialogTW::passwordPasses(const AccountForm::Row& password) {
  return AccountForm::passes(
      {{password.text().empty(), loginText("nullPW"), &password},
       {isWrongLength(password.text()), loginText("tipPW"), &password},
       {!fits(password.text(), "passWordRegex"), loginText("tipPWError"), &password}});
}

bool AccountDialogTW::passwordPasses(const AccountForm::Row& password,
                                     const AccountForm::Row& repeated) {
  if (!AccountForm::passes({{password.text().empty(), loginText("nullPW"), &password},
                            {repeated.text().empty(), loginText("nullPW"), &repeated}}) ||
      !passwordPasses(password)) {
    return false;
  }
  password.mark(true);
  if (!AccountForm::passes(
          {{repeated.text() != password.text(), loginText("tipConfirmPW"), &repeated}})) {
    return false;
  }
  repeated.mark(true);
  return true;
}

QuickRegistDialogTW::QuickRegistDialogTW()
    : AccountDialogTW(loginText("quickRegister"), 715, 460) {}

void QuickRegistDialogTW::initialize() {
  Dialog::initialize();
  const auto form = add(make<AccountForm>(), {30, 100});
  name_ = form->addRow("account");
  password_ = form->addRow("password");
  name_.input->setEditable(false);
  const auto addButton = [&](const char* style, const std::string& text, Point position,
                             std::function<void()> action) {
    const auto made = add(button(style, loginText(text)), position);
    made->on(TRIGGERED, this, std::move(action));
    return made;
  };
  change_ = addButton(StyleManager::STYLE_BUTTON_YELLOW, "changePw", {552, 172}, [this] {
    edit(true);
    password_.input->setText("");
    password_.input->focus();
  });
  finish_ = addButton(StyleManager::STYLE_BUTTON_YELLOW, "finish", {552, 172},
                      [this] { changePassword(); });
  addButton(StyleManager::STYLE_BUTTON_GREEN, "login", {282, 280}, [this] { login(); });
  add(make<ServiceTerms>(ServiceTerms::Kind::Fixed), {200, 370});
  always(ApplicationCMD::TW_GET_QUICK_USER_SUCCESS, &QuickRegistDialogTW::received);
  always(ApplicationCMD::TW_CHANGE_PW_SUCCESS, &QuickRegistDialogTW::passwordChanged);
}

void QuickRegistDialogTW::edit(bool editing) {
  password_.input->setEditable(editing);
  finish_->setVisible(editing);
  change_->setVisible(!editing && !userName_.empty());
}

void QuickRegistDialogTW::onOpen() {
  AccountDialogTW::onOpen();
  const bool used = userName_.empty() || userName_ == account().userName;
  if (used) userName_.clear(), userPassword_.clear();
  name_.input->setText(userName_);
  password_.input->setText(userPassword_);
  edit(false);
  if (used) LoginManager::quickUserRegister();
}

void QuickRegistDialogTW::received(const std::string& id, const std::string& name,
                                   const std::string& password) {
  userID_ = id;
  userName_ = name;
  userPassword_ = password;
  name_.input->setText(name);
  password_.input->setText(password);
  edit(false);
}

void QuickRegistDialogTW::changePassword() {
  if (!passwordPasses(password_)) return;
  LoginManager::changePassword(userName_, userPassword_, password_.text());
}

void QuickRegistDialogTW::passwordChanged() {
  if (LoginManager::changedUserName != userName_) return;
  userPassword_ = LoginManager::changedPassword;
  password_.input->setText(userPassword_);
  edit(false);
}

void QuickRegistDialogTW::login() {
  if (userName_.empty()) return refuse(loginText("nullAccount"));
  if (finish_->visible()) {
    TipManager::alert(AlertType::ALERT_ERROR, LocaleManager::getString("system.savePWAlert.@text"),
                      {.callBack = [this] { changePassword(); }});
    return;
  }
  account().userName = userName_;
  account().userPassword = userPassword_;
  LoginManager::doLogin();
  hide();
}

void QuickRegistDialogTW::onClose() {
  AccountDialogTW::onClose();
  if (!account().userName.empty() || userName_.empty()) return;
  account().userID = userID_;
  account().userName = userName_;
  account().userPassword = userPassword_;
  SystemManager::saveModel(account());
  NResponder::dispatch(ApplicationCMD::TW_CREATE_ACCOUNT_SUCCESS);
}

CreateAccountDialogTW::CreateAccountDialogTW() : AccountDialogTW(loginText("regist"), 715, 470) {}

void CreateAccountDialogTW::initialize() {
  Dialog::initialize();
  const auto form = add(make<AccountForm>(), {60, 84});
  name_ = form->addRow("account");
  password_ = form->addRow("password", AccountForm::Shows::Dots);
  repeated_ = form->addRow("confirmPW", AccountForm::Shows::Dots);
  name_.input->on(FOCUS_OUT, this, [this] {
    const bool good = fits(name_.trimmedText(), "userNameRegex");
    name_.mark(good);
    if (!good) refuse(ServiceManager::getGlobalValueByName("userNameInfo"));
  });
  add(button(StyleManager::STYLE_BUTTON_GREEN, loginText("login")), {282, 312})
      ->on(TRIGGERED, this, &CreateAccountDialogTW::create);
  add(make<ServiceTerms>(ServiceTerms::Kind::Fixed), {200, 390});
  NResponder::add(ApplicationCMD::TW_CREATE_ACCOUNT_SUCCESS, scope(), [this] {
    for (const auto* row : {&name_, &password_, &repeated_}) row->input->setText("");
  });
}

void CreateAccountDialogTW::create() {
  if (!AccountForm::passes({{name_.text().empty(), loginText("nullAccount"), &name_},
                            {!fits(name_.trimmedText(), "userNameRegex"),
                             ServiceManager::getGlobalValueByName("userNameInfo"), &name_}}) ||
      !passwordPasses(password_, repeated_)) {
    return;
  }
  LoginManager::createAccount(name_.trimmedText(), password_.text());
  hide();
}

ChangePasswordTW::ChangePasswordTW() : AccountDialogTW(loginText("changePw"), 715, 410) {}

void ChangePasswordTW::initialize() {
  Dialog::initialize();
  const auto form = add(make<AccountForm>(), {60, 84});
  name_ = form->addRow("account");
  name_.input->setEditable(false);
  password_ = form->addRow("newPW", AccountForm::Shows::Dots);
  repeated_ = form->addRow("confirmPW", AccountForm::Shows::Dots);
  add(button(StyleManager::STYLE_BUTTON_GREEN, LocaleManager::getString("common.confirm.@text")),
      {282, 316})
      ->on(TRIGGERED, this, &ChangePasswordTW::change);
}

void ChangePasswordTW::onOpen() {
  AccountDialogTW::onOpen();
  name_.input->setText(account().userName);
  password_.input->setText("");
  repeated_.input->setText("");
}

void ChangePasswordTW::change() {
  if (!passwordPasses(password_, repeated_)) return;
  LoginManager::changePassword(account().userName, account().userPassword, password_.text());
}
