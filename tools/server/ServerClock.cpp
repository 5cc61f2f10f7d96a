#include "ServerClock.h"

#include <ctime>

using namespace std::chrono;

namespace {

constexpr seconds DAY = 24h;

// What clocks on the wall show at this moment, and are ahead of those that show 1970's time.
seconds offsetAt(seconds moment) {
  const std::time_t time = moment.count();
  std::tm local{};
  localtime_r(&time, &local);
  return seconds(local.tm_gmtoff);
}
seconds shownAt(seconds moment) { return moment + offsetAt(moment); }

ServerClock::Time machineTime() {
  return duration_cast<ServerClock::Time>(system_clock::now().time_since_epoch());
}

}  // namespace

ServerClock::Time ServerClock::real() const { return std::min(machineTime() - lost_, limit_); }

void ServerClock::lead(Time longest) {
  const Time now = real();
  lost_ = machineTime() - now;
  limit_ = now + longest;
}

ServerClock::Time ServerClock::takeSetBack() {
  constexpr seconds USUAL = 5s;  // machines correct their clocks all the time
  const Time now = real(), back = seen - now;
  if (back > Time(0) && back <= USUAL) return Time(0);
  seen = now;
  if (back <= Time(0)) return Time(0);
  std::multimap<Time, std::function<void()>> moved;
  for (auto& [moment, act] : acts_) moved.emplace(moment - back, std::move(act));
  acts_ = std::move(moved);
  return back;
}

int ServerClock::day() const { return static_cast<int>(shownAt(floor<seconds>(now())) / DAY); }

int ServerClock::timeOfDay() const {
  return static_cast<int>((shownAt(floor<seconds>(now())) % DAY).count());
}

int ServerClock::secondsTo(int timeOfDay) const {
  const seconds moment = floor<seconds>(now());
  seconds shown = day() * DAY + seconds(timeOfDay);
  if (shown <= shownAt(moment)) shown += DAY;
  // Clocks may be set until then, and leave out this very time.
  const seconds unset = shown - offsetAt(moment), set = shown - offsetAt(unset);
  return static_cast<int>(((shownAt(set) < shown ? unset : set) - moment).count());
}

std::function<void()> ServerClock::takeNext() {
  auto first = acts_.extract(acts_.begin());
  return std::move(first.mapped());
}
