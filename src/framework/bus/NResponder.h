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
  explicit Responder(const Answering& wished) : answering(wished) {}
  Answering answering;

 protected:
  friend class NResponder;
  bool isDue() const;
  void answered();
  void renew(const Answering& wished) { answering = wished, lastCall_.reset(); }

 private:
  std::optional<Time> lastCall_;
};

class NResponder {
 public:
  // Adding the same method twice keeps one, in its first place, as if newly added.
  template <typename... Args, typename Object, typename Function>
  static Ptr<Responder> add(const Event<Args...>& event, Object* owner, Function function,
                            const Answering& answering = {});
  template <typename... Args, typename Listener>
  static Ptr<Responder> add(const Event<Args...>& event, Scope& scope, Listener listener,
                            const Answering& answering = {});

  // Makes a new object of the class at each call and lets it execute the arguments.
  template <typename Command, typename... Args>
  static Ptr<Responder> addCommand(const Event<Args...>& event, Scope& scope,
                                   const Answering& answering = {});

  template <typename... Args, typename Object, typename Function>
  static bool remove(const Event<Args...>& event, Object* owner, Function function);
  template <typename... Args>
  static bool remove(const Event<Args...>& event);  // everybody
  template <typename... Args>
  static bool has(const Event<Args...>& event);

  // Takes copies, because a listener may delete what they came from.
  template <typename... Args>
  static void dispatch(const Event<Args...>& event, std::type_identity_t<Args>... args) {
    dispatchTo<Args...>(nullptr, event, args...);
  }
  template <typename... Args>
  static void dispatchTo(const void* target, const Event<Args...>& event,
                         std::type_identity_t<Args>... args);

  static void stopPropagate() { stopped_ = true; }  // after the listener that runs now
  static const std::string& currentAction();        // of the innermost dispatch
  static Responder* currentResponder();

 private:
  template <typename... Args>
  struct Entry final : Responder {
    Entry(std::function<void(const Args&...)> function, const Answering& wished)
        : Responder(wished), call(std::move(function)) {}
    std::function<void(const Args&...)> call;
  };
  template <typename... Args>
  using Chain = std::vector<std::weak_ptr<Entry<Args...>>>;

  struct Running {
    std::string action;
    Responder* responder = nullptr;
  };
  // Names what is called just now, also when a listener throws.
  struct Call {
    explicit Call(const char* action) { running_.push_back({action}); }
    ~Call() { running_.pop_back(); }
  };

  template <typename... Args>
  static Ptr<Responder> put(const Event<Args...>& event, Scope& scope,
                            std::type_identity_t<std::function<void(const Args&...)>> call,
                            const Answering& answering);
  template <typename... Args>
  static std::vector<Ptr<Entry<Args...>>> living(const Event<Args...>& event);
  template <typename... Args>
  static bool sort(std::vector<Ptr<Entry<Args...>>>& entries);

  template <typename... Args>
  static inline std::unordered_map<std::string, Chain<Args...>> chains_;
  static inline std::vector<Running> running_;
  static inline bool stopped_ = false;
};

template <typename... Args>
std::vector<Ptr<NResponder::Entry<Args...>>> NResponder::living(const Event<Args...>& event) {
  std::vector<Ptr<Entry<Args...>>> entries;
  const auto chain = chains_<Args...>.find(event.name);
  if (chain == chains_<Args...>.end()) return entries;
  for (const auto& known : chain->second) {
    if (auto entry = known.lock(); entry && !entry->over) entries.push_back(std::move(entry));
  }
  return entries;
}

template <typename... Args>
Ptr<Responder> NResponder::put(const Event<Args...>& event, Scope& scope,
                               std::type_identity_t<std::function<void(const Args&...)>> call,
                               const Answering& answering) {
  const auto entry = std::make_shared<Entry<Args...>>(std::move(call), answering);
  scope.add(entry);
  keep(chains_<Args...>[event.name], std::weak_ptr(entry),
       [](const auto& known) { return known.expired(); });
  return entry;
}

template <typename... Args, typename Object, typename Function>
Ptr<Responder> NResponder::add(const Event<Args...>& event, Object* owner, Function function,
                               const Answering& answering) {
  if constexpr (std::is_member_function_pointer_v<Function>) {
    const Method<Object, Function> method{owner, function};
    for (const auto& entry : living(event)) {
      const auto* same = entry->call.template target<Method<Object, Function>>();
      if (!same || !(*same == method) || entry->answering.target != answering.target) continue;
      entry->renew(answering);
      return entry;
    }
    return put<Args...>(event, owner->scope(), method, answering);
  } else {
    return add(event, owner->scope(), function, answering);
  }
}

template <typename... Args, typename Listener>
Ptr<Responder> NResponder::add(const Event<Args...>& event, Scope& scope, Listener listener,
                               const Answering& answering) {
  const auto call = [listener](const Args&... args) {
    tell<sizeof...(Args)>(listener, std::tie(args...));
  };
  return put<Args...>(event, scope, call, answering);
}

template <typename Command, typename... Args>
Ptr<Responder> NResponder::addCommand(const Event<Args...>& event, Scope& scope,
                                      const Answering& answering) {
  return add(
      event, scope, [](const Args&... args) { Command().execute(args...); }, answering);
}

template <typename... Args, typename Object, typename Function>
bool NResponder::remove(const Event<Args...>& event, Object* owner, Function function) {
  bool found = false;
  for (const auto& entry : living(event)) {
    const auto* same = entry->call.template target<Method<Object, Function>>();
    if (!same || !(*same == Method<Object, Function>{owner, function})) continue;
    found = entry->over = true;
  }
  return found;
}

template <typename... Args>
bool NResponder::remove(const Event<Args...>& event) {
  const auto entries = living(event);
  for (const auto& entry : entries) entry->over = true;
  return !entries.empty();
}

template <typename... Args>
bool NResponder::has(const Event<Args...>& event) {
  return !living(event).empty();
}

// By selection, as the order of equals that it leaves is relied on. Tells whether anything moved.
template <typename... Args>
bool NResponder::sort(std::vector<Ptr<Entry<Args...>>>& entries) {
  const auto order = [](const auto& entry) { return entry->answering.order; };
  if (std::ranges::is_sorted(entries, {}, order)) return false;
  for (auto place = entries.begin(); place != entries.end(); ++place) {
    std::iter_swap(place, std::ranges::min_element(place, entries.end(), {}, order));
  }
  return true;
}

template <typename... Args>
void NResponder::dispatchTo(const void* target, const Event<Args...>& event,
                            std::type_identity_t<Args>... args) {
  auto entries = living(event);
  stopped_ = false;
  if (entries.empty()) return;
  if (sort(entries) && !target) chains_<Args...>[event.name] = {entries.begin(), entries.end()};
  const Dispatch dispatch;
  const Call call(event.name);
  for (const auto& entry : entries) {
    if (entry->over || entry->answering.target != target || !entry->isDue()) continue;
    running_.back().responder = entry.get();
    entry->call(args...);
    entry->answered();
    if (stopped_) break;
  }
}
