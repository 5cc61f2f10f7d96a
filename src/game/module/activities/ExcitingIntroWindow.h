// The groups of events; one that is picked leads to its events.
#pragma once

#include "game/component/GList.h"
#include "game/component/window/SimpleWindow.h"
#include "game/net/protocol/Intention.h"

class ExcitingIntroWindow final : public SimpleWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  class ExcitingIntroRender;

  void enter();

  Ptr<GList<ExcitingIntroRender>> groups_;
};
