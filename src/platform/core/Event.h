// An event has a text for a name and typed arguments; a listener takes as many as it wants.
#pragma once

#include <functional>
#include <tuple>
#include <type_traits>
#include <utility>

template <typename... Args>
struct Event {
  constexpr explicit Event(const char* text) : name(text) {}
  Event(const Event&) = delete;  // it is known by its address
  const char* name;
};

// Passes on as many of the arguments as the listener takes.
template <std::size_t count, typename Listener, typename Arguments>
void tell(const Listener& listener, const Arguments& arguments) {
  if constexpr (count == 0) {
    listener();
  } else {
    [&]<std::size_t... index>(std::index_sequence<index...>) {
      if constexpr (std::is_invocable_v<const Listener&, std::tuple_element_t<index, Arguments>...>)
        listener(std::get<index>(arguments)...);
      else
        tell<count - 1>(listener, arguments);
    }(std::make_index_sequence<count>());
  }
}

// A method of an object as a listener. Two of them can be compared, so that adding twice keeps one.
template <typename Object, typename Function>
struct Method {
  Object* object;
  Function function;
  bool operator==(const Method&) const = default;
  template <typename... Args>
  void operator()(Args&&... args) const {
    const auto call = [this]<typename... Taken>(Taken & ... taken)
      requires std::is_invocable_v<Function, Object*, Taken&...>
    {
      std::invoke(function, object, taken...);
    };
    tell<sizeof...(Args)>(call, std::tie(args...));
  }
};
