#include "game/module/login/AccountDialogs.h"

#include "game/common/managers/FacebookUtils.h"
#include "game/common/managers/GuestManager.h"
#include "game/common/managers/LoginManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "platform/data/Utf8.h"

namespace {

LoginModelLocator& account() { return LoginModelLocator::instance(); }

bool isReview() {
  return ServiceModelLocator::getInstance().isCheckVersion &&
         ScreenManager::currentScreen() == ScreenType::QUICK_LOGIN_SCREEN;
}

}  // namespace

LoginDialog::LoginDialog() : Dialog(loginText("loginTitle"), 715, 410) {
  setTextures("quickLogin", "2", Memory::GivenBack);
}

void LoginDialog::initialize() {
  Dialog::initialize();
  device_ = add(label("black-16", "", {.align = Align::Center, .maxWidth = 715}), {0, 62});
  form_ = add(make<AccountForm>(), {60, 88});
  name_ = form_->addRow("account");
  password_ = form_->addRow("password", AccountForm::Shows::Dots);
  const auto greenButton = [&](const std::string& text, std::function<void()> action) {
    const auto made = add(button(StyleManager::STYLE_BUTTON_GREEN, text));
    made->setWidth(190);
    made->on(TRIGGERED, this, std::move(action));
    return made;
  };
  quick_ = greenButton(loginText("useQuickAccount"), [this] {
    LoginManager::returnToQuickAccount();
    hide();
  });
  guest_ = greenButton(loginText("guest"), [this] {
    GuestManager::init(whileShown(), [this] {
      name_.input->setText(GuestManager::guestName);
      password_.input->setText(GuestManager::guestPassword);
      login();
    });
  });
  login_ = greenButton(loginText("login"), [this] { login(); });
  form_->setButton(login_);
  facebook_ = add(StyleManager::createButton("facebook"));
  facebook_->on(TRIGGERED, this, FacebookUtils::login);
  add(image("dl-kuang1", {587, 66}), {64, 312});
  add(label("black-20", loginText("tipCreate"), {.color = rgb(0xf0e1b6)}), {90, 332});
  const auto create =
      add(button(StyleManager::STYLE_BUTTON_YELLOW, loginText("createNew")), {425, 322});
  create->setWidth(212);
  create->on(TRIGGERED, this, [this] {
    const std::string typed = name_.trimmedText();  // not that of an account he has
    WindowManager::showWindow(WindowType::DIALOG_CREATE_ACCOUNT,
                              typed == account().userName ? std::string() : typed);
  });
  always(ApplicationCMD::HIDE_LOGIN_DIALOG, &LoginDialog::hide);
}

void LoginDialog::onOpen() {
  const auto& me = account();
  const bool own = !me.userName.empty() && me.userName != me.quickUserName;
  const auto* offered = data<std::string>();  // he may know its password
  const std::string name = offered ? *offered : own ? me.userName : "";
  // Whoever comes back because his account can't be bound mends what he typed.
  const bool binds = LoginManager::canBind();
  if (!std::exchange(bound_, false) || !binds) {
    name_.input->setText(name);
    password_.input->setText(own && name == me.userName ? me.userPassword : "");
  }
  login_->setText(loginText(binds ? "bindAccount" : "login"));
  device_->setVisible(binds);
  device_->setText(loginText("deviceID") + ":" + LoginManager::deviceUdid);
  closeBtn->setVisible(!isReview());
  guest_->setVisible(isReview());
  quick_->setVisible(!binds && !isReview() && LoginManager::offersQuickAccount());
  facebook_->setVisible(FacebookUtils::check());
  arrangeButtons();
  form_->focusFirst();
}

void LoginDialog::arrangeButtons() {
  constexpr float GAP = 25;
  float width = -GAP;
  const auto buttons = {guest_, quick_, login_, facebook_};
  for (const auto& button : buttons) width += button->visible() ? button->width() + GAP : 0;
  float x = (dialogWidth() - width) / 2;
  for (const auto& button : buttons) {
    button->setPosition({x, button == facebook_ ? 240.f : 244.f});
    x += button->visible() ? button->width() + GAP : 0;
  }
}

void LoginDialog::login() {
  const std::string name = name_.trimmedText(), password = password_.text();
  if (name.empty()) return refuse(loginText("nullAccount"), this);
  if (password.empty()) return refuse(loginText("nullPW"), this);
  if (LoginManager::canBind()) {
    bound_ = true;
    LoginManager::bindAccount(name, password);
  } else {
    account().userName = name;
    account().userPassword = password;
    LoginManager::doLogin();
  }
  hide();
}

CreateAccountDialog::CreateAccountDialog() : Dialog(loginText("titleCreateAccount"), 715, 410) {
  setTextures("quickLogin", "2", Memory::GivenBack);
}

void CreateAccountDialog::initialize() {
  Dialog::initialize();
  form_ = add(make<AccountForm>(), {60, 84});
  name_ = form_->addRow("account");
  password_ = form_->addRow("password", AccountForm::Shows::Dots);
  repeated_ = form_->addRow("confirmPW", AccountForm::Shows::Dots);
  name_.input->on(FOCUS_OUT, this, &CreateAccountDialog::checkName);
  name_.input->on(CHANGED, this, [this] { refusal_.clear(); });
  const auto create =
      add(button(StyleManager::STYLE_BUTTON_GREEN, loginText("createAccount")), {390, 316});
  create->on(TRIGGERED, this, &CreateAccountDialog::create);
  form_->setButton(create);
  add(button(StyleManager::STYLE_BUTTON_YELLOW, loginText("haveAccount")), {174, 316})
      ->on(TRIGGERED, this, [] { WindowManager::setCurrentWindow(WindowType::DIALOG_LOGIN); });
}

// Whoever comes back because his account was refused mends what he typed.
void CreateAccountDialog::onOpen() {
  if (!std::exchange(created_, false)) {
    clear();
    if (const auto* typed = data<std::string>()) name_.input->setText(*typed);
  }
  form_->focusFirst();
}

void CreateAccountDialog::clear() {
  for (const auto* row : {&name_, &password_, &repeated_}) row->clear();
  refusal_.clear();
}

void CreateAccountDialog::checkName() {
  if (!isOpen() || form_->isBlank()) return;
  const std::string name = name_.trimmedText();
  if (!fits(name, "userNameRegex")) {
    name_.mark(false);
    return refuse(ServiceManager::getGlobalValueByName("userNameInfo"), this);
  }
  LoginManager::checkUserName(whileShown(), name, [this, name](const std::string& why) {
    if (name_.trimmedText() != name) return;  // another one by now
    refusal_ = why;
    name_.mark(why.empty());
    refuse(why.empty() ? loginText("accountOK") : why, this);
  });
}

void CreateAccountDialog::create() {
  if (!refusal_.empty()) return refuse(refusal_, this);
  const std::size_t length = utf16Length(password_.text());
  if (!form_->passes({{name_.text().empty(), loginText("nullAccount"), &name_},
                      {!fits(name_.trimmedText(), "userNameRegex"),
                       ServiceManager::getGlobalValueByName("userNameInfo"), &name_},
                      {password_.text().empty(), loginText("nullPW"), &password_},
                      {repeated_.text().empty(), loginText("nullPW"), &repeated_},
                      {length < 6 || length > 20, loginText("tipPW"), &password_}})) {
    return;
  }
  password_.mark(true);
  if (!form_->passes(
          {{repeated_.text() != password_.text(), loginText("tipConfirmPW"), &repeated_}})) {
    return;
  }
  repeated_.mark(true);
  created_ = true;
  LoginManager::createAccount(name_.trimmedText(), password_.text(), [self = weak_from_this()] {
    if (const auto dialog = self.lock()) static_cast<CreateAccountDialog&>(*dialog).clear();
  });
  hide();
}

void CreateAccountDialog::onClose() {
  if (isReview() && !created_) WindowManager::setCurrentWindow(WindowType::DIALOG_LOGIN);
}
