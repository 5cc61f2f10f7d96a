/*
 * Keeps the player's two sound switches and the piece of music the screen wants. A switch is set
 * as a property and passed on to SoundManager as mute or unmute. A wish for other music only
 * records the name in music_ and starts a sequence, which fades out heard_ before it plays the new
 * piece.
 */
#include "game/common/model/SoundModelLocator.h"

#include <nlohmann/json.hpp>

#include "framework/logger/Log.h"
#include "framework/model/Data.h"
#include "game/common/GameConfig.h"
#include "platform/core/Loop.h"

namespace {

using Kind = SoundDevice::Kind;

void listen(Kind kind, bool on) {
  auto& sounds = SoundManager::getInstance();
  on ? sounds.unmute(kind) : sounds.mute(kind);
}

}  // namespace

SoundModelLocator& SoundModelLocator::instance() {
  // The static's initializer runs once, so initialize() is called before the singleton is first
  // made.
  static const bool named = (SoundController::initialize(), true);  // its switches concern them
  (void)named;
  return singleton<SoundModelLocator>();
}

void SoundModelLocator::setSoundOn(bool on) {
  setProperty(&SoundModelLocator::soundOn, on);
  listen(Kind::Effect, on);
}

void SoundModelLocator::setMusicOn(bool on) {
  setProperty(&SoundModelLocator::musicOn, on);
  listen(Kind::Music, on);
}

void SoundModelLocator::playSound(const std::string& name, Time from) {
  instance();
  SoundManager::getInstance().playSound(name, 1, from);
}

void SoundModelLocator::changeMusic(const std::string& name) {
  if (name == music_) return;
  music_ = name;
  // Ends a fade that is still running, or two sequences would lower loudness_ together.
  change_.end();
  start(change_, Loop::clock(), changePiece());
}

// What ends is lowered first: cut off in the middle of a wave, it would tick.
Sequence SoundModelLocator::changePiece() {
  auto& sounds = SoundManager::getInstance();
  // From 10 the loop sets nine volumes, 0.81 for 9 down to 0.01 for 1, in about 180 ms. A fade
  // that replaces another goes on from the loudness already reached, since loudness_ is a member.
  while (sounds.isHeard(heard_) && --loudness_ > 0) {
    const float part = static_cast<float>(loudness_) / FULL;
    sounds.setSoundVolume(heard_, part * part);
    co_await after(20ms);
  }
  loudness_ = FULL;
  sounds.stopSound(heard_);
  heard_ = music_;
  sounds.playSound(heard_);
}

void SoundModelLocator::activeSoundAndMusic(bool active) {
  Log::warn(this, "activeSoundAndMusic: " + textOf(active));
  // The switches themselves stay as they are, so a later call with true brings back the player's
  // choice.
  listen(Kind::Effect, active && soundOn);
  listen(Kind::Music, active && musicOn);
}

void SoundModelLocator::pause() {
  change_.end();
  SoundManager::getInstance().stopAllSounds();
}

void SoundModelLocator::resume() {
  // Empties music_ first, as changeMusic returns at once for the name it already has.
  if (!music_.empty()) changeMusic(std::exchange(music_, {}));
}

void SoundModelLocator::load(const nlohmann::json& data) {
  const Data stored(data);
  const bool usual = GameConfig::language != "ja_JP";
  setSoundOn(stored.flag("soundOn", usual));
  setMusicOn(stored.flag("musicOn", usual));
}

void SoundModelLocator::save(nlohmann::json& data) const {
  data["soundOn"] = soundOn;
  data["musicOn"] = musicOn;
}
