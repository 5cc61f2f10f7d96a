// Models by the names of their fields: as JSON, from JSON, and copied whole.
#pragma once

#include <nlohmann/json.hpp>

#include "framework/model/Model.h"

template <typename T>
concept HasFields = requires { T::fields([](const char*, auto) {}); };

// A tolerant look at what came from outside: no key, a wrong type or a broken text gives the
// default.
class Data {
 public:
  Data() = default;
  explicit Data(nlohmann::json json) : json_(std::move(json)) {}
  static Data parse(const std::string& text) {
    return Data(nlohmann::json::parse(text, nullptr, false));
  }

  bool has(const std::string& key) const {
    return json_.is_object() && json_.contains(key) && !json_[key].is_null();
  }
  Data operator[](const std::string& key) const { return has(key) ? Data(json_[key]) : Data(); }
  std::string text(const std::string& key, const std::string& otherwise = {}) const {
    return has(key) ? (*this)[key].text() : otherwise;
  }
  double real(const std::string& key, double otherwise = 0) const {
    return has(key) ? (*this)[key].real() : otherwise;
  }
  int integer(const std::string& key, int otherwise = 0) const {
    return has(key) ? integerOf((*this)[key].real()) : otherwise;
  }
  bool flag(const std::string& key, bool otherwise = false) const {
    if (!has(key)) return otherwise;
    const nlohmann::json& value = json_[key];
    return value.is_boolean() ? value.get<bool>() : value == "true" || (*this)[key].real() != 0;
  }
  std::vector<Data> list(const std::string& key) const {
    std::vector<Data> items;
    if (!has(key)) return items;
    const nlohmann::json& value = json_[key];
    if (!value.is_array()) return {Data(value)};  // a single one may stand for itself
    for (const auto& item : value) items.emplace_back(item);
    return items;
  }

  std::string text() const {
    if (json_.is_string()) return json_.get<std::string>();
    if (json_.is_number()) return textOf(json_.get<double>());
    return json_.is_null() ? std::string() : json_.dump();
  }
  double real() const {
    if (json_.is_number()) return json_.get<double>();
    if (json_.is_boolean()) return json_.get<bool>();
    const double value = json_.is_string() ? realOf(json_.get<std::string>()) : 0;
    return value == value ? value : 0;
  }
  const nlohmann::json& json() const { return json_; }

 private:
  nlohmann::json json_;
};

template <HasFields T>
nlohmann::json source(const T& model);

template <typename Value>
nlohmann::json sourceOf(const Value& value) {
  if constexpr (HasFields<Value>) {
    return source(value);
  } else if constexpr (requires { value->isPersistant; }) {
    return value ? sourceOf(*value) : nlohmann::json();
  } else if constexpr (requires { value.toHex(); }) {
    return value.toString();
  } else if constexpr (requires { value.front(); } && !std::is_same_v<Value, std::string>) {
    auto list = nlohmann::json::array();
    for (const auto& item : value) list.push_back(sourceOf(item));
    return list;
  } else {
    return value;
  }
}

template <HasFields T>
nlohmann::json source(const T& model) {
  nlohmann::json values = nlohmann::json::object();
  T::fields([&](const char* name, auto field) { values[name] = sourceOf(model.*field); });
  return values;
}

// Takes the plain fields that the model has; other keys are passed over.
template <HasFields T>
void inject(T& model, const nlohmann::json& json) {
  const Data data(json);
  T::fields([&](const char* name, auto field) {
    using Value = std::remove_reference_t<decltype(model.*field)>;
    if (!data.has(name)) return;
    if constexpr (std::is_same_v<Value, std::string>) {
      model.setProperty(field, data.text(name));
    } else if constexpr (std::is_same_v<Value, bool>) {
      model.setProperty(field, data.flag(name));
    } else if constexpr (std::is_integral_v<Value>) {
      model.setProperty(field, static_cast<Value>(data.integer(name)));
    } else if constexpr (std::is_floating_point_v<Value>) {
      model.setProperty(field, data.real(name));
    }
  });
}

// A copy that shares no record with the original.
template <HasFields T>
Ptr<T> clone(const T& model);

template <typename Value>
void separate(Value& value) {
  if constexpr (requires { value->isPersistant; }) {
    if constexpr (HasFields<std::remove_reference_t<decltype(*value)>>) {
      if (value) value = clone(*value);
    }
  } else if constexpr (requires { value.front()->isPersistant; }) {
    for (auto& item : value) separate(item);
  }
}

template <HasFields T>
Ptr<T> clone(const T& model) {
  auto copy = std::make_shared<T>(model);
  T::fields([&](const char*, auto field) { separate((*copy).*field); });
  return copy;
}
