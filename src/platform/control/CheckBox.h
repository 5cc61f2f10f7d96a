// Toggles by their icon. They have classes of their own, so that they can be dressed.
#pragma once

#include "platform/control/Button.h"

class CheckBox : public Button {
 protected:
  void initialize() override {
    Button::initialize();
    setToggle(true);
  }
};

class RadioButton : public Button {};

// Of the buttons in it exactly one is selected, at first the one that was added first.
class RadioGroup : public Container {
 public:
  Ptr<Button> addChoice(const Ptr<Button>& button, Point position);

  int selectedIndex() const { return selected_; }  // -1 while it has none
  void setSelectedIndex(int index);

 private:
  std::vector<Ptr<Button>> choices_;
  int selected_ = -1;
};
