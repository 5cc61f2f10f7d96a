// Services that count who comes through which advertisement, and such as show some.
#pragma once

#include "game/common/sdk/KitCall.h"

namespace Advertising {
bool adways(const Occasion& = {});
bool cnosny(const Occasion& = {});
bool japan(const Occasion& = {});
bool tapjoy(const Occasion& = {});
bool endChartboost(const Occasion& = {});
void startByLanguage();
}  // namespace Advertising

struct AppsFlyerSdkManager {
  // Tells where the player has come from. Some systems need the store's number for the app, too.
  static bool init(const std::string& key, const std::string& app = {});
};

struct CpiTwSdkManager {
  static void init();  // opens the wall of offers
};
