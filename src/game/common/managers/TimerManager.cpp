#include "game/common/managers/TimerManager.h"

#include <map>

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/core/Loop.h"
#include "platform/core/Report.h"

namespace {

Scope& life() {
  static Scope& scope = *new Scope;
  return scope;
}

std::map<std::string, Ptr<TimerClock>>& clocks() {
  static auto& clocks = *[] {
    NResponder::add(ApplicationCMD::ROLE_END, life(), &TimerManager::reset);
    return new std::map<std::string, Ptr<TimerClock>>;
  }();
  return clocks;
}

Ptr<Activity> ticker;
Time lastTick{};

// The tick rests when the last clock has run out.
void rest() {
  const auto runs = [](const auto& entry) { return entry.second->running(); };
  if (std::ranges::none_of(clocks(), runs)) TimerManager::stop();
}

// In whole milliseconds, for clocks count no parts of them; the rest is left to the next tick.
void tick() {
  const auto passed = std::chrono::floor<std::chrono::milliseconds>(Loop::clock().now() - lastTick);
  if (passed == 0ms) return;
  lastTick += passed;
  std::vector<Ptr<TimerClock>> counting;  // callbacks start, add and remove some
  for (const auto& [id, clock] : clocks()) {
    if (clock->running()) counting.push_back(clock);
  }
  for (const auto& clock : counting) {
    guarded([&] { clock->update(static_cast<double>(passed.count()), rest); });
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
  if (running()) return;
  lastTick = Loop::clock().now();
  ticker = Loop::clock().eachStep(life(), [](Time) { tick(); });
}

void TimerManager::stop() {
  if (ticker) ticker->over = true;
  ticker = nullptr;
}

bool TimerManager::running() { return ticker != nullptr; }
