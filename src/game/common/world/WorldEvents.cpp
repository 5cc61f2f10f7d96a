// Events in cities: each has a clock of its own and ends with it.
#include "game/common/managers/TimerManager.h"
#include "game/common/world/WorldMediator.h"
#include "game/constant/ClockType.h"
#include "game/net/protocol/Randomevent.h"

namespace {

ClockID clockOf(int cityID) { return {ClockType::CLOCK_RANDOMEVENT_BASE, cityID}; }

}  // namespace

void WorldModel::setEvents(List<EventInfoData> events) {
  setProperty(&WorldModel::randomEventCount, static_cast<int>(events.size()));
  setProperty(&WorldModel::randomEventData, std::move(events));
}

Ptr<EventInfoData> WorldModel::randomEventOf(int cityID) const {
  const auto found =
      std::ranges::find(randomEventData, cityID, [](const auto& event) { return event->cityId; });
  return found == randomEventData.end() ? nullptr : *found;
}

void WorldModel::updateRandomEventData(const List<EventInfoData>& events) {
  if (isCrossWorld()) return;
  auto running = randomEventData;
  for (const auto& event : events) {
    if (event->eventFinishTime <= 0) continue;
    const int city = event->cityId;
    const auto known =
        std::ranges::find(running, city, [](const auto& each) { return each->cityId; });
    known == running.end() ? running.push_back(event) : void(*known = event);
    const auto clock = TimerManager::addClock(clockOf(city), event->eventFinishTime);
    auto& listener = eventClocks_[city] = make<Owner>();
    clock->registCallBack(listener->scope(), [this, city] { clearRandomEvent(city); });
  }
  setEvents(std::move(running));
}

void WorldModel::clearRandomEvent(int cityID) {
  auto left = randomEventData;
  if (std::erase_if(left, [=](const auto& event) { return event->cityId == cityID; }) == 0) return;
  eventClocks_.erase(cityID);
  TimerManager::removeClock(clockOf(cityID));
  setEvents(std::move(left));
}

void WorldModel::clearAllRandomEvent() {
  for (const auto& [city, listener] : std::exchange(eventClocks_, {})) {
    TimerManager::removeClock(clockOf(city));
  }
  if (!randomEventData.empty()) setEvents({});
}

std::string WorldModel::getRandomEventTextureByType(int eventIcon) {
  constexpr const char* KINDS[] = {"award", "battle", "choice", "donate"};
  const int kind = eventIcon - 1001;
  return kind >= 0 && kind < 4 ? std::string("random_event_") + KINDS[kind] : std::string();
}
