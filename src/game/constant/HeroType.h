// Whom the tavern offers, and who is hired and dismissed there. Legends count as heroes then.
#pragma once

namespace HeroType {
inline constexpr int MILITARY = 1;
inline constexpr int CIVIL = 2;
inline constexpr int SPECIAL = 3;
}  // namespace HeroType
