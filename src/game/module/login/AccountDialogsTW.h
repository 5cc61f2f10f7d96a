// The account dialogs of the zh_TW edition: a made-up account, one of one's own, a new password.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/login/AccountForm.h"

class GButton;

// While one is open, the login screen hides its own fields.
class AccountDialogTW : public Dialog {
 protected:
  using Dialog::Dialog;
  void onOpen() override;
  void onClose() override;

  static bool passwordPasses(const AccountForm::Row& password, const AccountForm::Row& repeated);
  static bool passwordPasses(const AccountForm::Row& password);
};

class QuickRegistDialogTW final : public AccountDialogTW {
 public:
  QuickRegistDialogTW();

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void received(const std::string& id, const std::string& name, const std::string& password);
  void edit(bool editing);
  void changePassword();
  void passwordChanged();
  void login();

  AccountForm::Row name_, password_;
  Ptr<GButton> change_, finish_;
  std::string userID_, userName_, userPassword_;
};

class CreateAccountDialogTW final : public AccountDialogTW {
 public:
  CreateAccountDialogTW();

 protected:
  void initialize() override;

 private:
  void create();

  AccountForm::Row name_, password_, repeated_;
};

class ChangePasswordTW final : public AccountDialogTW {
 public:
  ChangePasswordTW();

 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void change();

  AccountForm::Row name_, password_, repeated_;
};
