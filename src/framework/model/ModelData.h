// Models by the names of their fields: read from data, and copied whole.
#pragma once

#include "framework/model/Data.h"
#include "framework/model/Model.h"

template <typename T>
concept HasFields = requires { T::fields([](const char*, auto) {}); };

template <HasFields T>
void inject(T& model, const Data& data);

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
    inject(*value, data);
  } else if constexpr (HasFields<Value>) {
    inject(value, data);
  } else {
    value.clear();
    for (const Data& item : data.list()) take(value.emplace_back(), item);
  }
}

// Takes the fields that the model has; other keys are passed over.
template <HasFields T>
void inject(T& model, const Data& data) {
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
