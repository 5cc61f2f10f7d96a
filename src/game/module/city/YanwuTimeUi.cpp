#include "game/module/city/YanwuTimeUi.h"

#include "game/common/model/PlayerModelLocator.h"
#include "game/constant/ClockType.h"
#include "platform/data/Text.h"

void YanwuTimeUi::initialize() {
  setTouchable(false);
  add(image("namebg", {110, 26}), {20, 4});
  add(image("buff_79"));
  const auto time = add(countdown("black-bf-20", {},
                                  {.color = rgb(0xc79201), .align = Align::Center, .maxWidth = 90}),
                        {36, 5});
  time->setClock(ClockType::CLOCK_YANWU_TIMER, [this] { setVisible(false); });
  PlayerModelLocator::instance().bind(&PlayerModelLocator::yanwuBuff, this, &YanwuTimeUi::show);
}

// Its picture, what it does, and the seconds that are left.
void YanwuTimeUi::show(const std::string& buff) {
  const auto parts = split(buff, ',');
  const int seconds = parts.size() == 3 ? integerOf(parts[2]) : 0;
  setVisible(seconds > 0);
  if (seconds > 0) TimerManager::addClock(ClockType::CLOCK_YANWU_TIMER, seconds);
}
