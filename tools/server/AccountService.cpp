#include "AccountService.h"

#include <map>

namespace {

const std::string WRONG = "fail:1", REFUSED = "fail:2";

std::string at(const Json& query, const char* key) { return query.value(key, std::string()); }

std::string idOf(Accounts& accounts, const std::string& name) {
  return accounts.at(name)["id"].dump();
}

std::string registerQuick(Accounts& accounts, const Json& query) {
  const std::string device = at(query, "deviceudid");
  if (device.empty()) return WRONG;
  const std::string known = accounts.find("device", device);
  if (known.empty()) {
    const auto [name, password] = accounts.addQuick();
    accounts.at(name)["device"] = device;
    return "ok:1:" + idOf(accounts, name) + ":" + name + ":" + password;
  }
  const std::string facebook = accounts.at(known).value("facebook", "0");
  const std::string token = facebook == "0" ? "0" : accounts.newToken(known);
  return "ok:2:" + idOf(accounts, known) + ":" + known + ":0:" + facebook + ":" + token;
}

std::string registerOwn(Accounts& accounts, const Json& query) {
  const std::string name = at(query, "username"), password = at(query, "password");
  if (!Accounts::isName(name) || !Accounts::isPassword(password)) return WRONG;
  if (accounts.exists(name)) return REFUSED;
  accounts.add(name, password);
  return "ok:" + idOf(accounts, name);
}

std::string isFree(Accounts& accounts, const Json& query) {
  const std::string name = at(query, "username");
  if (!Accounts::isName(name)) return WRONG;
  return accounts.exists(name) ? REFUSED : "ok";
}

std::string changePassword(Accounts& accounts, const Json& query) {
  const std::string name = at(query, "username"), next = at(query, "newpassword");
  if (!accounts.isRight(name, at(query, "password"))) return "fail:-3";
  if (!Accounts::isPassword(next)) return "fail:-4";
  accounts.setPassword(name, next);
  return "ok";
}

std::string registerFacebook(Accounts& accounts, const Json& query) {
  const std::string id = at(query, "fbid");
  if (id.empty() || at(query, "fbtoken").empty()) return WRONG;
  std::string name = accounts.find("facebook", id);
  if (name.empty()) {
    name = accounts.addQuick().first;
    accounts.at(name)["facebook"] = id;
  }
  return "ok:" + idOf(accounts, name) + ":" + name + ":" + accounts.newToken(name);
}

std::string report(Accounts&, const Json&) { return "ok"; }

std::string encoded(const std::string& text) {
  std::string result;
  for (const char each : text) {
    if (std::isalnum(static_cast<unsigned char>(each)) || each == '.') {
      result += each;
    } else {
      const auto byte = static_cast<unsigned char>(each);
      result += {'%', "0123456789ABCDEF"[byte >> 4], "0123456789ABCDEF"[byte & 15]};
    }
  }
  return result;
}

}  // namespace

std::string accountService(Accounts& accounts, const std::string& script, const Json& query,
                           const std::string& web) {
  using Answer = std::string (*)(Accounts&, const Json&);
  static const std::map<std::string, Answer> ANSWERS{
      {"client.quickreg.php", registerQuick}, {"client.reg.php", registerOwn},
      {"client.userverify.php", isFree},      {"client.modpwd.php", changePassword},
      {"client.fbreg.php", registerFacebook}, {"client.starts.php", report}};
  if (script == "client.getdata.php") return "ok:" + encoded(web + "notice.html");
  const auto answer = ANSWERS.find(script);
  return answer == ANSWERS.end() ? WRONG : answer->second(accounts, query);
}
