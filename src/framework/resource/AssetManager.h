// Loads a list of files, tells how far it is, and keeps what they hold by their names.
#pragma once

#include <set>

#include "framework/logger/Log.h"
#include "framework/model/Data.h"
#include "framework/resource/TexturePacket.h"
#include "platform/data/Text.h"
#include "platform/sound/SoundDevice.h"

// Things of one kind by their names; a later one takes the place of an earlier one.
template <typename T>
class Shelf {
 public:
  Shelf(const Owner& owner, std::string kind) : Shelf(owner, kind, kind) {}
  Shelf(const Owner& owner, std::string kind, std::string shortKind)
      : owner_(owner), kind_(std::move(kind)), shortKind_(std::move(shortKind)) {}

  void add(const std::string& name, T thing) {
    Log::log(&owner_, "Adding " + kind_ + " '" + name + "'");
    if (get(name)) {
      Log::log(&owner_, "Warning: name was already in use; the previous " + shortKind_ +
                            " will be replaced.");
    }
    things_.insert_or_assign(name, std::move(thing));
  }
  void remove(const std::string& name) {
    Log::log(&owner_, "Removing " + lowerCase(kind_) + " '" + name + "'");
    things_.erase(name);
  }
  void clear() { things_.clear(); }

  const T* get(const std::string& name) const {
    const auto found = things_.find(name);
    return found == things_.end() ? nullptr : &found->second;
  }
  std::vector<std::string> names(const std::string& prefix = {}) const {
    std::vector<std::string> found;
    for (const auto& [name, thing] : things_) {
      if (name.starts_with(prefix)) found.push_back(name);
    }
    return found;
  }
  auto begin() const { return things_.begin(); }
  auto end() const { return things_.end(); }

 private:
  const Owner& owner_;
  std::string kind_, shortKind_;
  std::map<std::string, T, TextOrder> things_;
};

class AssetManager : public Owner {
 public:
  using Progress = std::function<void(double ratio)>;

  float scaleFactor = 1;  // of single pictures: pixels of a layout unit
  bool keepAtlasXmls = false, keepFontXmls = false;

  // Files or addresses, named after the file. Of a folder, all that is in it.
  void enqueue(const std::vector<std::string>& assets);
  std::string enqueueWithName(const std::string& asset, const std::string& name = {});
  std::size_t numQueuedAssets() const { return queue_.size() - taken_; }

  // Joins a load that is under way. The last ratio is 1, also when files failed; what was loaded
  // once tells it at once, and goes on with what was added since.
  void loadQueue(Scope& scope, Progress onProgress);
  void purgeQueue();
  void purge();
  bool isLoaded() const { return loaded_; }  // false after a failure; the next load tries again
  bool isLost() const { return lost_; }      // none of its files has come

  Shelf<Ptr<const Texture>> textures{*this, "texture"};
  Shelf<Ptr<Atlas>> atlases{*this, "texture atlas", "atlas"};
  Shelf<Ptr<const std::string>> sounds{*this, "sound"};
  Shelf<Xml> xmls{*this, "XML"};
  Shelf<Data> objects{*this, "object"};
  Shelf<std::string> byteArrays{*this, "byte array"};

  Ptr<SoundChannel> playSound(const std::string& name, const SoundDevice::Play& play = {}) const;

  // Among the single textures first, then in the atlases.
  Ptr<const Texture> getTexture(const std::string& name) const;
  std::vector<std::string> getTextureNames(const std::string& prefix = {}) const;
  std::vector<Ptr<const Texture>> getTextures(const std::string& prefix = {}) const;

  // The atlases give their GPU memory back when their last user leaves, and get it again.
  void useTextureAtlases(const Owner* user) { users_.insert(user); }
  bool unLoadTextureAtlases(const Owner* user);  // whether nobody is left
  void reLoadTextureAtlases(Scope& scope, std::function<void()> onReload);
  bool textureDisposed() const { return !lost_ && users_.empty(); }

 protected:
  // May change a file's bytes before they are read.
  virtual std::string transformData(std::string data, const std::string& /*url*/) { return data; }

 private:
  struct Asset {
    std::string name, url;
    float scale = 1;
    double part = 0;             // of what has come
    std::function<void()> take;  // once it is here
  };

  void load(const Ptr<Asset>& asset);
  void received(const Ptr<Asset>& asset, const std::string& type, std::string bytes);
  void finish(const Ptr<Asset>& asset, std::function<void()> take);
  void takeText(const std::string& name, const std::string& bytes);
  void takeDocuments();
  void takeAtlas(const Xml& description);
  void takeFont(const Xml& description);
  void tellProgress();
  void release();

  std::vector<Ptr<Asset>> queue_, failed_;
  std::size_t taken_ = 0;
  Ptr<Callbacks<double>> listeners_;  // while it loads
  std::vector<Xml> documents_;        // of atlases and fonts whose pictures come in the same list
  std::set<const Owner*> users_;
  bool loaded_ = false, lost_ = true;
  bool givenBack_ = false;  // its last user left
};
