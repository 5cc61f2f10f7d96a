// Requests whose answers change with the day: counters that begin anew, prices, free tries. Whoever
// has asked one since his login hears the answer again at midnight, for its window may be open:
//
//   const DailyAnswers DAILY_ANSWERS{"CG_TOWER"};
#pragma once

#include <initializer_list>
#include <set>
#include <string>

struct DailyAnswers {
  DailyAnswers(std::initializer_list<std::string> requests) { all().insert(requests); }
  static std::set<std::string>& all() {
    static std::set<std::string> all;
    return all;
  }
};
