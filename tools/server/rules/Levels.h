// How lords rise. What one earns grows with his level, and what the next level costs follows that:
// a day's play from the tenth on, a week's from the thirtieth.
#pragma once

#include <cstdint>

int experienceAt(int level);             // for a victory over enemies of this level
std::int64_t experienceFrom(int level);  // to the next one
int levelAfter(int days);                // of whoever plays each day
