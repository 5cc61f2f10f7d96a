// The ids of all windows, dialogs and groups of tabs, in blocks of a hundred for each feature.
#pragma once

namespace WindowType {
// A group mostly takes the round number, and its windows count up from one above it. Groups and
// windows share one range of plain integers, so a new id has to differ from both kinds.
inline constexpr int GROUP_MATERIAL = 1000;
inline constexpr int WINDOW_SACRIFICE = 1001;
inline constexpr int WINDOW_MARKET = 1002;
inline constexpr int WINDOW_BLACKMARKET = 1003;
inline constexpr int WINDOW_COUPON = 1004;

inline constexpr int GROUP_GENERAL = 1100;
inline constexpr int WINDOW_HERO = 1101;
inline constexpr int WINDOW_PUB = 1102;
inline constexpr int WINDOW_DINNER = 1103;
inline constexpr int WINDOW_TRAIN_HERO = 1104;
inline constexpr int WINDOW_TRAIN = 1105;

inline constexpr int GROUP_COUNTRY = 1200;
inline constexpr int WINDOW_COUNTRY = 1201;
// 1202 is not assigned. The windows of a block cannot be visited by counting up from its group,
// here or in other blocks with gaps.
inline constexpr int WINDOW_WAR = 1203;
inline constexpr int WINDOW_INVEST = 1204;
inline constexpr int WINDOW_BLOC = 1205;
inline constexpr int WINDOW_BLOC_JOIN = 1206;
inline constexpr int WINDOW_COUNTRY_PRIZE = 1207;
inline constexpr int WINDOW_EVERYDAY_PRIVILEGE = 1208;
inline constexpr int WINDOW_COUNTRY_NOTICE = 1209;

inline constexpr int GROUP_EQUIPMENT = 1300;
inline constexpr int WINDOW_SHOP = 1301;
inline constexpr int WINDOW_BAG = 1302;
inline constexpr int WINDOW_REPERCHASE = 1303;
inline constexpr int WINDOW_WASH = 1304;
inline constexpr int WINDOW_SUIT_COMPOSITION = 1305;
inline constexpr int WINDOW_SUIT_COM_ANIMATION = 1306;

inline constexpr int GROUP_TECH = 1400;
inline constexpr int WINDOW_TECH = 1401;
// The numbers jump from 1401 to 1410, still within the block of GROUP_TECH.
inline constexpr int WINDOW_TECH_REGIST = 1410;
inline constexpr int WINDOW_ADORN = 1411;
inline constexpr int WINDOW_ADORN_CARVE = 1412;
inline constexpr int WINDOW_PEDDLER = 1413;
inline constexpr int WINDOW_PEDDLER_BUY_DIALOG = 1414;
// A group in the middle of a run: the peddler's windows, 1413 and 1414, lie below it. Whether an
// id is above or below a group is therefore no sign of belonging to it.
inline constexpr int GROUP_PEDDLER = 1415;
inline constexpr int WINDOW_ADORN_HUIFU = 1416;
// A second group begins inside the 1400 block, so rounding 1421 down to the hundred gives
// GROUP_TECH and not this one. The ids after it run to 1431, without 1424.
inline constexpr int GROUP_JIAOCHANG = 1420;
inline constexpr int WINDOW_MEDAL = 1421;
inline constexpr int WINDOW_MEDAL_BOX = 1422;
inline constexpr int WINDOW_HERO_STAR_IMAGE = 1423;
inline constexpr int WINDOW_YANWU = 1425;
inline constexpr int WINDOW_YANWU_SELECT_HERO = 1426;
inline constexpr int WINDOW_DIANJIANG = 1427;
inline constexpr int WINDOW_QUICKEXCHANGE = 1428;
inline constexpr int WINDOW_CHUZHAN = 1429;
inline constexpr int WINDOW_HEROSTAR_DIALOG = 1430;
inline constexpr int WINDOW_HEROSTAR_SURE_DIALOG = 1431;

inline constexpr int GROUP_WEAPONS = 1600;
inline constexpr int WINDOW_WEAPON = 1601;
inline constexpr int WINDOW_GEM = 1602;
inline constexpr int WINDOW_WEAPONSOUL = 1603;
inline constexpr int WINDOW_JINGSHI = 1604;
inline constexpr int WINDOW_JINGSHIRETURN = 1605;
inline constexpr int WINDOW_WEAPON_INLAY = 1610;

// Here the round number is a window and not a group, as it is at 1800, 2000, 2100, 3700, 4200,
// 4400, 5400, 7100 and 7200. Test for the constant, not for a remainder of 0 by 100.
inline constexpr int WINDOW_CHANGING_EQUIP = 1700;

inline constexpr int WINDOW_BATTLE_BEGIN = 1800;
inline constexpr int WINDOW_BATTLE_END = 1801;
inline constexpr int WINDOW_COLLECT_SOLDIER = 1802;
inline constexpr int WINDOW_RETREAT_BATTLE = 1803;
inline constexpr int WINDOW_RUSH_BATTLE = 1804;
inline constexpr int WINDOW_BLOC_BATTLE = 1805;
inline constexpr int WINDOW_BLOC_ALERT = 1806;
// The names that open with WINDOW_BATTLE_BEGIN lie in four blocks: 1800 and 1807 here, then 3702,
// 5002 and 7370. A check for the range of the 1800s would find two of the five.
inline constexpr int WINDOW_BATTLE_BEGIN_RAID = 1807;

inline constexpr int WINDOW_CITY_INFO = 1901;
inline constexpr int WINDOW_CITY_TRIBE = 1902;
inline constexpr int WINDOW_CITY_CAPITAL = 1903;
inline constexpr int WINDOW_FOG_FINISH = 1904;

inline constexpr int WINDOW_IN_COME = 2000;

inline constexpr int WINDOW_RES_INFO = 2100;

inline constexpr int WINDOW_PALACES_OFFICES_INFO = 2202;

inline constexpr int GROUP_QUEST = 2300;
inline constexpr int WINDOW_QUEST_MAIN = 2301;
inline constexpr int WINDOW_QUEST_MISSION = 2302;
inline constexpr int WINDOW_QUEST_REWARD = 2310;

// The group stands at 2410 instead of 2400, with its windows from 2411 to 2415.
inline constexpr int GROUP_OFFICIAL = 2410;
inline constexpr int WINDOW_OFFICIAL = 2411;
inline constexpr int WINDOW_KILL = 2412;
inline constexpr int WINDOW_JUN_ZI = 2413;
inline constexpr int WINDOW_PLAYER_KILLING = 2414;
inline constexpr int WINDOW_ATTACK_CITY = 2415;

inline constexpr int GROUP_MAILS = 2500;
inline constexpr int WINDOW_GM = 2501;
inline constexpr int WINDOW_SYS = 2502;
inline constexpr int WINDOW_PLAYER = 2503;

inline constexpr int WINDOW_RECHARGE = 2601;
inline constexpr int WINDOW_GIFT = 2602;
inline constexpr int WINDOW_GIFTCODE = 2603;
inline constexpr int WINDOW_MY_CARD = 2604;
inline constexpr int WINDOW_QQ_VIP = 2605;
inline constexpr int WINDOW_CPI_TW = 2606;
inline constexpr int WINDOW_LORWICK = 2608;
inline constexpr int WINDOW_HALO = 2611;
inline constexpr int WINDOW_MOL = 2612;

inline constexpr int WINDOW_SETTING = 2701;
inline constexpr int WINDOW_WEB_PAGE = 2702;
inline constexpr int WINDOW_CHAT = 2703;
inline constexpr int WINDOW_CHAT_PRIVATE_NAME = 2704;
inline constexpr int WINDOW_XG_PUSH_SETTING = 2705;

inline constexpr int DIALOG_LOGIN = 2801;
inline constexpr int DIALOG_CREATE_ACCOUNT = 2802;
inline constexpr int DIALOG_SERVERS = 2803;
// A WINDOW_ name among the DIALOG_ ids. The prefix is a matter of naming alone: all of them are
// ints, and the compiler will not tell one kind from the other.
inline constexpr int WINDOW_SELECT_ROLE = 2804;
inline constexpr int DIALOG_QUICK_REGIST_TW = 2805;
inline constexpr int DIALOG_CREATE_ACCOUNT_TW = 2806;
inline constexpr int DIALOG_CHANGE_PASSWORD_TW = 2807;

// No window id falls in this block; WINDOW_RECHARGE is 2601. Group and window cannot be worked out
// from each other's numbers.
inline constexpr int GROUP_RECHARGE = 2900;

inline constexpr int WINDOW_GOVER = 3001;

inline constexpr int WINDOW_EVENTTIP = 3101;
inline constexpr int WINDOW_OFFICE_POWER = 3103;

inline constexpr int WINDOW_HOURREWARD = 3201;

inline constexpr int WINDOW_DAILYREWARD = 3301;

inline constexpr int WINDOW_OFFICALTOKEN = 3401;
inline constexpr int WINDOW_BARBARIANKINGTOKEN = 3402;
inline constexpr int WINDOW_PERSONTOKEN = 3403;

inline constexpr int GROUP_REWARD = 3500;
inline constexpr int WINDOW_REWARD = 3501;

inline constexpr int GROUP_STRATEGY = 3600;
inline constexpr int WINDOW_STRATEGY = 3601;

inline constexpr int WINDOW_TOPMEMBER = 3700;
inline constexpr int WINDOW_SELECT_HERO = 3701;
inline constexpr int WINDOW_BATTLE_BEGIN_ARENA = 3702;

inline constexpr int WINDOW_FIRST_RECHARGE = 3801;

// ActivityList.cpp registers ExcitingIntroWindow under this id, and ExcitingActivityWindow under
// 4001 in the next block.
inline constexpr int WINDOW_EXCITING_INTRO = 3901;

inline constexpr int GROUP_EXCITING_EVENT = 4000;
inline constexpr int WINDOW_EXCITINGACTIVITY = 4001;
inline constexpr int WINDOW_OPEN_SERVER = 4002;

inline constexpr int WINDOW_BOMB_EGG = 4101;

inline constexpr int WINDOW_LUCKY_ROTARY = 4200;

inline constexpr int GROUP_FESTIVAL_ACTIVITY = 4300;
inline constexpr int WINDOW_FESTIVAL_ACTIVITY = 4301;

// Two separate windows share this block, without a group. ActivityList.cpp registers a class for
// each.
inline constexpr int WINDOW_TEMPORARY_SHOP = 4400;
inline constexpr int WINDOW_RUSH_ACTIVITY = 4401;

inline constexpr int GROUP_WISH_ACTIVITY = 4500;
inline constexpr int WINDOW_WISH_ACTIVITY = 4501;

inline constexpr int GROUP_SHI_LIAN_TA = 5000;
inline constexpr int WINDOW_SHI_LIAN_TA = 5001;
inline constexpr int WINDOW_BATTLE_BEGIN_TOWER = 5002;
inline constexpr int WINDOW_JIANG_XING = 5003;
// The same number as WINDOW_JIANG_XING, so the two names are one id wherever ids are compared, and
// a switch cannot have a case for both.
inline constexpr int WINDOW_JIANGXING_CHALLENGE = 5003;
inline constexpr int WINDOW_ZHANXING = 5004;

inline constexpr int GROUP_CARD = 5100;
inline constexpr int WINDOW_CARD_MAJOR = 5101;
inline constexpr int WINDOW_CARD_SECOND = 5102;
inline constexpr int WINDOW_CARD_GET = 5103;
inline constexpr int WINDOW_DEPUTY_HERO_INFO_POP = 5108;
// A window id like its neighbours, though its name follows another pattern. A search for WINDOW_
// does not find it.
inline constexpr int CardHeroInfoPopWindow = 5109;
inline constexpr int WINDOW_CARD_LEVELUP = 5110;
// Distinct from WINDOW_SUPREME_DOUBLEREWARD, which is 7373.
inline constexpr int WINDOW_DOUBLE_REWARD = 5112;
inline constexpr int WINDOW_PEL_LOQ = 5113;
inline constexpr int WINDOW_CARD_ITEM_MATERIAL = 5114;

inline constexpr int WINDOW_ACTIVITY = 5201;

inline constexpr int GROUP_AIMS_AWARD = 5300;
inline constexpr int WINDOW_LOGINAIMS_AWARD = 5301;
inline constexpr int WINDOW_LEVELAIMS_AWARD = 5302;

inline constexpr int WINDOW_CROSSARENA_BEGIN = 5400;

inline constexpr int GROUP_EXPEDITION = 5500;
inline constexpr int WINDOW_EXPEDITION = 5501;
inline constexpr int WINDOW_EXPEDITION_GIFTBOX = 5502;

inline constexpr int GROUP_TREASURE = 5600;
inline constexpr int WINDOW_TREASURE = 5601;

inline constexpr int GROUP_CHARGE_BOX = 5700;
// A window despite the missing prefix: ActivityGames.cpp registers ChargeGiftWindow under it.
inline constexpr int CHARGE_BOX = 5701;

inline constexpr int GROUP_TRIBE_TRIAL = 5800;
inline constexpr int WINDOW_TRIBE_TRIAL = 5801;

inline constexpr int GROUP_TRIBE_FOREIGN = 5900;
inline constexpr int WINDOW_RIBE_FOREIGN = 5901;

// The window of the like name, WINDOW_COUNTRY_PRIZE, is 1207 and lies in the block of
// GROUP_COUNTRY.
inline constexpr int GROUP_COUNTRY_PRIZE = 6000;

inline constexpr int GROUP_SLAVE = 7000;
inline constexpr int WINDOW_SLAVE = 7001;
inline constexpr int WINDOW_ONKET_SLAVE = 7002;

inline constexpr int WINDOW_SECURITY = 7100;

inline constexpr int WINDOW_CHATBLACKLIST = 7200;

// A window, while the next tens, 7380 and 7390, are groups. SupremeType::SubWindow lists 7371 to
// 7376 and leaves this one out.
inline constexpr int WINDOW_BATTLE_BEGIN_SUPREME = 7370;
inline constexpr int WINDOW_SUPREME_REWARD = 7371;
inline constexpr int WINDOW_SUPREME_ZHUWEI = 7372;
inline constexpr int WINDOW_SUPREME_DOUBLEREWARD = 7373;
inline constexpr int WINDOW_SUPREME_RESULT = 7374;
inline constexpr int WINDOW_SUPREME_SCHEDULE = 7375;
// SubWindow puts this one before the result and the schedule, so its order is not that of the ids.
// Subtracting 7371 gives 5 here, but the window stands at index 3 there.
inline constexpr int WINDOW_SUPREME_DOUBLE_SELF = 7376;
inline constexpr int GROUP_CROSS_RANK = 7380;
inline constexpr int WINDOW_CROSS_RANK = 7381;
inline constexpr int WINDOW_CROSS_REWARD = 7382;
inline constexpr int WINDOW_FAR_ARMY_INFO = 7383;
inline constexpr int WINDOW_FAR_ARMY_START = 7384;
inline constexpr int GROUP_CROSSARENA_RANK = 7390;
inline constexpr int WINDOW_CROSSARENA_RANK = 7391;
inline constexpr int WINDOW_CROSSARENA_ROAD = 7392;

// The windows named CROSSARENA are spread over 5400, 7391, 7392, 7401, 7501 and 7601, with other
// features between them, so they have to be listed one by one and not tested as a range.
inline constexpr int WINDOW_CROSSARENA_REGISTER = 7401;

inline constexpr int WINDOW_CROSSARENA_INFORMATION = 7501;

inline constexpr int WINDOW_CROSSARENA_RESULT = 7601;

inline constexpr int WINDOW_RANDOM_EVENT = 7701;

inline constexpr int GROUP_WEAPON_LEVEL = 7800;
inline constexpr int WINDOW_WEAPON_LEVEL = 7801;
inline constexpr int WINDOW_CHALLENGE_LEVEL = 7802;
inline constexpr int WINDOW_KEEPRECHARGE = 7803;

inline constexpr int GROUP_CROSS_COUNTRY_TASK = 7900;
inline constexpr int WINDOW_CROSS_COUNTRY_TASK = 7901;
inline constexpr int WINDOW_HANGUP_BEGIN = 7902;
inline constexpr int WINDOW_HANGUP = 7903;
inline constexpr int WINDOW_CROSS_COUNTRY_SCORE = 7904;

inline constexpr int GROUP_COMMERCE = 8000;
inline constexpr int WINDOW_COMMERCE = 8001;

inline constexpr int GROUP_LVGIFT = 8100;
inline constexpr int WINDOW_LVGIFT = 8101;
inline constexpr int WINDOW_LVREWARD = 8102;

inline constexpr int GROUP_BAIZHAN = 8200;
inline constexpr int WINDOW_BAIZHAN = 8201;

inline constexpr int GROUP_MONEYTREE = 8300;
// Registered in ActivityGames.cpp beside windows of the 4200 to 5700 blocks: the feature decides
// where a window is registered, not its number.
inline constexpr int WINDOW_MONEYTREE = 8301;

// The 8400 block holds no id, so this one does not follow directly on the 8300s.
inline constexpr int GROUP_DIDIACTIVITY = 8500;
inline constexpr int WINDOW_DIDIACTIVITY = 8501;

}  // namespace WindowType
