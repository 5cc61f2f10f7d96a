#include "game/module/crossArena/PhaseClock.h"

#include "game/common/managers/Leisure.h"
#include "game/net/protocol/Crossarenaclient.h"

// At least a second: a server that names the same phase again would be asked without end.
void PhaseClock::start(int seconds, std::function<void()> atEnd, std::function<void()> atStep) {
  const auto clock = TimerManager::addClock(id_, std::max(seconds, 1));
  if (clock_ == clock) return;
  listening_.end();
  clock_ = clock;
  clock->registCallBack(
      listening_,
      [this, atEnd = std::move(atEnd)] {
        whenFree(listening_, [atEnd] {
          atEnd();
          CrossarenaclientCGMessage::CG_CROSS_ARENA(0);
        });
      },
      atStep ? [atStep = std::move(atStep)](double) { atStep(); } : std::function<void(double)>());
}

void PhaseClock::stop() {
  listening_.end();
  clock_ = nullptr;
}
