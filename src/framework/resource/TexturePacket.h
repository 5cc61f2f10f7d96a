// What a packet file holds, ready to be drawn: a texture, or an atlas of many, and bitmap fonts.
#pragma once

#include <functional>
#include <optional>

#include "platform/data/Xml.h"
#include "platform/display/Atlas.h"

class TexturePacket : public Owner {
 public:
  using Complete = std::function<void(const Ptr<TexturePacket>&)>;

  // Always ends, with an empty packet when the file is missing or broken. Its fonts are known to
  // the whole game from then on.
  static void unCompressByURL(Scope& scope, const std::string& url, Complete onComplete,
                              std::function<void(double)> onProgress = nullptr);
  static void unCompress(Scope& scope, std::string bytes, const std::string& url,
                         Complete onComplete);

  explicit operator bool() const { return texture != nullptr; }

  std::string url, id;
  Ptr<const Texture> texture;  // the one picture of an atlas that has only one, else the whole
  Ptr<Atlas> textureAtlas;
  bool isFont = false;

  int textureCount() const {
    return textureAtlas ? static_cast<int>(textureAtlas->names().size()) : 0;
  }

 private:
  struct Contents {
    Bitmap picture;
    std::optional<Xml> config;
  };
  static Ptr<Contents> read(std::string_view file);
  void build(const Contents& contents, Sheet::Source source);
  void addAtlas(const Xml& atlas, const Ptr<Sheet>& sheet, float scale);
  void addFonts(const Xml& parent);
};

// One that also says which animations are made from its pictures.
class AnimationPacket : public TexturePacket {
 public:
  explicit AnimationPacket(const Xml& root);

  Xml animationXML;
  bool partMode = false;  // for a `PartAnimationPlayer`, else for a `FrameMoviePlayer`
};
