// What the login screens of all editions share: the background, the server that is chosen, and what
// must be known before anybody can log in.
#pragma once

#include "game/component/window/Screen.h"

class Data;
class GLabel;

class LoginScreen : public Screen {
 public:
  LoginScreen();

 protected:
  void initialize() override;
  void onOpen() override;
  void onResize() override;

  virtual void build() = 0;
  virtual void showAccount() = 0;  // who would log in now
  virtual void showChannels() {}   // once, when it is known which ways to sign in are open
  virtual void openForReview() {}  // what those who review the game for a store see first

  // Its own parts stand here, in a space of 960 by 640 that stays in the middle.
  Ptr<Container> panel;
  Ptr<Container> addBox(Point position, std::function<void()> onTap);  // dims while it is pressed
  Ptr<Container> serverBox;

 private:
  void openServers();
  void settingsLoaded(const std::string& bytes);
  bool offerUpdate();  // false when nobody can go on without it
  void showServer();
  void serverPicked(const Data& server);

  Ptr<Picture> backdrop_;
  Ptr<GLabel> serverLabel_;
  bool isComplete_ = false;
};
