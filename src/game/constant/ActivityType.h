// What the country's tasks are about.
#pragma once

namespace ActivityType {
inline constexpr int NONE = 0;  // times and rules of the next ones
inline constexpr int KILL_COMPETITION = 1;
inline constexpr int CITY_ATK_DEF = 2;
inline constexpr int BARBARIAN_INVADE = 3;
inline constexpr int EXPAND_TERRITORY = 4;
inline constexpr int INVESTMENT = 5;
inline constexpr int EXPEDITION = 6;
inline constexpr int CLEANBAR = 7;
inline constexpr int GUARDING_FRONTIER = 8;
}  // namespace ActivityType
