#include "platform/files/Store.h"

#include <nlohmann/json.hpp>

#include "platform/core/Report.h"
#include "platform/files/Files.h"

namespace {

std::string fileOf(const std::string& name) {
  return Files::in(Folder::Storage, "stores/" + name + ".json");
}

}  // namespace

nlohmann::json Store::read(const std::string& name) {
  const auto text = Files::read(fileOf(name));
  if (!text) return nlohmann::json::object();
  auto values = nlohmann::json::parse(*text, nullptr, false);
  if (values.is_object()) return values;
  report(Severity::Error, "Store", name + " is unreadable and starts anew");
  return nlohmann::json::object();
}

bool Store::write(const std::string& name, const nlohmann::json& values) {
  const auto text = values.dump(1, '\t', false, nlohmann::json::error_handler_t::replace);
  return Files::write(fileOf(name), text, Files::Access::PlayerOnly);
}
