// A question with its answers. Some can be switched off for the future.
#pragma once

#include "game/common/managers/TipManager.h"
#include "game/component/window/Window.h"
#include "platform/control/CheckBox.h"
#include "platform/control/ScrollArea.h"

class GButton;
class GLabel;

class GAlert final : public Window {
 public:
  // A question that another one takes the place of counts as refused, if it can be.
  void ask(const AlertRequest& request, Container& layer, std::function<void()> onClosed);
  void refuse();        // as a press on its last button would, unless that does something
  void dropQuestion();  // nobody waits for the answer any more; what only tells something stays

 protected:
  void initialize() override;
  void onData() override;

 private:
  void answer(bool accepted);

  AlertRequest request_;
  Ptr<ScrollArea> scroller_;
  Ptr<GLabel> text_;
  Ptr<CheckBox> never_;
  Ptr<GButton> accept_, refuse_;
};
