#include "game/common/sdk/KitCall.h"

#include "game/common/managers/ApplicationManager.h"
#include "game/common/managers/SDKManager.h"
#include "game/common/managers/ServiceManager.h"
#include "game/common/model/LoginModelLocator.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/model/ServiceModelLocator.h"
#include "game/common/sdk/Vendors.h"
#include "platform/data/Numbers.h"
#include "platform/data/Text.h"

namespace {

using Json = Kits::Json;

PlayerModelLocator& player() { return PlayerModelLocator::instance(); }

Json joined(const Json& values) {
  if (values.empty()) return values;
  std::string text;
  for (const Json& value : values) {
    text += (value.is_string() ? value.get<std::string>() : value.dump()) + "|";
  }
  return Json::array({text});
}

}  // namespace

bool callKit(const std::string& kit, const std::string& function, const KitValues& values,
             Pass pass, const Occasion& occasion) {
  Json arguments = Json::array();
  for (const KitValue& value : values) arguments.push_back(value.at(occasion));
  if (pass == Pass::List) arguments = Json::array({arguments});
  return Kits::call(kit, function, pass == Pass::Joined ? joined(arguments) : arguments);
}

Act calls(std::string kit, std::string function, KitValues values, Pass pass) {
  return [=, values = std::move(values)](const Occasion& occasion) {
    return callKit(kit, function, values, pass, occasion);
  };
}

Act steps(std::vector<Act> acts) {
  return [acts = std::move(acts)](const Occasion& occasion) {
    bool isHeard = false;
    for (const Act& act : acts) isHeard = act(occasion) || isHeard;
    return isHeard;
  };
}

Json Told::gameID(const Occasion&) { return ServiceManager::getGlobalValueByName("gameID"); }
Json Told::appVersion(const Occasion&) { return ApplicationManager::appVersionName; }
Json Told::fValue(const Occasion&) { return ServiceManager::getFValue().value_or(""); }
Json Told::userID(const Occasion&) { return LoginModelLocator::instance().userID; }
Json Told::user(const Occasion&) {
  return SDKManager::session.empty() ? "" : SDKManager::platformUid;
}

// Kits count ids as signed numbers.
Json Told::roleID(const Occasion&) {
  const Long id = player().roleUUID;
  return std::to_string(static_cast<std::int64_t>(std::uint64_t{id.high} << 32 | id.low));
}
Json Told::roleName(const Occasion&) { return player().name; }
Json Told::plainName(const Occasion&) {
  return replaced(replaced(player().name, "|", " "), "*", " ");
}
Json Told::level(const Occasion&) { return textOf(player().level); }
Json Told::vipLevel(const Occasion&) { return textOf(player().vipLevel); }
Json Told::serverID(const Occasion&) { return SDKManager::getServerID(); }
Json Told::serverCode(const Occasion&) {
  const auto& server = ServiceModelLocator::getInstance().serverData;
  return server ? server->text("sid") : "1";
}
Json Told::orderID(const Occasion& occasion) { return occasion.orderID; }
Json Told::amount(const Occasion& occasion) { return occasion.amount; }
Json Told::name(const Occasion& occasion) { return occasion.name; }
Json Told::cents(const Occasion& occasion) {
  return std::to_string(100 * std::int64_t{integerOf(occasion.amount)});
}
Json Told::urlType(const Occasion& occasion) { return occasion.urlType; }
Json Told::url(const Occasion& occasion) { return occasion.url; }

KitValue Told::vendor(const char* setting) {
  return [=](const Occasion&) { return Vendors::setting(setting); };
}
