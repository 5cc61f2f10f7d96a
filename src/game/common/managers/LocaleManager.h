// The game's texts in the player's language, by keys such as "common.confirm.@text".
#pragma once

#include <string>

struct Xml;

class LocaleManager {
 public:
  static void setLang(const Xml& texts);  // replaces all

  enum class Missing { IsEmpty, IsError };
  static std::string getString(const std::string& key, Missing missing = Missing::IsEmpty);
};

// What stands under "KEY.@text".
inline std::string localText(const std::string& key) {
  return LocaleManager::getString(key + ".@text");
}
