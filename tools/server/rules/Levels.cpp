#include "Levels.h"

#include <cmath>

int experienceAt(int level) { return 40 + 20 * level; }

std::int64_t experienceFrom(int level) {
  constexpr int DAILY = 10, WEEKLY = 30, VICTORIES_A_DAY = 20;
  if (level < DAILY) return std::llround(100 * std::pow(1.5, level - 1));
  const int days = level < WEEKLY ? 1 : 7;
  return days * VICTORIES_A_DAY * experienceAt(level);
}
