#include "ServerClock.h"

using namespace std::chrono;

namespace {

constexpr seconds DAY = 24h;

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

int ServerClock::day() const { return static_cast<int>(now() / DAY); }

int ServerClock::secondsToMidnight() const {
  return static_cast<int>((DAY - duration_cast<seconds>(now()) % DAY).count());
}

std::function<void()> ServerClock::takeNext() {
  auto first = acts_.extract(acts_.begin());
  return std::move(first.mapped());
}
