// The vendors' kits by their ids, and what this edition tells them of itself.
#pragma once

#include <string>

struct Xml;

namespace Vendors {
void readSettings(const Xml& config);
std::string setting(const std::string& name);

inline constexpr const char* OSNY = "cn.morvane.osny.ane";
inline constexpr const char* OSNY_IOS = "cn.morvane.korea.ane";
inline constexpr const char* CNOSNY = "com.cnosny.ane";
inline constexpr const char* OLLEH = "cn.morvane.olleh.ane";
inline constexpr const char* TSTORE = "cn.morvane.tstore.ane";
inline constexpr const char* UPLUS = "com.uplus.ane";
inline constexpr const char* NSTORE = "com.morvane.nstore";
inline constexpr const char* KAKAO = "cn.morvane.kakao.ane";
inline constexpr const char* PPS = "cn.morvane.pps";
inline constexpr const char* PPS_IOS = "cn.morvane.ios.pps.ane";
inline constexpr const char* QIDIAN = "com.qidian.ane";
inline constexpr const char* WDJ = "cn.morvane.wandoujia.ane";
inline constexpr const char* JINSHAN = "cn.morvane.jinshan.ane";
inline constexpr const char* VETRANO = "com.vetrano.ane";
inline constexpr const char* CHARTBOOST = "com.chartboost.ane";
inline constexpr const char* ADWAYS = "com.adways.ane";
inline constexpr const char* CPI = "cn.morvane.cpi.ane";
inline constexpr const char* LINE = "cn.morvane.line";
inline constexpr const char* INMOBI = "cn.morvane.inmobi";
inline constexpr const char* PUSH_ANDROID = "com.xinge.ane";
inline constexpr const char* PUSH_IOS = "cn.morvane.ios.xg.ane";
inline constexpr const char* DEVICE_INFO = "com.morvane.nativeExtensions.DeviceInfo";

// Those that vendors publish with wrappers of their own; these names are ours.
inline constexpr const char* ANZHI = "anzhi";
inline constexpr const char* PP = "pp";
inline constexpr const char* FACEBOOK = "facebook";
inline constexpr const char* BILLING = "billing";
inline constexpr const char* ATTRIBUTION = "attribution";
inline constexpr const char* OFFER_WALL = "offers";
inline constexpr const char* PAGE = "page";  // around a web edition
}  // namespace Vendors
