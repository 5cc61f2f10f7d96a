// The names under which parts of the interface can be pointed at, by tutorials and by flying icons.
#pragma once

#include <string>

namespace UINameType {

// Main menu
inline constexpr const char* BUTTON_MATERIAL = "btn_material";
// These are plain character pointers, so == between two of them compares addresses and not text. A
// suffix can be joined only once one side is a std::string, as getAreaNameByType does.
inline constexpr const char* BUTTON_GENERAL = "btn_general";
inline constexpr const char* BUTTON_COUNTRY = "btn_country";
inline constexpr const char* BUTTON_EQUIP = "btn_equip";
inline constexpr const char* BUTTON_TECH = "btn_tech";
inline constexpr const char* BUTTON_RANK = "btn_rank";
inline constexpr const char* BUTTON_WEAPONS = "btn_weapons";
inline constexpr const char* BUTTON_SLAVE = "btn_slave";
inline constexpr const char* BUTTON_STRATEGY = "btn_strategy";
inline constexpr const char* BUTTON_QUEST = "btn_quest";
inline constexpr const char* BUTTON_SETTING = "btn_setting";
inline constexpr const char* BUTTON_SWITCH = "btn_switch";

// Top menu
inline constexpr const char* BUTTON_CROSS_SUPREME = "btn_supreme";
// The text is shorter than the constant: btn_cross, without battle. Look for both forms when
// tracing a button by its name.
inline constexpr const char* BUTTON_CROSS_BATTLE = "btn_cross";
inline constexpr const char* BUTTON_CROSS_ARENA = "btn_crossArena";
inline constexpr const char* BUTTON_CROSS_COUNTRY_TASK = "btn_crosscountry";
inline constexpr const char* BUTTON_ACTIVITY = "btn_activity";
inline constexpr const char* BUTTON_TREASURE = "btn_treasure";
inline constexpr const char* BUTTON_GIFTPACKET = "btn_giftPacket";
inline constexpr const char* BUTTON_LVGIFTPACKET = "btn_lvGiftPacket";
inline constexpr const char* BUTTON_KUGONG = "btn_kugong";
inline constexpr const char* BUTTON_NEWHAND = "btn_newHand";
inline constexpr const char* BUTTON_ORDERS = "btn_orders";
// The text ends in Token though the constant does not, and BUTTON_PERSONTOKEN reads personalToken.
// The constant is known to the code alone; whoever points at a button by text needs the text
// unchanged.
inline constexpr const char* BUTTON_OFFICAL = "btn_officalToken";
inline constexpr const char* BUTTON_PERSONTOKEN = "btn_personalToken";
inline constexpr const char* BUTTON_JITUAN = "btn_jituanjun";
inline constexpr const char* BUTTON_TRIBE = "btn_tribeWar";
inline constexpr const char* BUTTON_TRIBETOKEN = "btn_tribeToken";
inline constexpr const char* BUTTON_SHILIAN = "btn_shilian";
inline constexpr const char* BUTTON_THINGS = "btn_things";
inline constexpr const char* BUTTON_DAYREWARD = "btn_dayReward";
inline constexpr const char* BUTTON_TIMEREWARD = "btn_timeReward";
inline constexpr const char* BUTTON_SALARY = "btn_salary";
// This text is also the beginning of btn_sacrifice1 to btn_sacrifice6 further down, so names have
// to be compared whole: a match by prefix would take seven names for one.
inline constexpr const char* BUTTON_SACRIFICE = "btn_sacrifice";
inline constexpr const char* BUTTON_MARKET = "btn_market";
inline constexpr const char* BUTTON_WASH = "btn_wash";
inline constexpr const char* BUTTON_JUNZI = "btn_junzi";
inline constexpr const char* BUTTON_DINNER = "btn_dinner";
inline constexpr const char* BUTTON_COUNTRYREWARD = "btn_countryReward";
inline constexpr const char* BUTTON_FEATS = "btn_feats";
inline constexpr const char* BUTTON_YANWU = "btn_yanwu";

// Other HUD menus
inline constexpr const char* BUTTON_FACE_DOCK = "btn_faceDock";
// The underscore before Daily belongs to the fixed text. A name therefore cannot be cut at its
// last underscore to find a row index, which here would yield Daily.
inline constexpr const char* BUTTON_FACE_DOCK_DAILY = "btn_faceDock_Daily";
inline constexpr const char* BUTTON_CARDHREO = "btn_cardhero";
inline constexpr const char* BUTTON_ARENA = "btn_arena";
inline constexpr const char* BUTTON_TOWER = "btn_tower";
inline constexpr const char* BUTTON_EXPEDITION = "btn_expedition";
inline constexpr const char* BUTTON_EMAILTIP = "btn_email";
inline constexpr const char* BUTTON_EVENT_ACTIVITY = "btn_eventTip";
inline constexpr const char* BUTTON_FIRSTRECHARGE = "btn_firstRecharge";
inline constexpr const char* BUTTON_KAKAO = "btn_kakao";
inline constexpr const char* BUTTON_KAKAO_INVITE = "btn_kakao_invite";
inline constexpr const char* BUTTON_KAKAO_REWARD = "btn_kakao_reward";

// Rest of the HUD
inline constexpr const char* BUTTON_PAY = "btn_pay";
inline constexpr const char* BUTTON_CAPITAL = "btn_capital";
inline constexpr const char* BUTTON_MAINCITY = "btn_mainCity";
inline constexpr const char* BUTTON_MISSION = "btn_mission";
inline constexpr const char* BUTTON_WORLD = "btn_world";
// The prefix alone tells a tip from the button of the same word: tip_quest and btn_quest,
// tip_activity and btn_activity, tip_general and btn_general.
inline constexpr const char* TIP_QUEST = "tip_quest";
inline constexpr const char* TIP_ACTIVITY = "tip_activity";
inline constexpr const char* TIP_GENERAL = "tip_general";
inline constexpr const char* TIP_BUILDING = "tip_building";

// Home city
inline constexpr const char* AREA_RESIDENT = "are_resident";
// Kind 2 in getAreaNameByType, after the residents as 1 and before farm 3, barracks 4, steel 5 and
// palace 6. The table in UINameType.cpp holds that order, so moving these lines does not change
// it.
inline constexpr const char* AREA_MILL = "are_mill";
inline constexpr const char* AREA_FARM = "are_farm";
inline constexpr const char* AREA_BARRACKS = "are_barracks";
inline constexpr const char* AREA_STEEL = "are_steel";
inline constexpr const char* AREA_PALACE = "are_palace";
// This area and the next two have no kind in getAreaNameByType, which answers 7 and above with an
// empty string. They can be named only by their constants.
inline constexpr const char* AREA_GONGFANG = "are_gongfang";
inline constexpr const char* AREA_JIAOCHANG = "are_jiaochang";
inline constexpr const char* AREA_COMMERCE = "are_commerce";
inline constexpr const char* BUTTON_EARNMODE = "btn_earnmode";
inline constexpr const char* BUTTON_AUTOBUILD = "btn_autoBuild";
inline constexpr const char* BUTTON_GOLDHAMMER = "btn_goldHammer";
// It has the prefix of the list rows, but stands outside the lists whose names take a row index.
inline constexpr const char* RENDER_SPEEDHARMMER = "rdr_speedHarmmer";
inline constexpr const char* BUTTON_AREA_UPGRADE = "btn_areaUpgrade";
inline constexpr const char* BUTTON_BUILDLIST_CD = "btn_buildListCD";

// Heroes
inline constexpr const char* BUTTON_CIVILIAN = "btn_civilian";
inline constexpr const char* BUTTON_TESHU = "btn_teshu";
inline constexpr const char* BUTTON_PUB_COLLECT = "btn_pubCollect";
inline constexpr const char* BUTTON_PUB_FIRE = "btn_pubFire";
inline constexpr const char* BUTTON_GENERAL_FIRE = "btn_generalFire";
inline constexpr const char* BUTTON_GENERAL_COLLECT = "btn_generalCollect";
// A target of its own beside btn_generalCollect. The two texts differ only in their ending, so
// here too a match by prefix would confuse them.
inline constexpr const char* BUTTON_GENERAL_COLLECT_CD = "btn_generalCollectCD";
inline constexpr const char* BUTTON_GENERAL_EQUIPRETURE = "btn_equipReturn";
inline constexpr const char* BUTTON_GENERAL_EQUIPON = "btn_equipOn";
inline constexpr const char* BUTTON_GENERAL_EQUIPOFF = "btn_equipOff";
inline constexpr const char* BUTTON_SPEED_UP = "btn_trainspeedup";
inline constexpr const char* BUTTON_GENERALLIST_CD = "btn_generalListCD";
inline constexpr const char* BUTTON_DINNER_START = "btn_dinnerStart";

// Items and research
inline constexpr const char* BUTTON_SACRIFICE_START1 = "btn_sacrifice1";
// The digit follows without an underscore and is part of the fixed name. Code that starts from a
// number n would get the same text by joining n straight to btn_sacrifice, for n from 1 to 6.
inline constexpr const char* BUTTON_SACRIFICE_START2 = "btn_sacrifice2";
inline constexpr const char* BUTTON_SACRIFICE_START3 = "btn_sacrifice3";
inline constexpr const char* BUTTON_SACRIFICE_START4 = "btn_sacrifice4";
inline constexpr const char* BUTTON_SACRIFICE_START5 = "btn_sacrifice5";
inline constexpr const char* BUTTON_SACRIFICE_START6 = "btn_sacrifice6";
inline constexpr const char* BUTTON_SHOPBUY = "btn_shopBuy";
inline constexpr const char* BUTTON_SHOPREFRESH = "btn_shopRefresh";
inline constexpr const char* BUTTON_SHOPREFRESHCD = "btn_shopRefreshCD";
inline constexpr const char* BUTTON_WASH_FREE = "btn_washFree";
inline constexpr const char* BUTTON_TECH_INJECT = "btn_techInject";
inline constexpr const char* BUTTON_TECH_RESEARCH = "btn_techResearch";
inline constexpr const char* BUTTON_TECH_CD = "btn_techCD";
// A second fixed name and not a row: the 2 touches the word, where a row index would read _2.
inline constexpr const char* BUTTON_TECH_INJECT2 = "btn_techInject2";
inline constexpr const char* BUTTON_TECH_RESEARCH2 = "btn_techResearch2";

// Country and world
inline constexpr const char* BUTTON_COUNTRY_BONUS = "btn_countryBonus";
inline constexpr const char* BUTTON_SALARY_RECEIVE = "btn_salaryReceive";
inline constexpr const char* BUTTON_TRICKS = "btn_tricks";
inline constexpr const char* BUTTON_HANGUP = "btn_hangup";
inline constexpr const char* BUTTON_SITUATION = "btn_situation";
inline constexpr const char* BUTTON_AUTOBATTLE = "btn_autoBattle";

// Quests, ranks and activities
inline constexpr const char* BUTTON_QUEST_ROAD = "btn_questRoad";
inline constexpr const char* BUTTON_TIANBANG = "btn_tianbang";
inline constexpr const char* BUTTON_DIBANG = "btn_dibang";
// The texts of this group run in lower case, except btn_qqvipGetAward. Case counts when strings
// are compared, so copy them as they stand.
inline constexpr const char* BUTTON_QQVIP_DAILY = "btn_qqvipdaily";
inline constexpr const char* BUTTON_QQVIP_NEWER = "btn_qqvipnewer";
inline constexpr const char* BUTTON_QQVIP_DAY = "btn_qqvipday";
inline constexpr const char* BUTTON_QQVIP_YEAR = "btn_qqvipyear";
inline constexpr const char* BUTTON_QQVIP_GETAWARD = "btn_qqvipGetAward";
// UP is in capitals here, while its counterpart ends in Down; one cannot be made from the other by
// a common rule.
inline constexpr const char* BUTTON_EXCITINGACTIVITY_UP = "btn_excitingActivityUP";
inline constexpr const char* BUTTON_EXCITINGACTIVITY_DOWN = "btn_excitingActivityDown";
// AwardActivityPanel gives this one name to the claim button of every stage row, without an index,
// so several buttons of a list can bear it at once.
inline constexpr const char* BUTTON_EXCITINGACTIVITY_AWARD = "btn_excitingActivityAward";
// Level 10 gives btn_aimClaim_10. The suffix is the level and not a position, so levels that are
// skipped leave gaps in the names.
inline constexpr const char* BUTTON_AIM_CLAIM = "btn_aimClaim";  // with "_" and the level
// The one text here that opens with none of btn_, tip_, are_ and rdr_. Code that sorts names by
// prefix needs a case for it.
inline constexpr const char* CROSSARENA_REGISTER = "crossarena_rigster";

// Lists, whose rows register with "_" and the row index
inline constexpr const char* RENDER_GENERAL_HERO = "rdr_generalHero";
// Row 2 of this list is rdr_generalEquip_2, and row 2 of the next list is rdr_generalEquip2_2.
// Without the underscore, row 2 of this list would take the bare name of the next one.
inline constexpr const char* RENDER_GENERAL_EQUIP = "rdr_generalEquip";
inline constexpr const char* RENDER_GENERAL_EQUIP2 = "rdr_generalEquip2";
inline constexpr const char* RENDER_PUB_HERO = "rdr_pubHero";
inline constexpr const char* RENDER_PUB_CIVILIAN = "rdr_pubCivilian";
inline constexpr const char* RENDER_SHOP_ITEM = "rdr_shopItem";
inline constexpr const char* RENDER_MARKET_ITEM = "rdr_marketItem";
inline constexpr const char* RENDER_BAG_ITEM = "rdr_bagItem";
// The text is shortened to reperItem, so its rows read rdr_reperItem_0 and so on.
inline constexpr const char* RENDER_REPERCHASE_ITEM = "rdr_reperItem";
inline constexpr const char* RENDER_WASH_HERO = "rdr_washHero";
inline constexpr const char* RENDER_WASH_EQUIP = "rdr_washEquip";
inline constexpr const char* RENDER_WEAPON_ITEM = "rdr_weaponItem";
inline constexpr const char* RENDER_RAID_ITEM = "rdr_raidItem";
inline constexpr const char* RENDER_QUEST_ITEM = "rdr_questItem";
inline constexpr const char* RENDER_QQVIP_ITEM = "rdr_QQItem";
inline constexpr const char* RENDER_WEAPONSOUL_ITEM = "rdr_weaponSoulItem";

// Window close buttons
inline constexpr const char* BUTTON_WINDOW_CLOSE = "btn_windowClose";

// A building of the home city, by its kind from 1 to 6, and its place where there are several.
std::string getAreaNameByType(int type, int index = -1);

}  // namespace UINameType
