#include "platform/display/Movie.h"

Movie::Movie(std::vector<Ptr<const Texture>> frames, float framesPerSecond)
    : Picture(frames.empty() ? nullptr : frames[0]),
      frames_(std::move(frames)),
      rate_(framesPerSecond) {}

void Movie::initialize() { setAnimated(true); }

void Movie::setFrames(std::vector<Ptr<const Texture>> frames) {
  frames_ = std::move(frames);
  frame_ = 0;
  time_ = 0;
  setTexture(frames_.empty() ? nullptr : frames_[0]);
}

void Movie::setCurrentFrame(int frame) {
  if (frames_.empty()) return;
  frame = std::clamp(frame, 0, frameCount() - 1);
  time_ = rate_ > 0 ? frame / rate_ : 0;
  held_ = false;
  if (frame != frame_) showFrame(frame);
}

void Movie::play() { playing_ = true; }
void Movie::pause() { playing_ = false; }

void Movie::stop() {
  playing_ = false;
  setCurrentFrame(0);
}

void Movie::showFrame(int frame) {
  frame_ = frame;
  setTexture(frames_[static_cast<std::size_t>(frame)]);
  raise(MOVIE_FRAME, frame);
}

void Movie::advance(Time passed) {
  if (!playing_ || frames_.empty() || rate_ <= 0) return;
  if (held_ && !loops_) return;
  if (held_) return setCurrentFrame(0);
  time_ += static_cast<double>(passed.count()) / 1e6;
  // Any listener may stop it, jump, or exchange its frames.
  while (playing_ && !frames_.empty() && rate_ > 0) {
    const double length = frameCount() / rate_;
    const int due = std::min(static_cast<int>(time_ * rate_ + 1e-6), frameCount() - 1);
    if (frame_ < due) {
      showFrame(frame_ + 1);
      continue;
    }
    if (time_ < length) return;
    raise(MOVIE_ENDED);
    if (!playing_ || time_ < length) continue;
    held_ = !loops_;
    if (held_) return;
    time_ = std::fmod(time_, length);
    if (frame_ != 0) showFrame(0);
  }
}
