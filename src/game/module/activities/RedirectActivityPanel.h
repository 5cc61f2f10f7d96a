// An activity that is played in a window of its own, and the button that leads there.
#pragma once

#include "game/net/protocol/Intention.h"
#include "platform/display/Container.h"

class GButton;
class ScrollText;

class RedirectActivityPanel final : public Container {
 public:
  void initData(const IntentionGCMessage::GC_INTENTIONB_DETAIL& detail);
  void free() { setVisible(false); }

 protected:
  void initialize() override;

 private:
  int intentionType_ = 0, intentionId_ = 0;
  Ptr<ScrollText> desc_;
  Ptr<GButton> go_;
};
