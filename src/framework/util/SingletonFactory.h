// The one object of a class, made at its first use and kept for the whole run.
#pragma once

#include "framework/managers/SystemManager.h"

template <typename T>
T& singleton() {
  static const Ptr<T>& one = *[] {
    if constexpr (std::is_base_of_v<Owner, T>) {
      return new Ptr<T>(make<T>());
    } else {
      auto* made = new Ptr<T>(std::make_shared<T>());
      if constexpr (std::is_base_of_v<ModelStoreable, T>) SystemManager::addStoreable(*made);
      return made;
    }
  }();
  return *one;
}

// A registry fills itself when it is first asked for.
template <typename T>
struct Controller {
  static void initialize() {
    static const bool once = (T::initController(), true);
    (void)once;
  }
};
