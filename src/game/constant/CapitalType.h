// Currencies and other countable values of rewards, costs and prices.
#pragma once

#include <cstdint>
#include <string>

namespace CapitalType {
inline constexpr int TYPE_NULL = 0;
inline constexpr int TYPE_GOLD_CHARGE = 1;
inline constexpr int TYPE_GOLD_GIFT = 2;
inline constexpr int TYPE_SILVER = 3;
inline constexpr int TYPE_WOOD = 4;
inline constexpr int TYPE_STEEL = 5;
inline constexpr int TYPE_SOLDIERS = 6;
inline constexpr int TYPE_FOOD = 7;
inline constexpr int TYPE_COUPON = 8;
inline constexpr int TYPE_HERO_SPIRIT = 9;
inline constexpr int TYPE_HERO = 10;
inline constexpr int TYPE_PURIFY_STEEL = 11;
inline constexpr int TYPE_ADORN = 13;
inline constexpr int TYPE_QINGBAO = 14;
inline constexpr int TYPE_COMMERCE = 15;
inline constexpr int TYPE_XINGYUN = 16;
inline constexpr int TYPE_CHARACTER_EXP = 20;
inline constexpr int TYPE_GEM = 21;
inline constexpr int TYPE_BAZAAR_TIME = 22;
inline constexpr int TYPE_VIP = 23;
inline constexpr int TYPE_LOYALTY = 99;
inline constexpr int TYPE_GOLD_HAMMER = 100;
inline constexpr int TYPE_CREATE_BLOC = 101;
inline constexpr int TYPE_JIEBIN_TIME = 102;
inline constexpr int TYPE_FESTIVAL_ITEM = 103;
inline constexpr int TYPE_CARD_HERO = 104;
inline constexpr int TYPE_ITEM = 200;

std::string getIcon(int type);       // a texture's name
std::string getLargeIcon(int type);  // a picture's address, for those that have one
std::string getName(int type);
std::string getAmount(int type, std::int64_t amount);  // "2k Silver"
int getCount(int type);  // what the player has; -1 where there is no amount
bool haveEnough(int type, int cost);

}  // namespace CapitalType
