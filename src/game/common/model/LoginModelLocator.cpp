#include "game/common/model/LoginModelLocator.h"

#include <nlohmann/json.hpp>

#include "framework/logger/Log.h"
#include "framework/model/Data.h"
#include "platform/files/Secrets.h"

namespace {

struct Field {
  const char* name;
  std::string LoginModelLocator::*value;
};
using Model_ = LoginModelLocator;

constexpr Field TEXTS[] = {{"userName", &Model_::userName},
                           {"quickUserName", &Model_::quickUserName},
                           {"userServer", &Model_::userServer},
                           {"userServerId", &Model_::userServerId},
                           {"platformUid", &Model_::platformUid}};
constexpr Field SECRETS[] = {{"userPassword", &Model_::userPassword},
                             {"quickUserPassword", &Model_::quickUserPassword},
                             {"fbToken", &Model_::fbToken}};

}  // namespace

void LoginModelLocator::load(const nlohmann::json& stored) {
  const Data data(stored);
  for (const auto& [name, value] : TEXTS) this->*value = data.text(name);
  for (const auto& [name, value] : SECRETS) {  // earlier versions kept them in the clear
    const std::string present = data.text(name, this->*value);
    this->*value = Secrets::read(path(), name).value_or(present);  // their place may be locked now
  }
  isQuickUser = data.text("isQuickUser") == "1";
  isThirdLogin = data.text("isThirdLogin") == "1";
  Log::log(nullptr, "isThirdLogin:" + textOf(isThirdLogin));
  isFacebook = data.text("isFacebook") == "1";
  serverArr.clear();
  const Data servers = Data::parse(data.text("servers", "[]"));
  if (!servers.isList()) return;
  for (const Data& server : servers.list()) serverArr.push_back(server.text());
}

void LoginModelLocator::recallSecrets() {
  for (const auto& [name, value] : SECRETS) {
    if ((this->*value).empty()) this->*value = Secrets::read(path(), name).value_or("");
  }
}

void LoginModelLocator::save(nlohmann::json& data) const {
  for (const auto& [name, value] : TEXTS) data[name] = this->*value;
  for (const auto& [name, value] : SECRETS) {
    if (Secrets::write(path(), name, this->*value)) data.erase(name);
  }
  data["isQuickUser"] = isQuickUser ? "1" : "0";
  data["isThirdLogin"] = isThirdLogin ? "1" : "0";
  data["isFacebook"] = isFacebook ? 1 : 0;
  data["servers"] = nlohmann::json(serverArr).dump();
}

void LoginModelLocator::addServer() {
  std::erase_if(serverArr, [this](const std::string& known) {
    return known == userServer || (!userServerId.empty() && known == userServerId);
  });
  serverArr.insert(serverArr.begin(), userServerId.empty() ? userServer : userServerId);
}
