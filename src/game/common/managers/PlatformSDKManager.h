// The adapter of all channels whose kits are alike: the same functions, arguments and news. Where
// the edition's channel has no such kit, or the kit no such function, nothing happens.
#pragma once

#include "game/common/sdk/Adapter.h"
#include "game/common/sdk/KitCall.h"

class PlatformSDKManager : public Adapter {
 public:
  static PlatformSDKManager& instance() { return of<PlatformSDKManager>(); }

  static bool isPlatformSDK();  // whether the edition has such a kit
  static void requestOrderID();

  bool init(const Occasion& = {}) { return run("init"); }
  bool login(const Occasion& how) { return run("login", how); }
  bool pay(const Occasion& order) { return run("pay", order); }
  bool createRole(const Occasion& = {}) { return run("createRole"); }
  bool logout(const Occasion& = {}) { return run("logout"); }
  void userCenter() { run("userCenter"); }
  void ads() { run("ads"); }
  void openURL(const Occasion& page) { run("openURL", page); }
  void pause() { run("pause"); }
  void resume() { run("resume"); }
  void intent() { run("intent"); }
  void destrory() { run("destrory"); }
  bool callFunction(const std::string& function, const KitValues& values = {});

 protected:
  void initialize() override;

 private:
  bool run(const char* operation, const Occasion& occasion = {});
};
