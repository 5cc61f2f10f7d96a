#include "game/module/world/SupplyWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/managers/WorldMessageManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/WorldModelLocator.h"
#include "game/common/world/WorldMediator.h"
#include "game/component/common/AwaitedPrize.h"
#include "game/component/common/Capital.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Panels.h"
#include "game/component/common/SituationMap.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "game/net/protocol/World.h"
#include "platform/core/Loop.h"

namespace {

constexpr float LEFT = 34, RIGHT = 470, COLUMN = 437;
WorldType world() { return PlayerModelLocator::instance().world(); }

}  // namespace

void SupplyWindow::initialize() {
  TabWindow::initialize();
  add(image("jishi-heidikuang", {873, 58}), {LEFT, 12});
  title_ = add(make<Container>(), {0, 20});
  hour_ = title_->add(label("black-30", "", {.color = ColorUtil::WHITE}));
  titlePicture_ = title_->add(image("jz-wenzi"), {0, -4});
  multiple_ = title_->add(label("black-30", "", {.color = ColorUtil::WHITE}));
  makeCities();
  makeOutput();

  add(image("dialog_line", {873, 0}), {LEFT, 408});
  const auto description =
      add(label("black-22", localText("World.supplyDesc") + ":", {.color = ColorUtil::LABEL_TITLE}),
          {LEFT, 434});
  left_ = add(label("black-30"), {LEFT + description->width() + 12, 429});
  get_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("Quest.getRewards")), {752, 426});
  get_->setName(UINameType::BUTTON_COUNTRY_BONUS);
  get_->setEnabled(false);
  get_->on(TRIGGERED, this, [this] {
    awaitPrize(*get_, WorldMessageManager::CG_GET_PROVISION_BONUS(world()),
               ApplicationCMD::GC_PROVISION_INFO, picturesOf(provision_->bonuses));
  });
  always(ApplicationCMD::GC_PROVISION_INFO, &SupplyWindow::show);
}

void SupplyWindow::makeCities() {
  cityCount_ = add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE}), {LEFT, 82});
  add(image("jz-ditu", {418, 284}), {LEFT, 114});
  map_ = add(make<SituationMap>(), {LEFT + 9, 123});
  map_->setSize(400, 266);
}

void SupplyWindow::makeOutput() {
  heading(*this, "World.cityTotalOutput", {RIGHT, 80}, COLUMN);
  output_ = add(label("black-30", "",
                      {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = COLUMN}),
                {RIGHT, 124});
  heading(*this, "World.supplyBonus", {RIGHT, 168}, COLUMN);
  technology_ =
      add(label("black-20", "", {.align = Align::Center, .maxWidth = COLUMN}), {RIGHT, 226});
  occupied_ = add(make<Container>(), {RIGHT, 214});
  occupied_->add(StyleManager::createButton("typeCity"))
      ->on(TRIGGERED, this, &SupplyWindow::goToCity);
  city_ = occupied_->add(label("black-20", "", {.color = ColorUtil::WHITE, .maxWidth = 130}),
                         {130, 11});
  city_->setShrinks(true);
  occupied_->add(image("jishi-jiantou"), {264, 8});
  occupied_->add(label("black-20", localText("World.bintieBonus"), {.maxWidth = 130}), {306, 11})
      ->setShrinks(true);
  occupied_->setVisible(false);
  bonus_ = add(make<Bonus>(COLUMN, Bonus::Back::None), {RIGHT, 250});
}

void SupplyWindow::onOpen() { WorldMessageManager::CG_REQUEST_PROVISION(world()); }

void SupplyWindow::show(const Ptr<ProvisionInfoData>& provision) {
  const bool isNews = !provision_ || provision_->situation != provision->situation;
  provision_ = provision;
  hour_->setText(textOf(provision->section) + ":00");
  multiple_->setText(textOf(provision->multiple));
  titlePicture_->setX(hour_->width() + 14);
  multiple_->setX(titlePicture_->x() + titlePicture_->width() + 4);
  title_->setX(std::trunc(LEFT + (873 - multiple_->x() - multiple_->width()) / 2));
  output_->setText(NumberFormatter::formatRound(provision->output));

  const bool hasTechnology = !provision->technologyName.empty();
  technology_->setVisible(hasTechnology);
  technology_->setText(
      StringUtil::substitute(localText("World.techInfo"), provision->technologyName));
  occupied_->setVisible(!hasTechnology);
  city_->setText(StringUtil::substitute(localText("World.occupyCityDesc"), provision->cityName));
  bonus_->setData(provision->bonuses);
  showLeft(*provision);
  if (!isNews) return;
  map_->show(provision->situation, {}, [this](const std::string&, int ownCount) {
    cityCount_->setText(localText("World.cityCount") + ": " + textOf(ownCount));
  });
}

void SupplyWindow::showLeft(const ProvisionInfoData& provision) {
  const bool hasSome = provision.leftProvisions > 0;
  get_->setEnabled(hasSome);
  left_->setColor(hasSome ? ColorUtil::WHITE : ColorUtil::RED);
  waiting_.end();
  if (hasSome) return left_->setText(textOf(provision.leftProvisions) + "/24");
  countSeconds(waiting_, provision.leftGetBonusTime, [this](int left) {
    left_->setText(BattleManager::getTimeString(left));
    if (left > 0) return;
    Loop::clock().after(waiting_, 1s, [] { WorldMessageManager::CG_REQUEST_PROVISION(world()); });
  });
}

void SupplyWindow::goToCity() {
  const auto& mediator = WorldModelLocator::instance().mediator();
  if (provision_ && mediator.gotoWorldCityPlaceByName(provision_->cityName)) {
    WindowManager::hideWindow(WindowType::GROUP_COUNTRY);
  }
}
