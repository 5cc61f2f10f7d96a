// Records and the player's state. A direct write of a field is silent; setProperty tells whoever is
// bound to it.
#pragma once

#include <tuple>
#include <unordered_map>

#include "platform/core/Scope.h"

// A model names its fields once, and is read by name, copied and written as JSON from that list:
//   template <typename Visit>
//   static void fields(Visit visit) { visit("silver", &Purse::silver), visit("gold", &Purse::gold); }
class Model {
 public:
  Model() = default;
  Model(const Model&) {}  // nobody is bound to a copy
  Model& operator=(const Model&) { return *this; }
  virtual ~Model() = default;

  // Tells the owner at once and at each change. A second binding of the same owner keeps the first.
  template <typename Record, typename Value, typename Object, typename Listener>
  void bind(Value Record::*field, Object* owner, Listener listener) {
    const auto& value = static_cast<Record&>(*this).*field;
    auto& bindings = bindingsOf(&value);
    const Binding binding{owner, [&value, listener] { listener(value); }};
    if (const auto known = bindings.find(binding)) return known->call();
    bindings.add(owner->scope(), binding);
    binding();
  }

  template <typename Record, typename Value>
  void setProperty(Value Record::*field, std::type_identity_t<Value> value) {
    auto& present = static_cast<Record&>(*this).*field;
    if (present == value) return;
    present = std::move(value);
    updateProperty(field);
  }

  // After a direct write, or a change inside a list.
  template <typename Record, typename Value>
  void updateProperty(Value Record::*field) {
    if (!bindings_) return;
    const auto bindings = bindings_->find(&(static_cast<Record&>(*this).*field));
    if (bindings != bindings_->end()) bindings->second.call();
  }

 private:
  struct Binding {
    const void* owner;
    std::function<void()> tell;
    bool operator==(const Binding& other) const { return owner == other.owner; }
    void operator()() const { tell(); }
  };
  using Bindings = std::unordered_map<const void*, Callbacks<>>;

  Callbacks<>& bindingsOf(const void* field) {
    if (!bindings_) bindings_ = std::make_unique<Bindings>();
    return (*bindings_)[field];
  }

  std::unique_ptr<Bindings> bindings_;  // most records never have any
};
