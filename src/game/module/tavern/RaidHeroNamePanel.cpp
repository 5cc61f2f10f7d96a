#include "game/module/tavern/RaidHeroNamePanel.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/constant/HeroType.h"
#include "platform/control/ScrollArea.h"

namespace {
constexpr float WIDTH = 371, HEIGHT = 480, CELL = 115, ROW = 45;
constexpr int COLUMNS = 3, NOT_YET = 7;  // the quality whose colour is grey
}  // namespace

void RaidHeroNamePanel::initialize() {
  add(image("4/shop_bg_open", {WIDTH, HEIGHT}));
  title_ =
      add(label("black-22", "",
                {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = WIDTH - 120}),
          {60, 18});
  names_ = add(make<ScrollArea>(), {13, 66});
  names_->setSize(WIDTH - 26, HEIGHT - 84);
  names_->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::WhenLarger);
  const auto close = add(StyleManager::createButton("btn_help"), {WIDTH - 52, 8});
  close->on(TRIGGERED, this, [this] {
    setVisible(false);
    raise(NAMES_CLOSED);
  });
  escapePresses(*close);
  setVisible(false);
}

void RaidHeroNamePanel::updateView(int heroType, const List<HeroNameInfoData>& heroNames) {
  title_->setText(
      localText(heroType == HeroType::MILITARY ? "pub.MilitaryHeroList" : "pub.CivilHeroList"));
  names_->inside().removeAll();
  names_->setScrollPosition({});
  for (std::size_t i = 0; i < heroNames.size(); ++i) {
    const HeroNameInfoData& hero = *heroNames[i];
    const auto name = names_->inside().add(
        label("black-20", hero.name,
              {.color = ColorUtil::getColorByQuality(hero.owned != 0 ? hero.quality : NOT_YET),
               .align = Align::Center,
               .maxWidth = CELL - 6}),
        {CELL * static_cast<float>(i % COLUMNS), ROW * static_cast<float>(i / COLUMNS)});
    name->setShrinks(true);
  }
  setVisible(true);
}
