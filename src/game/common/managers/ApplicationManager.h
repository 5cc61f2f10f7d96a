// The installed app and the device that it runs on.
#pragma once

#include <string>

class ApplicationManager {
 public:
  static inline std::string appID, appFileName, appName, appVersionName;
  static inline int appVersion = 0;
  static inline std::string appFName;  // the package's promotion channel
  static inline std::string deviceType = "iphone", deviceVersion = "6.0";
  static inline bool useFTE = true;

  static void loadAppData();  // once
  static void updateDevices(const std::string& list);
  static void updateVideoState(const std::string& list);
  static int getVersionValue(const std::string& version);  // "1.0.10" is 1010
};
