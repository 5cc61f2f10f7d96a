// A movie with counted passes, a report of how far it is, and calls that hang on its frames.
#pragma once

#include <map>

#include "platform/display/Movie.h"

class FrameMovie : public Movie {
 public:
  explicit FrameMovie(std::vector<Ptr<const Texture>> frames, float framesPerSecond = 30)
      : Movie(std::move(frames), framesPerSecond) {}

  // 0 passes play for ever, and `onComplete` then runs after each. Passes are only counted once
  // somebody has wanted to hear of the end.
  void playLoop(int loopCount = 0, bool reset = false, std::function<void()> onComplete = nullptr,
                std::function<void(double)> onProgress = nullptr);
  void addFrameScript(int frame, std::function<void()> script) {
    scripts_[frame] = std::move(script);
  }

 protected:
  void showFrame(int frame) override;

 private:
  void passEnded();

  int loopCount_ = 0, loopIndex_ = 1;
  bool counts_ = false;
  std::function<void()> onComplete_;
  std::function<void(double)> onProgress_;
  std::map<int, std::function<void()>> scripts_;
};
