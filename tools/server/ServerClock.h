// The server's time. It goes on by itself, and faster with the command "pass SECONDS".
#pragma once

#include <algorithm>
#include <chrono>
#include <functional>
#include <map>
#include <optional>

class ServerClock {
 public:
  using Time = std::chrono::milliseconds;  // since 1970, or between two moments

  Time now() const { return still_ ? *still_ : real() + passed; }
  Time behind() const { return real() + passed - now(); }  // while it lets what is due happen
  // What comes round again and again waits for the days that nobody saw, all but the last, at once.
  Time unseen() const { return std::max(Time(0), behind() - std::chrono::hours(24)); }

  // As clocks on its machine's wall show them, also in a night in which they are set.
  int day() const;                     // its number
  int timeOfDay() const;               // seconds since midnight
  int secondsTo(int timeOfDay) const;  // until they show that time next
  int secondsToMidnight() const { return secondsTo(0); }

  // Forgotten when the server ends; what must last is a timer, see Timers.h.
  void after(Time time, std::function<void()> act) { acts_.emplace(now() + time, std::move(act)); }

  // For the realm, which lets all that is due happen in its order, each in its own moment.
  Time next() const { return acts_.empty() ? Time::max() : acts_.begin()->first; }
  std::function<void()> takeNext();
  void stand(Time moment) { still_ = moment; }
  void goOn() { still_.reset(); }

  Time passed{0};  // by command

  // By how much its machine's clock was set back since this was last asked: it had been ahead. What
  // waits here has moved with it.
  Time takeSetBack();
  Time seen{0};  // its machine's latest moment

  // From now on it goes on by at most `longest` until it is led again: somebody who plays slowly on
  // a busy machine is not overtaken.
  void lead(Time longest);

 private:
  Time real() const;

  std::multimap<Time, std::function<void()>> acts_;
  std::optional<Time> still_;
  Time lost_{0}, limit_ = Time::max();  // by being led
};
