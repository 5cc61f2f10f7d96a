// Waits that last, also while the player is away or the server is off. A role has its own, and so
// has the realm; each wait may be for something, such as a plot's number:
//
//   player.timers().start("upgrade", 30min, plot);
//
// What happens at its end is a rule, `const RoleEnds ENDS{{"upgrade", finishUpgrade}};`, or
// `RealmEnds`. Without one it is a time to wait until something may be done again.
#pragma once

#include <nlohmann/json.hpp>
#include <string>

#include "ServerClock.h"

using Json = nlohmann::json;

class Timers {
 public:
  using Time = ServerClock::Time;

  Timers(Json& list, const ServerClock& clock) : list_(&list), clock_(&clock) {}

  void start(const std::string& name, Time time, const Json& of = {});  // anew if it ran
  void hasten(const std::string& name, Time by, const Json& of = {});
  void hastenAll(Time by);
  void stop(const std::string& name, const Json& of = {});
  int left(const std::string& name, const Json& of = {}) const;  // seconds; 0 when none runs

  // For the realm, which ends them.
  Time next() const;
  Json takeNext();

 private:
  Json* find(const std::string& name, const Json& of) const;
  Json::iterator first() const;

  Json* list_;
  const ServerClock* clock_;
};
