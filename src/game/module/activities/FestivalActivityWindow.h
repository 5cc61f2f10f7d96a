// Tokens of a festival, which earn chests.
#pragma once

#include "game/component/common/AwaitedPrize.h"
#include "game/component/window/Dialog.h"

class ChestButton;
class Countdown;
class GIcon;
class GSeparateProgressBar;
class ScrollText;
class SimpleLabel;

class FestivalActivityWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onData() override;
  void onClose() override;

 private:
  void startClock(const std::string& title, int seconds);
  void celebrate();

  AwaitedPrize prize_;
  // Kept because the rockets burst within it.
  Ptr<Container> sky_;
  Ptr<GLabel> title_;
  Ptr<SimpleLabel> token_;
  Ptr<GIcon> icon_;
  Ptr<Countdown> time_;
  Ptr<GSeparateProgressBar> steps_;
  Ptr<ScrollText> rules_;
  Ptr<ChestButton> chest_;
  // The festival that a claim names, and the chests left in the last data, by which onData sees
  // that one was opened.
  int intentionID_ = 0, chestLeft_ = 0;
  // Set from the first data until onClose, so the clock starts once per opening.
  bool hasClock_ = false;
};
