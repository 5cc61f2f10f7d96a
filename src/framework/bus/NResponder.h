// The event bus: server news, the player's choices, changes of the stage.
#pragma once

#include <unordered_map>

#include "platform/core/Event.h"
#include "platform/core/Scope.h"

class NResponder {
 public:
  // Adding the same method twice keeps one, in its first place.
  template <typename... Args, typename Object, typename Function>
  static void add(const Event<Args...>& event, Object* owner, Function function) {
    const Method<Object, Function> method{owner, function};
    auto& known = listeners<Args...>[&event];
    if (!known.find(method)) known.add(owner->scope(), method);
  }

  template <typename... Args, typename Listener>
  static void add(const Event<Args...>& event, Scope& scope, Listener listener) {
    listeners<Args...>[&event].add(scope, [listener](const Args&... args) {
      tell<sizeof...(Args)>(listener, std::tie(args...));
    });
  }

  template <typename... Args, typename Object, typename Function>
  static void remove(const Event<Args...>& event, Object* owner, Function function) {
    const Method<Object, Function> method{owner, function};
    if (const auto known = listeners<Args...>[&event].find(method)) known->over = true;
  }

  // Takes copies, because a listener may delete what they came from.
  template <typename... Args>
  static void dispatch(const Event<Args...>& event, std::type_identity_t<Args>... args) {
    listeners<Args...>[&event].call(args...);
  }

 private:
  template <typename... Args>
  static inline std::unordered_map<const Event<Args...>*, Callbacks<const Args&...>> listeners;
};
