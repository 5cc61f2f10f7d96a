#include "platform/control/Picker.h"

#include "platform/display/Stage.h"

void PickerPopupManager::open(const Ptr<Control>& list, Container& picker) {
  list_ = list;
  picker.add(list, {0, -list->height()});
}

void PickerPopupManager::close() {
  if (const auto list = std::exchange(list_, nullptr)) list->removeFromParent();
}

void Picker::initialize() {
  button_ = add(make<PickerButton>());
  list_ = make<ListView>();
  button_->on(TRIGGERED, this, [this] { isOpen() ? close() : open(); });
  list_->on(CHANGED, this, [this] {
    showChoice();
    raise(CHANGED);
  });
  list_->on(PICKED, this, [this] { raise(PICKED); });
}

void Picker::setText(Text text) {
  text_ = std::move(text);
  showChoice();
}

void Picker::showChoice() {
  const int index = list_->selectedIndex();
  button_->setText(index >= 0 && text_ ? text_(index) : "");
  invalidate();
}

void Picker::open() {
  if (isOpen()) return;
  popup_.open(list_, *this);
  button_->setSelected(true);
  watching_ = Stage::root().on(TOUCHED, this, [this](Touch& touch) { watch(touch); });
}

void Picker::close() {
  if (!isOpen()) return;
  watching_->over = true;
  popup_.close();
  button_->setSelected(false);
}

// A tap on a row closes it, also on the chosen one, and so does a touch elsewhere.
void Picker::watch(Touch& touch) {
  const Node* target = touch.target();
  const bool isInList = target && target->isInside(*list_);
  const bool isElsewhere = !isInList && !(target && target->isInside(*this));
  if (touch.phase() == (isInList ? Phase::Ended : Phase::Began) && (isInList || isElsewhere)) {
    close();
  }
}

void Picker::leaveStage() {
  Control::leaveStage();
  close();
}

Point Picker::arrange(Point wish) {
  if (wish.x >= 0) button_->setWidth(wish.x);
  if (wish.y >= 0) button_->setHeight(wish.y);
  return {button_->width(), button_->height()};
}
