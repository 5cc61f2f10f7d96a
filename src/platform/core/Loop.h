// The one thread of the game: what came from outside, then due timers, then the frame.
#pragma once

#include <cstdint>
#include <functional>
#include <utility>

#include "platform/core/Clock.h"

class Loop {
 public:
  static Clock& clock();       // goes on in the background: timers, countdowns
  static Clock& stageClock();  // stands still there: tweens, sequences, movies

  static std::int64_t date();  // milliseconds since 1970

  // Runs a call in the next turn. The only function here that other threads may use.
  static void post(std::function<void()> call);

  // Runs the job on another thread, then `done` with its result in the loop, unless the scope has
  // ended by then.
  template <typename Job, typename Done>
  static void work(Scope& scope, Job job, Done done);

  // Something outside is under way, such as a download: a stepped clock waits for it.
  class Errand {
   public:
    Errand();
    Errand(const Errand&) = delete;
    Errand& operator=(const Errand&) = delete;
    ~Errand();
  };
  static bool hasErrands();

  static void turn(Time passed);   // posted calls and timers
  static void frame(Time passed);  // the stage's clock, then whoever draws

  // For tests and scripts: one turn and one frame, after the work of other threads is in.
  static void step(Time passed = 25ms);

  // Told when another thread has posted something, so that a sleeping loop wakes up.
  static void setWaker(std::function<void()> wake);
  static Callbacks<Time>& frames();  // drawing hangs here

  // The plain form of `work`: a job on another thread, which posts its own result.
  static void run(std::function<void()> job);
};

template <typename Job, typename Done>
void Loop::work(Scope& scope, Job job, Done done) {
  using Result = decltype(job());
  const auto wanted = std::make_shared<Callback<Result>>(std::move(done));
  scope.add(wanted);
  run([job = std::move(job), wanted = std::weak_ptr(wanted)]() mutable {
    auto result = std::make_shared<Result>(job());
    post([result, wanted] {
      const auto waiting = wanted.lock();
      if (!waiting || waiting->over) return;
      waiting->over = true;
      waiting->call(std::move(*result));
    });
  });
}
