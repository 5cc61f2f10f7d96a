// Finished objects that wait to be used again, as they are.
#pragma once

#include <algorithm>
#include <vector>

#include "platform/core/Scope.h"

class ObjectPool {
 public:
  // The one put back last, or a new one.
  template <typename T, typename... Args>
  static Ptr<T> getObject(Args&&... args) {
    auto& objects = waiting<T>();
    if (objects.empty()) return make<T>(std::forward<Args>(args)...);
    const Ptr<T> object = objects.back();
    objects.pop_back();
    return object;
  }

  template <typename T>
  static void disposeObject(const Ptr<T>& object) {
    auto& objects = waiting<T>();
    if (object && std::ranges::find(objects, object) == objects.end()) objects.push_back(object);
  }

 private:
  template <typename T>
  static std::vector<Ptr<T>>& waiting() {
    static auto& objects = *new std::vector<Ptr<T>>;
    return objects;
  }
};
