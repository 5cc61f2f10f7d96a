#include "game/common/sdk/Keychain.h"

#include "game/common/sdk/Vendors.h"
#include "platform/device/Kits.h"

std::string Keychain::getDeviceIDFA() {
  const std::string id = Kits::ask(Vendors::DEVICE_INFO, "getDeviceIDFA");
  // Zeros are what many devices have in common.
  return id.find_first_not_of("0-") == id.npos ? "-1" : id;
}
