// A wait that only one view knows: what is left of it, second by second.
//
//   countDown(waiting_, seconds, [this](int left) { time_->setText(timeText(left)); });
#pragma once

#include "platform/core/Loop.h"

// Calls at once, and last with 0. What was counted in that scope before ends.
inline void countDown(Scope& waiting, int seconds, std::function<void(int left)> show) {
  waiting.end();
  if (seconds > 0) {
    Loop::clock().every(waiting, 1s, [&waiting, show, left = seconds](int periods) mutable {
      left = std::max(0, left - periods);
      const auto tell = show;
      const int now = left;
      if (now == 0) waiting.end();
      tell(now);
    });
  }
  show(std::max(0, seconds));
}
