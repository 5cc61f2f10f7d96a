// To log in with an account, or to make one.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/login/AccountForm.h"

class GButton;

class LoginDialog final : public Dialog {
 public:
  LoginDialog();

 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void login();
  void arrangeButtons();

  Ptr<AccountForm> form_;
  AccountForm::Row name_, password_;
  Ptr<GLabel> device_;
  Ptr<GButton> login_, guest_, quick_, facebook_;
  bool bound_ = false;
};

class CreateAccountDialog final : public Dialog {
 public:
  CreateAccountDialog();

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void clear();
  void checkName();
  void create();

  Ptr<AccountForm> form_;
  AccountForm::Row name_, password_, repeated_;
  std::string refusal_;  // why the name can't be had
  bool created_ = false;
};
