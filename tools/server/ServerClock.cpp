#include "ServerClock.h"

using namespace std::chrono;

namespace {

constexpr seconds DAY = 24h;

}  // namespace

ServerClock::Time ServerClock::real() {
  return duration_cast<Time>(system_clock::now().time_since_epoch());
}

int ServerClock::day() const { return static_cast<int>(now() / DAY); }

int ServerClock::secondsToMidnight() const {
  return static_cast<int>((DAY - duration_cast<seconds>(now()) % DAY).count());
}

std::function<void()> ServerClock::takeNext() {
  auto first = acts_.extract(acts_.begin());
  return std::move(first.mapped());
}
