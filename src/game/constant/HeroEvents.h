// News of heroes.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "platform/core/Event.h"

struct MilitaryHeroAllInfoData;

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

// Whom the tavern offers, how many of them are hired, and how many may be.
inline constexpr Event<List<MilitaryHeroAllInfoData>, int, int> GC_TAVERN_MILITARY_HERO_LIST{
    "ApplicationCMD_GC_TAVERN_MILITARY_HERO_LIST"};
inline constexpr Event<List<MilitaryHeroAllInfoData>, int, int, std::string>
    GC_TAVERN_SPECIAL_HERO_LIST{"ApplicationCMD_GC_TAVERN_SPECIAL_HERO_LIST"};

// Experience from the drill ground, once its window has taken note: how much, in which colour, and
// whose.
inline constexpr Event<int, int, int, std::string> GC_DRILL_ADDEXP_BUBBLE{
    "ApplicationCMD_GC_DRILL_ADDEXP_BUBBLE"};
inline constexpr Event<int> GC_TRAIN_END{"ApplicationCMD_gc_train_end"};
inline constexpr Event<int, int, Long> GC_TRAIN_ADD_EXP{"ApplicationCMD_gc_train_addexp"};

}  // namespace ApplicationCMD
