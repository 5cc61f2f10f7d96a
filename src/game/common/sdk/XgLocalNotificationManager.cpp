#include "game/common/sdk/XgLocalNotificationManager.h"

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/core/Loop.h"

void XgLocalNotificationManager::initialize() {
  NResponder::add(ApplicationCMD::GC_XING_TIME_INTERVAL, this,
                  [this](const List<TimeIntervalModelData>& messages) {
                    for (const auto& message : messages) {
                      plan_[message->xinGeTagIndex] = {
                          message,
                          Loop::clock().now() + std::chrono::seconds(message->timeInterval)};
                    }
                  });
}

void XgLocalNotificationManager::request() {
  plan_.clear();
  XingpushCGMessage::CG_GET_XING_TIME_INTERVAL();
}

List<TimeIntervalModelData> XgLocalNotificationManager::getLocalNotifMessage() const {
  List<TimeIntervalModelData> coming;
  for (const auto& [number, reminder] : plan_) {
    const auto left =
        std::chrono::duration_cast<std::chrono::seconds>(reminder.due - Loop::clock().now());
    if (left.count() <= 0) continue;
    reminder.message->timeInterval = static_cast<int>(left.count());
    coming.push_back(reminder.message);
  }
  return coming;
}
