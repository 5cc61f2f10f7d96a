/*
 * Builds the titled rules box of a game page and sets an activity's countdown clock.
 */
#include "game/module/activities/GamePanels.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TimerManager.h"

Ptr<ScrollText> addRules(Container& page) {
  constexpr Point PLACE{34, 324}, SIZE{270, 158};
  page.add(image("tip_bg", SIZE), PLACE);
  page.add(label("black-22", localText("AimsLogin.introduceLabel"),
                 {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = SIZE.x}),
           PLACE + Point{0, 10});
  // The scroll is 238 by 102: the box less 16 on either side, 42 above for the title and 14 below.
  return page.add(make<ScrollText>(Point{SIZE.x - 32, SIZE.y - 56}), PLACE + Point{16, 42});
}

void startActivityClock(int clock, int seconds) {
  if (seconds > 0) {
    TimerManager::addClock(clock, seconds);
  } else {
    TimerManager::getClock(clock, TimerManager::Missing::IsMade)->reset();
  }
}
