// From nothing to the login screen: settings, texts, the stage, the opening screen, the update.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "framework/logger/Log.h"

struct StartupOptions {
  std::map<std::string, std::string> settings = {};  // replace those of the edition's file
  std::function<void()> registViews = {};            // names the features' screens and windows
  Log::Trace trace = Log::Trace::Off;
};

class Startup {
 public:
  static void begin(StartupOptions options);
  static bool failed() { return failed_; }

 private:
  static void loadConfig();
  static void loadLang(std::function<void()> onLoaded);
  static void setupStage();
  static void enterGame();
  static void errorHandler();
  static void fail(const std::string& why);

  static inline bool failed_ = false;
};
