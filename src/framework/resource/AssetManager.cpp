#include "framework/resource/AssetManager.h"

#include "framework/logger/Log.h"
#include "framework/resource/BytePacket.h"
#include "framework/util/LoaderUtil.h"
#include "platform/core/Loop.h"
#include "platform/core/Report.h"
#include "platform/data/Text.h"
#include "platform/files/Files.h"
#include "platform/net/Http.h"
#include "platform/text/Fonts.h"

namespace {

// The first character that means something, after a byte order mark and blanks.
char firstCharacter(std::string_view bytes) {
  if (bytes.starts_with("\xef\xbb\xbf")) bytes.remove_prefix(3);
  const auto at = bytes.find_first_not_of(std::string_view("\0\n\r ", 4));
  return at == std::string_view::npos ? '\0' : bytes[at];
}

bool isPicture(const std::string& extension) {
  return extension == "png" || extension == "jpg" || extension == "jpeg" || extension == "gif";
}

std::string extensionOf(const std::string& url, const std::string& type) {
  const std::string file = url.substr(url.find_last_of("/\\") + 1);
  if (file.substr(0, file.find('?')).find('.') != std::string::npos) {
    return WebUtil::geExtension(file);
  }
  const bool media = type.starts_with("image/") || type.starts_with("audio/");
  return media ? lowerCase(type.substr(type.rfind('/') + 1)) : "";
}

}  // namespace

std::string AssetManager::nameOf(const std::string& asset) {
  std::string name = asset.substr(0, asset.find('?'));
  name = name.substr(name.find_last_of("/\\") + 1);
  name = name.substr(0, name.rfind('.'));
  for (std::size_t at; (at = name.find("%20")) != std::string::npos;) name.replace(at, 3, " ");
  return name;
}

void AssetManager::enqueue(const std::vector<std::string>& assets) {
  for (const std::string& asset : assets) {
    const auto inside = Files::isLocal(asset) ? Files::list(asset) : std::vector<std::string>();
    if (inside.empty()) {
      enqueueWithName(asset, nameOf(asset));
      continue;
    }
    for (const std::string& file : inside) {
      if (!file.starts_with('.')) enqueue({asset + "/" + file});
    }
  }
}

void AssetManager::enqueueWithName(const std::string& asset, const std::string& name) {
  queue_.push_back(std::make_shared<Asset>(Asset{name, asset, 0, nullptr}));
}

void AssetManager::loadQueue(Scope& scope, Progress onProgress) {
  if (loaded_ && queue_.empty()) {
    if (onProgress) onProgress(1);
    return;
  }
  const bool loading = listeners_ != nullptr;
  if (!loading) {
    for (const auto& asset : std::exchange(failed_, {})) enqueueWithName(asset->url, asset->name);
  }
  if (!loading) listeners_ = std::make_shared<Callbacks<double>>();
  if (onProgress) listeners_->add(scope, std::move(onProgress));
  if (loading) return;
  for (const auto& asset : std::vector(queue_)) load(asset);
  tellProgress();
}

void AssetManager::load(const Ptr<Asset>& asset) {
  const auto progress = [this, asset](double part) {
    asset->part = part * 0.99;
    tellProgress();
  };
  Http::get(scope(), {.url = asset->url, .progress = progress},
            [this, asset](const HttpResult& result) {
              if (result) return received(asset, result.contentType, result.body);
              Log::error(this, "IO error: " + asset->url);
              finish(asset, [this, asset] { failed_.push_back(asset); });
            });
}

void AssetManager::received(const Ptr<Asset>& asset, const std::string& type,
                            const std::string& bytes) {
  const std::string name = asset->name;
  if (BytePacket::isPacketBytes(bytes)) {
    return TexturePacket::unCompress(scope(), bytes, asset->url, [=, this](const auto& packet) {
      finish(asset, [=, this] {
        if (!*packet) return failed_.push_back(asset);
        if (packet->textureAtlas) return atlases.add(name, packet->textureAtlas);
        if (packet->texture && !packet->isFont) textures.add(name, packet->texture);
      });
    });
  }
  if (!bytes.starts_with("ATF") && !isPicture(extensionOf(asset->url, type))) {
    return finish(asset, [=, this] { takeText(name, bytes); });
  }
  const auto sheet = make<Sheet>([bytes] { return BytePacket{bytes, {}}.picture(); });
  sheet->load([=, this](bool loaded) {
    finish(asset, [=, this] {
      if (!loaded) return failed_.push_back(asset);
      textures.add(name, std::make_shared<Texture>(sheet));
    });
  });
}

// Results are taken in the order of the list, however fast each one came.
void AssetManager::finish(const Ptr<Asset>& asset, std::function<void()> take) {
  if (std::ranges::count(queue_, asset) == 0) return;  // the queue was purged
  asset->part = 1;
  asset->take = std::move(take);
  while (taken_ < queue_.size() && queue_[taken_]->take) {
    const auto ready = queue_[taken_++];
    guarded(std::exchange(ready->take, nullptr));  // it holds on to the asset
  }
  tellProgress();
}

void AssetManager::takeText(const std::string& name, const std::string& bytes) {
  const char first = firstCharacter(bytes);
  if (first == '{' || first == '[') {
    auto value = nlohmann::json::parse(bytes, nullptr, false);
    if (!value.is_discarded()) return objects.add(name, std::move(value));
  } else if (first == '<') {
    if (auto document = Xml::read(bytes)) {
      const bool waits = document->name == "TextureAtlas" || document->name == "font";
      return waits ? documents_.push_back(std::move(*document)) : xmls.add(name, *document);
    }
  } else {
    return byteArrays.add(name, bytes);
  }
  Log::error(this, "can't read", name);
}

void AssetManager::takeDocuments() {
  const auto documents = std::exchange(documents_, {});
  for (const Xml& atlas : documents) {
    if (atlas.name != "TextureAtlas") continue;
    const std::string name = nameOf(atlas.attribute("imagePath"));
    const auto texture = getTexture(name);
    if (!texture) {
      Log::error(this, "Cannot create atlas: texture '" + name + "' is missing.");
      continue;
    }
    const auto made = make<Atlas>(texture->sheet());
    made->read(atlas.markup());
    atlases.add(name, made);
  }
  for (const Xml& font : documents) {
    if (font.name != "font") continue;
    const Xml* pages = font.child("pages");
    const Xml* page = pages ? pages->child("page") : nullptr;
    const std::string name = nameOf(page ? page->attribute("file") : "");
    if (const auto texture = getTexture(name)) {
      Fonts::addBitmap(font.markup(), texture, name);
    } else {
      Log::error(this, "Cannot create bitmap font: texture '" + name + "' is missing.");
    }
  }
}

void AssetManager::tellProgress() {
  if (!listeners_) return;
  if (taken_ < queue_.size()) {
    double parts = 0;
    for (const auto& asset : queue_) parts += asset->part;
    return listeners_->call(std::min(0.99, parts / static_cast<double>(queue_.size())));
  }
  takeDocuments();
  queue_.clear();
  taken_ = 0;
  loaded_ = failed_.empty();
  std::exchange(listeners_, nullptr)->call(1);
  if (givenBack_ && users_.empty()) release();  // they left before it came
}

void AssetManager::purgeQueue() {
  queue_.clear();
  taken_ = 0;
  documents_.clear();
  listeners_ = nullptr;
}

void AssetManager::purge() {
  purgeQueue();
  textures.clear();
  atlases.clear();
  xmls.clear();
  objects.clear();
  byteArrays.clear();
}

Ptr<const Texture> AssetManager::getTexture(const std::string& name) const {
  if (const auto* single = textures.get(name)) return *single;
  for (const auto& [file, atlas] : atlases) {
    if (atlas->has(name)) return atlas->texture(name);
  }
  return nullptr;
}

std::vector<std::string> AssetManager::getTextureNames(const std::string& prefix) const {
  auto found = textures.names(prefix);
  for (const auto& [file, atlas] : atlases) {
    const auto more = atlas->names(prefix);
    found.insert(found.end(), more.begin(), more.end());
  }
  std::ranges::sort(found, TextOrder());
  return found;
}

std::vector<Ptr<const Texture>> AssetManager::getTextures(const std::string& prefix) const {
  std::vector<Ptr<const Texture>> found;
  for (const std::string& name : getTextureNames(prefix)) found.push_back(getTexture(name));
  return found;
}

bool AssetManager::unLoadTextureAtlases(const Owner* user) {
  users_.erase(user);
  if (!users_.empty()) return false;
  givenBack_ = true;
  release();
  return true;
}

void AssetManager::release() {
  for (const auto& [name, atlas] : atlases) atlas->release();
}

void AssetManager::reLoadTextureAtlases(Scope& scope, std::function<void()> onReload) {
  const auto waiting = std::make_shared<Callback<>>(std::move(onReload));
  scope.add(waiting);
  const auto left = std::make_shared<int>(1);
  const auto ended = [left, caller = std::weak_ptr(waiting)](bool) {
    if (--*left > 0) return;
    if (const auto called = caller.lock(); called && !called->over) called->call();
  };
  for (const auto& [name, atlas] : atlases) {
    ++*left;
    atlas->load(ended);
  }
  ended(true);
}
