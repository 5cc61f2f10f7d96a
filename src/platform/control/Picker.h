// A button that shows the chosen entry, and opens a list to choose from.
#pragma once

#include "platform/control/ListView.h"

class PickerButton : public Button {};  // a class of its own, so that it can be dressed

// Where a picker's list appears: here above the button, moving with it.
class PickerPopupManager {
 public:
  void open(const Ptr<Control>& list, Container& picker);
  void close();
  bool isOpen() const { return list_ != nullptr; }

 private:
  Ptr<Control> list_;
};

// CHANGED and PICKED tell of its choice.
class Picker : public Control {
 public:
  using Text = std::function<std::string(int index)>;

  PickerButton& button() { return *button_; }
  ListView& list() const { return *list_; }  // its rows, size and choice
  void setText(Text text);                   // what the button shows for an entry

  void open();
  void close();
  bool isOpen() const { return popup_.isOpen(); }

 protected:
  void initialize() override;
  Point arrange(Point wish) override;
  void leaveStage() override;

 private:
  void showChoice();
  void watch(Touch& touch);

  Ptr<PickerButton> button_;
  Ptr<ListView> list_;
  PickerPopupManager popup_;
  Text text_;
  Ptr<Activity> watching_;
};
