#include "framework/model/Data.h"

#include <charconv>
#include <nlohmann/json.hpp>

#include "platform/core/Report.h"
#include "platform/data/Numbers.h"

using nlohmann::json;

namespace {

// Whoever copies or writes it calls itself at each level.
bool isDeep(std::string_view text) {
  constexpr int DEEPEST = 64;
  int depth = 0;
  bool isQuoted = false;
  for (std::size_t i = 0; i < text.size(); ++i) {
    const char letter = text[i];
    if (letter == '"') isQuoted = !isQuoted;
    if (isQuoted) {
      i += letter == '\\';  // what follows is only a letter
    } else if (letter == '{' || letter == '[') {
      if (++depth > DEEPEST) return true;
    } else if (letter == '}' || letter == ']') {
      --depth;
    }
  }
  return false;
}

}  // namespace

Data::Data(const json& all) {
  if (!all.is_null()) json_ = std::make_shared<json>(all);
}

Data Data::parse(const std::string& text) {
  if (isDeep(text)) {
    report(Severity::Error, "Data", "nested too deeply");
    return {};
  }
  const auto all = std::make_shared<const json>(json::parse(text, nullptr, false));
  return all->is_discarded() || all->is_null() ? Data() : Data(all);
}

bool Data::has(const std::string& key) const {
  if (!isObject()) return false;
  const auto found = json_->find(key);
  return found != json_->end() && !found->is_null();
}

Data Data::operator[](const std::string& key) const {
  return has(key) ? part((*json_)[key]) : Data();
}

std::string Data::text(const std::string& key, const std::string& otherwise) const {
  return has(key) ? (*this)[key].text() : otherwise;
}
double Data::real(const std::string& key, double otherwise) const {
  return has(key) ? (*this)[key].real() : otherwise;
}
int Data::integer(const std::string& key, int otherwise) const {
  return has(key) ? integerOf((*this)[key].real()) : otherwise;
}
bool Data::flag(const std::string& key, bool otherwise) const {
  return has(key) ? (*this)[key].flag() : otherwise;
}

std::string Data::text() const {
  if (!json_) return {};
  if (json_->is_string()) return json_->get<std::string>();
  return json_->is_number_float() ? textOf(json_->get<double>()) : json_->dump();
}

double Data::real() const {
  if (!json_) return 0;
  if (json_->is_number()) return json_->get<double>();
  if (json_->is_boolean()) return json_->get<bool>();
  const double value = json_->is_string() ? realOf(json_->get<std::string>()) : 0;
  return value == value ? value : 0;
}

std::uint64_t Data::whole() const {
  if (json_ && json_->is_number_integer()) return json_->get<std::uint64_t>();
  const std::string digits = text();
  std::uint64_t value = 0;
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
  if (error == std::errc() && end == digits.data() + digits.size()) return value;
  return static_cast<std::uint64_t>(static_cast<std::int64_t>(real()));
}

bool Data::flag() const {
  if (json_ && json_->is_boolean()) return json_->get<bool>();
  return text() == "true" || real() != 0;
}

std::vector<Data> Data::list() const {
  if (!json_) return {};
  if (!json_->is_array()) return {*this};
  std::vector<Data> items;
  for (const auto& item : *json_) items.push_back(item.is_null() ? Data() : part(item));
  return items;
}

bool Data::isObject() const { return json_ && json_->is_object(); }
bool Data::isList() const { return json_ && json_->is_array(); }
