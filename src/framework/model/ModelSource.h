// Models as JSON, by the names of their fields.
#pragma once

#include <nlohmann/json.hpp>

#include "framework/model/ModelData.h"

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
