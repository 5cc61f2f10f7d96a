// The game's texts in the player's language, by keys such as "common.confirm.@text".
#pragma once

#include <string>

struct Xml;

class LocaleManager {
 public:
  static void setLang(const Xml& texts);  // replaces all

  // The log names those that lack, unless that was to be expected.
  enum class Missing { IsEmpty, IsError, IsExpected };
  static std::string getString(const std::string& key, Missing missing = Missing::IsEmpty);

  // The text of an enumerator below 32, such as "WorldMap.Quest.@text".
  template <typename Enum>
  static std::string getEmumString(Enum value, const std::string& props = ".@text",
                                   Missing missing = Missing::IsError) {
    return getString(nameOf(value) + props, missing);
  }

 private:
  template <typename Enum, int known = 31>
  static std::string nameOf(Enum value) {
    if constexpr (known < 0) {
      return {};
    } else {
      if (static_cast<int>(value) != known) return nameOf<Enum, known - 1>(value);
      return nameIn(spelling<static_cast<Enum>(known)>());
    }
  }
  template <auto constant>
  static const char* spelling() {
    return __PRETTY_FUNCTION__;  // "... [constant = WorldMap::Quest]"
  }
  static std::string nameIn(const std::string& spelling);
};

// What stands under "KEY.@text".
inline std::string localText(const std::string& key) {
  return LocaleManager::getString(key + ".@text");
}
