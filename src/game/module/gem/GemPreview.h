// Previews that were asked for. Only the answer to the last request counts, and only while what it
// is about is still on show.
#pragma once

#include "game/component/common/Answer.h"

class GemPreview {
 public:
  void asked(bool isSent) {
    if (!isSent) return;
    ++open_;
    isWanted_ = true;
    refusal_.end();
    whenRefused(refusal_, [this] { open_ = 0; });
  }
  void forget() { isWanted_ = false; }
  bool counts() {  // the answer that has come
    open_ = std::max(open_ - 1, 0);
    return open_ == 0 && isWanted_;
  }

 private:
  int open_ = 0;
  bool isWanted_ = false;
  Scope refusal_;
};
