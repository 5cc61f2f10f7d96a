// Notifications from the game's server and from the device, on phones whose edition has them.
#pragma once

#include "game/common/sdk/Adapter.h"
#include "game/net/protocol/Xingpush.h"

class XgSdkManager : public Adapter {
 public:
  static bool isOpen();
  static void init();   // once the main screen stands
  static void start();  // at each entry into the game

 protected:
  void initialize() override;

 private:
  void registerDevice();
  void report() const;  // to the game's server, once the device has its token
  void setTags(const char* function, const std::vector<std::string>& tags) const;
  void remind(const TimeIntervalModelData& message) const;
  void left() const;
  void cameBack() const;

  std::string appId_, appKey_, token_;
  bool isMade_ = false;
};
