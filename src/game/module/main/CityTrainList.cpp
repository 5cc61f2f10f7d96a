/*
 * Shows the city's building slots in a side panel, each with a name, a progress bar, a countdown
 * and a button to pay for speed. A change of queueList in the main model runs updateQueueList(),
 * which gives each row its record or null, and the row then redraws itself from that alone.
 * Between updates a running row counts down by itself. Opening and closing the panel registers and
 * removes the speed-up buttons in UIModelLocator.
 */
#include "game/module/main/CityTrainList.h"

#include <algorithm>

#include "framework/logger/Log.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/MainModelLocator.h"
#include "game/common/model/UIModelLocator.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Payment.h"
#include "game/component/tutorial/FloatIcon.h"
#include "game/component/tutorial/TutorialStep.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/GameFuncType.h"
#include "game/constant/UINameType.h"

namespace {
// Both the number of rows and the limit for a record's slotIndex.
constexpr int SLOTS = 4;
}

// One of the places where a building can be raised.
class TrainQueueItem final : public Container {
 public:
  // Null means a locked slot, a record that is not busy a free one, and a busy record a building
  // under way.
  void setData(Ptr<BuildingUpgradeQueueInfoData> data) {
    // The old countdown must end first, or it would go on writing its time and progress over the
    // new record.
    running_.end();
    data_ = std::move(data);
    const bool isBusy = data_ && data_->busy != 0;
    speedUp_->setVisible(isBusy);
    progress_->setVisible(isBusy);
    // A full bar without a time is the resting state, and a busy record with no time left stays
    // that way.
    progress_->setValue(1);
    time_->setText("");
    name_->setText(isBusy  ? data_->buildingName
                   : data_ ? localText("AreaCity.engineerFree")
                           : localText("AreaCity.engineerLock"));
    // A busy row moves its name up to leave room for the bar and the time; otherwise the name
    // stands alone near the middle.
    name_->setY(isBusy ? 2 : 24);
    if (!isBusy || data_->levelupLeftTime <= 0) return;
    Log::log(nullptr, "_levelupLeftTime->" + textOf(data_->levelupLeftTime) + ",_levelupTime->" +
                          textOf(data_->levelupTime));
    // Taking the larger value keeps the bar from going below 0: with 90 seconds left of a stated
    // 60, whole is 90, the bar starts at 0 and is half full at 45. It also can't be 0, as the time
    // left is positive here.
    const int whole = std::max<int>(data_->levelupTime, data_->levelupLeftTime);
    countSeconds(running_, data_->levelupLeftTime, [this, whole](int left) {
      progress_->setValue(1 - static_cast<double>(left) / whole);
      // The LL makes the product 64 bits wide; in a 32-bit int it would overflow from about 24
      // days on.
      time_->setText(NumberFormatter::formatTime(left * 1000LL));
    });
  }

  void onOpen(bool open) {
    // The rows share one name, so the button itself is passed on removal too.
    open ? UIModelLocator::addUI(UINameType::BUTTON_BUILDLIST_CD, *speedUp_)
         : UIModelLocator::removeUI(UINameType::BUTTON_BUILDLIST_CD, *speedUp_);
  }

 protected:
  void initialize() override {
    add(image("zm_kuang_di_up"));
    add(image("zm-chuiz", {42, 42}), {6, 16});
    name_ = add(
        label("black-20", "", {.color = rgb(0xffffff), .align = Align::Center, .maxWidth = 122}),
        {50, 2});
    name_->setShrinks(true);
    progress_ = add(StyleManager::createComponentByStyle<GProgressBar>(
                        StyleManager::STYLE_PROGRESSBAR_NORMAL, {122, 14}),
                    {50, 33});
    time_ = add(
        label("black-20", "", {.color = rgb(0xffffff), .align = Align::Center, .maxWidth = 122}),
        {50, 47});
    speedUp_ = add(StyleManager::createButton("zd-js"), {176, 10});
    speedUp_->on(TRIGGERED, this, [this] {
      // data_ needs no null test here, because the button is visible only for a busy record. An
      // areaType of 0 is not paid for.
      if (data_->areaType == 0) return;
      pay(*speedUp_, ConsumeType::SPEED_UP_BUILDING, {data_->areaType, data_->index});
    });
  }

 private:
  Ptr<BuildingUpgradeQueueInfoData> data_;
  Scope running_;
  Ptr<GLabel> name_, time_;
  Ptr<GProgressBar> progress_;
  Ptr<GButton> speedUp_;
};

void CityTrainList::initialize() {
  SidePanel::initialize();
  for (int slot = 0; slot < SLOTS; ++slot) {
    // Rows stand 80 apart, at 26, 106, 186 and 266.
    slots_.push_back(panel().add(make<TrainQueueItem>(), {15, 26 + 80 * static_cast<float>(slot)}));
  }
  UIModelLocator::addUI(UINameType::TIP_BUILDING, toggle());
  GameFuncModelLocator::instance().bind(&GameFuncModelLocator::list_building, &toggle(),
                                        &GButton::setVisible);
  MainModelLocator::instance().bind(&MainModelLocator::queueList, this,
                                    &CityTrainList::updateQueueList);
  for (const int function :
       {GameFuncType::BUILDING2, GameFuncType::BUILDING3, GameFuncType::BUILDING4}) {
    // The three functions share one effect: a hammer icon floats to the button that opens this
    // panel.
    OpenFuncStep::registOpenEffect(
        function, [this](std::function<void()> onComplete, const std::string& tip) {
          FloatIcon::create(StyleManager::texture("zm-chuiz"))
              ->floatTarget(toggle(), std::move(onComplete), FloatIcon::Space::Parent, tip);
        });
  }
}

void CityTrainList::updateQueueList() {
  // It starts out full of nulls, so a slot without a record is reset to locked. Records with an
  // index outside 0 to 3 are passed over, and of two with the same index the later one counts.
  std::vector<Ptr<BuildingUpgradeQueueInfoData>> known(SLOTS);
  for (const auto& record : MainModelLocator::instance().queueList) {
    if (record->slotIndex >= 0 && record->slotIndex < SLOTS) {
      known[static_cast<std::size_t>(record->slotIndex)] = record;
    }
  }
  for (std::size_t slot = 0; slot < SLOTS; ++slot) slots_[slot]->setData(known[slot]);
}

void CityTrainList::onOpen(bool open) {
  for (const auto& slot : slots_) slot->onOpen(open);
}
