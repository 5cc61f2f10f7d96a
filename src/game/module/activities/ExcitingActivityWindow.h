// All activities of the day: what each is about, what it brings, and the way there.
#pragma once

#include "game/component/window/Dialog.h"
#include "game/module/activities/OpenServerEventRender.h"

class AwardActivityPanel;
class NpcTalker;
class RedirectActivityPanel;

class ExcitingActivityWindow final : public TabWindow {
 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;

 private:
  void addArrow(const char* picture, const char* name, float y, int pages);
  void fill(List<IntentionCaptionInfoData> activities);
  void showDetail(const IntentionGCMessage::GC_INTENTIONB_DETAIL& detail);
  void goOn();

  Ptr<GList<OpenServerEventRender<IntentionCaptionInfoData>>> activities_;
  std::vector<Ptr<Node>> arrows_;
  Ptr<AwardActivityPanel> awards_;
  Ptr<RedirectActivityPanel> way_;
  Ptr<NpcTalker> adviser_;
  bool wasSeen_ = false;  // and the tutorial waits to go on
};
