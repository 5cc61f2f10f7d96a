/*
 * Flattens two levels of XML into a map from key to text, and looks texts up in it. setLang has to
 * run first; until then each key is missing, and the caller's choice of Missing decides between an
 * empty text and an exception.
 */
#include "game/common/managers/LocaleManager.h"

#include <stdexcept>
#include <unordered_map>

#include "framework/logger/Log.h"
#include "platform/data/Xml.h"

namespace {

std::unordered_map<std::string, std::string>& texts() {
  static auto& texts = *new std::unordered_map<std::string, std::string>;
  return texts;
}

// The attribute "text" of the item "confirm" in the group "common" becomes "common.confirm.@text".
void take(const Xml& element, const std::string& key) {
  for (const auto& [name, text] : element.attributes) texts()[key + ".@" + name] = text;
}

}  // namespace

void LocaleManager::setLang(const Xml& lang) {
  texts().clear();
  for (const Xml& group : lang.children) {
    if (group.isText()) continue;
    take(group, group.name);
    for (const Xml& item : group.children) {
      if (!item.isText()) take(item, group.name + "." + item.name);
    }
  }
}

std::string LocaleManager::getString(const std::string& key, Missing missing) {
  const auto found = texts().find(key);
  if (found != texts().end()) return found->second;
  if (missing == Missing::IsExpected) return {};
  if (missing == Missing::IsEmpty) {
    Log::error("LocaleManager", "no text named " + key);
    return {};
  }
  if (texts().empty()) throw std::runtime_error("Locale hasn't been initialized!");
  throw std::runtime_error("unknow locale definition for key:: " + key);
}

std::string LocaleManager::nameIn(const std::string& spelling) {
  const std::size_t name = spelling.rfind("::");
  if (name == spelling.npos) return {};
  // For "[constant = WorldMap::Quest]" this is the place after the last space or colon before the
  // "::", the W of WorldMap. If there is none, npos + 1 wraps to 0, the start.
  const std::size_t type = spelling.find_last_of(" :", name - 1) + 1;
  // The 3 takes off the two colons and the closing bracket, which leaves "WorldMap.Quest".
  return spelling.substr(type, name - type) + "." +
         spelling.substr(name + 2, spelling.size() - name - 3);
}
