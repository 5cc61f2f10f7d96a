/*
 * Keeps one registry of packs, single textures and atlases under shared names, and builds
 * pictures, buttons, bars and clips from them. A pack's own create methods look only into that
 * pack, while ResourceManager's look-ups go through the whole registry. Packets are kept apart, in
 * a PacketManager of their own, and calls about them are just passed on.
 */
#include "game/common/resource/ResourceManager.h"

#include <variant>

#include "framework/logger/Log.h"
#include "game/component/GButton.h"
#include "game/component/core/StyleWather.h"

namespace {

struct Registry {
  // Whatever it is, the first that takes a name keeps it.
  std::map<std::string, std::variant<Ptr<TextureResource>, Ptr<const Texture>, Ptr<Atlas>>> known;
  Ptr<PacketManager> packets = make<PacketManager>();
};

Registry& registry() {
  // Never destroyed, so it can still be used while other statics are torn down at exit.
  static auto& registry = *new Registry;
  return registry;
}

// Gives null when the name is unknown, and also when it belongs to another kind of resource.
template <typename Kind>
Ptr<Kind> find(const std::string& name) {
  const auto found = registry().known.find(name);
  if (found == registry().known.end()) return nullptr;
  const auto* held = std::get_if<Ptr<Kind>>(&found->second);
  return held ? *held : nullptr;
}

// The pointers are copied, so the registry may change while a caller walks the result. They come
// in the order of the names, as std::map sorts them: if packs "a" and "b" both have a texture, the
// one in "a" is found.
template <typename Kind>
std::vector<Ptr<Kind>> all() {
  std::vector<Ptr<Kind>> found;
  for (const auto& [name, thing] : registry().known) {
    if (const auto* held = std::get_if<Ptr<Kind>>(&thing)) found.push_back(*held);
  }
  return found;
}

// Ties playing to the stage: it starts once the base class has entered, and stops before the base
// class leaves.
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

Ptr<Picture> TextureResource::createImage(const std::string& name, Point position,
                                          Point size) const {
  const auto texture = getTexture(name);
  if (!texture) {
    Log::fatal(this, "createImage not found resource :  " + name);
    return nullptr;
  }
  const auto image = StyleWather::createImage(texture, size);
  image->setPosition(position);
  return image;
}

// Unlike createImage this returns a button in every case; the style asks the pack for its textures
// by way of the lambda.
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
  // The files count only for the call that makes the pack. Whoever names the same id later gets
  // the existing pack, whatever files he passes.
  auto pack = getTextureResource(id);
  if (!pack) {
    pack = make<TextureResource>();
    pack->enqueue(files);
    // Registered before loading starts, so that a second caller meanwhile shares this pack. If a
    // texture or an atlas already holds the id, the pack is not registered and only this caller
    // gets it.
    addTextureResource(id, pack);
  }
  pack->loadQueue(scope, std::move(onProgress));
  return pack;
}

Ptr<TextureResource> ResourceManager::getTextureResource(const std::string& id) {
  return find<TextureResource>(id);
}

Ptr<TextureResource> ResourceManager::searchTextureResource(const std::string& textureName) {
  for (const auto& pack : all<TextureResource>()) {
    if (pack->getTexture(textureName)) return pack;
  }
  return nullptr;
}

bool ResourceManager::hasResource(const std::string& name) {
  // True for a resource of any kind, so getTextureResource may still give null for the same name.
  return registry().known.contains(name);
}

void ResourceManager::addTextureResource(const std::string& id, Ptr<TextureResource> pack) {
  registry().known.try_emplace(id, std::move(pack));
}

void ResourceManager::addTexture(const std::string& name, Ptr<const Texture> texture) {
  registry().known.try_emplace(name, std::move(texture));
}

void ResourceManager::addTextureAtlas(const std::string& name, Ptr<Atlas> atlas) {
  registry().known.try_emplace(name, std::move(atlas));
}

// Drops only the registry's pointer; whoever still holds the resource keeps it. The name is then
// free to be taken again.
void ResourceManager::remove(const std::string& name) { registry().known.erase(name); }

// The packets are not touched by this.
void ResourceManager::dispose() { registry().known.clear(); }

Ptr<Atlas> ResourceManager::getTextureAtlas(const std::string& name) { return find<Atlas>(name); }

Ptr<const Texture> ResourceManager::getSingleTexture(const std::string& name) {
  return find<const Texture>(name);
}

Ptr<const Texture> ResourceManager::getTexture(const std::string& name) {
  if (const auto single = getSingleTexture(name)) return single;
  for (const auto& atlas : all<Atlas>()) {
    if (atlas->has(name)) return atlas->texture(name);
  }
  const auto pack = searchTextureResource(name);
  return pack ? pack->getTexture(name) : nullptr;
}

// The frames come from one place: the first atlas that has any with this prefix, else the first
// such pack. They are never gathered from several, and single textures are not searched.
std::vector<Ptr<const Texture>> ResourceManager::getTextures(const std::string& prefix) {
  for (const auto& atlas : all<Atlas>()) {
    if (auto found = atlas->textures(prefix); !found.empty()) return found;
  }
  for (const auto& pack : all<TextureResource>()) {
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
