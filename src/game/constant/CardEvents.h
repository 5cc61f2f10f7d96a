// News of cards and of the star map.
#pragma once

#include <map>
#include <optional>

#include "game/net/protocol/Wire.h"
#include "platform/core/Event.h"

struct PrayCardHeroInfoData;

namespace ApplicationCMD {

// All lines in their order, or none and the text of one more.
inline constexpr Event<std::optional<List<PrayCardHeroInfoData>>, std::string> GC_CARD_HERO_WORLD{
    "ApplicationCMD_GC_CARD_HERO_WORLD"};
inline constexpr Event<std::optional<List<PrayCardHeroInfoData>>, std::string> GC_CARD_HERO_PERSON{
    "ApplicationCMD_GC_CARD_HERO_PERSON"};
inline constexpr Event<> GC_HEROIDDIALOG{"ApplicationCMD_GC_HEROIDDIALOG"};

// The last point won, the next one, and what each point pays, by its id.
inline constexpr Event<int, int, std::map<int, int>, std::string> GC_HERO_STAR_PERSONAL{
    "ApplicationCMD_GC_HERO_STAR_PERSONAL"};

}  // namespace ApplicationCMD
