// What a phone tells advertisers of itself.
#pragma once

#include <string>

struct Keychain {
  static std::string getDeviceIDFA();  // "-1" where the player withholds it
};
