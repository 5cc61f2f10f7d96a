// What an event is about, and its reward.
#pragma once

#include <string>

#include "game/component/common/AwaitedPrize.h"
#include "platform/display/Container.h"

class GButton;
class GLabel;
class ScrollText;

class OpenServerEventContent final : public Container {
 public:
  static constexpr Point SIZE{572, 456};

  void setData(int intentionType, const std::string& name, const std::string& desc,
               int rewardState);

 protected:
  void initialize() override;

 private:
  int intentionType_ = 0;  // 0 while there is none
  AwaitedPrizes prizes_;   // by their events' types
  Ptr<GLabel> name_;
  Ptr<ScrollText> desc_;
  Ptr<GButton> claim_;
};
