#include "game/common/managers/TimerManager.h"

#include <map>

#include "framework/logger/Log.h"
#include "platform/core/Loop.h"

namespace {

std::map<std::string, Ptr<TimerClock>>& clocks() {
  static auto& clocks = *new std::map<std::string, Ptr<TimerClock>>;
  return clocks;
}

Scope& ticking() {
  static Scope& scope = *new Scope;
  return scope;
}

Ptr<Activity> ticker;

// The tick rests when the last clock has run out.
void rest() {
  const auto runs = [](const auto& entry) { return entry.second->running(); };
  if (std::ranges::none_of(clocks(), runs)) TimerManager::stop();
}

void tick(Time passed) {
  const auto all = clocks();  // callbacks add and remove some
  for (const auto& [id, clock] : all) {
    const auto known = clocks().find(id);
    if (known == clocks().end() || known->second != clock) continue;
    clock->update(static_cast<double>(passed.count()) / 1000, rest);
  }
}

}  // namespace

Ptr<TimerClock> TimerManager::addClock(const ClockID& id, double seconds, int updateDelay,
                                       int repeatCount, double totalSeconds, double speedFactor) {
  auto& clock = clocks()[id.text];
  if (!clock) clock = make<TimerClock>(id, updateDelay);
  const auto found = clock;
  if (seconds < 0) {
    Log::error(nullptr, "[TimerManager]addClock seconds不允许小于0.");
    return found;
  }
  start();
  found->start(seconds, repeatCount, totalSeconds, speedFactor);
  return found;
}

Ptr<TimerClock> TimerManager::getClock(const ClockID& id, Missing missing) {
  const auto found = clocks().find(id.text);
  if (found != clocks().end()) return found->second;
  if (missing == Missing::IsNone) return nullptr;
  return clocks()[id.text] = make<TimerClock>(id);
}

void TimerManager::removeClock(const ClockID& id) {
  if (const auto clock = getClock(id)) clock->stop();
  clocks().erase(id.text);
}

void TimerManager::reset() {
  for (const auto& [id, clock] : std::map(clocks())) clock->reset();
}

void TimerManager::stop(const ClockID& id) {
  if (const auto clock = getClock(id)) clock->stop();
}

void TimerManager::pause(const ClockID& id) {
  if (const auto clock = getClock(id)) clock->pause();
}

void TimerManager::resume(const ClockID& id) {
  if (const auto clock = getClock(id)) clock->resume();
}

void TimerManager::start() {
  if (!running()) ticker = Loop::clock().eachStep(ticking(), tick);
}

void TimerManager::stop() {
  if (ticker) ticker->over = true;
  ticker = nullptr;
}

bool TimerManager::running() { return ticker != nullptr; }
