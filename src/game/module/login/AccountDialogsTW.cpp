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
  NResponder::dispatch(ApplicationCMD::TW_QUICK_LOGIN_SET_INPUT, false);
  form->focusFirst();
}

void AccountDialogTW::onClose() {
  NResponder::dispatch(ApplicationCMD::TW_QUICK_LOGIN_SET_INPUT, true);
}

void AccountDialogTW::addForm(Point position, AccountForm::Marks marks) {
  form = add(make<AccountForm>(marks), position);
  name = form->addRow("account");
}

bool AccountDialogTW::passwordPasses(AccountForm::Focus focus) const {
  const std::string& typed = password.text();
  return form->passes({{typed.empty(), loginText("nullPW"), &password},
                       {isWrongLength(typed), loginText("tipPW"), &password}},
                      focus) &&
         form->passes({{!fits(typed, "passWordRegex"), loginText("tipPWError"), &password}},
                      AccountForm::Focus::Stays);
}

void NewPasswordDialogTW::addPasswords(const std::string& labelKey) {
  password = form->addRow(labelKey, AccountForm::Shows::Dots);
  repeated = form->addRow("confirmPW", AccountForm::Shows::Dots);
  password.input->on(FOCUS_OUT, this, &NewPasswordDialogTW::passwordTyped);
  repeated.input->on(FOCUS_OUT, this, [this] {
    if (isOpen()) passwordsPass(AccountForm::Focus::Stays);
  });
}

Ptr<GButton> NewPasswordDialogTW::addMain(const std::string& text, float y) {
  const auto made = add(button(StyleManager::STYLE_BUTTON_GREEN, text), {282, y});
  form->setButton(made);
  return made;
}

void NewPasswordDialogTW::passwordTyped() const {
  if (!isOpen() || form->isBlank() || !passwordPasses(AccountForm::Focus::Stays)) return;
  password.mark(true);
  const bool differs = !repeated.text().empty() && repeated.text() != password.text();
  form->passes({{differs, loginText("tipConfirmPW"), &repeated}}, AccountForm::Focus::Stays);
}

bool NewPasswordDialogTW::passwordsPass(AccountForm::Focus focus) const {
  if (!form->passes({{password.text().empty(), loginText("nullPW"), &password},
                     {repeated.text().empty(), loginText("nullPW"), &repeated}},
                    focus) ||
      !passwordPasses(focus)) {
    return false;
  }
  password.mark(true);
  const bool differs = repeated.text() != password.text();
  if (!form->passes({{differs, loginText("tipConfirmPW"), &repeated}}, focus)) return false;
  repeated.mark(true);
  return true;
}

QuickRegistDialogTW::QuickRegistDialogTW()
    : AccountDialogTW(loginText("quickRegister"), 715, 460) {}

void QuickRegistDialogTW::initialize() {
  Dialog::initialize();
  addForm({10, 100}, AccountForm::Marks::None);
  name.input->setEditable(false);
  password = form->addRow("password", AccountForm::Shows::Password);
  const auto addButton = [&](const char* style, const std::string& text, Point position,
                             std::function<void()> action) {
    const auto made = add(button(style, loginText(text)), position);
    made->on(TRIGGERED, this, std::move(action));
    return made;
  };
  change_ = addButton(StyleManager::STYLE_BUTTON_YELLOW, "changePw", {526, 172}, [this] {
    edit(true);
    password.input->setText("");
    password.input->focus();
  });
  finish_ = addButton(StyleManager::STYLE_BUTTON_YELLOW, "finish", {526, 172},
                      [this] { changePassword(); });
  form->setButton(finish_);
  addButton(StyleManager::STYLE_BUTTON_GREEN, "login", {282, 280}, [this] { login(); });
  add(make<ServiceTerms>(ServiceTerms::Kind::Fixed), {0, 370});
  always(ApplicationCMD::TW_GET_QUICK_USER_SUCCESS, &QuickRegistDialogTW::received);
  always(ApplicationCMD::TW_CHANGE_PW_SUCCESS, &QuickRegistDialogTW::passwordChanged);
}

void QuickRegistDialogTW::edit(bool editing) {
  password.input->setEditable(editing);
  finish_->setVisible(editing);
  change_->setVisible(!editing && !userName_.empty());
}

void QuickRegistDialogTW::onOpen() {
  AccountDialogTW::onOpen();
  const bool used = userName_.empty() || userName_ == account().userName;
  if (used) userName_.clear(), userPassword_.clear();
  name.input->setText(userName_);
  password.input->setText(userPassword_);
  edit(false);
  if (used) LoginManager::quickUserRegister();
}

void QuickRegistDialogTW::received(const std::string& userID, const std::string& userName,
                                   const std::string& userPassword) {
  userID_ = userID;
  userName_ = userName;
  userPassword_ = userPassword;
  name.input->setText(userName);
  password.input->setText(userPassword);
  edit(false);
}

void QuickRegistDialogTW::changePassword() {
  if (!passwordPasses(AccountForm::Focus::ToRow)) return;
  LoginManager::changePassword(userName_, userPassword_, password.text());
}

void QuickRegistDialogTW::passwordChanged() {
  if (LoginManager::changedUserName != userName_) return;
  userPassword_ = LoginManager::changedPassword;
  password.input->setText(userPassword_);
  edit(false);
}

void QuickRegistDialogTW::login() {
  if (userName_.empty()) return refuse(loginText("nullAccount"), this);
  if (finish_->visible()) {
    TipManager::ask(localText("system.savePWAlert"), [this] { changePassword(); });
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

CreateAccountDialogTW::CreateAccountDialogTW()
    : NewPasswordDialogTW(loginText("regist"), 715, 470) {}

void CreateAccountDialogTW::initialize() {
  Dialog::initialize();
  addForm({60, 84});
  addPasswords("password");
  name.input->on(FOCUS_OUT, this, [this] {
    if (isOpen() && !form->isBlank() && namePasses(AccountForm::Focus::Stays)) name.mark(true);
  });
  addMain(loginText("login"), 312)->on(TRIGGERED, this, &CreateAccountDialogTW::create);
  add(make<ServiceTerms>(ServiceTerms::Kind::Fixed), {0, 390});
  NResponder::add(ApplicationCMD::TW_CREATE_ACCOUNT_SUCCESS, scope(), [this] {
    for (const auto* row : {&name, &password, &repeated}) row->input->setText("");
  });
}

bool CreateAccountDialogTW::namePasses(AccountForm::Focus focus) const {
  return form->passes({{!fits(name.trimmedText(), "userNameRegex"),
                        ServiceManager::getGlobalValueByName("userNameInfo"), &name}},
                      focus);
}

void CreateAccountDialogTW::create() {
  if (!form->passes({{name.text().empty(), loginText("nullAccount"), &name}}) ||
      !namePasses(AccountForm::Focus::ToRow) || !passwordsPass(AccountForm::Focus::ToRow)) {
    return;
  }
  LoginManager::createAccount(name.trimmedText(), password.text());
  hide();
}

ChangePasswordTW::ChangePasswordTW() : NewPasswordDialogTW(loginText("changePw"), 715, 410) {}

void ChangePasswordTW::initialize() {
  Dialog::initialize();
  addForm({60, 84});
  name.input->setEditable(false);
  addPasswords("newPW");
  addMain(localText("common.confirm"), 316)->on(TRIGGERED, this, &ChangePasswordTW::change);
}

void ChangePasswordTW::onOpen() {
  AccountDialogTW::onOpen();
  name.input->setText(account().userName);
  password.input->setText("");
  repeated.input->setText("");
}

void ChangePasswordTW::change() {
  if (!passwordsPass(AccountForm::Focus::ToRow)) return;
  LoginManager::changePassword(account().userName, account().userPassword, password.text());
}
