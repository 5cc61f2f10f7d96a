// Records and the player's state. A direct write of a field is silent; setProperty tells whoever is
// bound to it.
//
//   player->bind(&PlayerModelLocator::silver, this, [this](int silver) { purse->show(silver); });
//   player->bind(&PlayerModelLocator::name, label, &Label::setText);
//   player->setProperty(&PlayerModelLocator::silver, 90);
//
// A model names its fields once, and is read by name, copied and written as JSON from that list:
//
//   template <typename Visit>
//   static void fields(Visit visit) { visit("wood", &Purse::wood), visit("gold", &Purse::gold); }
#pragma once

#include <memory>
#include <unordered_map>

#include "platform/core/Scope.h"
#include "platform/data/Numbers.h"

// Whether those who are bound are told although nothing seems to differ.
enum class Push { Changes, Always };

class Model {
 public:
  Model() = default;
  Model(const Model&) {}  // nobody is bound to a copy
  Model& operator=(const Model&) { return *this; }
  virtual ~Model() = default;

  bool isPersistant = false;  // keeps its bindings when it is disposed of

  // Tells the owner at once and at each change: nothing, the new value, or the new and the old one,
  // as the listener takes them. A second binding of the same owner keeps the first, and is an
  // error.
  template <typename Record, typename Value, typename Object, typename Listener>
  void bind(Value Record::*field, Object* owner, Listener listener);
  // For less than an owner's life, such as the record that a row shows now.
  template <typename Record, typename Value, typename Listener>
  void bind(Value Record::*field, Scope& scope, Listener listener);

  template <typename Record, typename Value>
  void unbind(Value Record::*field, const Owner* owner);
  void unbind(const Owner* owner);

  template <typename Record, typename Value>
  void setProperty(Value Record::*field, std::type_identity_t<Value> value,
                   Push push = Push::Changes);

  // After a direct write, or a change inside a list.
  template <typename Record, typename Value>
  void updateProperty(Value Record::*field);

  // Called after the listeners of a field. A later function takes its place.
  void onChange(std::function<void()> call) { bindings().changed = std::move(call); }

  void dispose();

 protected:
  template <typename Value, typename Object, typename Listener>
  void bindTo(const Value& value, Object* owner, Listener listener);
  template <typename Value>
  void write(Value& present, Value value, Push push);

 private:
  struct Binding {
    const Owner* owner;
    std::function<void(const void* old)> tell;
    bool operator==(const Binding& other) const { return owner == other.owner; }
    void operator()(const void* old) const { tell(old); }
  };
  struct Bindings {
    std::unordered_map<const void*, Callbacks<const void*>> fields;
    std::function<void()> changed;
  };

  // A list that is written is another one, whatever it holds.
  template <typename Value>
  static bool isSame(const Value& present, const Value& value) {
    constexpr bool hasItems = requires { value.front(); };
    constexpr bool isList = hasItems && !std::is_same_v<Value, std::string>;
    return !isList && present == value;
  }
  template <typename Object, typename Listener, typename Value>
  static void tell(Object* owner, const Listener& listener, const Value& value, const Value& old);
  void push(const void* field, const void* old);
  static void reportSecondBinding(const Owner& owner);

  Bindings& bindings() {
    if (!bindings_) bindings_ = std::make_shared<Bindings>();
    return *bindings_;
  }

  std::shared_ptr<Bindings> bindings_;  // most records never have any
};

template <typename Object, typename Listener, typename Value>
void Model::tell(Object* owner, const Listener& listener, const Value& value, const Value& old) {
  if constexpr (std::is_member_function_pointer_v<Listener>) {
    if constexpr (std::is_invocable_v<Listener, Object*, const Value&>) {
      std::invoke(listener, owner, value);
    } else if constexpr (std::is_invocable_v<Listener, Object*>) {
      std::invoke(listener, owner);
    } else if constexpr (std::is_invocable_v<Listener, Object*, const Value&, const Value&>) {
      std::invoke(listener, owner, value, old);
    } else {
      std::invoke(listener, owner, textOf(value));  // a number shown on a label
    }
  } else if constexpr (std::is_invocable_v<const Listener&>) {
    listener();
  } else if constexpr (std::is_invocable_v<const Listener&, const Value&>) {
    listener(value);
  } else {
    listener(value, old);
  }
}

template <typename Record, typename Value, typename Object, typename Listener>
void Model::bind(Value Record::*field, Object* owner, Listener listener) {
  bindTo(static_cast<Record&>(*this).*field, owner, listener);
}

template <typename Value, typename Object, typename Listener>
void Model::bindTo(const Value& value, Object* owner, Listener listener) {
  auto& known = bindings().fields[&value];
  const Binding binding{owner, [owner, &value, listener](const void* old) {
                          tell(owner, listener, value,
                               old ? *static_cast<const Value*>(old) : value);
                        }};
  if (const auto same = known.find(binding)) {
    reportSecondBinding(*owner);
    return same->call(nullptr);
  }
  known.add(owner->scope(), binding);
  binding(nullptr);
}

template <typename Record, typename Value, typename Listener>
void Model::bind(Value Record::*field, Scope& scope, Listener listener) {
  const Value& value = static_cast<Record&>(*this).*field;
  constexpr Owner* NOBODY = nullptr;
  const Binding binding{NOBODY, [&value, listener](const void* old) {
                          tell(NOBODY, listener, value,
                               old ? *static_cast<const Value*>(old) : value);
                        }};
  bindings().fields[&value].add(scope, binding);
  binding(nullptr);
}

template <typename Record, typename Value>
void Model::unbind(Value Record::*field, const Owner* owner) {
  if (!bindings_) return;
  const auto known = bindings_->fields.find(&(static_cast<Record&>(*this).*field));
  if (known == bindings_->fields.end()) return;
  if (const auto binding = known->second.find(Binding{owner, {}})) binding->over = true;
}

template <typename Record, typename Value>
void Model::setProperty(Value Record::*field, std::type_identity_t<Value> value, Push push) {
  write(static_cast<Record&>(*this).*field, std::move(value), push);
}

template <typename Value>
void Model::write(Value& present, Value value, Push push) {
  if (push == Push::Changes && isSame(present, value)) return;
  const Value old = std::exchange(present, std::move(value));
  this->push(&present, &old);
}

template <typename Record, typename Value>
void Model::updateProperty(Value Record::*field) {
  push(&(static_cast<Record&>(*this).*field), nullptr);
}
