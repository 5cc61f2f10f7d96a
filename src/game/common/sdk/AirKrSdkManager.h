// A Korean edition without a kit: its publisher's web pages sign players in and take payments.
#pragma once

#include "game/common/sdk/Adapter.h"
#include "game/common/sdk/KitCall.h"

class AirKrSdkManager : public Adapter {
 public:
  bool login(const Occasion& = {});
  bool pay(const Occasion& order);
  void moved(const std::string& location) const;  // the page that is shown
};
