/*
 * Plays frame animations from loaded texture packets inside a container that the caller gives.
 * playEffect starts the load, and the rest happens in its callback: the player is built, entered
 * under "effect_animation", put into the container and started. isPlaying and stopEffect find it
 * by that key. Both lists hold weak pointers and keep nothing alive themselves, so an entry can
 * outlive what it points to and is checked at each use.
 */
#include "game/common/managers/EffectManager.h"

#include <map>

#include "framework/animation/FrameMoviePlayer.h"
#include "framework/logger/Log.h"
#include "game/common/resource/ResourceManager.h"
#include "game/common/resource/ResourcePath.h"

namespace {

// By effect and animation; each leaves when it is taken off the stage.
std::map<std::string, std::weak_ptr<FrameMoviePlayer>>& playing() {
  static auto& playing = *new std::map<std::string, std::weak_ptr<FrameMoviePlayer>>;
  return playing;
}

// Of each effect that ends: whether it is still loading or seen.
std::vector<std::weak_ptr<bool>>& shows() {
  static auto& shows = *new std::vector<std::weak_ptr<bool>>;
  return shows;
}

// A player counts only while it has a parent. One that has been taken off but is still held
// somewhere gives null, just as an unknown key does.
Ptr<FrameMoviePlayer> playerOf(const std::string& key) {
  const auto found = playing().find(key);
  const auto player = found == playing().end() ? nullptr : found->second.lock();
  return player && player->parent() ? player : nullptr;
}

Ptr<FrameMoviePlayer> makePlayer(const TexturePacket& loaded) {
  const auto* packet = dynamic_cast<const AnimationPacket*>(&loaded);
  // Any other kind of packet, or one without an atlas, gives null, which playEffect reports as a
  // missing effect.
  if (!packet || !packet->textureAtlas) return nullptr;
  const auto textures = [atlas = packet->textureAtlas](const std::string& prefix) {
    return atlas->textures(prefix);
  };
  const auto player = make<FrameMoviePlayer>(textures, packet->animationXML);
  player->setTouchable(false);
  // Leaving the stage with an ancestor also detaches the player from its parent, so playerOf stops
  // finding it. The pointer is raw because a Ptr in the player's own listener would keep the
  // player alive.
  player->on(REMOVED_FROM_STAGE, player.get(), [raw = player.get()] { raw->removeFromParent(); });
  return player;
}

}  // namespace

void EffectManager::playEffect(Container& container, Point position, const std::string& effect,
                               const std::string& animation, int loopCount,
                               std::function<void()> onPlayComplete) {
  const std::string key = effect + "_" + animation;
  if (playerOf(key)) return;
  // True from the request on, so loading already counts as showing. For FOR_EVER it starts false,
  // and isShowing drops the entry at its next call.
  const auto goesOn = std::make_shared<bool>(loopCount != FOR_EVER);
  shows().push_back(goesOn);
  const auto show = [=, &container](const Ptr<TexturePacket>& packet) {
    const auto player = makePlayer(*packet);
    if (!player || !player->hasAnimation(animation)) {
      Log::error("EffectManager", "no effect " + key);
      *goesOn = false;
      if (onPlayComplete) onPlayComplete();
      return;
    }
    playing()[key] = player;
    player->on(REMOVED_FROM_STAGE, player.get(), [goesOn] { *goesOn = false; });
    container.add(player, position);
    player->playAnimation(animation, loopCount, true, [=, raw = player.get()] {
      // Removed before the caller hears of it, so that onPlayComplete can start the same effect
      // again without being stopped by playerOf.
      if (loopCount != FOR_EVER) raw->removeFromParent();
      if (onPlayComplete) onPlayComplete();
    });
  };
  ResourceManager::loadPacket(container.scope(), ResourcePath::getEffectRes(effect), show);
}

bool EffectManager::isShowing() {
  std::erase_if(shows(), [](const std::weak_ptr<bool>& show) {
    // The lock fails once the callbacks that share the flag are gone, so a load that was dropped
    // doesn't count as showing for ever.
    const auto goesOn = show.lock();
    return !goesOn || !*goesOn;
  });
  return !shows().empty();
}

bool EffectManager::isPlaying(const std::string& effect, const std::string& animation) {
  return playerOf(effect + "_" + animation) != nullptr;
}

void EffectManager::stopEffect(const std::string& effect, const std::string& animation) {
  if (const auto player = playerOf(effect + "_" + animation)) player->removeFromParent();
}
