// Looks every five seconds whether the network is slow.
#pragma once

#include "platform/core/Scope.h"

class NetworkManager : public Owner {
 public:
  static NetworkManager& instance();
  static void initializeOnce() { instance(); }

  void start();
  void stop();

 protected:
  void initialize() override;

 private:
  void onPingBack(int sent);

  Scope checking_;
};
