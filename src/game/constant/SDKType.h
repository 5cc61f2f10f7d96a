// The distribution channels by their keys, as `GameConfig::loginSdk` names them.
#pragma once

#include <string>

namespace SDKType {
inline constexpr const char* PLATFORM_PUBLIC = "public";
inline constexpr const char* PLATFORM_XIAOMI = "xiaomi";
inline constexpr const char* PLATFORM_360 = "360";
inline constexpr const char* PLATFORM_UC = "uc";
inline constexpr const char* PLATFORM_ANZHI = "anzhi";
inline constexpr const char* PLATFORM_DANGLE = "dangle";
inline constexpr const char* PLATFORM_LETV = "letv";
inline constexpr const char* PLATFORM_PPS = "pps";
inline constexpr const char* PLATFORM_WDJ = "wdj";
inline constexpr const char* PLATFORM_JINSHAN = "jinshan";
inline constexpr const char* PLATFORM_QIDIAN = "qidian";
inline constexpr const char* PLATFORM_KOREA_OSNY = "osny";
inline constexpr const char* PLATFORM_KOREA_OSNY_IOS = "osnyios";
inline constexpr const char* PLATFORM_KOREA_OLLEH = "olleh";
inline constexpr const char* PLATFORM_KOREA_TSTORE = "tstore";
inline constexpr const char* PLATFORM_KOREA_NSTORE = "nstore";
inline constexpr const char* PLATFORM_KOREA_KAKAO = "kakao";
inline constexpr const char* PLATFORM_KOREA_KAKAO_NAVER = "kakaoNaver";
inline constexpr const char* PLATFORM_KOREA_KAKAO_TSTORE = "kakaoTstore";
inline constexpr const char* PLATFORM_KOREA_KAKAO_SHOP = "kakaoShop";
inline constexpr const char* PLATFORM_JAPAN_ADWAYS = "adways";
inline constexpr const char* PLATFORM_JAPAN_FOX = "fox";
inline constexpr const char* PLATFORM_JAPAN_FOX2 = "fox2";
inline constexpr const char* PLATFORM_JAPAN_ADWAYS_IOS = "adwaysios";
inline constexpr const char* PLATFORM_PPS_IOS = "ppsios";
inline constexpr const char* PLATFORM_BAIDU = "baidu";
inline constexpr const char* PLATFORM_MUMAYI = "mumayi";
inline constexpr const char* PLATFORM_TENCENT = "tencent";
inline constexpr const char* PLATFORM_TENCENTKY = "tencentky";
inline constexpr const char* PLATFORM_TENCENTLUMET = "tencentlumet";
inline constexpr const char* PLATFORM_GOOGLE_TW = "googleTw";
inline constexpr const char* PLATFORM_FACEBOOK = "facebook";
inline constexpr const char* PLATFORM_PUBLICVN = "publicvn";
inline constexpr const char* PLATFORM_PUBLICTH = "publicth";
inline constexpr const char* PLATFORM_VETRANO = "vetrano";
inline constexpr const char* PLATFORM_KR_AIR = "airkr";
inline constexpr const char* PLATFORM_CN_OSNY = "cnosny";
inline constexpr const char* PLATFORM_KR_UPLUS = "uplus";
inline constexpr const char* PLATFORM_AMAZON = "amazon";
inline constexpr const char* PLATFORM_CN_PP_IOS = "ppIos";
inline constexpr const char* PLATFORM_IOS_HAIMA_NEW = "ioshaima";
inline constexpr const char* PLATFORM_IOS_MSDK_NEW = "iosmsdk";
inline constexpr const char* PLATFORM_IOS_ITOOLS_NEW = "iositools";
inline constexpr const char* PLATFORM_IOS_XY_NEW = "iosxy";
inline constexpr const char* PLATFORM_IOS_KY_NEW = "iosky";
inline constexpr const char* PLATFORM_IOS_TONGBUTUI_NEW = "iostongbutui";
inline constexpr const char* PLATFORM_IOS_PP_NEW = "iospp";
inline constexpr const char* PLATFORM_IOS_I4_NEW = "iosi4";

int getPlatformID(const std::string& key = {});  // what the game's server calls the channel
int PlatformID();                                // of this edition
}  // namespace SDKType
