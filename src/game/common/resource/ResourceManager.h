// Where every view gets its pictures from: packs by their ids, single textures, and packets.
#pragma once

#include "framework/resource/AssetManager.h"
#include "framework/resource/PacketManager.h"
#include "platform/display/Movie.h"

class GButton;
class ProgressBar;

// The pictures of a screen, a window or a whole group of them. Windows that name the same id share
// one pack.
class TextureResource : public AssetManager {
 public:
  // None, and a log line, when the pack lacks it. A size of 0 is the texture's own.
  Ptr<Picture> createImage(const std::string& name, Point position = {}, Point size = {}) const;
  Ptr<GButton> createButton(const std::string& name) const;
  Ptr<ProgressBar> createProgressBar(const std::string& name, const Rect& grid) const;
  Ptr<Movie> createFrameClip(const std::string& prefix, float frameRate = 24,
                             Point position = {}) const;
};

class ResourceManager {
 public:
  // Makes the pack at its first use, and loads it unless it is loaded. A number and its text are
  // the same id.
  static Ptr<TextureResource> loadResource(Scope& scope, const std::string& id,
                                           const std::vector<std::string>& files,
                                           AssetManager::Progress onProgress = nullptr);
  static Ptr<TextureResource> getTextureResource(const std::string& id);
  static Ptr<TextureResource> searchTextureResource(const std::string& textureName);

  // Packs, single textures and atlases share their names: whoever takes one first keeps it.
  static bool hasResource(const std::string& name);
  static void addTextureResource(const std::string& id, Ptr<TextureResource> pack);
  static void addTexture(const std::string& name, Ptr<const Texture> texture);
  static void addTextureAtlas(const std::string& name, Ptr<Atlas> atlas);
  static void remove(const std::string& name);
  static void dispose();  // all of them

  // Among the single textures first, then in the atlases, then in the packs.
  static Ptr<const Texture> getTexture(const std::string& name);
  static Ptr<const Texture> getSingleTexture(const std::string& name);
  static Ptr<Atlas> getTextureAtlas(const std::string& name);
  static std::vector<Ptr<const Texture>> getTextures(const std::string& prefix);

  // Rewinds when it leaves the stage, and plays when it enters.
  static Ptr<Movie> createFrameClip(const std::vector<Ptr<const Texture>>& textures,
                                    float frameRate = 24, Point position = {});

  static void loadPacket(Scope& scope, const std::string& url, PacketManager::Complete onComplete);
  static void loadPacket(Scope& scope, const std::vector<std::string>& urls,
                         std::function<void()> onComplete);
  static Ptr<TexturePacket> getPacket(const std::string& url);
};
