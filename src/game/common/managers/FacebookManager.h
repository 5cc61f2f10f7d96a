// Signing in with a Facebook account.
#pragma once

#include "game/common/sdk/Adapter.h"
#include "game/common/sdk/KitCall.h"

class FacebookManager : public Adapter {
 public:
  static FacebookManager& getInstance() { return of<FacebookManager>(); }

  bool loginFacebook(const Occasion& = {});
  bool logoutFacebook(const Occasion& = {});
  void ads();  // asks for the number under which advertisers know this device

 protected:
  void initialize() override;

 private:
  void take(const std::string& code, const std::string& level);

  bool isInited_ = false;
};
