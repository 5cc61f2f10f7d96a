// The event bus: server news, the player's choices, changes of the stage.
//
//   NResponder::add(ApplicationCMD::GC_QUEST_LIST, this, &QuestWindow::fill);
//   NResponder::dispatch(ApplicationCMD::GC_QUEST_LIST, quests);
//
// Events are compared by their text, which may be made at run time:
//   Event<>(("GC_CONSUME_COST_OK" + std::to_string(kind)).c_str())
//
// The templates here only check types; all work is done once for all of them, in the source.
#pragma once

#include <cstring>
#include <string>

#include "platform/core/Clock.h"
#include "platform/core/Event.h"
#include "platform/core/Scope.h"

// What few listeners ask for.
struct Answering {
  unsigned replies = 0;          // calls until it ends; 0 means no limit
  Time delay{};                  // least time between two calls
  unsigned order = 0;            // smaller ones are called first
  const void* target = nullptr;  // then it hears only what is dispatched to this object
  bool paused = false;
};

template <typename... Args>
inline constexpr char KIND = 0;  // its address stands for these arguments

// A method of an object, whatever its class, so that adding it twice keeps one.
struct AnyMethod {
  const void* object = nullptr;
  char method[2 * sizeof(void*)] = {};
  bool operator==(const AnyMethod&) const = default;

  AnyMethod() = default;
  template <typename Object, typename Function>
  AnyMethod(Object* owner, Function function) : object(owner) {
    static_assert(sizeof function <= sizeof method);
    std::memcpy(method, &function, sizeof function);
  }
};

// One registration. Ending it, or its owner's scope, removes it.
class Responder final : public Activity {
 public:
  using Call = std::function<void(const void* arguments)>;  // a tuple of references to them
  Responder(const std::string& action, const void* kind, const Answering& wished, Call call,
            const AnyMethod& method)
      : answering(wished), action_(action), kind_(kind), call_(std::move(call)), method_(method) {}
  const std::string& action() const { return action_; }
  Answering answering;

  // Calls it out of turn, even when it is paused. Tells whether its delay allowed that.
  template <typename... Args>
  bool perform(const Args&... args) {
    const std::tuple<const Args&...> all(args...);
    return kind_ == &KIND<Args...> && performWith(&all);
  }
  template <typename... Args>
  bool performUnlessPaused(const Args&... args) {
    return !answering.paused && perform(args...);
  }

 private:
  friend class NResponder;
  bool performWith(const void* arguments);
  bool isDue() const;
  void answered();
  void renew(const Answering& wished) { answering = wished, lastCall_.reset(); }

  const std::string& action_;  // as the bus keeps it
  const void* kind_;
  Call call_;
  AnyMethod method_;
  std::optional<Time> lastCall_;
};

class NResponder {
 public:
  // Adding the same method twice keeps one, in its first place, as if newly added.
  template <typename... Args, typename Object, typename Function>
  static Ptr<Responder> add(const Event<Args...>& event, Object* owner, Function function,
                            const Answering& answering = {}) {
    if constexpr (std::is_member_function_pointer_v<Function>) {
      return put(event.name, &KIND<Args...>, owner->scope(), answering,
                 caller<Args...>(Method<Object, Function>{owner, function}), {owner, function});
    } else {
      return add(event, owner->scope(), function, answering);
    }
  }
  template <typename... Args, typename Function>
  static Ptr<Responder> add(const Event<Args...>& event, Scope& scope, Function function,
                            const Answering& answering = {}) {
    return put(event.name, &KIND<Args...>, scope, answering, caller<Args...>(std::move(function)));
  }

  // Makes a new object of the class at each call and lets it execute the arguments.
  template <typename Command, typename... Args>
  static Ptr<Responder> addCommand(const Event<Args...>& event, Scope& scope,
                                   const Answering& answering = {}) {
    const auto execute = [](const Args&... args) { Command().execute(args...); };
    return keepCommand(event.name, add(event, scope, execute, answering));
  }

  // One listener or everybody, and of those all or only who listens to that target.
  template <typename... Args, typename Object, typename Function>
  static bool remove(const Event<Args...>& event, Object* owner, Function function,
                     const void* toTarget = nullptr) {
    return end(matching(event.name, &KIND<Args...>, toTarget, {owner, function}));
  }
  template <typename... Args>
  static bool remove(const Event<Args...>& event, const void* toTarget = nullptr) {
    return end(matching(event.name, &KIND<Args...>, toTarget));
  }
  template <typename... Args>
  static bool removeCommand(const Event<Args...>& event,  // the one added last
                            const void* toTarget = nullptr) {
    return endCommand(event.name, toTarget);
  }

  template <typename... Args, typename Object, typename Function>
  static bool has(const Event<Args...>& event, Object* owner, Function function,
                  const void* toTarget = nullptr) {
    return !matching(event.name, &KIND<Args...>, toTarget, {owner, function}).empty();
  }
  template <typename... Args>
  static bool has(const Event<Args...>& event, const void* toTarget = nullptr) {
    return !matching(event.name, &KIND<Args...>, toTarget).empty();
  }

  // The same, whatever event they listen to.
  template <typename Object, typename Function>
  static bool remove(Object* owner, Function function, const void* toTarget = nullptr) {
    return end(ofAllEvents(toTarget, {owner, function}));
  }
  static bool remove(const void* toTarget) { return end(ofAllEvents(toTarget)); }
  template <typename Object, typename Function>
  static bool has(Object* owner, Function function, const void* toTarget = nullptr) {
    return !ofAllEvents(toTarget, {owner, function}).empty();
  }
  static bool has(const void* toTarget) { return !ofAllEvents(toTarget).empty(); }

  // Takes copies, because a listener may delete what they came from.
  template <typename... Args>
  static void dispatch(const Event<Args...>& event, std::type_identity_t<Args>... args) {
    const std::tuple<const Args&...> all(args...);
    send(nullptr, event.name, &KIND<Args...>, &all);
  }
  template <typename... Args>
  static void dispatchTo(const void* target, const Event<Args...>& event,
                         std::type_identity_t<Args>... args) {
    const std::tuple<const Args&...> all(args...);
    send(target, event.name, &KIND<Args...>, &all);
  }

  static void stopPropagate();  // after the listener that runs now

  // The listener that runs now, its event and its target. None when no listener runs.
  static Responder* currentNResponder();
  static const std::string& currentAction();
  static const void* currentTarget();

 private:
  friend class Responder;
  using Listeners = std::vector<Ptr<Responder>>;

  template <typename... Args, typename Function>
  static Responder::Call caller(Function function) {
    return [function](const void* arguments) {
      tell<sizeof...(Args)>(function, *static_cast<const std::tuple<const Args&...>*>(arguments));
    };
  }
  static Ptr<Responder> put(const char* name, const void* kind, Scope& scope,
                            const Answering& answering, Responder::Call call,
                            const AnyMethod& method = {});
  static Listeners matching(const char* name, const void* kind, const void* toTarget,
                            const AnyMethod& method = {});
  static Listeners ofAllEvents(const void* toTarget, const AnyMethod& method = {});
  static void send(const void* target, const char* name, const void* kind, const void* arguments);
  static bool end(const Listeners& listeners);
  static Ptr<Responder> keepCommand(const char* name, Ptr<Responder> command);
  static bool endCommand(const char* name, const void* toTarget);
};
