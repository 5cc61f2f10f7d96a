#include "platform/core/Sequence.h"

#include "platform/core/Loop.h"
#include "platform/core/Report.h"

void Run::wake(Step& step) {
  if (over || std::ranges::find(ready_, &step) != ready_.end()) return;
  ready_.push_back(&step);
  if (running_) return;
  const auto self = shared_from_this();  // its scope may let go of it
  running_ = true;
  while (!over && !ready_.empty()) {
    auto& next = *ready_.front();
    ready_.erase(ready_.begin());
    next.waiting.end();
    next.parts.clear();
    if (!over) StepHandle::from_promise(next).resume();  // their ends may have ended the scope
  }
  running_ = false;
  if (over) sequence_ = Sequence(nullptr);
}

void Run::finish(Step& step) {
  if (!step.parent) {
    over = true;
    if (step.error) guarded([&] { std::rethrow_exception(step.error); });
  } else if (step.error || --step.parent->awaited == 0) {
    auto& parent = *step.parent;
    parent.error = step.error;
    parent.latest = 0;
    while (&parent.parts[parent.latest].step() != &step) ++parent.latest;
    ready_.insert(ready_.begin(), &parent);  // nothing may happen in between
  }
}

void start(Scope& scope, Clock& clock, Sequence sequence) {
  auto& first = sequence.step();
  const auto run = std::make_shared<Run>(clock, std::move(sequence));
  first.run = run.get();
  scope.add(run);
  first.wake();
}

void start(Scope& scope, Sequence sequence) {
  start(scope, Loop::stageClock(), std::move(sequence));
}

Wait after(Time delay) {
  return Wait([=](Clock& clock, Scope& scope, auto done) { clock.after(scope, delay, done); });
}

void Group::await_suspend(StepHandle handle) {
  step_ = &handle.promise();
  step_->parts = std::move(sequences_);
  step_->awaited = std::min(needed_, step_->parts.size());
  if (step_->awaited == 0) step_->wake();
  for (const auto& part : step_->parts) {
    part.step().run = step_->run;
    part.step().parent = step_;
    part.step().wake();
  }
}

std::size_t Group::await_resume() const {
  if (const auto error = std::exchange(step_->error, nullptr)) std::rethrow_exception(error);
  return step_->latest;
}
