// The login screen of every edition but one. It never logs in by itself.
#pragma once

#include "game/module/login/LoginScreen.h"

class GButton;
class ServiceTerms;

class QuickLoginScreen final : public LoginScreen {
 protected:
  void build() override;
  void showAccount() override;
  void showChannels() override;
  void openForReview() override;
  void onOpen() override;

 private:
  void enter();
  void login();
  void accountTapped();
  void addChannelButton(const std::string& picture, Point position, std::function<void()> login);

  Ptr<Container> accountBox_;
  Ptr<GLabel> accountLabel_;
  Ptr<GButton> enter_, quickEnter_;
  Ptr<ServiceTerms> terms_;
};
