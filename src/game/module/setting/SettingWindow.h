// Sound, questions, the account, and the way out.
#pragma once

#include "game/component/window/Dialog.h"

class CheckBox;

class SettingWindow final : public Dialog {
 public:
  SettingWindow();

 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void addButtons();
  void addPages();
  void addSwitches();
  // The caller gets the new box back to keep, and passes in change what a switch does;
  // goldSwitched has the shape that change asks for, taking the new state.
  Ptr<CheckBox> addSwitch(const char* key, float y, std::function<void(bool isOn)> change);
  void goldSwitched(bool isOn);
  void logout();

  Ptr<CheckBox> music_, sound_, gold_, skill_;
  Ptr<GButton> bindAccount_, notices_;
  std::vector<Ptr<GButton>> pages_;
};
