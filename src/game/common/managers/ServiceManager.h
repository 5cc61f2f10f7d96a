// The list of game servers, app versions and switches that the maker publishes for an edition.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "framework/model/Data.h"

class ServiceManager {
 public:
  // Tries until it is in; the opening screen shows how it goes and lets the player try again.
  static void loadServices(std::function<void()> onComplete);

  // From this app's own entry, even an empty one, or else from the global settings.
  static std::optional<std::string> getValueFromAppOrGlobal(const std::string& name);
  static std::string getGlobalValueByName(const std::string& name) {
    return getValueFromAppOrGlobal(name).value_or("");
  }
  static bool checkAppFuncOpen(const std::string& name);
  static std::optional<std::string> getAppAttributeByKey(const std::string& name);
  static std::optional<std::string> getFValue();  // the number of the promotion channel

  static std::optional<Data> getAppDataByBundleID(const std::string& bundleId);
  static std::optional<Data> getCheckDataByVersion(const std::string& version);

  // The server chosen before, else a suggested one. Notes the choice for the next login.
  static std::optional<Data> getServerDataByUrl(const std::string& url, const std::string& id = {});
  static std::vector<Data> getAllServers();
  static std::vector<Data> getHaveLoginedServers();

  static std::string getFacebookID() { return getGlobalValueByName("fbid"); }
  static std::string getGooglePublicKey() { return getGlobalValueByName("googlePlayPublieKey"); }
};
