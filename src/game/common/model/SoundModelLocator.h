// What the player wants to hear, and the piece of music that belongs to the screen.
//
//   SoundModelLocator::playMusic(SoundType::MUSIC_CITY);
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/common/managers/SoundManager.h"
#include "platform/core/Sequence.h"

class SoundModelLocator : public ModelStoreable {
 public:
  static SoundModelLocator& instance();
  SoundModelLocator() : ModelStoreable("soundconfig") {}

  bool soundOn = true, musicOn = true;
  void setSoundOn(bool on);
  void setMusicOn(bool on);

  static void playMusic(const std::string& name) { instance().changeMusic(name); }
  static void playSound(const std::string& name, Time from = {});

  void activeSoundAndMusic(bool active);  // as the switches say, or nothing at all
  void pause();
  void resume();

  void load(const nlohmann::json& data) override;
  void save(nlohmann::json& data) const override;

 private:
  void changeMusic(const std::string& name);
  Sequence changePiece();

  static constexpr int FULL = 10;
  std::string music_, heard_;  // what belongs to the screen, and what still plays
  int loudness_ = FULL;        // of that
  Scope change_;
};
