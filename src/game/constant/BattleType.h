// The words of battles, countries and hero states.
#pragma once

#include <string>
#include <vector>

#include "game/constant/WindowType.h"

struct UserHeroData;

namespace BattleType {

inline constexpr int BATTLE_TYPE_SIMPLE = 0;
inline constexpr int BATTLE_TYPE_MORE = 1;
inline constexpr int BATTLE_TYPE_SPECIAL = 2;
inline constexpr int BATTLE_TYPE_COUNTRY = 3;
inline constexpr int BATTLE_TYPE_FOG = 4;
inline constexpr int BATTLE_TYPE_SINGLE = 5;
inline constexpr int BATTLE_TYPE_GUIDE = 6;
inline constexpr int BATTLE_TYPE_TRIBE = 7;
inline constexpr int BATTLE_TYPE_ARENA = 8;
inline constexpr int BATTLE_TYPE_TOWER = 9;
inline constexpr int BATTLE_TYPE_CROSS = 10;
inline constexpr int BATTLE_TYPE_CROSSARENA = 11;
inline constexpr int BATTLE_TYPE_EXPEDITION = 12;
inline constexpr int BATTLE_TYPE_SUPREME = 13;
inline constexpr int BATTLE_TYPE_RANDOMEVENT = 14;
inline constexpr int BATTLE_TYPE_JIANGXING = 15;

// What a hero is doing; several at once.
inline constexpr int SOLDIER_STATE_MOVE = 1;
inline constexpr int SOLDIER_STATE_BATTLE = 2;
inline constexpr int SOLDIER_STATE_IDLE = 4;
inline constexpr int SOLDIER_STATE_RECRUIT = 8;
inline constexpr int SOLDIER_STATE_BLOC = 16;
inline constexpr int SOLDIER_STATE_SLAVE = 32;
inline constexpr int SOLDIER_STATE_AUTO_ATK = 64;
inline constexpr int SOLDIER_STATE_AUTO_DEF = 128;
inline constexpr int SOLDIER_STATE_DUTY = SOLDIER_STATE_AUTO_ATK | SOLDIER_STATE_AUTO_DEF;

inline constexpr int COUNTRY_NO = 0;
inline constexpr int COUNTRY_WEI = 1;
inline constexpr int COUNTRY_SHU = 2;
inline constexpr int COUNTRY_WU = 3;
inline constexpr int COUNTRY_MAN = 4;
inline constexpr int COUNTRY_BLUE = 5;
inline constexpr int COUNTRY_RED = 6;
inline constexpr int COUNTRY_HEBEI = 7;
inline constexpr int COUNTRY_SHUDI = 8;
inline constexpr int COUNTRY_JIANGDONG = 9;
inline constexpr int COUNTRY_HUANGJIN = 10;

inline constexpr int BATTLE_STATE_FIGHT = 0;
inline constexpr int BATTLE_STATE_WAIT = 1;
inline constexpr int BATTLE_STATE_COLOR_FIGHT = 0xFFFFFF;
inline constexpr int BATTLE_STATE_COLOR_WAIT = 0xA1EC07;

// Who takes part in a battle, and on which side.
inline constexpr int HERO_TYPE_PLAYER = 1;
inline constexpr int HERO_TYPE_HERO = 2;
inline constexpr int HERO_TYPE_NPC = 3;
inline constexpr int HERO_TYPE_PHANTOM = 4;
inline constexpr int HERO_TYPE_GUARD = 5;
inline constexpr int HERO_TYPE_SOLDIER = 6;
inline constexpr int HERO_TYPE_JIN = 7;
inline constexpr int HERO_TYPE_MAN_SHU = 101;
inline constexpr int HERO_TYPE_MAN_WEI = 102;
inline constexpr int HERO_TYPE_MAN_WU = 103;
inline constexpr int HERO_TYPE_MAN = 200;
inline constexpr int LOCATION_ATTRACK = 0;
inline constexpr int LOCATION_DEFANCE = 1;

inline constexpr int COUNTRY_COLOR_WEI = 0x61B7FF;
inline constexpr int COUNTRY_COLOR_SHU = 0xA1EC07;
inline constexpr int COUNTRY_COLOR_WU = 0xF26F20;
inline constexpr int COUNTRY_COLOR_BLUE = 0x61B7FF;
inline constexpr int COUNTRY_COLOR_RED = 0xF26F20;
inline constexpr int COUNTRY_COLOR_YELLOW = 0xFFFF00;

// What is seen of a battle.
inline constexpr int ACTION_TYPE_FUNCTION = 1;
inline constexpr int ACTION_TYPE_SKILL = 2;
inline constexpr int ACTION_SKILL_RUSH = 1;
inline constexpr int ACTION_SKILL_ATTRACK = 2;
inline constexpr int ACTION_SKILL_DEFANCE = 3;

// How an action ends.
inline constexpr int ACTION_HIT = 0;
inline constexpr int ACTION_COLLIDE = 1;
inline constexpr int ACTION_BLOCK = 2;
inline constexpr int ACTION_SKILL = 3;
inline constexpr int ACTION_SHOT_DOWN = 4;
inline constexpr int ACTION_BOUNCE = 5;
inline constexpr int ACTION_DODGE = 6;
inline constexpr int ACTION_CRITIC = 7;
inline constexpr int ACTION_GRIND = 8;
inline constexpr int ACTION_REVERSE = 9;
inline constexpr int ACTION_PITFALL = 10;
inline constexpr int ACTION_PRESS = 11;
inline constexpr int ACTION_XIAOJI = 12;
inline constexpr int ACTION_BAZHENGTU = 13;
inline constexpr int ACTION_MISS = 14;
inline constexpr int ACTION_JUMP_OUT = 99;

inline constexpr int BATTLE_BUFF_CONFUSED = 1;
inline constexpr int BATTLE_BUFF_INSPIRE = 2;
inline constexpr int BATTLE_BUFF_DULL = 3;
inline constexpr int BATTLE_BUFF_EMPTY_CITY = 5;
inline constexpr int BATTLE_BUFF_INSPIRE2 = 7;

inline constexpr int TERRAIN_PLAIN = 1;
inline constexpr int TERRAIN_RIVER = 2;
inline constexpr int TERRAIN_HILL = 3;
inline constexpr int TERRAIN_CITY = 4;
inline constexpr int TERRAIN_FOREST = 5;

// The windows that a battle opens.
inline constexpr int SubWindow[] = {
    WindowType::WINDOW_BATTLE_BEGIN, WindowType::WINDOW_BATTLE_BEGIN_ARENA,
    WindowType::WINDOW_BATTLE_BEGIN_SUPREME, WindowType::WINDOW_BATTLE_BEGIN_TOWER,
    WindowType::WINDOW_BATTLE_END};

// Whether every bit of the type is set.
bool checkSoldierState(int soldierstate, int statetype);
bool checkSoldierInHangup(const UserHeroData* hero);

std::vector<std::string> COUNTRY_NAMES();
std::string getCountryName(int country);
std::string getCountryIcon(int country, int type = -1);  // a texture's name

// What a hero is doing, as a text.
std::string getHeroBattleTypeName(int herostate, int battleType);
enum class Hangup { AsState, First };
std::string getHeroTypeName(const UserHeroData& hero, Hangup hangup = Hangup::AsState);

}  // namespace BattleType
