// Long sequences as coroutines. They run on a scope and end with it, wherever they are waiting.
//
//   Sequence opening(Ptr<Picture> gate) {
//     co_await after(400ms);
//     co_await tween(300ms, [=](double part) { gate->setAlpha(part); });
//   }
//   start(scope(), opening(gate));
//
// After a `co_await` the scope is always still open. Tidy up in destructors of locals. A sequence
// is a function or method, never a lambda, and takes values or references to what outlives the
// scope.
#pragma once

#include <coroutine>
#include <exception>
#include <optional>
#include <string_view>
#include <vector>

#include "platform/core/Clock.h"
#include "platform/core/Event.h"

struct Step;
using StepHandle = std::coroutine_handle<Step>;

// What a coroutine returns. It does nothing until it is started on a scope or awaited by another.
class [[nodiscard]] Sequence {
 public:
  explicit Sequence(StepHandle step) : step_(step) {}
  Sequence(Sequence&& other) noexcept : step_(std::exchange(other.step_, nullptr)) {}
  Sequence& operator=(Sequence&& other) noexcept {
    std::swap(step_, other.step_);
    return *this;
  }
  ~Sequence() {
    if (step_) step_.destroy();
  }
  Step& step() const { return step_.promise(); }

 private:
  StepHandle step_;
};

// A started sequence with all that it awaits. Its coroutines are resumed here and nowhere else, one
// after the other, so that none is destroyed while it runs.
class Run final : public Activity, public std::enable_shared_from_this<Run> {
 public:
  Run(Clock& time, Sequence sequence) : clock(time), sequence_(std::move(sequence)) {}
  void wake(Step& step);
  void finish(Step& step);
  void forget(Step& step) { std::erase(ready_, &step); }

  Clock& clock;

 private:
  std::vector<Step*> ready_;
  bool running_ = false;
  Sequence sequence_;
};

// The state of one coroutine.
struct Step {
  Run* run = nullptr;
  Step* parent = nullptr;
  std::exception_ptr error;
  Scope waiting;                // holds whatever will wake it
  std::vector<Sequence> parts;  // or the sequences that it awaits,
  std::size_t awaited = 0;      // how many of them must still finish,
  std::size_t latest = 0;       // and which one did

  ~Step() {
    if (run) run->forget(*this);
  }
  void wake() { run->wake(*this); }

  Sequence get_return_object() { return Sequence(StepHandle::from_promise(*this)); }
  std::suspend_always initial_suspend() const noexcept { return {}; }
  auto final_suspend() const noexcept {
    struct Finish : std::suspend_always {
      void await_suspend(StepHandle step) const noexcept {
        step.promise().run->finish(step.promise());
      }
    };
    return Finish();
  }
  void return_void() const noexcept {}
  void unhandled_exception() noexcept { error = std::current_exception(); }
};

void start(Scope& scope, Clock& clock, Sequence sequence);
void start(Scope& scope, Sequence sequence);  // on the stage's clock

// A lambda is refused too: it is the hidden first parameter of its own body, and dies before it.
template <typename Parameter>
constexpr bool outlivesTheCall =
    !std::is_const_v<std::remove_reference_t<Parameter>> &&
    !std::is_rvalue_reference_v<Parameter> && !std::is_same_v<Parameter, std::string_view>;

template <typename... Parameters>
struct std::coroutine_traits<Sequence, Parameters...> {
  static_assert((outlivesTheCall<Parameters> && ...),
                "take values, or plain references to what outlives the sequence");
  using promise_type = Step;
};

// Waits for whatever calls back once. That runs on a scope of its own, which ends with the wait.
class [[nodiscard]] Wait {
 public:
  using Start = std::function<void(Clock&, Scope&, std::function<void()> done)>;
  explicit Wait(Start start) : start_(std::move(start)) {}

  bool await_ready() const noexcept { return false; }
  void await_suspend(StepHandle handle) const {
    auto& step = handle.promise();
    start_(step.run->clock, step.waiting, [&step] { step.wake(); });
  }
  void await_resume() const noexcept {}

 private:
  Start start_;
};

Wait after(Time delay);

// Waits until so many of its sequences are done, ends the others and gives the place of the last
// one that was needed.
class [[nodiscard]] Group {
 public:
  Group(std::vector<Sequence> sequences, std::size_t needed)
      : sequences_(std::move(sequences)), needed_(needed) {}

  bool await_ready() const noexcept { return false; }
  void await_suspend(StepHandle handle);
  std::size_t await_resume() const;

 private:
  std::vector<Sequence> sequences_;
  std::size_t needed_;
  Step* step_ = nullptr;
};

inline Sequence sequence(Sequence sequence) { return sequence; }

template <typename Awaitable>
Sequence sequence(Awaitable wait) {
  co_await wait;
}

template <typename... Parts>
Group group(std::size_t needed, Parts... parts) {
  std::vector<Sequence> sequences;
  (sequences.push_back(sequence(std::move(parts))), ...);
  return {std::move(sequences), needed};
}

inline Group operator co_await(Sequence sequence) { return group(1, std::move(sequence)); }
inline Group all(std::vector<Sequence> sequences) {
  return {std::move(sequences), std::size_t(-1)};
}
inline Group any(std::vector<Sequence> sequences) { return {std::move(sequences), 1}; }

template <typename... Parts>
Group all(Parts... parts) {
  return group(sizeof...(parts), std::move(parts)...);
}

template <typename... Parts>
Group any(Parts... parts) {
  return group(1, std::move(parts)...);
}
