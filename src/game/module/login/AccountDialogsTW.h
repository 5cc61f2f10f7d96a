// The account dialogs of the zh_TW edition: a made-up account, one of one's own, a new password.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/login/AccountForm.h"

class GButton;

// While one is open, the login screen hides its own fields.
class AccountDialogTW : public Dialog {
 protected:
  using Dialog::Dialog;
  void made() override { setTextures("quickLogin", "2", Memory::GivenBack); }
  void onOpen() override;
  void onClose() override;

  void addForm(Point position, AccountForm::Marks marks = AccountForm::Marks::Shown);
  bool passwordPasses(AccountForm::Focus focus) const;

  Ptr<AccountForm> form;
  AccountForm::Row name, password;
};

// Where a password of one's own is chosen, and typed twice.
class NewPasswordDialogTW : public AccountDialogTW {
 protected:
  using AccountDialogTW::AccountDialogTW;
  void addPasswords(const std::string& labelKey);
  Ptr<GButton> addMain(const std::string& text, float y);  // the button that Enter presses
  bool passwordsPass(AccountForm::Focus focus) const;

  AccountForm::Row repeated;

 private:
  void passwordTyped() const;
};

class QuickRegistDialogTW final : public AccountDialogTW {
 public:
  QuickRegistDialogTW();

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void received(const std::string& userID, const std::string& userName,
                const std::string& userPassword);
  void edit(bool editing);
  void changePassword();
  void passwordChanged();
  void login();

  Ptr<GButton> change_, finish_;
  std::string userID_, userName_, userPassword_;
};

class CreateAccountDialogTW final : public NewPasswordDialogTW {
 public:
  CreateAccountDialogTW();

 protected:
  void initialize() override;

 private:
  bool namePasses(AccountForm::Focus focus) const;
  void create();
};

class ChangePasswordTW final : public NewPasswordDialogTW {
 public:
  ChangePasswordTW();

 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void change();
};
