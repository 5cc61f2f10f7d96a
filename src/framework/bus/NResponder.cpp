#include "framework/bus/NResponder.h"

#include "platform/core/Loop.h"

bool Responder::isDue() const {
  if (answering.paused) return false;
  return !lastCall_ || Loop::clock().now() - *lastCall_ >= answering.delay;
}

void Responder::answered() {
  lastCall_ = Loop::clock().now();
  if (answering.replies == 1) over = true;
  if (answering.replies > 1) --answering.replies;
}

const std::string& NResponder::currentAction() {
  static const std::string none;
  return running_.empty() ? none : running_.back().action;
}

Responder* NResponder::currentResponder() {
  return running_.empty() ? nullptr : running_.back().responder;
}
