// Bags, kinds of items, and where equipment is worn.
#pragma once

#include <string>

namespace ItemType {

inline constexpr int ITEM_BAG = 1;
inline constexpr int ITEM_HERO_EQUIP = 2;  // one for each hero
inline constexpr int ITEM_REPERCHASE = 3;  // sold, and can be bought back
inline constexpr int ITEM_GEMS = 4;
inline constexpr int ITEM_SUIT = 5;  // the pieces of composed suits
inline constexpr int ITEM_ADORN = 6;
inline constexpr int ITEM_SHOP = 11;

inline constexpr int ITEM_TYPE_ADORN = 16;
inline constexpr int ITEM_TYPE_SENIOR_ADORN = 59;
inline constexpr int ITEM_DANSHU = 53;
inline constexpr int ITEM_SUIT_BLUEPRINT = 55;

inline constexpr const char* TYPE_EQUIP = "TYPE_EQUIP";
inline constexpr const char* TYPE_SUIT = "TYPE_SUIT";
inline constexpr const char* TYPE_ADORN = "TYPE_ADORN";
inline constexpr const char* TYPE_GENERAL = "TYPE_GENERAL";

inline constexpr int POSITION_ARMS = 1;
inline constexpr int POSITION_HORSE = 2;
inline constexpr int POSITION_ARMOR = 3;
inline constexpr int POSITION_CLOAK = 4;
inline constexpr int POSITION_AMULET = 5;
inline constexpr int POSITION_FLAG = 6;
inline constexpr int POSITION_ADORN = 7;
inline constexpr int POSITION_SUIT = 8;  // fits every place but the adornment's

}  // namespace ItemType

// Keys of an item's own attributes.
namespace CommonItemType {
inline constexpr int WU_LI = 201;
inline constexpr int TONG_SHUAI = 202;
inline constexpr int GONG_JI = 301;
inline constexpr int FANG_YU = 302;
}  // namespace CommonItemType

// Materials that can be offered and traded.
namespace MaterialType {
inline constexpr int TYPE_NULL = -1;
inline constexpr int TYPE_SILVER = 1;
inline constexpr int TYPE_WOOD = 2;
inline constexpr int TYPE_FOOD = 3;
inline constexpr int TYPE_STEEL = 4;
inline constexpr int TYPE_SOLDIERS = 5;
inline constexpr int TYPE_GEM = 6;
inline constexpr int TYPE_PURIFY_STEEL = 7;
inline constexpr int TYPE_ADORN = 8;
inline constexpr int TYPE_COUPON = 9;
inline constexpr int TYPE_CHARACTER_EXP = 10;
inline constexpr int TYPE_HERO_SPIRIT = 11;
inline constexpr int TYPE_XINGYUN = 12;

std::string getSacriceImage(int kind);
std::string getMaterialName(int kind);
std::string getIcon(int kind);
std::string getLargeIcon(int kind);
}  // namespace MaterialType
