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
