// The login screen of the zh_TW edition, where the account is typed right here.
#pragma once

#include "game/module/login/LoginScreen.h"
#include "platform/text/TextInput.h"

class QuickLoginScreenTW final : public LoginScreen {
 protected:
  void build() override;
  void showAccount() override;

 private:
  void login();
  void passwordChanged();
  void showInputs(bool shown);

  Ptr<TextInput> name_, password_;
};
