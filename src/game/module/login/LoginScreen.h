// What the login screens of all editions share: the background, the server that is chosen, and what
// must be known before anybody can log in.
#pragma once

#include "framework/model/ModelData.h"
#include "game/component/window/Screen.h"

class GButton;
class GLabel;

// The player has chosen a server from the list.
inline constexpr Event<Data> SELECT_SERVER{"ApplicationCMD_SELECT_SERVER"};

class LoginScreen : public Screen {
 public:
  LoginScreen();

 protected:
  void initialize() override;
  void onOpen() override;
  void onResize() override;

  virtual void build() = 0;
  virtual void showAccount() = 0;  // who would log in now
  virtual void settled() {}        // once, when the settings are in

  // Its own parts stand here, in a space of 960 by 640 that stays in the middle.
  Ptr<Container> panel;
  Ptr<Container> addBox(Point position, std::function<void()> onTap);  // dims while it is pressed
  void openServers();

  bool isSettled = false;

 private:
  void settingsLoaded(const std::string& bytes);
  bool offerUpdate();  // false when nobody can go on without it
  void showServer();
  void serverPicked(const Data& server);

  Ptr<Picture> backdrop_;
  Ptr<GLabel> serverLabel_;
};
