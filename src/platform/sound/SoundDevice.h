// What music and effects are played on. Without a sound card nothing is heard, and all goes on.
#pragma once

#include <functional>
#include <string>

#include "platform/core/Clock.h"

class SoundChannel {
 public:
  virtual ~SoundChannel() = default;
  virtual Time position() const = 0;  // within the piece, also while it repeats
  virtual void stop() = 0;
  virtual void setVolume(float volume) = 0;  // 0 runs on silently
};

class SoundDevice {
 public:
  enum class Kind { Effect, Music };  // one piece of music at a time; effects may overlap

  struct Play {
    Kind kind = Kind::Effect;
    Time from{};
    int loops = 0;
    float volume = 1;
  };

  virtual ~SoundDevice() = default;
  // An MP3's bytes. None when it can't be played.
  virtual Ptr<SoundChannel> play(const Ptr<const std::string>& bytes, const Play& play) = 0;

  static SoundDevice& instance();  // the card's library is loaded at the first call
  static void set(Ptr<SoundDevice> device);
};
