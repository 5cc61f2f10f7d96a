// The game's sounds by their names.
#pragma once

#include <string>

#include "framework/bus/NResponder.h"

class SoundModelLocator {
 public:
  static constexpr Event<std::string> PLAY_SOUND{"playSound"};

  static constexpr Event<std::string> PLAY_MUSIC{"playMusic"};

  static void playMusic(const std::string& name) { NResponder::dispatch(PLAY_MUSIC, name); }
  static void playSound(const std::string& name) { NResponder::dispatch(PLAY_SOUND, name); }
};
