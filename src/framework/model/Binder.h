// Binds to the fields of an object that is no model. All who bind to one object share its binder.
//
//   Binder<Purse>::create(purse, &Purse::silver, label, &Label::setText)
//       ->setProperty(&Purse::silver, 90);
#pragma once

#include "framework/model/Model.h"

template <typename Source>
class Binder : Model {
 public:
  explicit Binder(Ptr<Source> source) : source_(std::move(source)) {}

  template <typename Value, typename Object, typename Listener>
  static Ptr<Binder> create(const Ptr<Source>& source, Value Source::*field, Object* owner,
                            Listener listener) {
    auto binder = find(source);
    if (!binder) keep(binders_, std::weak_ptr(binder = std::make_shared<Binder>(source)), isOver);
    owner->scope().add(std::make_shared<Callback<>>([binder] {}));  // keeps it as long
    binder->bindTo((*source).*field, owner, listener);
    return binder;
  }
  static void remove(const Owner* owner) {
    for (const auto& known : binders_) {
      if (const auto binder = known.lock()) binder->unbind(owner);
    }
  }

  template <typename Value>
  const Value& getProperty(Value Source::*field) const {
    return (*source_).*field;
  }
  template <typename Value>
  void setProperty(Value Source::*field, std::type_identity_t<Value> value,
                   Push push = Push::Changes) {
    write((*source_).*field, std::move(value), push);
  }

 private:
  static bool isOver(const std::weak_ptr<Binder>& binder) { return binder.expired(); }
  static Ptr<Binder> find(const Ptr<Source>& source) {
    for (const auto& known : binders_) {
      const auto binder = known.lock();
      if (binder && binder->source_ == source) return binder;
    }
    return nullptr;
  }

  static inline std::vector<std::weak_ptr<Binder>> binders_;
  Ptr<Source> source_;
};
