#include "Timers.h"

#include <algorithm>

namespace {

ServerClock::Time endOf(const Json& timer) {
  return ServerClock::Time(timer["end"].get<std::int64_t>());
}

}  // namespace

void Timers::start(const std::string& name, ServerClock::Time time, const Json& of) {
  stop(name, of);
  list_->push_back({{"name", name}, {"of", of}, {"end", (clock_->now() + time).count()}});
}

void Timers::hasten(const std::string& name, ServerClock::Time by, const Json& of) {
  if (Json* timer = find(name, of)) (*timer)["end"] = (endOf(*timer) - by).count();
}

void Timers::hastenAll(ServerClock::Time by) {
  for (Json& timer : *list_) timer["end"] = (endOf(timer) - by).count();
}

void Timers::stop(const std::string& name, const Json& of) {
  if (const Json* timer = find(name, of)) list_->erase(list_->begin() + (timer - &(*list_)[0]));
}

int Timers::left(const std::string& name, const Json& of) const {
  const Json* timer = find(name, of);
  if (!timer) return 0;
  const auto time = std::chrono::ceil<std::chrono::seconds>(endOf(*timer) - clock_->now());
  return std::max(0, static_cast<int>(time.count()));
}

ServerClock::Time Timers::next() const {
  return list_->empty() ? ServerClock::Time::max() : endOf(*first());
}

Json Timers::takeNext() {
  const auto timer = first();
  Json taken = std::move(*timer);
  list_->erase(timer);
  return taken;
}

Json* Timers::find(const std::string& name, const Json& of) const {
  for (Json& timer : *list_) {
    if (timer["name"] == name && timer["of"] == of) return &timer;
  }
  return nullptr;
}

Json::iterator Timers::first() const {
  return std::min_element(list_->begin(), list_->end(),
                          [](const Json& a, const Json& b) { return endOf(a) < endOf(b); });
}
