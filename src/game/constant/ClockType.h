// The ids of the countdowns that every feature may look up. Others are made of a prefix and a
// record's id, such as "slaveRun3".
#pragma once

namespace ClockType {
inline constexpr int CLOCK_TRAIN_TOTAL = 1;
inline constexpr int CLOCK_TRAIN_ACOUNT = 2;
inline constexpr int CLOCK_BUILDING_UPGRADE_TIME = 3;
inline constexpr int CLOCK_IN_COME_MODE_TIME = 4;
inline constexpr int CLOCK_SHOP_UPDATE = 5;
inline constexpr int CLK_DINNER_OPEN_TIME = 6;
inline constexpr int CLOCK_MARKET_REFRESH = 7;
inline constexpr int CLOCK_BLACKMARKET_REFRESH = 8;
inline constexpr int CLOCK_KILL_DETAILS = 9;
inline constexpr int CLOCK_AREA_UPGRADE = 10;
inline constexpr int CLOCK_COLLECT_SOLDIER = 11;
inline constexpr int CLOCK_HOURREWARD = 12;
inline constexpr int CLOCK_ACTIVITY_TIP = 13;
inline constexpr int CLOCK_INVESTMENT_CD = 14;
inline constexpr int CLOCK_NEXT_EVENT_PERIOD = 15;
inline constexpr int CLOCK_COUNTRY_LEVELUP = 16;
inline constexpr int CLOCK_RWWARD_LT = 17;
inline constexpr int CLOCK_BLOC_OUTTIME = 18;
inline constexpr int CLOCK_IN_NEW_TRAIN_HERO = 19;
inline constexpr int CLOCK_CARDHERO_PRAY = 20;
inline constexpr int CLOCK_SLAVE_RUN = 22;
inline constexpr int CLOCK_SECURITY = 23;
inline constexpr int CLOCK_ACTIVITY_NEWTIP = 24;
inline constexpr int CLOCK_CALLPHANTOM = 25;
inline constexpr int CLOCK_ACTIVITY_FESTIVAL = 26;
inline constexpr int CLOCK_TEMPORARY_SHOP = 27;
inline constexpr int CLOCK_CROSSARENA_RIGISTER = 28;
inline constexpr int CLOCK_CROSSARENA_BEGIN = 29;
inline constexpr int CLOCK_CROSSARENA_NEXT = 30;
inline constexpr int CLOCK_CHARGEBOX_left = 31;
inline constexpr int CLOCK_YOUHUO_LANG_REF = 32;
inline constexpr int CLOCK_CROSSSUPREME_SCHEDULE = 33;
inline constexpr int CLOCK_CROSSSUPREME_BATTLEBEGIN = 34;
inline constexpr int CLOCK_CROSSARENA_RANK = 35;
inline constexpr int CLOCK_CROSSARENA_ROAD = 36;
inline constexpr int CLOCK_MEDAL_REWARD = 37;
inline constexpr int CLOCK_WISH_POND = 38;
inline constexpr int CLOCK_YANWU_TIMER = 39;
inline constexpr int CLOCK_IN_COME_MODE_TIME2 = 41;
inline constexpr int CLOCK_TRIBE_LEFTTIME = 42;
inline constexpr int CLOCK_CROSS_COUNTRY_TASK = 43;
inline constexpr int CLOCK_TRIBEFOREIGN_LEFTTIME = 44;
inline constexpr int CLOCK_BINGQIPU_TIMER = 45;
inline constexpr int CLOCK_BAIZHAN = 46;
inline constexpr int CLOCK_BAIZHAN_CD = 47;
inline constexpr int CLOCK_TRIBE_FOREIGN_DELAY = 48;
inline constexpr int CLOCK_KEEPRECHARGE = 49;
inline constexpr int CLOCK_MONEYTREE = 50;
inline constexpr int CLOCK_REPERCHASE_BASE = 1000;
inline constexpr int CLOCK_RANDOMEVENT_BASE = 2000;
inline constexpr int CLOCK_LVGIFTTIME_BASE = 3000;
inline constexpr const char* CLOCK_BARRED_CITIES = "preconditionTime";  // between the servers
}  // namespace ClockType
