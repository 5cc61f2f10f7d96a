#include "game/common/managers/ActivityManager.h"

#include "framework/bus/NResponder.h"
#include "game/common/managers/TimerManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/constant/ActivityType.h"
#include "game/constant/ClockType.h"
#include "game/constant/WindowType.h"

namespace {
constexpr int RUNS = 1, OVER = 3;
}  // namespace

void ActivityManager::initialize() {
  if (life_) return;
  life_ = make<Owner>();
  GameFuncModelLocator::instance().bind(&GameFuncModelLocator::activity, life_.get(),
                                        [this] { requestActivities(); });
  GameFuncModelLocator::instance().bind(&GameFuncModelLocator::tribeWarTab, life_.get(),
                                        [this] { updateTabs(); });
  NResponder::add(ApplicationCMD::GC_ACTIVITY_LIST, life_->scope(),
                  [this](const List<ActivityInfoData>& list) {
                    if (!GameFuncModelLocator::instance().activity) return;
                    listed(list);
                    updateTabs();
                  });
  NResponder::add(ApplicationCMD::GC_ACTIVITY_STOP, life_->scope(),
                  [this] { requestActivities(); });
}

void ActivityManager::requestActivities() {
  if (GameFuncModelLocator::instance().activity) {
    ActivityCGMessage::CG_REQUEST_ACTIVITY_LIST();
  } else {
    listed({});
  }
}

bool ActivityManager::hasRunningActivity(int activityType) const {
  return std::ranges::any_of(activities, [=](const auto& activity) {
    return activity->activityType == activityType && activity->status == RUNS;
  });
}

void ActivityManager::updateTabs() const {
  WindowManager::setWindowOpen(WindowType::WINDOW_WAR,
                               GameFuncModelLocator::instance().tribeWarTab);
  WindowManager::setWindowOpen(WindowType::WINDOW_INVEST,
                               hasRunningActivity(ActivityType::INVESTMENT));
}

bool ActivityManager::hasAtkAndDefTaskByCityId(int cityID) const {
  return std::ranges::any_of(activities, [=](const auto& activity) {
    const auto& parameters = activity->parameters;
    return activity->activityType == ActivityType::CITY_ATK_DEF && activity->status == RUNS &&
           !parameters.empty() && integerOf(parameters.front()) == cityID;
  });
}

void ActivityManager::listed(const List<ActivityInfoData>& list) {
  const auto needs = [](const auto& activity) {
    const bool waits = activity->hasBonus != 0 && activity->bonusReceived == 0;
    return activity->status == RUNS || (waits && activity->status != OVER);
  };
  needTip = std::ranges::any_of(list, needs);
  isRunning = std::ranges::any_of(list, [](const auto& each) { return each->status != OVER; });
  inActTime = std::ranges::any_of(list, [](const auto& each) { return each->status == RUNS; });
  for (const auto& activity : list) {
    TimerManager::addClock({ClockType::CLOCK_ACTIVITY_TIP, activity->activityID},
                           activity->leftTime);
  }
  auto sorted = list;
  std::ranges::stable_sort(sorted, {}, [](const auto& activity) { return activity->status; });
  setProperty(&ActivityManager::activities, std::move(sorted), Push::Always);
}
