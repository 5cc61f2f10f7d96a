// The sound card.
#include <SDL.h>
#include <SDL_mixer.h>

#include <map>

#include "platform/sound/SoundDevice.h"

namespace {

constexpr int EFFECTS = 32;  // at once

int loudness(float volume) { return static_cast<int>(volume * MIX_MAX_VOLUME); }

class Music final : public SoundChannel {
 public:
  Music(Ptr<const std::string> bytes, const SoundDevice::Play& play) : bytes_(std::move(bytes)) {
    SDL_RWops* file = SDL_RWFromConstMem(bytes_->data(), static_cast<int>(bytes_->size()));
    piece_ = Mix_LoadMUSType_RW(file, MUS_MP3, SDL_TRUE);
    if (!piece_) return;
    playing_ = this;
    setVolume(play.volume);
    const double length = Mix_MusicDuration(piece_);
    const double from = std::chrono::duration<double>(play.from).count();
    Mix_FadeInMusicPos(piece_, play.loops, from > 0 ? 600 : 0,
                       length > 0 ? std::fmod(from, length) : from);
  }
  ~Music() override {
    if (playing_ == this) playing_ = nullptr;
    Mix_FreeMusic(piece_);
  }

  bool works() const { return piece_ != nullptr; }
  Time position() const override {
    const double at = Mix_GetMusicPosition(piece_);
    return std::chrono::duration_cast<Time>(std::chrono::duration<double>(std::max(0., at)));
  }
  void stop() override {
    if (playing_ == this) Mix_HaltMusic();
  }
  void setVolume(float volume) override {
    if (playing_ == this) Mix_VolumeMusic(loudness(volume));
  }

 private:
  static inline const Music* playing_ = nullptr;  // the others were cut off by it
  Ptr<const std::string> bytes_;
  Mix_Music* piece_ = nullptr;
};

using Chunk = std::shared_ptr<Mix_Chunk>;

// What is left of it from a time on.
Chunk restOf(const Chunk& sound, Time from) {
  int rate = 0, channels = 0;
  Uint16 format = 0;
  Mix_QuerySpec(&rate, &format, &channels);
  const auto frame = static_cast<Uint32>(SDL_AUDIO_BITSIZE(format) / 8 * channels);
  const auto passed = static_cast<Uint32>(std::chrono::duration<double>(from).count() * rate);
  const Uint32 skipped = std::min(passed * frame, sound->alen);
  return {Mix_QuickLoad_RAW(sound->abuf + skipped, sound->alen - skipped),
          [sound](Mix_Chunk* rest) { Mix_FreeChunk(rest); }};
}

class Effect final : public SoundChannel {
 public:
  Effect(Chunk sound, const SoundDevice::Play& play) : sound_(std::move(sound)) {
    channel_ = Mix_PlayChannel(-1, sound_.get(), play.loops);
    setVolume(play.volume);
  }
  bool works() const { return channel_ >= 0; }
  Time position() const override { return {}; }  // they always begin at their beginning
  void stop() override {
    if (isMine()) Mix_HaltChannel(channel_);
  }
  void setVolume(float volume) override {
    if (isMine()) Mix_Volume(channel_, loudness(volume));
  }

 private:
  bool isMine() const {
    return channel_ >= 0 && Mix_Playing(channel_) && Mix_GetChunk(channel_) == sound_.get();
  }
  Chunk sound_;
  int channel_ = -1;
};

class Mixer final : public SoundDevice {
 public:
  ~Mixer() override {
    sounds_.clear();
    Mix_CloseAudio();
  }

  Ptr<SoundChannel> play(const Ptr<const std::string>& bytes, const Play& play) override {
    if (play.kind == Kind::Music) {
      const auto music = std::make_shared<Music>(bytes, play);
      return music->works() ? music : nullptr;
    }
    Chunk& sound = sounds_[bytes];
    if (!sound) {
      SDL_RWops* file = SDL_RWFromConstMem(bytes->data(), static_cast<int>(bytes->size()));
      sound.reset(Mix_LoadWAV_RW(file, SDL_TRUE), Mix_FreeChunk);
    }
    if (!sound) return nullptr;
    const auto effect =
        std::make_shared<Effect>(play.from > Time{} ? restOf(sound, play.from) : sound, play);
    return effect->works() ? effect : nullptr;
  }

 private:
  std::map<Ptr<const std::string>, Chunk> sounds_;  // decoded
};

}  // namespace

extern "C" SoundDevice* openMixer() {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return nullptr;
  Mix_Init(MIX_INIT_MP3);
  if (Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) != 0) return nullptr;
  Mix_AllocateChannels(EFFECTS);
  return new Mixer;
}
