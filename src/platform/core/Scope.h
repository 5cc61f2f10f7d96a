// Who is called back, and for how long.
#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

template <typename T>
using Ptr = std::shared_ptr<T>;

// What is started on a scope: a listener, a binding, a timer, a tween, a sequence. Once it is over,
// nobody calls it. Its scope owns it; whoever calls it holds on to it until the call returns.
struct Activity {
  virtual ~Activity() = default;
  std::atomic<bool> over = false;  // the threads of loads look at it too
};

// Adds to a list that forgets what is over before it grows.
template <typename Item, typename IsOver>
void keep(std::vector<Item>& items, Item added, IsOver isOver) {
  std::vector<Item> old;  // dies last: a destructor may add to the same list
  if (items.size() == items.capacity()) {
    old.swap(items);
    for (auto& item : old) {
      if (!isOver(item)) items.push_back(std::move(item));
    }
    items.reserve(2 * items.size() + 2);
  }
  items.push_back(std::move(added));
}

// Ends everything that was started on it, the latest first. It can be used again afterwards.
class Scope {
 public:
  Scope() = default;
  Scope(const Scope&) = delete;
  Scope& operator=(const Scope&) = delete;
  ~Scope() { end(); }

  void add(Ptr<Activity> activity);
  void end();

 private:
  Ptr<std::vector<Ptr<Activity>>> activities_;
};

// While callbacks run, what `make` made is deleted only after the outermost of them: code may let
// go of the very object that it runs in.
class Dispatch {
 public:
  Dispatch() { ++depth_; }
  Dispatch(const Dispatch&) = delete;
  Dispatch& operator=(const Dispatch&) = delete;
  ~Dispatch() {
    if (depth_ == 1) bury();
    --depth_;
  }

  template <typename T>
  static void remove(T* object) {
    if (depth_ == 0) return delete object;
    remains_.push_back({object, [](void* dead) { delete static_cast<T*>(dead); }});
  }

 private:
  static void bury();

  static inline thread_local int depth_ = 0;
  static inline thread_local std::vector<std::pair<void*, void (*)(void*)>> remains_;
};

// Something that others are bound to: what it starts ends with it.
class Owner : public std::enable_shared_from_this<Owner> {
 public:
  Owner() = default;
  Owner(const Owner&) = delete;
  Owner& operator=(const Owner&) = delete;
  virtual ~Owner() = default;

  Scope& scope() { return scope_; }

 protected:
  // Called once, right after the construction: the first place where virtual calls are allowed.
  virtual void initialize() {}
  // Calls that. What is built only when it is first seen does so later.
  virtual void made() { initialize(); }

 private:
  template <typename T, typename... Args>
  friend Ptr<T> make(Args&&... args);

  Scope scope_;
};

// The only way to make an owner: it is initialised when it is whole, and its scope ends while all
// its members are still there.
template <typename T, typename... Args>
Ptr<T> make(Args&&... args) {
  Ptr<T> made(new T(std::forward<Args>(args)...), [](T* object) {
    object->scope().end();
    Dispatch::remove(object);
  });
  static_cast<Owner&>(*made).made();
  return made;
}

template <typename... Args>
struct Callback : Activity {
  explicit Callback(std::function<void(Args...)> function) : call(std::move(function)) {}
  std::function<void(Args...)> call;
  unsigned order = 0;
};

// A list of functions that may change, or die, while it is being called: what is removed is not
// called any more, what is added is called from the next time on.
template <typename... Args>
class Callbacks {
 public:
  Callbacks() = default;
  Callbacks(const Callbacks&) = delete;
  Callbacks& operator=(const Callbacks&) = delete;
  ~Callbacks() {
    each([](auto& callback) { callback.over = true; });
  }

  // Those with a smaller order are called first.
  Ptr<Activity> add(Scope& scope, std::function<void(Args...)> call, unsigned order = 0) {
    const auto callback = std::make_shared<Callback<Args...>>(std::move(call));
    callback->order = order;
    scope.add(callback);
    if (!callbacks_) {
      callbacks_ = std::make_shared<List>();
    } else if (callbacks_.use_count() > 1) {
      callbacks_ = std::make_shared<List>(*callbacks_);  // somebody walks through it
    }
    keep(*callbacks_, std::weak_ptr(callback), [](const auto& known) { return known.expired(); });
    for (auto place = callbacks_->end(); --place != callbacks_->begin();) {
      const auto before = place[-1].lock();
      if (before && before->order <= order) break;
      std::swap(place[-1], place[0]);
    }
    return callback;
  }

  // Finds a listener that can be compared, such as a method of an object.
  template <typename Function>
  Ptr<Callback<Args...>> find(const Function& function) const {
    if (!callbacks_) return nullptr;
    for (const auto& known : *callbacks_) {
      const auto callback = known.lock();
      if (!callback || callback->over) continue;
      const auto* same = callback->call.template target<Function>();
      if (same && *same == function) return callback;
    }
    return nullptr;
  }

  template <typename Visit>
  void each(Visit visit) const {
    const auto callbacks = callbacks_;
    if (!callbacks) return;
    const Dispatch dispatch;
    for (const auto& known : *callbacks) {
      if (const auto callback = known.lock(); callback && !callback->over) visit(*callback);
    }
  }

  void call(const Args&... args) const {
    each([&](auto& callback) { callback.call(args...); });
  }

 private:
  using List = std::vector<std::weak_ptr<Callback<Args...>>>;
  Ptr<List> callbacks_;
};
