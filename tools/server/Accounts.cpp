#include "Accounts.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <cctype>
#include <regex>
#include <stdexcept>

#include "Encoding.h"

namespace {

constexpr int ROUNDS = 10000;

std::string secret(int size) {
  unsigned char bytes[32];
  if (RAND_bytes(bytes, size) != 1) throw std::runtime_error("no random numbers");
  return hexadecimal(bytes, static_cast<std::size_t>(size));
}

std::string digest(const std::string& password, const std::string& salt) {
  unsigned char made[32];
  PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()),
                    reinterpret_cast<const unsigned char*>(salt.data()),
                    static_cast<int>(salt.size()), ROUNDS, EVP_sha256(), sizeof made, made);
  return hexadecimal(made, sizeof made);
}

}  // namespace

bool Accounts::isName(const std::string& name) {
  static const std::regex NAME("[A-Za-z0-9_]{4,20}");
  return std::regex_match(name, NAME);
}

bool Accounts::isPassword(const std::string& password) {
  return password.size() >= 6 && password.size() <= 64;
}

Json& Accounts::add(const std::string& name, const std::string& password) {
  all_[name] = {{"id", 10001 + all_.size()}};
  setPassword(name, password);
  return all_[name];
}

std::pair<std::string, std::string> Accounts::addQuick() {
  std::size_t number = 10001 + all_.size();
  while (exists("player" + std::to_string(number))) ++number;
  const std::string name = "player" + std::to_string(number), password = secret(6);
  add(name, password);
  return {name, password};
}

std::string Accounts::newToken(const std::string& name) {
  const std::string token = secret(16);
  all_.at(name)["token"] = digest(token, {});
  return token;
}

bool Accounts::isRight(const std::string& name, const std::string& password) const {
  if (!exists(name)) return false;
  const Json& account = all_.at(name);
  return account.at("password") == digest(password, account.at("salt").get<std::string>());
}

void Accounts::setPassword(const std::string& name, const std::string& password) {
  Json& account = all_.at(name);
  const std::string salt = secret(8);
  account["salt"] = salt;
  account["password"] = digest(password, salt);
}

std::string Accounts::find(const std::string& key, const std::string& value) const {
  if (value.empty()) return {};
  for (const auto& [name, account] : all_.items()) {
    if (account.value(key, std::string()) == value) return name;
  }
  return {};
}

std::string Accounts::findToken(const std::string& token) const {
  return token.empty() ? "" : find("token", digest(token, {}));
}

std::string Accounts::followed(std::string name) const {
  while (all_.at(name).contains("linkedTo")) name = all_.at(name).at("linkedTo");
  return name;
}

// Names are told apart without regard to capitals.
Json* Accounts::role(const std::string& key, const Json& value) {
  const std::string wanted = inSmallLetters(value.get<std::string>());
  for (Json& account : all_) {
    if (account.contains("role") &&
        inSmallLetters(account["role"]["character"][key].get<std::string>()) == wanted)
      return &account["role"];
  }
  return nullptr;
}
