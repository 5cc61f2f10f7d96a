/*
 * Plays music and effects by name from a table that SoundController fills, which has to happen
 * before the first play. The first play of a name loads its bytes, and the callback starts the
 * sound unless it was stopped meanwhile; later plays start from memory. Each entry has its own
 * paused, muted and loading flags, and these decide whether a request loads, starts or is dropped.
 */
#include "game/common/managers/SoundManager.h"

#include "framework/logger/Log.h"
#include "framework/util/LoaderUtil.h"
#include "game/common/resource/ResourcePath.h"
#include "platform/core/Loop.h"

namespace {

constexpr int FOR_EVER = 9999;

constexpr const char* MUSIC[] = {SoundType::MUSIC_CITY,       SoundType::MUSIC_COUNTRYBATTLE,
                                 SoundType::MUSIC_FARMLAND,   SoundType::MUSIC_LOGIN,
                                 SoundType::MUSIC_RAIDBATTLE, SoundType::MUSIC_RAIDFACE};
constexpr const char* EFFECTS[] = {SoundType::SOUND_BATTLEWIN,       SoundType::SOUND_SACRIFICE,
                                   SoundType::SOUND_BUILDINGLEVELUP, SoundType::SOUND_CLICK,
                                   SoundType::SOUND_EQUIPDROPDOWN,   SoundType::SOUND_EQUIPDROPUP,
                                   SoundType::SOUND_EQUIPWASH,       SoundType::SOUND_IDEASUCCEED,
                                   SoundType::SOUND_NEWMESSAGE,      SoundType::SOUND_PLAYERLEVELUP,
                                   SoundType::SOUND_SHOPREFRESH,     SoundType::SOUND_SKILLSTART,
                                   SoundType::SOUND_TASKCOMPLETE,    SoundType::SOUND_USEITEM,
                                   SoundType::SOUND_PRINT,           SoundType::SOUND_WEAPON,
                                   SoundType::SOUND_DRUMS,           SoundType::SOUND_CAVALRY,
                                   SoundType::SOUND_SWORD,           SoundType::SOUND_ARROWS,
                                   SoundType::SOUND_COINS};

// The sound card's library reads many kinds, not all of them safely, and holds an effect whole. A
// sound may come with an update.
bool isEffect(const std::string& bytes) {
  constexpr std::size_t LONGEST = 256 * 1024;
  // Apart from an ID3 tag, this wants the sync bits set and the layer bits of MPEG layer III. For
  // the bytes ff fb, fb & e6 is e2 and passes; for ff f1, as in AAC, it is e0 and fails. The mask
  // also makes the result independent of whether char is signed.
  const bool isMp3 = bytes.starts_with("ID3") || (bytes.size() > 1 && bytes[0] == '\xff' &&
                                                  (bytes[1] & 0xe6) == 0xe2);  // a frame's head
  return isMp3 && bytes.size() <= LONGEST;
}

}  // namespace

void SoundController::initialize() {
  auto& sounds = SoundManager::getInstance();
  const auto add = [&](const char* name, SoundDevice::Kind kind) {
    sounds.addExternalSound(ResourcePath::getSoundPath(name), name, kind);
  };
  for (const char* name : MUSIC) add(name, SoundDevice::Kind::Music);
  for (const char* name : EFFECTS) add(name, SoundDevice::Kind::Effect);
}

SoundManager& SoundManager::getInstance() {
  static auto& manager = *new SoundManager;
  return manager;
}

bool SoundManager::addExternalSound(const std::string& path, const std::string& name, Kind kind) {
  // An existing entry keeps its path, bytes and flags, so registering twice doesn't disturb a
  // playing sound.
  return entries_.try_emplace(name, Entry{path, kind}).second;
}

void SoundManager::playSound(const std::string& name, float volume, Time startTime, int loops) {
  const auto found = entries_.find(name);
  // A request for a muted sound is dropped, not remembered: unmuting later won't start it, and the
  // listeners don't hear of it.
  if (found == entries_.end() || found->second.muted) return;
  played_.call(name);
  Entry& entry = found->second;
  entry.volume = volume;
  entry.startTime = startTime;
  // The caller's count applies to effects alone.
  entry.loops = entry.kind == Kind::Music ? FOR_EVER : loops;
  if (entry.bytes) return start(entry);
  // Cleared at once, so that paused can show a stop during the load. The old value is put back
  // before start, which needs it.
  const bool wasPaused = std::exchange(entry.paused, false);
  // While a load runs, a further call just updates volume, start time and loops, and the load
  // under way uses the latest values.
  if (std::exchange(entry.loading, true)) return;
  LoaderUtil::loadBinary(loading_, entry.path,
                         [this, name, &entry, wasPaused](const std::optional<std::string>& bytes) {
                           entry.loading = false;
                           // No bytes are kept, so the next play tries to load again.
                           if (!bytes) return;
                           if (entry.kind == Kind::Effect && !isEffect(*bytes)) {
                             Log::error("SoundManager", "no short MP3: " + entry.path);
                             // The reference to the entry is dead after this, so nothing may touch
                             // it before the return.
                             entries_.erase(name);  // it is silent from now on
                             return;
                           }
                           entry.bytes = std::make_shared<const std::string>(*bytes);
                           if (entry.paused) return;  // it was stopped meanwhile
                           entry.paused = wasPaused;
                           start(entry);
                         });
}

void SoundManager::start(Entry& entry) {
  // What happens twice in the same moment is heard once: it would only be louder.
  const Time begun = std::exchange(entry.begun, Loop::clock().now());
  // Two clicks at the same clock time give one sound, since the second finds begun equal to now. A
  // paused effect is exempt: it may be new, or have been stopped at this very moment.
  if (entry.kind == Kind::Effect && !entry.paused && begun == entry.begun) return;
  const bool goesOn = entry.kind == Kind::Music && entry.paused;
  const auto channel =
      SoundDevice::instance().play(entry.bytes, {.kind = entry.kind,
                                                 .from = goesOn ? entry.position : entry.startTime,
                                                 .loops = entry.loops,
                                                 .volume = entry.muted ? 0 : entry.volume});
  // Stop and volume reach the latest channel alone; an earlier run of the same effect is no longer
  // held here.
  if (channel) entry.channel = channel;
  entry.paused = false;
}

void SoundManager::stopSound(const std::string& name) {
  const auto found = entries_.find(name);
  if (found == entries_.end()) return;
  Entry& entry = found->second;
  // Set even without a channel, because this is how a sound that is still loading learns that it
  // must not start.
  entry.paused = true;
  if (!entry.channel) return;
  // Read before the channel is stopped and let go, as music goes on from here.
  entry.position = entry.channel->position();
  std::exchange(entry.channel, nullptr)->stop();
}

void SoundManager::stopAllSounds() {
  for (const auto& [name, entry] : entries_) {
    if (!entry.paused) stopSound(name);
  }
}

void SoundManager::setSoundVolume(const std::string& name, float volume) {
  const auto found = entries_.find(name);
  if (found == entries_.end()) return;
  // The entry's own volume is left alone. A sound played at 0.5 and then muted is therefore back
  // at 0.5 after unmute.
  found->second.muted = volume == 0;
  if (found->second.channel) found->second.channel->setVolume(volume);
}

bool SoundManager::isHeard(const std::string& name) const {
  const auto found = entries_.find(name);
  // The channel is let go by stopSound and not when a sound ends by itself, so for an effect this
  // can stay true after its end.
  return found != entries_.end() && found->second.channel && !found->second.muted;
}

void SoundManager::mute(Kind kind) {
  for (const auto& [name, entry] : entries_) {
    if (entry.kind == kind) setSoundVolume(name, 0);
  }
}

void SoundManager::unmute(Kind kind) {
  for (const auto& [name, entry] : entries_) {
    if (entry.kind == kind) setSoundVolume(name, entry.volume);
  }
}
