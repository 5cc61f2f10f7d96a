// Small settings that outlive the run: texts, numbers and flags under text keys, each store in a
// file that only the player can read.
#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>

class Store {
 public:
  static nlohmann::json read(const std::string& name);  // an empty object when new or unreadable
  static bool write(const std::string& name, const nlohmann::json& values);
};
