/*
 * Reads the outcome of web pages from their addresses alone. login shows the publisher's page and
 * passes each change of location to moved, which registers the player once the login page has
 * succeeded and closes the page after a login or a payment. pay builds an address from the order
 * and opens it.
 */
#include "game/common/sdk/AirKrSdkManager.h"

#include "framework/logger/Log.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/UIFaceManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/openings/WebPage.h"
#include "game/common/sdk/Vendors.h"
#include "game/constant/WindowType.h"
#include "platform/data/Numbers.h"
#include "platform/data/Text.h"
#include "platform/device/Device.h"

namespace {

using namespace Told;

std::string loginHost() { return Vendors::setting("airkrLogin"); }
std::string payHost() { return Vendors::setting("airkrPay"); }

std::map<std::string, std::string> valuesOf(const std::string& location) {
  std::map<std::string, std::string> values;
  // Without a '?' the position becomes that of the last character, so nothing is left to split.
  // "a?b=1" leaves "b=1".
  const std::size_t query = std::min(location.find('?'), location.size() - 1);
  for (const std::string& pair : split(location.substr(query + 1), '&')) {
    // The first '=' divides: "sign=ab=c" gives "ab=c", and a name without '=' gets an empty value.
    // Of names that repeat, the last one stays.
    const std::size_t equals = std::min(pair.find('='), pair.size());
    values[unescaped(pair.substr(0, equals))] =
        unescaped(pair.substr(std::min(equals + 1, pair.size())));
  }
  return values;
}

void closePage() { WindowManager::hideWindow(WindowType::WINDOW_WEB_PAGE); }

}  // namespace

bool AirKrSdkManager::login(const Occasion&) {
  UIFaceManager::showWebPage({.url = loginHost() + "/web/login/index.html",
                              .onClose =
                                  [] {
                                    Log::log(nullptr, "用户取消");
                                    // Closing the page counts as an answer too, though nobody has
                                    // signed in.
                                    SDKManager::answered();
                                  },
                              .onLocationChange = [this](const std::string& url) { moved(url); }});
  return true;
}

void AirKrSdkManager::moved(const std::string& location) const {
  // The query is cut off first, so "/success.html?userid=5" still ends in "/success.html", and
  // nothing in a query can pass for the path.
  const std::string address = location.substr(0, location.find_first_of("?#"));
  // Any other page could name any player.
  if (address.starts_with(payHost() + "/pay/")) {
    // A failed payment leaves the page open.
    if (address.ends_with("/failure.html")) return Log::log(this, "充值失败");
    if (!address.ends_with("/success.html")) return;
    Log::log(this, "充值成功");
    return closePage();
  }
  if (!address.starts_with(loginHost() + "/") || !address.ends_with("/success.html")) return;
  // Otherwise a fragment would stick to the last value: "timestamp=9#top" would yield "9#top".
  auto values = valuesOf(location.substr(0, location.find('#')));
  const std::string id = values["userid"];
  // A missing id reads as empty, and one that reads as -1 is a failed login as well.
  if (id.empty() || realOf(id) == -1) return Log::log(this, "登陆失败");
  SDKManager::quickRegister(id, values["sign"], values["timestamp"]);
  closePage();
}

bool AirKrSdkManager::pay(const Occasion& order) {
  std::string address = payHost() + "/pay/danal.html?gameCode=vokr";
  const std::pair<const char*, KitValue> VALUES[] = {
      {"serverCode", serverID}, {"userid", user},     {"roleid", roleID}, {"roleName", roleName},
      {"roleLevel", level},     {"creditId", roleID}, {"remark", orderID}};
  for (const auto& [name, value] : VALUES) {
    // Each value is worked out for this order and must come as text; escaping keeps a '&' in a
    // role's name from starting another value.
    address += "&" + std::string(name) + "=" + escapedValue(value.at(order).get<std::string>());
  }
  return Device::browse(address);
}
