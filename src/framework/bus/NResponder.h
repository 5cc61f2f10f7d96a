// The event bus: server news, the player's choices, changes of the stage.
//
//   NResponder::add(ApplicationCMD::GC_QUEST_LIST, this, &QuestWindow::fill);
//   NResponder::dispatch(ApplicationCMD::GC_QUEST_LIST, quests);
//
// Events are compared by their text, which may be made at run time:
//   Event<>(("GC_CONSUME_COST_OK" + std::to_string(kind)).c_str())
#pragma once

#include <string>
#include <unordered_map>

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

// One registration. Ending it, or its owner's scope, removes it.
class Responder : public Activity {
 public:
  Responder(const std::string& action, const Answering& wished)
      : answering(wished), action_(action) {}
  const std::string& action() const { return action_; }
  Answering answering;

 protected:
  friend class NResponder;
  bool isDue() const;
  void answered();
  void renew(const Answering& wished) { answering = wished, lastCall_.reset(); }

 private:
  const std::string& action_;  // as the bus keeps it
  std::optional<Time> lastCall_;
};

template <typename... Args>
class Listener;

class NResponder {
 public:
  // Adding the same method twice keeps one, in its first place, as if newly added.
  template <typename... Args, typename Object, typename Function>
  static Ptr<Listener<Args...>> add(const Event<Args...>& event, Object* owner, Function function,
                                    const Answering& answering = {});
  template <typename... Args, typename Function>
  static Ptr<Listener<Args...>> add(const Event<Args...>& event, Scope& scope, Function function,
                                    const Answering& answering = {});

  // Makes a new object of the class at each call and lets it execute the arguments.
  template <typename Command, typename... Args>
  static Ptr<Listener<Args...>> addCommand(const Event<Args...>& event, Scope& scope,
                                           const Answering& answering = {});

  // One listener or everybody, and of those all or only who listens to that target.
  template <typename... Args, typename Object, typename Function>
  static bool remove(const Event<Args...>& event, Object* owner, Function function,
                     const void* toTarget = nullptr) {
    return end(matching(event, Method<Object, Function>{owner, function}, toTarget));
  }
  template <typename... Args>
  static bool remove(const Event<Args...>& event, const void* toTarget = nullptr) {
    return end(matching(event, toTarget));
  }
  template <typename... Args>
  static bool removeCommand(const Event<Args...>& event) {  // the one added last
    return endCommand(event.name);
  }

  template <typename... Args, typename Object, typename Function>
  static bool has(const Event<Args...>& event, Object* owner, Function function,
                  const void* toTarget = nullptr) {
    return !matching(event, Method<Object, Function>{owner, function}, toTarget).empty();
  }
  template <typename... Args>
  static bool has(const Event<Args...>& event, const void* toTarget = nullptr) {
    return !matching(event, toTarget).empty();
  }

  // Takes copies, because a listener may delete what they came from.
  template <typename... Args>
  static void dispatch(const Event<Args...>& event, std::type_identity_t<Args>... args) {
    dispatchTo<Args...>(nullptr, event, std::forward<Args>(args)...);
  }
  template <typename... Args>
  static void dispatchTo(const void* target, const Event<Args...>& event,
                         std::type_identity_t<Args>... args);

  static void stopPropagate() { stopped_ = true; }  // after the listener that runs now

  // The listener that runs now, its event and its target. None when no listener runs.
  static Responder* currentNResponder() { return running_.empty() ? nullptr : running_.back(); }
  static const std::string& currentAction();
  static const void* currentTarget();

 private:
  template <typename... Args>
  friend class Listener;

  template <typename... Args>
  using Listeners = std::vector<Ptr<Listener<Args...>>>;
  template <typename... Args>
  using Chain = std::vector<std::weak_ptr<Listener<Args...>>>;

  // Names what is called just now, also when a listener throws.
  struct Call {
    explicit Call(Responder* responder) { running_.push_back(responder); }
    ~Call() { running_.pop_back(); }
  };

  template <typename... Args>
  static Ptr<Listener<Args...>> put(const Event<Args...>& event, Scope& scope,
                                    std::type_identity_t<std::function<void(const Args&...)>> call,
                                    const Answering& answering);
  template <typename... Args>
  static Listeners<Args...> matching(const Event<Args...>& event, const void* toTarget);
  template <typename... Args, typename Object, typename Function>
  static Listeners<Args...> matching(const Event<Args...>& event,
                                     const Method<Object, Function>& method, const void* toTarget);
  template <typename... Args>
  static bool sort(Listeners<Args...>& listeners);
  template <typename Found>
  static bool end(const Found& listeners) {
    for (const auto& listener : listeners) listener->over = true;
    return !listeners.empty();
  }
  static bool endCommand(const std::string& action);

  template <typename... Args>
  static inline std::unordered_map<std::string, Chain<Args...>> chains_;
  static inline std::unordered_map<std::string, std::weak_ptr<Responder>> commands_;
  static inline std::vector<Responder*> running_;
  static inline bool stopped_ = false;
};

template <typename... Args>
class Listener final : public Responder {
 public:
  Listener(const std::string& action, const Answering& wished,
           std::function<void(const Args&...)> call)
      : Responder(action, wished), call_(std::move(call)) {}

  // Calls it out of turn, even when it is paused. Tells whether its delay allowed that.
  bool perform(const Args&... args) {
    if (over || !isDue()) return false;
    const NResponder::Call call(this);
    call_(args...);
    answered();
    return true;
  }

  template <typename Function>
  bool calls(const Function& function) const {
    const auto* own = call_.template target<Function>();
    return own && *own == function;
  }

 private:
  std::function<void(const Args&...)> call_;
};

template <typename... Args>
NResponder::Listeners<Args...> NResponder::matching(const Event<Args...>& event,
                                                    const void* toTarget) {
  Listeners<Args...> listeners;
  const auto chain = chains_<Args...>.find(event.name);
  if (chain == chains_<Args...>.end()) return listeners;
  for (const auto& known : chain->second) {
    auto listener = known.lock();
    if (!listener || listener->over) continue;
    if (toTarget && listener->answering.target != toTarget) continue;
    listeners.push_back(std::move(listener));
  }
  return listeners;
}

template <typename... Args, typename Object, typename Function>
NResponder::Listeners<Args...> NResponder::matching(const Event<Args...>& event,
                                                    const Method<Object, Function>& method,
                                                    const void* toTarget) {
  auto listeners = matching(event, toTarget);
  std::erase_if(listeners, [&](const auto& listener) { return !listener->calls(method); });
  return listeners;
}

template <typename... Args>
Ptr<Listener<Args...>> NResponder::put(
    const Event<Args...>& event, Scope& scope,
    std::type_identity_t<std::function<void(const Args&...)>> call, const Answering& answering) {
  auto& [action, chain] = *chains_<Args...>.try_emplace(event.name).first;
  const auto listener = std::make_shared<Listener<Args...>>(action, answering, std::move(call));
  scope.add(listener);
  keep(chain, std::weak_ptr(listener), [](const auto& known) { return known.expired(); });
  return listener;
}

template <typename... Args, typename Object, typename Function>
Ptr<Listener<Args...>> NResponder::add(const Event<Args...>& event, Object* owner,
                                       Function function, const Answering& answering) {
  if constexpr (std::is_member_function_pointer_v<Function>) {
    const Method<Object, Function> method{owner, function};
    for (const auto& listener : matching(event, method, answering.target)) {
      if (listener->answering.target != answering.target) continue;
      listener->renew(answering);
      return listener;
    }
    return put<Args...>(event, owner->scope(), method, answering);
  } else {
    return add(event, owner->scope(), function, answering);
  }
}

template <typename... Args, typename Function>
Ptr<Listener<Args...>> NResponder::add(const Event<Args...>& event, Scope& scope, Function function,
                                       const Answering& answering) {
  const auto call = [function](const Args&... args) {
    tell<sizeof...(Args)>(function, std::tie(args...));
  };
  return put<Args...>(event, scope, call, answering);
}

template <typename Command, typename... Args>
Ptr<Listener<Args...>> NResponder::addCommand(const Event<Args...>& event, Scope& scope,
                                              const Answering& answering) {
  const auto execute = [](const Args&... args) { Command().execute(args...); };
  const auto listener = add(event, scope, execute, answering);
  commands_[event.name] = listener;
  return listener;
}

// By selection, as the order of equals that it leaves is relied on. Tells whether anything moved.
template <typename... Args>
bool NResponder::sort(Listeners<Args...>& listeners) {
  const auto order = [](const auto& listener) { return listener->answering.order; };
  if (std::ranges::is_sorted(listeners, {}, order)) return false;
  for (auto place = listeners.begin(); place != listeners.end(); ++place) {
    std::iter_swap(place, std::ranges::min_element(place, listeners.end(), {}, order));
  }
  return true;
}

template <typename... Args>
void NResponder::dispatchTo(const void* target, const Event<Args...>& event,
                            std::type_identity_t<Args>... args) {
  auto listeners = matching(event, target);
  stopped_ = false;
  if (sort<Args...>(listeners) && !target) {
    chains_<Args...>[event.name] = {listeners.begin(), listeners.end()};
  }
  const Dispatch dispatch;
  for (const auto& listener : listeners) {
    if (listener->answering.target != target || listener->answering.paused) continue;
    if (listener->perform(args...) && stopped_) break;
  }
}
