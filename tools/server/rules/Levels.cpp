#include "Levels.h"

#include <cmath>

namespace {

constexpr int DAILY = 10, WEEKLY = 30, WEEK = 7;  // the levels from which on each takes that long

}  // namespace

int experienceAt(int level) { return 40 + 20 * level; }

// As many victories as a player has time and men for. On the higher levels no stage is new to him.
std::int64_t experienceFrom(int level) {
  constexpr int A_DAY = 13, A_WEEK = 52;
  if (level < DAILY) return std::llround(100 * std::pow(1.5, level - 1));
  return (level < WEEKLY ? A_DAY : A_WEEK) * experienceAt(level);
}

int levelAfter(int days) {
  const int weekly = WEEKLY - DAILY;
  return days < weekly ? DAILY + days : WEEKLY + (days - weekly) / WEEK;
}
