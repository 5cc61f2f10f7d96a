// Pictures one after the other, while it is on the stage.
#pragma once

#include "platform/display/Picture.h"

inline constexpr Event<> MOVIE_ENDED{"movieEnded"};  // at the end of each pass
inline constexpr Event<int> MOVIE_FRAME{
    "movieFrame"};  // each frame in its turn, also those in haste

class Movie : public Picture {
 public:
  explicit Movie(std::vector<Ptr<const Texture>> frames = {}, float framesPerSecond = 12);

  void setFrames(std::vector<Ptr<const Texture>> frames);
  int frameCount() const { return static_cast<int>(frames_.size()); }
  int currentFrame() const { return frame_; }
  void setCurrentFrame(int frame);

  bool isPlaying() const { return playing_; }
  void play();
  void pause();
  void stop();  // and back to the start
  bool loops() const { return loops_; }
  void setLoops(bool loops) { loops_ = loops; }  // read after the listeners have heard of the end

  void advance(Time passed) override;

 protected:
  void initialize() override;
  virtual void showFrame(int frame);

 private:
  std::vector<Ptr<const Texture>> frames_;
  double rate_, time_ = 0;  // seconds within the pass
  int frame_ = 0;
  bool playing_ = true, loops_ = true;
  bool held_ = false;  // on the last frame, until it loops again
};
