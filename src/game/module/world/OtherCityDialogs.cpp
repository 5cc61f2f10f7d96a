#include "game/module/world/OtherCityDialogs.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/component/common/Countdown.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/BattleType.h"
#include "game/net/protocol/World.h"

namespace {

constexpr float LEFT = 28, ROOM = 488;

}  // namespace

void TribeCityInfoDialog::initialize() {
  CityDialog::initialize();
  showOwner(getCountryTexture(BattleType::COUNTRY_MAN));
  const auto city = add(image("7/capital_4"), {182, 76});
  city->setScale(0.6f);
  addTroops(192, Collects::InBattle);
  add(image("dialog_line", {ROOM, 0}), {LEFT, 318});
  const auto title =
      add(label("black-20", localText("World.info") + ":", {.color = ColorUtil::LABEL_TITLE}),
          {LEFT, 328});
  const float width = ROOM - title->width() - 10;
  add(label("black-20", localText("World.tribeInfo"), {.maxWidth = width}),
      {LEFT + title->width() + 10, 328})
      ->setShrinks(true);
}

void TribeCityInfoDialog::onOpen() {
  showCity();
  showTroops();
}

void CapitalCityInfoDialog::initialize() {
  CityDialog::initialize();
  picture_ = add(make<Picture>(), {132, 74});
  picture_->setScale(0.93f);
  add(image("dialog_line", {ROOM, 0}), {LEFT, 264});
  guards_ = add(make<SimpleLabel>(localText("World.nextSoldier")), {LEFT, 276});
  level_ = add(make<SimpleLabel>(localText("World.countryLevel"),
                                 SimpleLabelLook{.maxWidth = 240, .align = Align::Right}),
               {LEFT + ROOM - 240, 276});
  level_->setVisible(false);
  add(image("dialog_line", {ROOM, 0}), {LEFT, 310});
  const auto title =
      add(label("black-20", localText("World.info") + ":", {.color = ColorUtil::LABEL_TITLE}),
          {LEFT, 322});
  description_ = add(label("black-20", "", {.maxWidth = ROOM - title->width() - 10}),
                     {LEFT + title->width() + 10, 322});
  always(ApplicationCMD::GC_GUARDS_REFRESH_TIME, &CapitalCityInfoDialog::guardsRefreshHandler);
}

void CapitalCityInfoDialog::onOpen() {
  const bool isHome = !map().isCrossWorld();
  showCity();
  output->setVisible(isHome);
  if (!isHome) level_->setVisible(false);
  description_->setText(map().map == WorldMap::War ? map().description2
                                                   : localText("World.capitalInfo"));
  const auto& city = map().currentCityInfoData;
  const int country = city ? city->country : 0;
  showOwner(getCountryTexture(country));
  picture_->setTexture(StyleManager::findTexture("7/capital_" + textOf(country)));
  if (city) WorldMessageManager::CG_GUARDS_REFRESH_TIME(map().world(), city->cityID);
}

void CapitalCityInfoDialog::guardsRefreshHandler(int countryLevel, int timeLeft) {
  countSeconds(waiting_, timeLeft,
               [this](int left) { guards_->setText(BattleManager::getTimeString(left)); });
  level_->setVisible(countryLevel >= 0);
  level_->setText(StringUtil::substitute(localText("World.level"), countryLevel));
}
