// News of single heroes.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "platform/core/Event.h"

namespace ApplicationCMD {

inline constexpr Event<Ptr<UserHeroData>> ON_HERO_STATE_CHANGE{
    "ApplicationCMD_ON_HERO_STATE_CHANGE"};
inline constexpr Event<Long, int> HERO_BATTLE_TYPE_CHANGED{
    "ApplicationCMD_HERO_BATTLE_TYPE_CHANGED"};
// The battle shows this hero's field.
inline constexpr Event<Long> BATTLE_FIELD_CHANGE{"ApplicationCMD_BATTLE_FIELD_CHANGE"};
// A hero at the front of the battle has lost so many hit points.
inline constexpr Event<Long, int> BATTLE_RESET_FLOOD{"ApplicationCMD_BATTLE_RESET_FLOOD"};
// 1 in the world between servers, else 0.
inline constexpr Event<int> GC_HERO_CITY_ID_CHANGE{"ApplicationCMD_GC_HERO_CITY_ID_CHANGE"};

}  // namespace ApplicationCMD
