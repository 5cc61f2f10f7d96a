// Heroes march and fight by themselves for a while: who goes, and how they are doing.
#pragma once

#include "game/component/window/Dialog.h"

class CheckBox;
class Countdown;
class GHerosSelector;
class HangupMediator;
class HelpButton;

class HangupBase : public Dialog {
 protected:
  using Dialog::Dialog;
  void addHelp();  // on top of all else
  void showMode(bool isAttrack);
  Ptr<CheckBox> goldSwitch(float y);
  std::string mode;  // the title, as it is

 private:
  Ptr<HelpButton> attrackHelp_, defanceHelp_;
};

class HangupBeginDialog final : public HangupBase {
 public:
  HangupBeginDialog() : HangupBase("", 590, 380) {}

 protected:
  void initialize() override;
  void onOpen() override;

 private:
  void start();

  Ptr<GLabel> subtitle_;
  Ptr<GHerosSelector> heros_;
  Ptr<CheckBox> gold_;
};

class HangupDialog final : public HangupBase {
 public:
  HangupDialog() : HangupBase("", 590, 410) {}

 protected:
  void initialize() override;
  void onData() override;

 private:
  void stop();
  HangupMediator& hangup() const;

  Ptr<Countdown> time_;
  Ptr<GLabel> subtitle_, kills_, experience_;
  Ptr<GHerosSelector> heros_;
  Ptr<CheckBox> gold_;
  Ptr<GButton> stop_, close_;
};
