#include "game/module/world/ActBarItem.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/Countdown.h"
#include "game/constant/ClockType.h"
#include "game/net/protocol/Activity.h"
#include "game/net/protocol/Shared.h"

void ActBarItem::initialize() {
  const WorldModel& map = mediator_.model();
  add(image("7/activity_bar"));
  flag_ = add(make<Picture>(), {8, 9});
  name_ = add(label("black-20", "", {.color = ColorUtil::BLACK, .maxWidth = 164}), {60, 5});
  name_->setShrinks(true);
  if (activity_->parameters.empty()) return;
  cityID = integerOf(activity_->parameters.front());

  const ClockID clock = map.map == WorldMap::Quest
                            ? ClockID(ClockType::CLOCK_CROSS_COUNTRY_TASK)
                            : ClockID(ClockType::CLOCK_ACTIVITY_TIP, activity_->activityID);
  if (TimerManager::getClock(clock)) {
    add(countdown("black-20", clock,
                  {.color = ColorUtil::RED, .align = Align::Right, .maxWidth = 150}),
        {70, 32});
  }
  mediator_.model().bind(&WorldModel::cityInfos, this, &ActBarItem::showCity);
}

// The activity may be known long before the map.
void ActBarItem::showCity() {
  const int country = mediator_.model().country();
  const auto info = mediator_.getCityInfoDataById(cityID);
  const auto city = mediator_.getCityDataById(cityID);
  setVisible(info && city);
  if (!visible()) return;
  flag_->setTexture(StyleManager::findTexture("countryType_1" + textOf(country)));
  flag_->setSize(46, 46);
  name_->setText(localText(info->country == country ? "World.defance" : "World.occupy") +
                 city->name);
  setPosition({static_cast<float>(city->x - 30), static_cast<float>(city->y - 70)});
}
