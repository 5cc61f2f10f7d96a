#include "game/module/crossCountry/CrossCountryPanels.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/CrossCountryModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/CapitalType.h"
#include "game/net/protocol/Shared.h"

namespace {

using Quest = CrossCountryModelLocator;

void addFlag(Container& where, int camp, Point middle, float size) {
  where.add(image("kg-glow", {2 * size, 2 * size}), middle - Point{size, size});
  where.add(image("kg-" + Quest::getCampName(camp), {size, size}),
            middle - Point{size / 2, size / 2});
}

void addPlate(Container& where, const std::string& name, Point place, float width) {
  where.add(image("kg-hdjb", {width, 38}), place);
  const auto text =
      where.add(label("black-20", name,
                      {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = width - 24}),
                place + Point{12, 6});
  text->setShrinks(true);
}

void addWait(Container& where, const char* key, float y, int seconds) {
  constexpr float LEFT = 484, BOX = 625;
  const auto text =
      where.add(label("black-20", localText(key),
                      {.color = ColorUtil::LABEL_TITLE, .align = Align::Right, .maxWidth = 133}),
                {LEFT, y + 4});
  text->setShrinks(true);
  boxedCountdown(where, {BOX, y})->start(seconds);
}

std::string victories(int score) { return textOf(score) + localText("CrossAreana.win"); }

}  // namespace

void addForeRewards(Container& where, const CrossquestGCMessage::GC_TRAILER_PANEL_INFO& news) {
  constexpr std::size_t TITLES = 5;
  constexpr float MIDDLE = 695;
  where.add(image("windowBox2", {430, 374}), {26, 112});
  where.add(image("kg-top", {406, 40}), {38, 122});
  where.add(label("black-22", localText("CrossBattle.couponTotal"),
                  {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 406}),
            {38, 128});
  float y = 168;
  for (std::size_t title = TITLES; title > 0; --title, y += 62) {
    where.add(image("kg-level", {406, 56}), {38, y});
    const auto picture = where.add(image("4/" + textOf(100 + title)));
    picture->setPosition({58, y + 28 - picture->height() / 2});
    if (title > news.showBonus.size()) continue;
    const auto coupons = where.add(make<SimpleLabel>(), {300, y + 15});
    coupons->setText("+" + textOf(news.showBonus[title - 1]->bonusValue));
    coupons->setIcon(StyleManager::texture(CapitalType::getIcon(CapitalType::TYPE_COUPON)),
                     SimpleLabel::Side::Left, 30);
  }

  const int country = PlayerModelLocator::instance().country;
  where.add(image("windowBox2", {450, 374}), {470, 112});
  addFlag(where, country, {MIDDLE, 208}, 120);
  const auto emblem = where.add(image("gj-" + Quest::getCountryName(country)));
  const auto score =
      where.add(label("black-30", victories(news.totalScore), {.color = ColorUtil::LABEL_TITLE}));
  const float left = std::trunc(MIDDLE - (emblem->width() + 14 + score->width()) / 2);
  emblem->setPosition({left, 286});
  score->setPosition({left + emblem->width() + 14, 300});
  addPlate(where, news.serverName, {MIDDLE - 150, 366}, 300);
  addWait(where, "CrossQuest.untilCamps", 426, news.leftStartTime);
}

void addForeCamps(Container& where, const CrossquestGCMessage::GC_MATCH_PANEL_INFO& news) {
  constexpr std::size_t CAMPS = 3;
  float y = 112;
  for (std::size_t i = 0; i < CAMPS; ++i, y += 104) {
    where.add(image("kg-hwdb", {450, 98}), {470, y});
    if (i >= news.matchCountryInfos.size()) continue;
    const auto& camp = *news.matchCountryInfos[i];
    if (camp.newCountryIndex == news.selfNewCountryIndex) {
      where.add(image("kg-glow", {96, 96}), {474, y + 1});
    }
    const std::string name = Quest::getCampName(camp.newCountryIndex);
    where.add(image("kg-" + name, {74, 74}), {485, y + 12});
    where.add(image("kg-font-" + name), {580, y + 8});
    where.add(label("black-20", camp.oldName, {.color = ColorUtil::WHITE, .maxWidth = 190}),
              {584, y + 60});
    where.add(label("black-22", victories(camp.score),
                    {.color = ColorUtil::LABEL_TITLE, .align = Align::Right, .maxWidth = 140}),
              {764, y + 34});
  }
  addWait(where, "CrossQuest.untilBattle", 436, news.leftTime);
}

void addWinCamp(Container& where, int camp, const std::string& fullName) {
  where.add(image("windowBox2", {410, 136}), {36, 350});
  addFlag(where, camp, {88, 418}, 62);
  const auto bow = where.add(image("kg-sczy"));
  bow->setPosition({296 - bow->width() / 2, 356});
  where.add(image("kg-font-" + Quest::getCampName(camp)), {146, 430});
  addPlate(where, fullName, {260, 432}, 176);
}
