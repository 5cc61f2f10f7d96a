// The client's own events. The news of server messages stand beside their messages, in the headers
// made from the protocol's pages.
#pragma once

#include <functional>
#include <string>

#include "game/constant/WorldType.h"
#include "game/net/protocol/Wire.h"
#include "platform/core/Event.h"

class Data;
struct ChallengeRewardInfoData;
struct CommonItem;
struct KeepRechangeItemData;

// What the opening screen shows. A failure comes with a function that tries again.
namespace LoadingState {
inline constexpr int BUSY = 0, FAILED = 1, OVER = 2;
}

namespace ApplicationCMD {

// The opening screen's state, its text, and how to try again.
inline constexpr Event<int, std::string, std::function<void()>> LOADING_STATE{
    "ApplicationCMD_LOADING_STATE"};

inline constexpr Event<> ON_GAME_DEACTIVATE{"ApplicationCMD_ON_GAME_DEACTIVATE"};
inline constexpr Event<> ON_GAME_ACTIVATE{"ApplicationCMD_ON_GAME_ACTIVATE"};
inline constexpr Event<> ON_GAME_SUSPEND{"ApplicationCMD_ON_GAME_SUSPEND"};

inline constexpr Event<int> SCREEN_ENTER_START{"ApplicationCMD_screen_enterStart"};
inline constexpr Event<int> SCREEN_ENTER{"ApplicationCMD_screen_enter"};
inline constexpr Event<int> ON_WINDOW_OPEN{"onWindowOpen"};
inline constexpr Event<int> ON_WINDOW_CLOSE{"onWindowClose"};

// Whether a question stands above the game now.
inline constexpr Event<bool> ON_QUESTION{"onQuestion"};

inline constexpr Event<> HERO_ISWAITING_CHANGED{"ApplicationCMD_HERO_ISWAITING_CHANGED"};
inline constexpr Event<> BATTLE_FREE_BORROW_COUNT{"ApplicationCMD_BATTLE_FREE_BORROW_COUNT"};
inline constexpr Event<> CARD_HERO_SKILL_CHANGE{"ApplicationCMD_CARD_HERO_SKILL_CHANGE"};

// Whether the area or the palaces are shown in place of the main city.
inline constexpr Event<bool> MAINCITY_AREA_SWITCH{"ApplicationCMD_maincity_area_switch"};

// Show or hide the chat, and whether its tip comes back after it.
inline constexpr Event<bool, bool> CHAT_SWITCH{"ApplicationCMD_CHAT_SWITCH"};

// Whether the main menu folds later rather than at once.
inline constexpr Event<bool> UI_MAINMENU_RESET{"ApplicationCMD_mainMenu_reset"};
// 1 unfolds, 0 folds, -1 follows its switch; then what to do when it stands, and whether the
// tutorial asks.
inline constexpr Event<int, std::function<void()>, bool> UI_MAINMENU_SWITCH{
    "ApplicationCMD_UI_MAINMENU_SWITCH"};
inline constexpr Event<bool> UI_MAINMENU_STATE{"ApplicationCMD_mainMenu_state"};
inline constexpr Event<> LEFT_BOTTOM_MENU_LAYOUT{"ApplicationCMD_LEFT_BOTTOM_MENU_LAYOUT"};
inline constexpr Event<std::string> ON_UI_CHANGED{"onUIChanged"};

// Between the login screens of one edition and the account service: the account's id, name and
// password.
inline constexpr Event<std::string, std::string, std::string> TW_GET_QUICK_USER_SUCCESS{
    "ApplicationCMD_TW_GET_QUICK_USER_SUCCESS"};
inline constexpr Event<> TW_CREATE_ACCOUNT_SUCCESS{"ApplicationCMD_TW_CREATE_ACCOUNT_SUCCESS"};
inline constexpr Event<> TW_CHANGE_PW_SUCCESS{"ApplicationCMD_TW_CHANGE_PW_SUCCESS"};
inline constexpr Event<bool> TW_QUICK_LOGIN_SET_INPUT{"ApplicationCMD_TW_QUICK_LOGIN_SET_INPUT"};
inline constexpr Event<> HIDE_LOGIN_DIALOG{"ApplicationCMD_HIDE_LOGIN_DIALOG"};
inline constexpr Event<Data> SELECT_SERVER{"ApplicationCMD_SELECT_SERVER"};  // by the player
inline constexpr Event<> GC_LOGIN_RESULT{"ApplicationCMD_GC_LOGIN_RESULT"};
inline constexpr Event<> ROLE_END{"ApplicationCMD_ROLE_END"};  // models forget whom they knew

// What waits after a login, one after the other: notices, events, the tutorial's next step.
inline constexpr Event<> EXECUTE_TUTORIAL{"executeTutorial"};
inline constexpr Event<> HIDE_TUTORIAL{"hideTutorial"};
inline constexpr Event<> GC_QUEST_UPDATE{"ApplicationCMD_GC_QUEST_UPDATE"};
inline constexpr Event<> GC_DAILY_QUEST_BONUS_RECEIVE_SUCCESS{
    "ApplicationCMD_GC_DAILY_QUEST_BONUS_RECEIVE_SUCCESS"};

// A city of a world's map, with a text to show there.
inline constexpr Event<WorldType, int, std::string> GUIDE_TO_CITY{"guideToCity"};

inline constexpr Event<> ENTER_WORLD_MAP{"ApplicationCMD_ENTER_WORLD_MAP"};
inline constexpr Event<> EXIT_WORLD_MAP{"ApplicationCMD_EXIT_WORLD_MAP"};
// A hero's way from city to city, the chest that opens on it, and in which world.
inline constexpr Event<int, int, int, int, WorldType> GC_START_MOVE{"ApplicationCMD_GC_START_MOVE"};
inline constexpr Event<int, int, WorldType> GC_STOP_MOVE{"ApplicationCMD_GC_STOP_MOVE"};
// A hero was chosen on a map, and in the list of heroes.
inline constexpr Event<> CITY_SELECT_SOLDIER_LIST{"ApplicationCMD_CITY_SELECT_SOLDIER_LIST"};
inline constexpr Event<> SOLDIER_LIST_SELECT_CITY{"ApplicationCMD_SOLDIER_LIST_SELECT_CITY"};
inline constexpr Event<> UPDATE_SLAVE_TIME{"updateSlaveTime"};

inline constexpr Event<> ON_CREATE_ROLE{"ApplicationCMD_ON_CREATE_ROLE"};
inline constexpr Event<> ON_GAME_ENTER{"ApplicationCMD_ON_GAME_ENTER"};
inline constexpr Event<> PING_START{"pingStart"};
inline constexpr Event<> PING_STOP{"pingStop"};
inline constexpr Event<int, int> PING{"ApplicationCMD_PING"};  // the client's and the server's time
inline constexpr Event<> ON_SLOW_NETWORK{"onSlowNetwork"};
inline constexpr Event<> ON_SERVER_CLOSED{"onServerClosed"};  // none of its ports answers
// The connection is lost and the login opens, with a notice under this key if there is one.
inline constexpr Event<std::string> ON_DISCONNECT{"onDisconnect"};
// The end of a battle was confirmed.
inline constexpr Event<> BATTLE_FINISHED{"ApplicationCMD_BATTLE_FINISHED"};
// The battle's own list of heroes gives way.
inline constexpr Event<> BATTLE_HIDE_SOLDIER_LIST{"ApplicationCMD_BATTLE_HIDE_SOLDIER_LIST"};
inline constexpr Event<> BATTLE_RETURN{"ApplicationCMD_BATTLE_RETURN"};
// The battle is over for the player, and the one that was offered meanwhile is next.
inline constexpr Event<> BATTLE_NEXT_OFFER{"ApplicationCMD_BATTLE_NEXT_OFFER"};
// What the battle shows has changed: its foremost heroes, its next action, or all of it is over.
inline constexpr Event<> BATTLE_SHOW_CURRENT_HEROS{"ApplicationCMD_BATTLE_SHOW_CURRENT_HEROS"};
inline constexpr Event<> BATTLE_RESET_CONTROL_SHOW{"ApplicationCMD_BATTLE_RESET_CONTROL_SHOW"};
inline constexpr Event<> BATTLE_END_SHOW{"ApplicationCMD_BATTLE_END_SHOW"};
inline constexpr Event<> HIDE_BLOC_BUTTON{"ApplicationCMD_HIDE_BLOC_BUTTON"};

inline constexpr Event<> CARD_HERO_CHANGE{"ApplicationCMD_CARD_HERO_CHANGE"};
// A point of the star map was chosen: its id, state and name, and whether the window chose it
// by itself.
inline constexpr Event<int, int, std::string, bool> JIANGXING_CLICK_ACTION{
    "ApplicationCMD_JIANGXING_CLICK_ACTION"};
inline constexpr Event<> SLAVE_LIST_CHANGE{"ApplicationCMD_SLAVE_LIST_CHANGE"};
// Where the expedition stands on its map.
inline constexpr Event<float, float> EXPEDITION_UPDATE_POSITION{
    "ApplicationCMD_EXPEDITION_UPDATE_POSITION"};
// The floor that the trial tower's window shows.
inline constexpr Event<int> GC_TOWER_CUR_FLOOR{"ApplicationCMD_GC_TOWER_CUR_FLOOR"};
// Whether the line that leads on from a place in the tournament's tree is lit.
inline constexpr Event<int, bool> SUPREME_UPDATE_SCHEDULE_LINE{
    "ApplicationCMD_UPDATE_SUPREME_SCHEDULE_LINE"};

// A reel of the daily draw has stopped at this symbol.
inline constexpr Event<std::string> DAILY_BONUS_ROLL_COMMPLETE{
    "ApplicationCMD_DAILY_BONUS_ROLL_COMMPLETE"};
inline constexpr Event<> WINDOW_FESTIVAL_ACTIVITY{"ApplicationCMD_WINDOW_FESTIVAL_ACTIVITY"};
// What recharging on every day brings: today's number, the seconds left and each day's reward; or
// the state of one reward, itself and its day.
inline constexpr Event<int, int, List<KeepRechangeItemData>, std::string> GC_CR_BONUS_INFOS{
    "ApplicationCMD_GC_CR_BONUS_INFOS"};
inline constexpr Event<int, Ptr<KeepRechangeItemData>, int, std::string> GC_CR_BONUS_INFO{
    "ApplicationCMD_GC_CR_BONUS_INFO"};
inline constexpr Event<int> BLACK_MARKET_SWITCH{"ApplicationCMD_BLACK_MARKET_SWITCH"};
inline constexpr Event<bool> CLOCK_UNLOCK{"ApplicationCMD_CLOCK_UNLOCK"};  // of the black market
inline constexpr Event<> PRODUCTS_REC_SUCC{"ApplicationCMD_PRODUCTS_REC_SUCC"};  // of a store

// Whether a weapon's grade is shown rather than its level: 1 or 0.
inline constexpr Event<int> GC_WEAPON_CHANGE_TYPE{"ApplicationCMD_GC_WEAPON_CHANGE_TYPE"};
// The same as GC_CHALLENGE_REWARD_PANEL, for the level of weapons.
inline constexpr Event<int, int, std::string, List<ChallengeRewardInfoData>, int, std::string>
    GC_WEAPON_REWARD_PANEL{"ApplicationCMD_GC_WEAPON_REWARD_PANEL"};

inline constexpr Event<std::string, std::string> TEXT_LINK_ACTION{
    "ApplicationCMD_text_link_action"};
inline constexpr Event<std::string> ADD_ANNOUNCE{"ApplicationCMD_ADD_ANNOUNCE"};
inline constexpr Event<> SETTING_WINDOW_LOGOUT_GAME{"ApplicationCMD_SETTING_WINDOW_LOGOUT_GAME"};

// An item that the server told of lies in its bag, a new one too.
inline constexpr Event<Ptr<CommonItem>> ITEM_STORED{"ApplicationCMD_ITEM_STORED"};

}  // namespace ApplicationCMD
