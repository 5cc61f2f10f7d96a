// The device as the game sees it, and the settings that are saved with its comings and goings.
#pragma once

#include <functional>
#include <string>

#include "framework/model/ModelStoreable.h"

class SystemManager {
 public:
  enum Platform { Desktop = 0, Android = 1, IOS = 2 };
  static inline int platform = Desktop;
  static inline bool isNativeApplication = true, isLocal = false;
  static inline double deactivateFrameRate = 0.01;

  // Calls back once the window is wider than high.
  static void initialize(std::function<void()> onInitialized = nullptr);

  // Replaces all four functions; one that isn't given does nothing.
  struct DeviceState {
    std::function<void()> onDeactivate, onBack, onActive = nullptr, onSuspend = nullptr;
  };
  static void registDiviceState(DeviceState calls);

  static bool isPC() { return platform == Desktop; }
  static bool isAndroid() { return platform == Android; }
  static bool isIOS() { return platform == IOS; }
  static int fullScreenWidth();
  static int fullScreenHeight();
  static std::string getClientIP();
  static void exit();  // saves first, as closing the window does
  static void gc();    // gives free memory back to the system

  static void addStoreable(const Ptr<ModelStoreable>& model);  // and loads it
  static void removeStoreable(const ModelStoreable& model);
  static void loadModel(ModelStoreable& model);
  static void saveModel(const ModelStoreable& model);
};
