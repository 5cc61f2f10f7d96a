// The events of one group, with what each brings.
#pragma once

#include "game/component/window/SimpleWindow.h"
#include "game/module/activities/OpenServerEventRender.h"

class OpenServerEventContent;

class OpenServerEventWindow final : public SimpleWindow {
 protected:
  void initialize() override;
  void onData() override;  // the list of events
  void onOpen() override;
  void onClose() override { events_->reset(); }

 private:
  void fill(const List<IntentionBriefInfoData>& events);

  Ptr<GList<OpenServerEventRender<IntentionBriefInfoData>>> events_;
  Ptr<OpenServerEventContent> content_;
};
