#include "platform/control/CheckBox.h"

Ptr<Button> RadioGroup::addChoice(const Ptr<Button>& button, Point position) {
  const int index = static_cast<int>(choices_.size());
  choices_.push_back(add(button, position));
  button->on(TRIGGERED, this, [this, index] {
    if (index == selected_) return;
    setSelectedIndex(index);
    raise(PICKED);
  });
  if (selected_ < 0) setSelectedIndex(0);
  return button;
}

void RadioGroup::setSelectedIndex(int index) {
  if (index < 0 || index >= static_cast<int>(choices_.size()) || index == selected_) return;
  selected_ = index;
  // Whoever hears of one may choose another.
  for (int i = 0; const auto& choice : choices_) choice->setSelected(i++ == selected_);
  if (selected_ == index) raise(CHANGED);
}
