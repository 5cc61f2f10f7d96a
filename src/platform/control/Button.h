// Told when a press began on it and was released over it. As a toggle it also keeps a state.
#pragma once

#include "platform/control/Control.h"
#include "platform/display/Touch.h"
#include "platform/text/Label.h"

inline constexpr Event<> TRIGGERED{"triggered"};

class Button : public Control {
 public:
  enum class State { Up, Down, Hover, Disabled };
  enum class Form { Plain, Selected };
  enum class Side { Left, Right, Top, Bottom };

  // A state without a skin of its own shows the one for Up. The button is as large as that.
  virtual void setSkin(State state, Ptr<Node> skin, Form form = Form::Plain);
  bool hasSkin(State state) const { return skins_[place(state, Form::Plain)] != nullptr; }
  const Ptr<Node>& skin() const { return skins_[0]; }

  void setIcon(Ptr<Node> icon, Form form = Form::Plain);
  void setIconPlace(Side side, Point offset = {});

  const Label& caption() const { return *label_; }
  void setText(const std::string& text);
  const std::string& text() const { return label_->text(); }
  void setTextFormat(const TextFormat& format);
  void setLabelOffset(Point offset);

  State state() const { return state_; }
  void tap();  // as the player would; nothing happens while it is off or not there

  // A toggle's listeners of TRIGGERED run before it flips; a state that they write wins.
  void setToggle(bool toggle) { toggle_ = toggle; }
  bool isSelected() const { return selected_; }
  virtual void setSelected(bool selected);

  // Where something else was a moment ago: the second click of a double click does nothing.
  void setWary() { wary_ = true; }

  // What is smaller still takes touches in an area of this size around its middle.
  void setLeastTouch(float width, float height) { leastTouch_ = {width, height}; }

 protected:
  void initialize() override;
  Point arrange(Point wish) override;
  Ptr<Node> hitInside(Point own) override;
  void enabledChanged() override;

  virtual void stateChanged() {}
  virtual void heard(Touch&) {}  // before it reacts itself
  virtual void trigger();

 private:
  static std::size_t place(State state, Form form) {
    return static_cast<std::size_t>(state) + (form == Form::Selected ? 4 : 0);
  }
  void touched(Touch& touch);
  void setState(State state);
  Ptr<Node> showSkin();
  Ptr<Node> showIcon();
  Point naturalSize(const Node* skin, const Node* icon) const;
  void arrangeContent(Point size, Node* icon);

  State state_ = State::Up;
  std::array<Ptr<Node>, 8> skins_;
  std::array<Ptr<Node>, 2> icons_;
  Ptr<Label> label_;
  Side iconSide_ = Side::Left;
  Point iconOffset_, labelOffset_, leastTouch_;
  bool wary_ = false, pressed_ = false, toggle_ = false, selected_ = false, written_ = false;
};
