#include "framework/bus/NResponder.h"

#include "platform/core/Loop.h"

bool Responder::isDue() const {
  return !lastCall_ || Loop::clock().now() - *lastCall_ >= answering.delay;
}

void Responder::answered() {
  lastCall_ = Loop::clock().now();
  if (answering.replies == 1) over = true;
  if (answering.replies > 1) --answering.replies;
}

const std::string& NResponder::currentAction() {
  static const std::string none;
  return running_.empty() ? none : running_.back()->action();
}

const void* NResponder::currentTarget() {
  return running_.empty() ? nullptr : running_.back()->answering.target;
}

bool NResponder::endCommand(const std::string& action) {
  const auto command = commands_[action].lock();
  return command && !command->over.exchange(true);
}
