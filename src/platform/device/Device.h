// What the game wants to know of the device that it runs on, and what that tells the game.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/core/Event.h"
#include "platform/core/Scope.h"

struct NetworkInterface {
  std::string name, hardware, address;
};

enum class DeviceKey { Escape, Back, Search, Menu };

struct DeviceKeyPress {
  DeviceKey key;
  bool prevented = false;  // its own effect, such as leaving the game
  bool stopped = false;    // the others don't hear it
};

class Device {
 public:
  static std::string systemName();  // and which version of it

  struct Facts {
    std::string system = systemName();
    std::string runtime = "PC 1";  // begins with "AND" or "IOS" on phones
    std::string model, version;    // of a phone
    bool isInstalled = true;       // with a window of its own, not inside a web page
    bool isLocal = false;
    int screenWidth = 0, screenHeight = 0;
    // The app's descriptor.
    std::string appId = "game.warlords", appFile = "Warlords", appName = "Warlords",
                appVersion = "1.0.0";
  };
  static Facts& facts();
  static bool pretend(const std::string& kind);  // to be a "pc", an "android" or an "ios" device

  // The first one tells this machine from others, so it stays the same whatever is plugged in:
  // idle ones are listed too, those without hardware of their own come last.
  static std::vector<NetworkInterface> networkInterfaces();
  static void setNetworkInterfaces(std::vector<NetworkInterface> interfaces);

  static bool isActive();
  static void whenActive(Scope& scope, std::function<void()> call);  // now, or as soon as it is

  // By the window: minimised and hidden count as background, a lost focus doesn't.
  static void setActive(bool active);
  static bool press(DeviceKey key);  // whether the key's own effect was prevented
  static void suspend();             // by an iOS device alone, which no window here is

  // Whoever is `First` hears of it before the others, however late it came.
  enum class Order { First, Later };
  static Callbacks<>& activated(Order order = Order::Later);
  static Callbacks<>& deactivated(Order order = Order::Later);
  static Callbacks<>& suspended(Order order = Order::Later);
  static Callbacks<>& exiting(Order order = Order::Later);
  static Callbacks<std::reference_wrapper<DeviceKeyPress>>& keys(Order order = Order::Later);

  static void quit();
  static void setQuit(std::function<void()> quit);

  static double frameRate();  // of everything that moves "per frame"
  static void setFrameRate(double framesPerSecond);
  static void setAwake(bool awake);  // the screen stays on
  static void setWakeLock(std::function<void(bool)> keep);
  static void trimMemory();  // what the program has freed goes back to the system

  // Opens the player's browser; only web addresses, and never through a shell.
  static bool browse(const std::string& url);
  static void setBrowser(std::function<void(const std::string& url)> open);
  static Callbacks<std::string>& unopened();  // an address for which there is no browser
};
