// Work that many pieces of news ask for, and that is done once, in the loop's next turn.
//
//   OncePerTurn refill_{[this] { fill(); }};
//   items.bind(&ItemModelLocator::bags, this, [this] { refill_(); });
#pragma once

#include "platform/core/Loop.h"

class OncePerTurn {
 public:
  explicit OncePerTurn(std::function<void()> work) : work_(std::move(work)) {}

  void operator()() {
    if (std::exchange(isAsked_, true)) return;
    Loop::clock().after(scope_, 0ms, [this] {
      isAsked_ = false;
      work_();
    });
  }

 private:
  std::function<void()> work_;
  bool isAsked_ = false;
  Scope scope_;
};
