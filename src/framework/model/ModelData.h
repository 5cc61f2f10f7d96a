// Models by the names of their fields: as JSON, from JSON, and copied whole.
#pragma once

#include <charconv>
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
    constexpr int DEEPEST = 64;
    bool isDeep = false;
    auto json = nlohmann::json::parse(
        text, [&](int depth, auto, const auto&) { return !(isDeep = isDeep || depth > DEEPEST); }, false);
    return isDeep ? Data() : Data(std::move(json));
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
    return has(key) ? (*this)[key].flag() : otherwise;
  }
  std::vector<Data> list(const std::string& key) const { return (*this)[key].list(); }

  std::string text() const {
    if (json_.is_string()) return json_.get<std::string>();
    if (json_.is_number_float()) return textOf(json_.get<double>());
    return json_.is_null() ? std::string() : json_.dump();
  }
  double real() const {
    if (json_.is_number()) return json_.get<double>();
    if (json_.is_boolean()) return json_.get<bool>();
    const double value = json_.is_string() ? realOf(json_.get<std::string>()) : 0;
    return value == value ? value : 0;
  }
  // All 64 bits of an id or a sum, which real() would round.
  std::uint64_t whole() const {
    if (json_.is_number_integer()) return json_.get<std::uint64_t>();
    const std::string digits = text();
    std::uint64_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value);
    if (error == std::errc() && end == digits.data() + digits.size()) return value;
    return static_cast<std::uint64_t>(static_cast<std::int64_t>(real()));
  }
  bool flag() const {
    return json_.is_boolean() ? json_.get<bool>() : text() == "true" || real() != 0;
  }
  std::vector<Data> list() const {
    if (json_.is_null()) return {};
    if (!json_.is_array()) return {*this};  // a single one may stand for itself
    return {json_.begin(), json_.end()};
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

template <HasFields T>
void inject(T& model, const nlohmann::json& json);

template <typename Value>
void take(Value& value, const Data& data) {
  if constexpr (std::is_same_v<Value, std::string>) {
    value = data.text();
  } else if constexpr (std::is_same_v<Value, bool>) {
    value = data.flag();
  } else if constexpr (std::is_integral_v<Value> && sizeof(Value) < 8) {
    value = static_cast<Value>(integerOf(data.real()));
  } else if constexpr (std::is_integral_v<Value>) {
    value = static_cast<Value>(data.whole());
  } else if constexpr (std::is_floating_point_v<Value>) {
    value = static_cast<Value>(data.real());
  } else if constexpr (requires { value.toHex(); }) {
    const std::uint64_t id = data.whole();
    value = {static_cast<std::uint32_t>(id >> 32), static_cast<std::uint32_t>(id)};
  } else if constexpr (requires { value->isPersistant; }) {
    value = std::make_shared<typename Value::element_type>();
    inject(*value, data.json());
  } else if constexpr (HasFields<Value>) {
    inject(value, data.json());
  } else {
    value.clear();
    for (const Data& item : data.list()) take(value.emplace_back(), item);
  }
}

// Takes the fields that the model has; other keys are passed over.
template <HasFields T>
void inject(T& model, const nlohmann::json& json) {
  const Data data(json);
  T::fields([&](const char* name, auto field) {
    if (!data.has(name)) return;
    auto value = model.*field;
    take(value, data[name]);
    model.setProperty(field, std::move(value));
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

// Takes all that the other one holds, and tells whoever is bound.
template <HasFields T>
void inject(T& model, const T& other) {
  T::fields([&](const char*, auto field) {
    auto value = other.*field;
    separate(value);
    model.setProperty(field, std::move(value));
  });
}
