#include "AccountService.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include <map>
#include <stdexcept>

#include "Encoding.h"

namespace {

const std::string WRONG = "fail:1", REFUSED = "fail:2";

std::string at(const Json& query, const char* key) { return query.value(key, std::string()); }

std::string idOf(Accounts& accounts, const std::string& name) {
  return accounts.at(name)["id"].dump();
}

// The same at each sign-in, and known to nobody: it is made from a secret that is kept here.
std::string lastingPassword(Accounts& accounts, const std::string& name) {
  Json& account = accounts.at(name);
  if (!account.contains("seed")) {
    unsigned char bytes[32];
    if (RAND_bytes(bytes, sizeof bytes) != 1) throw std::runtime_error("no random numbers");
    account["seed"] = hexadecimal(bytes, sizeof bytes);
  }
  const std::string seed = account["seed"];
  unsigned char made[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  HMAC(EVP_sha256(), seed.data(), static_cast<int>(seed.size()),
       reinterpret_cast<const unsigned char*>(name.data()), name.size(), made, &size);
  const std::string password = hexadecimal(made, 12);
  if (!accounts.isRight(name, password)) accounts.setPassword(name, password);
  return password;
}

std::string registerQuick(Realm& realm, const Json& query) {
  Accounts& accounts = realm.accounts;
  const std::string device = at(query, "deviceudid");
  if (device.empty()) return WRONG;
  const std::string known = accounts.find("device", device);
  const auto answer = [&](const std::string& name) {
    return "ok:1:" + idOf(accounts, name) + ":" + name + ":" + lastingPassword(accounts, name);
  };
  if (known.empty()) {
    const std::string name = accounts.addQuick().first;
    accounts.at(name)["device"] = device;
    return answer(name);
  }
  // A channel has vouched for "xiaomi_7"; nobody there knows a password of ours.
  if (device.find('_') != device.npos) return answer(known);
  if (accounts.at(known).contains("seed")) return answer(known);  // its player never chose one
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
  accounts.at(name).erase("seed");  // or the next quick sign-in would undo it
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

std::string accountService(Realm& realm, const std::string& script, const Json& query) {
  using Answer = std::string (*)(Accounts&, const Json&);
  static const std::map<std::string, Answer> ANSWERS{{"client.reg.php", registerOwn},
                                                     {"client.userverify.php", isFree},
                                                     {"client.modpwd.php", changePassword},
                                                     {"client.fbreg.php", registerFacebook},
                                                     {"client.starts.php", report}};
  if (script == "client.getdata.php") return "ok:" + encoded(realm.web + "notice.html");
  if (script == "client.quickreg.php") return registerQuick(realm, query);
  const auto answer = ANSWERS.find(script);
  return answer == ANSWERS.end() ? WRONG : answer->second(realm.accounts, query);
}
