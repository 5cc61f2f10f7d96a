// The adapters of channels and services: each is made at its first use and kept for the run. A run
// is played through one channel; a test of several ends it in between.
#pragma once

#include <functional>
#include <map>
#include <typeindex>

#include "platform/device/Kits.h"

class Adapter : public Owner {
 public:
  template <typename T>
  static T& of() {
    auto& made = all()[typeid(T)];
    if (!made) made = make<T>();
    return static_cast<T&>(*made);
  }
  static void endRun() { all().clear(); }

 protected:
  void hear(const char* kit, std::function<void(const std::string& code, const std::string&)> take);

 private:
  static std::map<std::type_index, Ptr<Adapter>>& all();
};
