#include "game/common/resource/ResourceManager.h"

#include "framework/logger/Log.h"
#include "game/component/GButton.h"
#include "game/component/core/StyleWather.h"

namespace {

struct Registry {
  std::map<std::string, Ptr<TextureResource>> packs;
  std::map<std::string, Ptr<const Texture>> textures;
  Ptr<PacketManager> packets = make<PacketManager>();
};

Registry& registry() {
  static auto& registry = *new Registry;
  return registry;
}

class FrameClip final : public Movie {
 public:
  using Movie::Movie;

 protected:
  void enterStage() override {
    Movie::enterStage();
    play();
  }
  void leaveStage() override {
    stop();
    Movie::leaveStage();
  }
};

}  // namespace

Ptr<Picture> TextureResource::createImage(const std::string& name, Point position) const {
  const auto texture = getTexture(name);
  if (!texture) {
    Log::fatal(this, "createImage not found resource :  " + name);
    return nullptr;
  }
  const auto image = StyleWather::createImage(texture);
  image->setPosition(position);
  return image;
}

Ptr<GButton> TextureResource::createButton(const std::string& name) const {
  const auto button = make<GButton>();
  StyleWather::styleButton(
      *button, [this](const std::string& texture) { return getTexture(texture); }, name);
  return button;
}

Ptr<ProgressBar> TextureResource::createProgressBar(const std::string& name,
                                                    const Rect& grid) const {
  const auto bar = make<ProgressBar>();
  StyleWather::styleProgressBar(
      *bar, [this](const std::string& texture) { return getTexture(texture); }, name, grid);
  return bar;
}

Ptr<Movie> TextureResource::createFrameClip(const std::string& prefix, float frameRate,
                                            Point position) const {
  return ResourceManager::createFrameClip(getTextures(prefix), frameRate, position);
}

Ptr<TextureResource> ResourceManager::loadResource(Scope& scope, const std::string& id,
                                                   const std::vector<std::string>& files,
                                                   AssetManager::Progress onProgress) {
  auto& known = registry().packs[id];
  if (!known) {
    known = make<TextureResource>();
    known->enqueue(files);
  }
  const auto pack = known;
  pack->loadQueue(scope, std::move(onProgress));
  return pack;
}

Ptr<TextureResource> ResourceManager::getTextureResource(const std::string& id) {
  const auto& packs = registry().packs;
  const auto found = packs.find(id);
  return found == packs.end() ? nullptr : found->second;
}

Ptr<TextureResource> ResourceManager::searchTextureResource(const std::string& textureName) {
  for (const auto& [id, pack] : registry().packs) {
    if (pack->getTexture(textureName)) return pack;
  }
  return nullptr;
}

void ResourceManager::addTexture(const std::string& name, Ptr<const Texture> texture) {
  registry().textures.try_emplace(name, std::move(texture));
}

Ptr<const Texture> ResourceManager::getTexture(const std::string& name) {
  const auto& single = registry().textures;
  if (const auto found = single.find(name); found != single.end()) return found->second;
  const auto pack = searchTextureResource(name);
  return pack ? pack->getTexture(name) : nullptr;
}

std::vector<Ptr<const Texture>> ResourceManager::getTextures(const std::string& prefix) {
  for (const auto& [id, pack] : registry().packs) {
    if (auto found = pack->getTextures(prefix); !found.empty()) return found;
  }
  return {};
}

Ptr<Movie> ResourceManager::createFrameClip(const std::vector<Ptr<const Texture>>& textures,
                                            float frameRate, Point position) {
  const auto clip = make<FrameClip>(textures, frameRate);
  clip->setPosition(position);
  return clip;
}

void ResourceManager::loadPacket(Scope& scope, const std::string& url,
                                 PacketManager::Complete onComplete) {
  registry().packets->loadResource(scope, url, std::move(onComplete));
}

void ResourceManager::loadPacket(Scope& scope, const std::vector<std::string>& urls,
                                 std::function<void()> onComplete) {
  registry().packets->loadResources(scope, urls, std::move(onComplete));
}

Ptr<TexturePacket> ResourceManager::getPacket(const std::string& url) {
  return registry().packets->getPacket(url);
}
