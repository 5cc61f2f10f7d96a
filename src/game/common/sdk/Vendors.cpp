#include "game/common/sdk/Vendors.h"

#include <map>

#include "platform/data/Xml.h"

namespace {

std::map<std::string, std::string>& settings() {
  static auto& settings = *new std::map<std::string, std::string>;
  return settings;
}

}  // namespace

void Vendors::readSettings(const Xml& config) {
  const Xml* vendors = config.child("Vendors");
  settings().clear();
  if (vendors) settings().insert(vendors->attributes.begin(), vendors->attributes.end());
}

std::string Vendors::setting(const std::string& name) {
  const auto found = settings().find(name);
  return found == settings().end() ? "" : found->second;
}
