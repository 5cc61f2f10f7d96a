#include "framework/animation/FrameMovie.h"

void FrameMovie::playLoop(int loopCount, bool reset, std::function<void()> onComplete,
                          std::function<void(double)> onProgress) {
  loopCount_ = loopCount;
  loopIndex_ = 1;
  if (onComplete && !std::exchange(counts_, true)) on(MOVIE_ENDED, this, &FrameMovie::passEnded);
  onComplete_ = std::move(onComplete);
  onProgress_ = std::move(onProgress);
  if (reset) setCurrentFrame(0);
  setLoops(loopCount != 1);
}

void FrameMovie::showFrame(int frame) {
  const auto self = shared_from_this();
  Movie::showFrame(frame);
  const auto progress = onProgress_;  // it may start another play
  if (loopCount_ != 0 && progress) {
    progress(static_cast<double>(loopIndex_) / loopCount_ * frame / frameCount());
  }
  const auto script = scripts_.find(frame);
  if (script == scripts_.end()) return;
  const auto call = script->second;
  call();
}

void FrameMovie::passEnded() {
  if (++loopIndex_ <= loopCount_) return;
  setLoops(loopCount_ == 0);
  if (const auto complete = onComplete_) complete();
}
