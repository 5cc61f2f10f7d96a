#include "game/module/tech/TechItem.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Capital.h"
#include "game/component/common/Payment.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"

namespace {

ClockID clockOf(const TechnologyInfoData& technology) {
  return "tech_" + textOf(technology.techID);
}
bool isResearching(const TechnologyInfoData& technology) {
  return technology.researched != 1 && technology.unlocked == 1 && technology.leftResearchTime != 0;
}

}  // namespace

void TechItem::startClock(const TechnologyInfoData& technology) {
  const ClockID id = clockOf(technology);
  if (technology.researched == 1) return TimerManager::removeClock(id);
  if (!isResearching(technology)) return;
  const auto known = TimerManager::getClock(id);
  if (known && known->totalTime() > 0) return;
  TimerManager::addClock(id, technology.leftResearchTime, 1000, 1, technology.totalResearchTime);
}

void TechItem::initialize() {
  SimpleListItem::initialize();
  icon_ = add(make<ItemIcon>(Point{106, 106}, ItemIcon::Stars::None), {5, 5});
  name_ = add(label("black-22", "", {.color = ColorUtil::LABEL_TITLE, .maxWidth = 307}), {128, 26});
  desc_ =
      add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 307}), {128, 60});
  done_ = add(image("shengxiao"), {0, 34});
  done_->setX(804 - done_->width() / 2);  // in line with the buttons below
  stars_ = add(make<Star>(), {452, 43});
  progress_ = add(StyleManager::createComponentByStyle<GProgressBar>(
                      StyleManager::STYLE_PROGRESSBAR_NORMAL, {305, 28}),
                  {452, 44});
  speedUp_ = add(StyleManager::createButton("speedup"), {776, 35});
  invest_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("TechWindow.btnInject")), {728, 33});
  research_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("TechWindow.btnDevelop")), {728, 33});
  invest_->on(TRIGGERED, this, [this] {
    WindowManager::showWindow(WindowType::WINDOW_TECH_REGIST, *data(), WindowManager::Below::Kept);
  });
  research_->on(TRIGGERED, this, &TechItem::research);
  speedUp_->on(TRIGGERED, this, [this] {
    pay(*speedUp_, ConsumeType::TECH_RESEARCH_CD, {data()->techID},
        {.until = ApplicationCMD::GC_TECH_ITEM_UPDATE});
  });
}

void TechItem::research() {
  awaitAnswer(*research_, TechnologyCGMessage::CG_TECHNOLOGY_RESEARCH(data()->techID),
              ApplicationCMD::GC_TECH_ITEM_UPDATE);
}

void TechItem::show(TechnologyInfoData* technology) {
  watching_.end();
  if (!technology) return;
  const bool isDone = technology->researched == 1, isOpen = !isDone && technology->unlocked == 1;
  const bool runs = isResearching(*technology);
  const bool isReady = isOpen && !runs && technology->investStep == technology->totalInvestStep;
  const std::string id = "_" + textOf(technology->techID);
  invest_->setName(UINameType::BUTTON_TECH_INJECT + id);
  research_->setName(UINameType::BUTTON_TECH_RESEARCH + id);
  speedUp_->setName(UINameType::BUTTON_TECH_CD + id);
  icon_->setSource(ResourcePath::getTechIcon(technology->icon));
  name_->setText(technology->name);
  desc_->setText(isDone || isOpen ? technology->effectDescription : technology->unlockDescription);
  done_->setVisible(isDone);
  stars_->setVisible(!isDone && !runs);
  stars_->maxStar = technology->totalInvestStep;
  stars_->setStar(technology->investStep);
  progress_->setVisible(runs);
  speedUp_->setVisible(runs);
  research_->setVisible(isReady);
  invest_->setVisible(isOpen && !runs && !isReady);
  if (runs) follow(*technology);
}

void TechItem::follow(const TechnologyInfoData& technology) {
  startClock(technology);
  const auto clock = TimerManager::getClock(clockOf(technology));
  clock->registCallBack(watching_, nullptr, [this, clock = clock.get()](double) {
    progress_->setValue(clock->progress());
    progress_->setStateText(NumberFormatter::formatTime(clock->leftTime()));
  });
}
