#include "game/module/train/NewTrainWindow.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Cooldown.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/HeroEvents.h"
#include "game/constant/WindowType.h"
#include "game/module/train/NewTrainManager.h"
#include "platform/control/CheckBox.h"

namespace {
constexpr float ROW_1 = 20, ROW_2 = 60;
constexpr SimpleLabelLook SMALL{.style = "black-20"};
}  // namespace

void NewTrainWindow::initialize() {
  TabWindow::initialize();
  add(image("itemBox", {893, 88}), {24, 10});
  addLevel();
  addWays();
  places_ = add(list<NewTrainItem>({893, 336}, tiled(8)), {24, 106});
  places_->setSelects(ListView::Selects::Nothing);
  city_ = add(make<SpecialCity2>(), {28, 442});
  city_->on(CITY_ENTERED, this, [] { WindowManager::hideWindow(WindowType::GROUP_GENERAL); });

  using namespace ApplicationCMD;
  always(GC_DRILL_UPDATE_PANEL, &NewTrainWindow::showPanel);
  always(GC_ALL_DRILL, [this](const List<DrillUnLockInfoData>& open,
                              const List<DrillLockInfoData>& locked) { fill(open, locked); });
  always(GC_UPDATE_DRILL, [this](const Ptr<DrillUnLockInfoData>& place) { update(place); });
  always(GC_DRILL_ADDEXP, [](int exp, int color, int hero, const std::string& extraInfo) {
    NResponder::dispatch(GC_DRILL_ADDEXP_BUBBLE, exp, color, hero, extraInfo);
  });
  always(GC_ITEM_UPDATE, [this] { countBooks(); });
  ItemModelLocator::instance().bind(&ItemModelLocator::bags, this, [this] { countBooks(); });
  always(ROLE_END, [this] {
    ten_->setSelected(false);
    NewTrainManager::spdModel = NewTrainManager::UNKNOWN;
  });
}

void NewTrainWindow::addLevel() {
  level_ = add(make<SimpleLabel>(localText("NewTrainWindow.lblPlayerLv"), SMALL), {40, ROW_1});
  playerExp_ = add(StyleManager::createComponentByStyle<GProgressBar>(
                       StyleManager::STYLE_PROGRESSBAR_NORMAL, {196, 26}),
                   {186, ROW_1});
  books_ = add(make<SimpleLabel>(localText("NewTrainWindow.lblExpBook"), SMALL), {420, ROW_1});
  for (const auto& words : {level_, books_}) words->setTitleColor(ColorUtil::LABEL_TITLE);
  add(label("black-20", localText("NewTrainWindow.lblSpdTime") + ":"), {620, ROW_1});
  wait_ = add(make<Cooldown>(ClockType::CLOCK_IN_NEW_TRAIN_HERO, ConsumeType::DRILL_CLEAR_CD),
              {730, ROW_1 - 8});
  auto& player = PlayerModelLocator::instance();
  player.bind(&PlayerModelLocator::level, level_.get(), &SimpleLabel::setText);
  const auto grows = [this, &player] {
    playerExp_->setValue(player.currentExp / std::max(1., player.expMax));
    playerExp_->setStateText(textOf(player.currentExp) + "/" + textOf(player.expMax));
  };
  player.bind(&PlayerModelLocator::currentExp, this, grows);
  player.bind(&PlayerModelLocator::expMax, this, grows);
}

void NewTrainWindow::addWays() {
  ways_ = add(make<RadioGroup>(), {40, ROW_2 - 4});
  const auto way = [this](const char* key, float x) {
    return ways_->addChoice(make<RadioButton>(), {x, 0})
        ->add(make<SimpleLabel>(localText(key), SMALL), {40, 4});
  };
  wood_ = way("NewTrainWindow.lblSpdWood", 0);
  gold_ = way("NewTrainWindow.lblSpdGold", 264);
  ways_->on(CHANGED, this, &NewTrainWindow::chooseWay);
  experience_ = add(make<SimpleLabel>(localText("NewTrainWindow.lblSpdExp"), SMALL), {570, ROW_2});
  ten_ = add(make<CheckBox>(), {760, ROW_2 - 4});
  ten_->setText(localText("NewTrainWindow.lblSpdTen"));
  ten_->on(CHANGED, this, [this] { NewTrainManager::isCheck = ten_->isSelected(); });
}

void NewTrainWindow::chooseWay() {
  const bool isWood = ways_->selectedIndex() == 0;
  experience_->setText(NumberFormatter::formatRound(isWood ? woodExp_ : goldExp_));
  NewTrainManager::spdModel = isWood ? NewTrainManager::SPD_WOOD : NewTrainManager::SPD_GOLD;
}

void NewTrainWindow::countBooks() {
  books_->setText(textOf(NewTrainManager::getCommonItemCount()));
}

void NewTrainWindow::onOpen() {
  countBooks();
  DrillCGMessage::CG_DRILL_PANEL();
}

void NewTrainWindow::onClose() { TimerManager::stop(ClockType::CLOCK_IN_NEW_TRAIN_HERO); }

void NewTrainWindow::showPanel(const DrillGCMessage::GC_DRILL_UPDATE_PANEL& panel) {
  TimerManager::addClock(ClockType::CLOCK_IN_NEW_TRAIN_HERO, panel.woodCd);
  wait_->setLimit(panel.woodMaxCd, [](bool) {});
  wood_->setCapital(CapitalType::TYPE_WOOD, panel.wood);
  gold_->setCapital(CapitalType::TYPE_GOLD_CHARGE, panel.gold);
  city_->setCityData(localText("TrainHeroWindow.captureCity1"), panel.specialCityID,
                     panel.specialCityName, panel.specialCityDesc);
  city_->setOccupy(panel.isSpecialCityOccupying == 1);
  woodExp_ = panel.woodExp;
  goldExp_ = panel.goldExp;
  ways_->setSelectedIndex(0);
  chooseWay();
}

void NewTrainWindow::fill(const List<DrillUnLockInfoData>& open,
                          const List<DrillLockInfoData>& locked) {
  List<TrainPlace> places;
  for (const auto& place : open) {
    places.push_back(std::make_shared<TrainPlace>());
    places.back()->open = place;
  }
  for (const auto& place : locked) {
    places.push_back(std::make_shared<TrainPlace>());
    places.back()->locked = place;
  }
  std::ranges::stable_sort(places, {}, [](const auto& place) { return place->drillId(); });
  places_->fill(std::move(places), Select::None);
}

void NewTrainWindow::update(const Ptr<DrillUnLockInfoData>& place) {
  const auto changed = std::make_shared<TrainPlace>();
  changed->open = place;
  places_->replace(changed, &TrainPlace::drillId);
}
