/*
 * Lays out a bar with a button that leads to a city, followed by a line of texts and pictures. The
 * base creates the line, subclasses append to it, and setData fills in the city, colours the gains
 * and places the parts. The black market's bar ends in a wait that also sets
 * BlackMarketWindow::isLocked.
 */
#include "game/module/market/CityBonusBar.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/component/common/Cooldown.h"
#include "game/component/common/Panels.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/WindowType.h"
#include "game/module/market/BlackMarketWindow.h"
#include "platform/text/Markup.h"

namespace {

constexpr Color HELD = rgb(0xffcc00), NOT_HELD = rgb(0x818180);
constexpr float HEIGHT = 54, GAP = 10;

Ptr<GLabel> words(const char* key) {
  return label("black-bf-20", localText(key), {.color = ColorUtil::LABEL_NORMAL});
}

}  // namespace

void CityBonusBar::initialize() {
  add(image("4/js-ziyuandiban", {WIDTH, HEIGHT}));
  add(image("1000/dialog_line", {WIDTH, 0}), {0, -4});
  go_ = add(StyleManager::createButton("typeCity"), {6, 3});
  go_->on(TRIGGERED, this, [this] {
    // The windows are hidden only if leadToCity reports success; otherwise they stay open.
    if (leadToCity(cityID_)) WindowManager::hideWindow(WindowType::GROUP_MATERIAL);
  });
  line_ = add(make<Container>());
  // Until setData runs the parts have no places, so the line is hidden.
  line_->setVisible(false);
  city_ = append(label("black-20", "", {.color = ColorUtil::WHITE}));
  city_->setMarkup(true);
  append(image("4/jishi-jiantou"));
  appendGain(bonus_);
  append(image("4/jishi-jiantou"));
}

void CityBonusBar::appendGain(const char* key) { gains_.push_back(append(words(key))); }

void CityBonusBar::setData(int cityID, const std::string& cityName, bool isCaptured) {
  cityID_ = cityID;
  // The label reads markup, so the name is escaped; otherwise special characters in it would be
  // taken for tags.
  city_->setText(StringUtil::substitute(
      localText(isCaptured ? "MaterialWindow.cityCapture" : "MaterialWindow.cityNotCapture"),
      escapeMarkup(cityName)));
  for (const auto& gain : gains_) gain->setColor(isCaptured ? HELD : NOT_HELD);
  // Each part starts GAP after the right edge of the one before, so the text has to be set first,
  // as it decides the width. The floor keeps heights on whole pixels: a part 21 high stands at 16,
  // not 16.5.
  float x = go_->x() + go_->width();
  for (const auto& part : line_->children()) {
    part->setPosition({x + GAP, std::floor((HEIGHT - part->height()) / 2)});
    x = part->x() + part->width();
  }
  line_->setVisible(true);
}

void MaketBottomPanel::initialize() {
  CityBonusBar::initialize();
  appendGain("MaterialWindow.markettransactionsDoubledResult");
}

void BlackMarketBottomPanel::initialize() {
  // The base has to come first, since it creates the line that append adds to.
  CityBonusBar::initialize();
  append(words("MaterialWindow.blackExchangeCD"));
  const auto wait =
      append(make<Cooldown>(ClockType::CLOCK_BLACKMARKET_REFRESH, ConsumeType::BLACK_MARKET_CD));
  constexpr double MILLISECOND = 0.001;  // only what is above it locks
  // The limit comes to 3600.001 seconds, so a wait of exactly 3600 still leaves exchanges open.
  wait->setLimit(BlackMarketWindow::MAX_CD_TIME + MILLISECOND, [](bool isLocked) {
    // The flag is set before the event goes out, so a listener that reads it finds the new state.
    BlackMarketWindow::isLocked = isLocked;
    NResponder::dispatch(ApplicationCMD::CLOCK_UNLOCK, !isLocked);
  });
}

void BlackMarketBottomPanel::setDataCD(int seconds) {
  // A negative wait counts as none.
  TimerManager::addClock(ClockType::CLOCK_BLACKMARKET_REFRESH, std::max(0, seconds));
}
