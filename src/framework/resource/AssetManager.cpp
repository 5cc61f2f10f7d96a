#include "framework/resource/AssetManager.h"

#include "framework/resource/BytePacket.h"
#include "platform/core/Report.h"
#include "platform/files/Files.h"
#include "platform/net/Http.h"
#include "platform/text/Fonts.h"

namespace {

constexpr std::string_view BYTE_ORDER_MARKS[] = {
    {"\0\0\xfe\xff", 4}, {"\xff\xfe\0\0", 4}, "\xef\xbb\xbf", "\xfe\xff", "\xff\xfe"};

// The first character that means something, after a byte order mark and blanks.
char firstCharacter(std::string_view bytes) {
  const auto mark = std::ranges::find_if(
      BYTE_ORDER_MARKS, [bytes](std::string_view known) { return bytes.starts_with(known); });
  if (mark != std::end(BYTE_ORDER_MARKS)) bytes.remove_prefix(mark->size());
  const auto at = bytes.find_first_not_of(std::string_view("\0\n\r ", 4));
  return at == std::string_view::npos ? '\0' : bytes[at];
}

bool isPicture(const std::string& extension) {
  return extension == "png" || extension == "jpg" || extension == "jpeg" || extension == "gif";
}

bool isSound(const std::string& extension) { return extension == "mp3" || extension == "mpeg"; }

struct FileName {
  std::string name, extension;
};

FileName fileNameOf(const std::string& url) {
  std::string file = replaced(url.substr(0, url.find('?')), "%20", " ");
  file = file.substr(file.find_last_of("/\\") + 1);
  const auto dot = file.rfind('.');
  if (dot == std::string::npos || dot == 0 || !isPlainName(file.substr(dot + 1))) return {file, {}};
  return {file.substr(0, dot), lowerCase(file.substr(dot + 1))};
}

std::string extensionOf(const std::string& url, const std::string& type) {
  const std::string own = fileNameOf(url).extension;
  const auto holds = [&type](const char* kind) { return type.find(kind) != std::string::npos; };
  if (!own.empty() || !(holds("image/") || holds("audio/"))) return own;
  return lowerCase(type.substr(type.rfind('/') + 1));
}

}  // namespace

void AssetManager::enqueue(const std::vector<std::string>& assets) {
  for (const std::string& asset : assets) {
    const auto inside = Files::isLocal(asset) ? Files::list(asset) : std::vector<std::string>();
    if (inside.empty()) {
      enqueueWithName(asset);
      continue;
    }
    for (const std::string& file : inside) {
      if (!file.starts_with('.')) enqueue({asset + "/" + file});
    }
  }
}

std::string AssetManager::enqueueWithName(const std::string& asset, const std::string& name) {
  const std::string known = name.empty() ? fileNameOf(asset).name : name;
  if (known.empty()) {
    Log::error(this, "Could not extract name from String '" + asset + "'");
    return known;
  }
  Log::log(this, "Enqueuing '" + known + "'");
  queue_.push_back(std::make_shared<Asset>(Asset{known, asset, scaleFactor, 0, nullptr}));
  if (listeners_) load(queue_.back());
  return known;
}

void AssetManager::loadQueue(Scope& scope, Progress onProgress) {
  if (loaded_) {
    if (onProgress) std::exchange(onProgress, nullptr)(1);
    if (queue_.empty()) return;
  }
  const bool loading = listeners_ != nullptr;
  if (!loading) {
    for (const auto& asset : std::exchange(failed_, {})) {
      asset->part = 0;
      queue_.push_back(asset);
    }
    listeners_ = std::make_shared<Callbacks<double>>();
  }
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
  Http::get(scope(), {.url = asset->url, .mostBytes = MostBytes::PACKET, .progress = progress},
            [this, asset](const HttpResult& result) {
              if (result) {
                return received(asset, result.contentType, transformData(result.body, asset->url));
              }
              Log::error(this, "IO error: " + asset->url);
              finish(asset, [this, asset] { failed_.push_back(asset); });
            });
}

void AssetManager::received(const Ptr<Asset>& asset, const std::string& type, std::string bytes) {
  const std::string name = asset->name;
  if (BytePacket::isPacketBytes(bytes)) {
    Log::log(this, "addAtfBytes:" + name);
    const auto built = [=, this](const Ptr<TexturePacket>& packet) {
      finish(asset, [=, this] {
        if (!*packet) return failed_.push_back(asset);
        if (packet->textureAtlas) return atlases.add(name, packet->textureAtlas);
        if (!packet->isFont) textures.add(name, packet->texture);
      });
    };
    return TexturePacket::unCompress(scope(), std::move(bytes), asset->url, built);
  }
  const std::string extension = extensionOf(asset->url, type);
  if (isSound(extension)) {
    const auto sound = std::make_shared<const std::string>(std::move(bytes));
    return finish(asset, [=, this] { sounds.add(name, sound); });
  }
  if (!bytes.starts_with("ATF") && !isPicture(extension)) {
    return finish(asset, [=, this] { takeText(name, bytes); });
  }
  const auto sheet = make<Sheet>([bytes] { return BytePacket{bytes, {}}.picture(); });
  sheet->load([=, this](bool loaded) {
    finish(asset, [=, this] {
      if (!loaded) return failed_.push_back(asset);
      textures.add(name, std::make_shared<Texture>(sheet, asset->scale));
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
    const Data value = Data::parse(bytes);
    if (!value.isNothing()) return objects.add(name, value);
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
  for (const Xml& document : documents) {
    if (document.name == "TextureAtlas") takeAtlas(document);
  }
  for (const Xml& document : documents) {
    if (document.name == "font") takeFont(document);
  }
}

void AssetManager::takeAtlas(const Xml& description) {
  const std::string name = fileNameOf(description.attribute("imagePath")).name;
  const auto texture = getTexture(name);
  if (!texture) {
    return Log::error(this, "Cannot create atlas: texture '" + name + "' is missing.");
  }
  const auto atlas = make<Atlas>(texture->sheet());
  atlas->read(description.markup(), texture->scale());
  atlases.add(name, atlas);
  if (keepAtlasXmls) xmls.add(name, description);
}

void AssetManager::takeFont(const Xml& description) {
  const Xml* pages = description.child("pages");
  const Xml* page = pages ? pages->child("page") : nullptr;
  const std::string name = fileNameOf(page ? page->attribute("file") : "").name;
  const auto texture = getTexture(name);
  if (!texture) {
    return Log::error(this, "Cannot create bitmap font: texture '" + name + "' is missing.");
  }
  Log::log(this, "Adding bitmap font '" + name + "'");
  Fonts::addBitmap(description.markup(), texture, name);
  if (keepFontXmls) xmls.add(name, description);
}

void AssetManager::tellProgress() {
  if (!listeners_) return;
  if (taken_ < queue_.size()) {
    double parts = 0;
    for (const auto& asset : queue_) parts += asset->part;
    return listeners_->call(std::min(0.99, parts / static_cast<double>(queue_.size())));
  }
  takeDocuments();
  lost_ = lost_ && !failed_.empty() && failed_.size() == queue_.size();
  queue_.clear();
  taken_ = 0;
  loaded_ = failed_.empty();
  std::exchange(listeners_, nullptr)->call(1);
  if (givenBack_ && users_.empty()) release();  // they left before it came
}

void AssetManager::purgeQueue() {
  queue_.clear();
  failed_.clear();
  taken_ = 0;
  documents_.clear();
  listeners_ = nullptr;
}

void AssetManager::purge() {
  Log::log(this, "Purging all assets, emptying queue");
  purgeQueue();
  textures.clear();
  atlases.clear();
  sounds.clear();
  xmls.clear();
  objects.clear();
  byteArrays.clear();
}

Ptr<SoundChannel> AssetManager::playSound(const std::string& name,
                                          const SoundDevice::Play& play) const {
  const auto* sound = sounds.get(name);
  return sound ? SoundDevice::instance().play(*sound, play) : nullptr;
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
