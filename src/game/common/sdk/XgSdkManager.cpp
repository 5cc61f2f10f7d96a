#include "game/common/sdk/XgSdkManager.h"

#include <ctime>

#include "framework/bus/NResponder.h"
#include "framework/logger/Log.h"
#include "framework/managers/SystemManager.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/sdk/KitCall.h"
#include "game/common/sdk/Vendors.h"
#include "game/common/sdk/XgLocalNotificationManager.h"
#include "game/constant/ApplicationCMD.h"
#include "platform/core/Loop.h"

namespace {

struct Phone {
  const char *kit, *tokenCode, *id, *key, *setTag, *deleteTag, *clear;
  int deviceType;
  Pass pass;
};
constexpr Phone ANDROID{Vendors::PUSH_ANDROID,
                        "AndroidXingeToken",
                        "andXgAppId",
                        "andXgAppKey",
                        "xinge_SetTag",
                        "xinge_DelateTag",
                        "xinge_clearLocalNotification",
                        3,
                        Pass::Each},
    IOS{Vendors::PUSH_IOS,
        "deviceTokenStr",
        "iosXgAppId",
        "iosXgAppKey",
        "setTag",
        "delTag",
        "clearLocalNotifications",
        4,
        Pass::Joined};

const Phone& phone() { return SystemManager::isIOS() ? IOS : ANDROID; }

// Those channels have notifications of their own.
bool isUsable() { return GameConfig::loginSdk != "iosmsdk" && GameConfig::loginSdk != "kakao"; }

std::string serviceValue(const char* name) {
  return ServiceManager::getValueFromAppOrGlobal(name).value_or("");
}

std::string timeText(const char* form, int secondsFromNow) {
  const std::time_t time = Loop::date() / 1000 + secondsFromNow;
  std::tm local{};
  localtime_r(&time, &local);
  char text[16];
  return {text, std::strftime(text, sizeof text, form, &local)};
}

}  // namespace

bool XgSdkManager::isOpen() {
  const bool isOpen = !SystemManager::isPC() && serviceValue("isXgPushOpen") == "1";
  if (isOpen) Log::log(nullptr, "xg push is opened");
  return isOpen;
}

void XgSdkManager::init() {
  if (isUsable() && isOpen()) of<XgSdkManager>().registerDevice();
}

void XgSdkManager::start() {
  if (!isUsable() || !isOpen()) return;
  if (of<XgSdkManager>().isMade_) of<XgSdkManager>().report();
  XgLocalNotificationManager::getInstance().request();
}

void XgSdkManager::initialize() {
  hear(phone().kit, [this](const std::string& code, const std::string& level) {
    if (code != phone().tokenCode) return;
    if (SystemManager::isIOS() && (appId_.empty() || appKey_.empty())) {
      return Log::log(this, "strAppId=空串 || strAppKey=空串");
    }
    token_ = level;
    report();
  });
}

void XgSdkManager::registerDevice() {
  const bool isIOS = SystemManager::isIOS();
  isMade_ = true;
  appId_ = serviceValue(phone().id);
  appKey_ = serviceValue(phone().key);
  const bool isSet = !appId_.empty() && !appKey_.empty();
  if (!isSet) {
    Log::error(this, std::string(isIOS ? "ios" : "Android") +
                         " 信鸽 推送 appid和appkey 未配置在 service_xml上");
  }
  NResponder::add(ApplicationCMD::ON_GAME_DEACTIVATE, this, &XgSdkManager::left);
  NResponder::add(ApplicationCMD::ON_GAME_ACTIVATE, this, &XgSdkManager::cameBack);
  NResponder::add(ApplicationCMD::GC_ADD_TAGS, this,
                  [this](const std::vector<std::string>& tags) { setTags(phone().setTag, tags); });
  NResponder::add(ApplicationCMD::GC_DEL_TAGS, this, [this](const std::vector<std::string>& tags) {
    setTags(phone().deleteTag, tags);
  });
  if (!isIOS) {
    callKit(phone().kit, "xinge_RegisterPush");
  } else if (isSet) {
    // These ids have outgrown 32 bits.
    Kits::call(phone().kit, "startApp", {static_cast<std::int64_t>(realOf(appId_)), appKey_});
  }
}

void XgSdkManager::report() const {
  if (token_.empty()) return Log::log(this, "error,not inited!");
  XingpushCGMessage::CG_PLAYER_XING_INFO(appId_, appKey_, token_, phone().deviceType);
  XingpushCGMessage::CG_GET_ALL_TAGS();
}

void XgSdkManager::setTags(const char* function, const std::vector<std::string>& tags) const {
  for (const std::string& tag : tags) callKit(phone().kit, function, {tag}, phone().pass);
}

void XgSdkManager::remind(const TimeIntervalModelData& message) const {
  const int seconds = message.timeInterval;
  if (SystemManager::isIOS()) {
    callKit(IOS.kit, "localNotification",
            {seconds, message.xinGeTagIndex, message.xinGeTagIndex, message.noticeInfo},
            Pass::Joined);
  } else {
    callKit(ANDROID.kit, "xinge_addLocalNotification",
            {"1", message.noticeTitle, message.noticeInfo, timeText("%Y%m%d", seconds),
             timeText("%H", seconds), timeText("%M", seconds), "0"},
            Pass::List);
  }
}

void XgSdkManager::left() const {
  cameBack();
  if (!isOpen()) return;
  for (const auto& message : XgLocalNotificationManager::getInstance().getLocalNotifMessage()) {
    remind(*message);
  }
}

void XgSdkManager::cameBack() const { callKit(phone().kit, phone().clear); }
