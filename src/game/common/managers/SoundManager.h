// The table of all sounds: each is loaded when it is first played.
#pragma once

#include <map>
#include <string>

#include "platform/sound/SoundDevice.h"

namespace SoundType {
// Each string is both the key in the table and the name from which the sound's path is built. A
// new one also has to go into the list of music or of effects in SoundManager.cpp, or playSound
// ignores it as unknown.
inline constexpr const char *MUSIC_CITY = "music_city",
                            *MUSIC_COUNTRYBATTLE = "music_countrybattle",
                            *MUSIC_FARMLAND = "music_farmland", *MUSIC_LOGIN = "music_login",
                            *MUSIC_RAIDBATTLE = "music_raidbattle",
                            *MUSIC_RAIDFACE = "music_raidface",
                            *SOUND_BATTLEWIN = "sound_battlewin",
                            *SOUND_SACRIFICE = "sound_sacrifice",
                            *SOUND_BUILDINGLEVELUP = "sound_buildinglevelup",
                            *SOUND_CLICK = "sound_click",
                            *SOUND_EQUIPDROPDOWN = "sound_equipdropdown",
                            *SOUND_EQUIPDROPUP = "sound_equipdropup",
                            *SOUND_EQUIPWASH = "sound_equipwash",
                            *SOUND_IDEASUCCEED = "sound_ideasucceed",
                            *SOUND_NEWMESSAGE = "sound_newmessage",
                            *SOUND_PLAYERLEVELUP = "sound_playerlevelup",
                            *SOUND_SHOPREFRESH = "sound_shoprefresh",
                            *SOUND_SKILLSTART = "sound_skillstart",
                            *SOUND_TASKCOMPLETE = "sound_taskcomplete",
                            *SOUND_USEITEM = "sound_useitem", *SOUND_PRINT = "sound_print",
                            *SOUND_DRUMS = "sound_drums", *SOUND_CAVALRY = "sound_cavalry",
                            *SOUND_SWORD = "sound_sword", *SOUND_ARROWS = "sound_arrows",
                            *SOUND_COINS = "sound_coins",
                            *SOUND_WEAPON = "sound_weapon";
}  // namespace SoundType

class SoundManager {
 public:
  using Kind = SoundDevice::Kind;

  static SoundManager& getInstance();

  // False when the name is taken.
  bool addExternalSound(const std::string& path, const std::string& name, Kind kind = Kind::Effect);

  // Music goes on where it was stopped, and repeats.
  void playSound(const std::string& name, float volume = 1, Time startTime = {}, int loops = 0);
  void stopSound(const std::string& name);
  void stopAllSounds();
  // Zero mutes the sound and any other value unmutes it. The value isn't kept for the next play.
  void setSoundVolume(const std::string& name, float volume);
  bool isHeard(const std::string& name) const;  // music

  // Hears the name of every sound that is to be heard.
  Callbacks<std::string>& played() { return played_; }

  void mute(Kind kind);
  void unmute(Kind kind);

 private:
  struct Entry {
    std::string path;
    Kind kind;
    // Null until the first load succeeds, then kept for good. Shared and constant, so a playing
    // sound and the table can use the same bytes.
    Ptr<const std::string> bytes = nullptr;
    Ptr<SoundChannel> channel = nullptr;
    // Where the last stop left off, where the last request wanted to begin, and the clock time of
    // the last start.
    Time position{}, startTime{}, begun{};
    float volume = 1;
    int loops = 0;
    // Paused also covers a sound that has never been played, which is why it starts as true.
    bool muted = false, paused = true, loading = false;
  };
  // Needs the bytes to be loaded.
  void start(Entry& entry);

  // A map keeps its entries in place when others come and go. The load callback relies on this, as
  // it holds a reference to its entry.
  std::map<std::string, Entry> entries_;
  // Load callbacks hold a bare pointer to the manager, and this scope ties them to its life.
  Scope loading_;
  Callbacks<std::string> played_;
};

// Names the game's sounds, once.
struct SoundController {
  static void initialize();
};
