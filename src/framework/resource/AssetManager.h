// Loads a list of files, tells how far it is, and keeps what they hold by their names.
#pragma once

#include <nlohmann/json.hpp>
#include <set>

#include "framework/resource/TexturePacket.h"

// Things of one kind by their names; a later one takes the place of an earlier one.
template <typename T>
class Shelf {
 public:
  void add(const std::string& name, T thing) { things_.insert_or_assign(name, std::move(thing)); }
  void remove(const std::string& name) { things_.erase(name); }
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
  std::map<std::string, T, TextOrder> things_;
};

class AssetManager : public Owner {
 public:
  using Progress = std::function<void(double ratio)>;

  // Files or addresses, named after the file. Of a folder, all that is in it.
  void enqueue(const std::vector<std::string>& assets);
  void enqueueWithName(const std::string& asset, const std::string& name);
  static std::string nameOf(const std::string& asset);
  std::size_t numQueuedAssets() const { return queue_.size(); }

  // Joins a load that is under way. The last ratio is 1, also when files failed; what is loaded
  // already tells it at once.
  void loadQueue(Scope& scope, Progress onProgress);
  void purgeQueue();
  void purge();
  bool isLoaded() const { return loaded_; }  // whole: what failed is tried again by the next load

  Shelf<Ptr<const Texture>> textures;
  Shelf<Ptr<Atlas>> atlases;
  Shelf<Xml> xmls;
  Shelf<nlohmann::json> objects;
  Shelf<std::string> byteArrays;  // also of sounds

  // Among the single textures first, then in the atlases.
  Ptr<const Texture> getTexture(const std::string& name) const;
  std::vector<std::string> getTextureNames(const std::string& prefix = {}) const;
  std::vector<Ptr<const Texture>> getTextures(const std::string& prefix = {}) const;

  // The atlases give their GPU memory back when their last user leaves, and get it again.
  void useTextureAtlases(const Owner* user) { users_.insert(user); }
  bool unLoadTextureAtlases(const Owner* user);  // whether nobody is left
  void reLoadTextureAtlases(Scope& scope, std::function<void()> onReload);
  bool textureDisposed() const { return loaded_ && users_.empty(); }

 private:
  struct Asset {
    std::string name, url;
    double part = 0;             // of what has come
    std::function<void()> take;  // once it is here
  };

  void load(const Ptr<Asset>& asset);
  void received(const Ptr<Asset>& asset, const std::string& type, const std::string& bytes);
  void finish(const Ptr<Asset>& asset, std::function<void()> take);
  void takeText(const std::string& name, const std::string& bytes);
  void takeDocuments();
  void tellProgress();
  void release();

  std::vector<Ptr<Asset>> queue_, failed_;
  std::size_t taken_ = 0;
  Ptr<Callbacks<double>> listeners_;  // while it loads
  std::vector<Xml> documents_;        // of atlases and fonts whose pictures come in the same list
  std::set<const Owner*> users_;
  bool loaded_ = false;
  bool givenBack_ = false;  // its last user left
};
