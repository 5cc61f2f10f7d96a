// Told when a press began on it and was released over it.
#pragma once

#include "platform/control/Control.h"
#include "platform/display/Touch.h"
#include "platform/text/Label.h"

inline constexpr Event<> TRIGGERED{"triggered"};

class Button : public Control {
 public:
  enum class State { Up, Down, Disabled };

  // A state without a skin of its own shows the one for Up.
  void setSkin(State state, Ptr<Node> skin);
  const Ptr<Label>& label() const { return label_; }
  void setText(const std::string& text);
  State state() const { return state_; }

  void setEnabled(bool enabled) override;

 protected:
  void initialize() override;
  Point arrange(Point wish) override;

 private:
  void touched(Touch& touch);
  void setState(State state);

  State state_ = State::Up;
  std::array<Ptr<Node>, 3> skins_;
  Ptr<Label> label_;
};
