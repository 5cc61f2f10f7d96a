#include "game/module/world/WorldTitle.h"

#include "framework/bus/NResponder.h"
#include "framework/model/Data.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/CrossWorldModelLocator.h"
#include "game/component/common/Countdown.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/module/world/TokenMenus.h"

namespace {

constexpr float WIDTH = 620, HEIGHT = 64, MIDDLE = WIDTH / 2;

}  // namespace

void WorldTitle::initialize() {
  Container::initialize();
  add(image("7/cross_bannerbg", {WIDTH, HEIGHT}))->setTouchable(false);
  red_ = makeSide("7/ride_hong", 12, Align::Left);
  blue_ = makeSide("7/ride_lan", WIDTH - 56, Align::Right);
  score_ = add(
      label("black-30", "", {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = 120}),
      {MIDDLE - 60, 0});
  group_ = add(label("black-20", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 110}));
  time_ = add(countdown("black-20", {}, {.color = ColorUtil::WHITE}));
  add(make<TokenMenus>(), {12, HEIGHT + 8});
  setViewPort(Rect{0, 0, WIDTH, HEIGHT});
  ResizeManager::add(std::static_pointer_cast<Node>(shared_from_this()),
                     {.anchor = Anchor::TopCenter});
  NResponder::add(ApplicationCMD::GC_CROSS_MAP_TOP_INFO, this, &WorldTitle::show);
}

// The sign stands at the outer edge, the texts beside it.
WorldTitle::Side WorldTitle::makeSide(const char* sign, float x, Align align) {
  constexpr float ROOM = 170;
  add(image(sign), {x, 10});
  const float text = align == Align::Left ? x + 50 : x - 6 - ROOM;
  const auto line = [&](const char* style, Color color, float y) {
    const auto made =
        add(label(style, "", {.color = color, .align = align, .maxWidth = ROOM}), {text, y});
    made->setShrinks(true);
    return made;
  };
  return {line("black-22", ColorUtil::WHITE, 4), line("black-20", ColorUtil::LABEL_NORMAL, 32)};
}

void WorldTitle::show(const CrossGCMessage::GC_CROSS_MAP_TOP_INFO& news) {
  red_.server->setText(news.redServerName);
  red_.country->setText(news.redCountry);
  blue_.server->setText(news.blueServerName);
  blue_.country->setText(news.blueCountry);
  score_->setText(textOf(news.redCityCount) + "-" + textOf(news.blueCityCount));
  group_->setText(news.groupName);
  time_->start(news.stopTime);
  const float both = group_->width() + 8 + time_->width();
  group_->setPosition({MIDDLE - both / 2, 35});
  time_->setPosition({MIDDLE + both / 2 - time_->width(), 35});
  const int seconds = Data::parse(news.extraInfo).integer("leftShowCityTime", -1);
  const bool isHere = CrossWorldModelLocator::getInstance().entered == WorldMap::War;
  if (isHere && seconds >= 0) barCities(seconds);
}

// City dialogs find the clock by its name.
void WorldTitle::barCities(int seconds) {
  barring_.end();
  map_.setProperty(&WorldModel::precondition, seconds == 0);
  if (seconds == 0) return TimerManager::removeClock(ClockType::CLOCK_BARRED_CITIES);
  TimerManager::addClock(ClockType::CLOCK_BARRED_CITIES, seconds)->registCallBack(barring_, [this] {
    TimerManager::removeClock(ClockType::CLOCK_BARRED_CITIES);
    map_.setProperty(&WorldModel::precondition, true);
  });
}
