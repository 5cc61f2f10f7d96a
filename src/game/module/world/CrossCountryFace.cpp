#include "game/module/world/CrossCountryFace.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/ResizeManager.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/component/common/Countdown.h"
#include "game/constant/ClockType.h"
#include "game/module/world/TokenMenus.h"
#include "game/net/protocol/Crossquest.h"
#include "platform/display/Touch.h"

namespace {

constexpr float WIDTH = 680, BANNER = 300, PLATE = 190;

void openQuest(Touch& touch) {
  const auto& cities = CrossCountryModelLocator::getInstance().questCityIds;
  if (touch.phase() != Phase::Ended || !touch.isOver(*touch.target()) || cities.empty()) return;
  CrossquestCGMessage::CG_CROSS_QUEST_PANEL(cities.front());
}

}  // namespace

void CrossCountryFace::initialize() {
  Container::initialize();
  constexpr float LEFT = (WIDTH - BANNER) / 2, TIME = 140;
  const auto banner = add(image("7/fb-ditu", {BANNER, 60}), {LEFT, 0});
  banner->setTouchable(false);
  add(label("black-24", localText("CrossQuest.CrossCountryTask"),
            {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = BANNER}),
      {LEFT, 12})
      ->setTouchable(false);
  add(image("7/namebg", {TIME, 36}), {(WIDTH - TIME) / 2, 58})->setTouchable(false);
  const auto time =
      add(countdown("black-22", ClockType::CLOCK_CROSS_COUNTRY_TASK,
                    {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = TIME - 30}),
          {(WIDTH - TIME) / 2 + 30, 61});
  time->setHours(NumberFormatter::Hours::Always);

  const auto plate = add(image("country_bg", {PLATE, 50}), {WIDTH - PLATE, 6});
  plate->on(TOUCHED, this, &openQuest);
  const auto name = add(
      label("black-22", "", {.color = ColorUtil::BLACK, .align = Align::Center, .maxWidth = PLATE}),
      {WIDTH - PLATE, 16});
  name->setShrinks(true);
  name->setTouchable(false);
  CrossCountryModelLocator::getInstance().bind(
      &CrossCountryModelLocator::questName, name.get(),
      [name = name.get(), plate = plate.get()](const std::string& quest) {
        name->setText(quest);
        plate->setVisible(!quest.empty());
      });
  add(make<TokenMenus>(), {0, 6});
  setViewPort(Rect{0, 0, WIDTH, 100});
  ResizeManager::add(std::static_pointer_cast<Node>(shared_from_this()),
                     {.anchor = Anchor::TopCenter, .offset = {0, 62}});
}
