// Who may play. Names, devices and tokens lead to an account; passwords and tokens are kept as
// digests.
#pragma once

#include <nlohmann/json.hpp>
#include <string>

using Json = nlohmann::json;

class Accounts {
 public:
  static bool isName(const std::string& name);  // such as "liubei_184"
  static bool isPassword(const std::string& password);

  bool exists(const std::string& name) const { return all_.contains(name); }
  Json& at(const std::string& name) { return all_.at(name); }

  Json& add(const std::string& name, const std::string& password);
  // An account that its owner did not name, with the password that was made for it.
  std::pair<std::string, std::string> addQuick();
  std::string newToken(const std::string& name);

  bool isRight(const std::string& name, const std::string& password) const;
  void setPassword(const std::string& name, const std::string& password);

  // The name of the account whose value is so, such as its device; empty when there is none.
  std::string find(const std::string& key, const std::string& value) const;
  std::string findToken(const std::string& token) const;
  // Where it leads since it was linked to another one; a window or page may still know the old one.
  std::string followed(std::string name) const;
  // A role by its "name" or "roleUUID", whether its player is there or not; null when there is
  // none.
  Json* role(const std::string& key, const Json& value);

  const Json& all() const { return all_; }
  void restore(Json all) { all_ = std::move(all); }

 private:
  Json all_ = Json::object();
};
