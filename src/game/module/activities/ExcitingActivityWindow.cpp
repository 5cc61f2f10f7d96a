/*
 * Lists activities on the left and shows the selected one on the right. Opening asks the server
 * for the list, which fill sorts and shows; a change of selection asks for the details, and
 * showDetail hands them to one of two panels that share a place. While there are no activities an
 * adviser talks instead. Closing leaves a flag behind, by which goOn later lets the tutorial
 * continue.
 */
#include "game/module/activities/ExcitingActivityWindow.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/QuestManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/component/common/Panels.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/UINameType.h"
#include "game/module/activities/AwardActivityPanel.h"
#include "game/module/activities/RedirectActivityPanel.h"

void ExcitingActivityWindow::initialize() {
  constexpr float TOP = 64, HEIGHT = 5 * 73;
  constexpr Point PANEL{321, 10};
  TabWindow::initialize();
  activities_ =
      add(list<OpenServerEventRender<IntentionCaptionInfoData>>({283, HEIGHT}, vertical(), EVENT),
          {24, TOP});
  activities_->setPaged(true);
  activities_->setBar(ScrollArea::Bar::None);
  activities_->on(CHANGED, this, [this] {
    // Nothing may be selected, as when the list is emptied, and then nothing is asked.
    if (const auto activity = activities_->selected())
      IntentionCGMessage::CG_INTENTIONB_DETAIL(activity->intentionType, activity->intentionId);
  });
  // The list reaches from 64 to 64 + 365 = 429, with the arrows at 10 and 431.
  addArrow("4/arrow_up", UINameType::BUTTON_EXCITINGACTIVITY_UP, TOP - 54, -1);
  addArrow("4/arrow_down", UINameType::BUTTON_EXCITINGACTIVITY_DOWN, TOP + HEIGHT + 2, 1);
  awards_ = add(make<AwardActivityPanel>(), PANEL);
  way_ = add(make<RedirectActivityPanel>(), PANEL);
  adviser_ = add(make<NpcTalker>(), {200, 60});
  adviser_->setClip(Rect{-50, 0, 640, 440});
  adviser_->talk(localText("NewActivity.NpcTalk"));
  // Until a list arrives the page looks as it does without activities.
  fill({});
  always(ApplicationCMD::ON_WINDOW_CLOSE, &ExcitingActivityWindow::goOn);
}

void ExcitingActivityWindow::addArrow(const char* picture, const char* name, float y, int pages) {
  const auto arrow = add(StyleManager::createButton(picture));
  arrow->setPosition({24 + std::trunc((EVENT.size.x - arrow->width()) / 2), y});
  arrow->setName(name);
  arrow->on(TRIGGERED, this, [=, this] {
    // On the last of 3 pages, page 2, down gives 3 and is held at 2. The range needs at least one
    // page; fill hides the arrows while the list is empty.
    activities_->showPage(std::clamp(activities_->page() + pages, 0, activities_->pageCount() - 1));
  });
  arrows_.push_back(arrow);
}

void ExcitingActivityWindow::onOpen() {
  wasSeen_ = false;
  // Both listeners are set before the request, so its answer finds them.
  whileOpen(ApplicationCMD::GC_INTENTIONB_LIST, &ExcitingActivityWindow::fill);
  whileOpen(ApplicationCMD::GC_INTENTIONB_DETAIL, &ExcitingActivityWindow::showDetail);
  IntentionCGMessage::CG_INTENTION_PANEL();
}

void ExcitingActivityWindow::onClose() {
  activities_->reset();
  wasSeen_ = true;
}

// The tutorial would point at what lies beneath an activity that was entered from here.
void ExcitingActivityWindow::goOn() {
  // This runs whenever a window closes, but goes on only after this one was closed and no other is
  // left. The flag is cleared first, so one closing continues the tutorial once.
  if (!wasSeen_ || WindowManager::currentWindow() != ViewNavigator::NONE) return;
  wasSeen_ = false;
  QuestManager::instance().executeTutorial(QuestManager::Closed::Activities);
}

void ExcitingActivityWindow::fill(List<IntentionCaptionInfoData> activities) {
  const bool hasAny = !activities.empty();
  for (const auto& arrow : arrows_) arrow->setVisible(hasAny);
  adviser_->setVisible(!hasAny);
  if (!hasAny) {
    awards_->free();
    way_->free();
  }
  // The highest weight comes first, and equal weights keep the order in which they came.
  std::ranges::stable_sort(activities, std::greater(), &IntentionCaptionInfoData::weight);
  activities_->fill(std::move(activities), hasAny ? Select::First : Select::None);
}

void ExcitingActivityWindow::showDetail(const IntentionGCMessage::GC_INTENTIONB_DETAIL& detail) {
  const bool hasAwards = detail.showType == 1 || detail.showType == 2;
  // Types 1 and 2 go to the awards, and 0, 3 and 4 to the other panel. Any other type leaves the
  // page as it is.
  if (detail.showType < 0 || detail.showType > 4) return;
  // The panels lie on the same spot, so the one not used is emptied.
  hasAwards ? way_->free() : awards_->free();
  hasAwards ? awards_->initData(detail) : way_->initData(detail);
}
