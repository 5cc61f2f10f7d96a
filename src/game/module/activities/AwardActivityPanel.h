// An activity whose rewards are earned stage by stage and claimed here.
#pragma once

#include "game/component/GList.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/net/protocol/Intention.h"
#include "platform/display/Container.h"

class Countdown;
class GLabel;
class ScrollText;

class AwardActivityPanel final : public Container {
 public:
  static constexpr Point SIZE{596, 480};
  static inline int intentionType = 0, intentionId = 0;  // of the activity that it shows

  void initData(const IntentionGCMessage::GC_INTENTIONB_DETAIL& detail);
  void free();  // shows nothing any more

 protected:
  void initialize() override;

 private:
  class AwardItemRender;

  void stopClock();

  AwaitedPrizes prizes_;  // of this activity
  Ptr<ScrollText> desc_;
  Ptr<GList<AwardItemRender>> stages_;
  Ptr<GLabel> achievement_;
  Ptr<Countdown> time_;
};
