// What a battle's type decides: its title, its line-up, and the way back from it.
//
//   if (BattleTypeManager::check(BattleTypeManager::Arena)) ...
#pragma once

#include <functional>
#include <optional>
#include <span>
#include <string>

#include "game/constant/BattleType.h"

namespace BattleTypeManager {

using namespace BattleType;

inline constexpr int Mission[] = {BATTLE_TYPE_SIMPLE};
inline constexpr int More[] = {BATTLE_TYPE_MORE};
inline constexpr int Guide[] = {BATTLE_TYPE_GUIDE};
inline constexpr int Arena[] = {BATTLE_TYPE_ARENA};
inline constexpr int Tower[] = {BATTLE_TYPE_TOWER};
inline constexpr int CrossArena[] = {BATTLE_TYPE_CROSSARENA};
inline constexpr int CrossSupreme[] = {BATTLE_TYPE_SUPREME};
inline constexpr int RandomEvent[] = {BATTLE_TYPE_RANDOMEVENT};
inline constexpr int CrossWorld[] = {BATTLE_TYPE_CROSS};
inline constexpr int CountryOrCross[] = {BATTLE_TYPE_COUNTRY, BATTLE_TYPE_CROSS};
inline constexpr int CountryOrTribe[] = {BATTLE_TYPE_COUNTRY, BATTLE_TYPE_TRIBE};
inline constexpr int CountryOrTribeOrCross[] = {BATTLE_TYPE_COUNTRY, BATTLE_TYPE_CROSS,
                                                BATTLE_TYPE_TRIBE};
// Fought with copies of the heroes, whatever these are doing.
inline constexpr int CopyHeroBattle[] = {BATTLE_TYPE_ARENA, BATTLE_TYPE_CROSSARENA,
                                         BATTLE_TYPE_SUPREME, BATTLE_TYPE_EXPEDITION};
inline constexpr int CanRetreatTypes[] = {BATTLE_TYPE_MORE, BATTLE_TYPE_SPECIAL,
                                          BATTLE_TYPE_COUNTRY, BATTLE_TYPE_TRIBE,
                                          BATTLE_TYPE_CROSS};
inline constexpr int CanNotAutoBattle[] = {BATTLE_TYPE_CROSSARENA, BATTLE_TYPE_SUPREME};
inline constexpr int HeroInAttrackSide[] = {
    BATTLE_TYPE_MORE,        BATTLE_TYPE_SIMPLE,    BATTLE_TYPE_SPECIAL,
    BATTLE_TYPE_FOG,         BATTLE_TYPE_GUIDE,     BATTLE_TYPE_TOWER,
    BATTLE_TYPE_RANDOMEVENT, BATTLE_TYPE_JIANGXING, BATTLE_TYPE_EXPEDITION};

inline constexpr int CURRENT = -1;  // the type of the battle in `BattleModelLocator`
bool check(std::span<const int> types, int thetype = CURRENT);
// Without a name that of the city that is fought over.
std::string getBattleNameByType(int thetype = CURRENT, std::optional<std::string> thename = {});
void showBattleBeginWin(int thetype);

void battleBegionCancleClick();  // one of the general line-ups was left
void battleReturn();             // the battle was left
// The result was seen. A lost stage ends in a dialogue: `onLost` hears it by GC_DIALOGUE_LIST, and
// is called before it is asked for; until then the stage is locked.
void battleEndConfirm(const std::function<void()>& onLost);

}  // namespace BattleTypeManager
