// The game's button: it swells when it is pressed, turns grey when it is off, clicks, and can be
// found by its name. Its position is its corner; `position` tells where its middle stands.
#pragma once

#include "platform/control/Button.h"

class GButton : public Button {
 public:
  void setPosition(Point position) override;
  void setX(float x) override { setPosition({x, corner_.y}); }
  void setY(float y) override { setPosition({corner_.x, y}); }
  void setSkin(State state, Ptr<Node> skin, Form form = Form::Plain) override;
  void setName(const std::string& name) override;

  // What it returns to after a press.
  void setInitScale(float scale);
  void setScaleMode(bool swells) { swells_ = swells; }

 protected:
  void initialize() override;
  void arranged() override;
  void enabledChanged() override;
  void stateChanged() override;
  void heard(Touch& touch) override;

 private:
  void showEnabled();

  Point corner_;
  float initScale_ = 1;
  bool swells_ = true;
};
