// How far a player has come on the way into the game: the stretch, and what happened on it.
#pragma once

namespace ReportType {

inline constexpr const char* LP_PRELOADER = "1000";
inline constexpr const char* LP_QUICK_LOGIN = "1001";
inline constexpr const char* LP_CREATE_ACCOUNT = "1002";
inline constexpr const char* LP_COOKIE = "1003";
inline constexpr const char* LP_CONN_SERVER = "1004";
inline constexpr const char* LP_CREATE_ROLE = "1005";
inline constexpr const char* LP_TEXTURE_LOADING = "1006";

inline constexpr const char* STEP_START = "1";
inline constexpr const char* STEP_END = "2";
inline constexpr const char* STEP_SWF_LOADING = "3";
inline constexpr const char* STEP_SUCCESS = "4";
inline constexpr const char* STEP_FAILED = "5";
inline constexpr const char* STEP_SELECT_COUNTRU = "7";
inline constexpr const char* STEP_SELECT_ROLE = "8";

}  // namespace ReportType
