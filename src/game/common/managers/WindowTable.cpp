/*
 * Holds two fixed tables and looks window ids up in them. One gives the windows that differ from
 * the defaults in WindowTraits their own values, the other lists the groups with their tabs and
 * texture packs. The search for a tab's group runs through the second table from top to bottom.
 * Neither table changes at run time, so lookups need no set-up and may come in any order.
 */
#include "game/common/managers/WindowTable.h"

#include <algorithm>

#include "game/constant/WindowType.h"

using namespace WindowType;

// Each case names only the fields in which its windows differ, and the rest keep the defaults
// written in WindowTraits. WINDOW_SECURITY, for one, gets hideCurrentAble false but still has a
// veil and comes back after a lost link. Fields must be named in the order in which the struct
// declares them, or the initializer doesn't compile.
WindowTraits traitsOf(int windowID) {
  switch (windowID) {
    case WINDOW_SUIT_COM_ANIMATION:
      return {.modalAutoHide = true, .isCelebration = true};
    case CardHeroInfoPopWindow:
    case WINDOW_CARD_ITEM_MATERIAL:
    case WINDOW_CARD_LEVELUP:
      return {.isCelebration = true};
    // Differs from WINDOW_YANWU_SELECT_HERO below in not coming back, so the two can't share a
    // case.
    case WINDOW_HANGUP_BEGIN:
      return {.isLineUp = true, .comesBack = false};
    case WINDOW_YANWU_SELECT_HERO:
      return {.isLineUp = true};
    case WINDOW_HEROSTAR_DIALOG:
    case WINDOW_BLOC_ALERT:
    case WINDOW_SUPREME_REWARD:
    case WINDOW_SUPREME_SCHEDULE:
    case WINDOW_FAR_ARMY_START:
      return {.hasModal = false};
    case WINDOW_WEB_PAGE:
    case WINDOW_EVENTTIP:
    case WINDOW_STRATEGY:
      return {.singleShow = true};
    case WINDOW_SECURITY:
      return {.hideCurrentAble = false};
    case WINDOW_BLOC_JOIN:
    case WINDOW_COLLECT_SOLDIER:
    case WINDOW_CITY_INFO:
    case WINDOW_CITY_TRIBE:
    case WINDOW_CITY_CAPITAL:
    case WINDOW_LVREWARD:
      return {.comesBack = false};
    default:
      return {};
  }
}

std::span<const WindowGroupData> windowGroups() {
  // Created on the first call and never destroyed, so the span, and the pointers into the vector
  // that groupWith hands out, hold until the program ends.
  static const auto& groups = *new std::vector<WindowGroupData>{
      {GROUP_MATERIAL,
       {WINDOW_SACRIFICE, WINDOW_MARKET, WINDOW_BLACKMARKET, WINDOW_COUPON},
       "material"},
      {GROUP_GENERAL, {WINDOW_HERO, WINDOW_PUB, WINDOW_DINNER, WINDOW_TRAIN_HERO}, "general"},
      {GROUP_COUNTRY,
       {WINDOW_COUNTRY, WINDOW_INVEST, WINDOW_WAR, WINDOW_JUN_ZI, WINDOW_BLOC},
       "country"},
      {GROUP_EQUIPMENT, {WINDOW_SHOP, WINDOW_BAG, WINDOW_REPERCHASE, WINDOW_WASH}},
      {GROUP_TECH, {WINDOW_TECH, WINDOW_ADORN}},
      {GROUP_PEDDLER, {WINDOW_PEDDLER}, "material"},
      {GROUP_JIAOCHANG, {WINDOW_MEDAL, WINDOW_YANWU, WINDOW_DIANJIANG, WINDOW_HERO_STAR_IMAGE}},
      {GROUP_WEAPONS, {WINDOW_WEAPON, WINDOW_GEM, WINDOW_WEAPONSOUL}, "weapon"},
      {GROUP_QUEST, {WINDOW_QUEST_MAIN, WINDOW_QUEST_MISSION}},
      {GROUP_OFFICIAL, {WINDOW_KILL, WINDOW_OFFICIAL, WINDOW_PLAYER_KILLING, WINDOW_ATTACK_CITY}},
      {GROUP_MAILS, {WINDOW_GM, WINDOW_SYS, WINDOW_PLAYER}},
      {GROUP_RECHARGE,
       {WINDOW_RECHARGE, WINDOW_LORWICK, WINDOW_MOL, WINDOW_CPI_TW, WINDOW_PEL_LOQ, WINDOW_MY_CARD,
        WINDOW_GIFT, WINDOW_GIFTCODE, WINDOW_QQ_VIP}},
      {GROUP_REWARD, {WINDOW_REWARD}},  // also in GROUP_WEAPON_LEVEL, but opens here
      {GROUP_EXCITING_EVENT, {WINDOW_EXCITINGACTIVITY}},
      {GROUP_FESTIVAL_ACTIVITY, {WINDOW_FESTIVAL_ACTIVITY}},
      {GROUP_WISH_ACTIVITY, {WINDOW_WISH_ACTIVITY}, "material"},
      {GROUP_SHI_LIAN_TA, {WINDOW_SHI_LIAN_TA, WINDOW_JIANG_XING, WINDOW_ZHANXING}, "tower"},
      {GROUP_CARD, {WINDOW_CARD_MAJOR, WINDOW_CARD_SECOND, WINDOW_CARD_GET}, "card"},
      {GROUP_AIMS_AWARD, {WINDOW_LOGINAIMS_AWARD, WINDOW_LEVELAIMS_AWARD}},
      {GROUP_EXPEDITION, {WINDOW_EXPEDITION}, "world", "7"},
      {GROUP_TREASURE, {WINDOW_TREASURE}},
      {GROUP_CHARGE_BOX, {CHARGE_BOX}},
      {GROUP_TRIBE_TRIAL, {WINDOW_TRIBE_TRIAL}, "country", "1200"},
      {GROUP_TRIBE_FOREIGN, {WINDOW_RIBE_FOREIGN}, "country", "1200"},
      {GROUP_COUNTRY_PRIZE,
       {WINDOW_COUNTRY_PRIZE, WINDOW_EVERYDAY_PRIVILEGE, WINDOW_COUNTRY_NOTICE},
       "country",
       "1200"},
      {GROUP_SLAVE, {WINDOW_SLAVE, WINDOW_ONKET_SLAVE}, "slave"},
      {GROUP_CROSS_RANK, {WINDOW_CROSS_RANK}},
      {GROUP_CROSSARENA_RANK, {WINDOW_CROSSARENA_RANK, WINDOW_CROSSARENA_ROAD}},
      {GROUP_WEAPON_LEVEL,
       {WINDOW_WEAPON_LEVEL, WINDOW_CHALLENGE_LEVEL, WINDOW_REWARD, WINDOW_KEEPRECHARGE}},
      {GROUP_CROSS_COUNTRY_TASK,
       {WINDOW_CROSS_COUNTRY_TASK, WINDOW_CROSS_COUNTRY_SCORE},
       "country",
       "1200"},
      {GROUP_COMMERCE, {WINDOW_COMMERCE}},
      {GROUP_LVGIFT, {WINDOW_LVGIFT}},
      {GROUP_BAIZHAN, {WINDOW_BAIZHAN}},
      {GROUP_MONEYTREE, {WINDOW_MONEYTREE}, "moneyTree"},
  };
  return groups;
}

// The first row that has the tab wins, so WINDOW_REWARD yields GROUP_REWARD only while that row
// stands above GROUP_WEAPON_LEVEL. Group ids themselves aren't compared. A window that is no tab
// gives nullptr.
const WindowGroupData* groupWith(int tab) {
  for (const auto& group : windowGroups()) {
    if (std::ranges::count(group.tabs, tab) > 0) return &group;
  }
  return nullptr;
}
