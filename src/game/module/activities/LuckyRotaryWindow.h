// A wheel of prizes. The server draws one, a light runs to it, and the player takes it.
#pragma once

#include "game/component/GButton.h"
#include "game/component/common/Answer.h"
#include "game/component/window/TextureWindow.h"
#include "game/module/activities/CircleList.h"
#include "game/module/activities/LuckyRotaryRender.h"
#include "platform/core/Sequence.h"

class LuckyRotaryTurnButton;

class LuckyRotaryWindow final : public TextureWindow {
 public:
  static constexpr int STATE_BEGIN = 1, STATE_RECEIVE_ANIMATE = 2, STATE_RECEIVE = 3;

  LuckyRotaryWindow();

 protected:
  void initialize() override;
  void onData() override;
  void onClose() override;

 private:
  void press();
  void rest(int state);
  Sequence spin(int post, int prizes);
  Wait runLight(int steps, Time time, double (*ease)(double));

  Ptr<CircleList<LuckyRotaryRender>> ring_;
  Ptr<LuckyRotaryTurnButton> turn_;
  Ptr<GButton> close_;
  Ptr<GLabel> notice_;
  Waiting pressed_;
  Scope spinning_;
  int state_ = 0;
};
