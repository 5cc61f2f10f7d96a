// Compares what the game does with the least that could do the same, in the same run.
#pragma once

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <functional>
#include <vector>

inline double processorTime() { return static_cast<double>(std::clock()) * 1e3 / CLOCKS_PER_SEC; }

// Of the caller alone: sounds and pictures are decoded beside it.
inline double threadTime() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

inline double wallTime() {
  using namespace std::chrono;
  return duration<double, std::milli>(steady_clock::now().time_since_epoch()).count();
}

// The medians, in milliseconds. They take turns, so that a busy machine slows down both.
struct Cost {
  double bare, game;
};

inline Cost measure(int rounds, double (*now)(), const std::function<void(int)>& bare,
                    const std::function<void(int)>& game) {
  std::vector<double> bareTimes, gameTimes;
  for (int round = 0; round < rounds; ++round) {
    const double start = now();
    bare(round);
    const double middle = now();
    game(round);
    bareTimes.push_back(middle - start), gameTimes.push_back(now() - middle);
  }
  const auto median = [](std::vector<double>& times) {
    std::ranges::nth_element(times, times.begin() + times.size() / 2);
    return times[times.size() / 2];
  };
  return {median(bareTimes), median(gameTimes)};
}

inline bool judge(const char* what, const Cost& cost, const char* unit, double value,
                  double limit) {
  std::printf("%-44s bare %8.2f ms   game %8.2f ms   %6.2f %s, at most %g%s\n", what, cost.bare,
              cost.game, value, unit, limit, value <= limit ? "" : "   TOO SLOW");
  return value <= limit;
}

inline bool judgeRatio(const char* what, const Cost& cost, double limit) {
  return judge(what, cost, "times", cost.game / cost.bare, limit);
}
