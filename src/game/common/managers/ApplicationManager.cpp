/*
 * Copies what is known of the device and the installed app into static fields, and turns
 * comma-separated device lists into switches. The lists are compared with `deviceType`, which on
 * Android is only right after `loadAppData`; until then it holds its default.
 */
#include "game/common/managers/ApplicationManager.h"

#include "framework/logger/Log.h"
#include "framework/managers/SystemManager.h"
#include "game/common/GameConfig.h"
#include "platform/data/Text.h"
#include "platform/device/Device.h"
#include "platform/text/Language.h"

void ApplicationManager::loadAppData() {
  // A filled `appID` is the mark that the facts have been taken.
  if (!appID.empty()) return;
  const Device::Facts& facts = Device::facts();
  if (SystemManager::isAndroid()) {
    deviceType = facts.model;
    deviceVersion = facts.version;
  }
  appID = facts.appId;
  appFileName = facts.appFile;
  appName = facts.appName;
  appVersionName = facts.appVersion;
  appVersion = getVersionValue(appVersionName);
  Log::log(nullptr, "ApplicationManager----------deviceType:" + deviceType +
                        " deviceVersion:" + deviceVersion);
  // With "all" no device keeps `useFTE`; otherwise only models that begin with "IM-" or "GT-" lose
  // it.
  updateDevices(Language::of(GameConfig::language).bringsFont ? "all" : "IM-,GT-");
}

void ApplicationManager::updateDevices(const std::string& list) {
  if (list.empty()) return;
  const auto devices = split(list, ',');
  const auto begins = [](const std::string& device) { return deviceType.starts_with(device); };
  // Entries are beginnings of names: "GT-" also covers a "GT-I9100".
  useFTE = std::ranges::count(devices, "all") == 0 && std::ranges::none_of(devices, begins);
  Log::warn(nullptr, "updateDevices", useFTE);
}

void ApplicationManager::updateVideoState(const std::string& list) {
  if (list.empty()) return;
  for (const std::string& device : split(list, ',')) {
    Log::warn(nullptr, "updateVideoState:", deviceType, device);
    // Here the whole name must match, and the switch is only ever turned off.
    if (device == deviceType) GameConfig::containVideo = false;
  }
}

int ApplicationManager::getVersionValue(const std::string& version) {
  return integerOf(replaced(version, ".", ""));
}
