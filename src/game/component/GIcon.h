// One picture: a texture, or a file by its address. It gives its memory back when it leaves the
// stage, and shows again when it returns.
#pragma once

#include "framework/resource/TexturePacket.h"
#include "platform/control/ImageLoader.h"

class GIcon : public ImageLoader {
 public:
  enum class Memory { Kept, GivenBack };  // when it leaves the stage

  explicit GIcon(Point size = {}, Memory memory = Memory::GivenBack)
      : size_(size), memory_(memory) {}

  // The first runs once the picture is shown, the other after each layout. When there is a picture
  // already, both run now and never again.
  void registCallBack(std::function<void()> onLoadComplete,
                      std::function<void()> onLayout = nullptr);

  // Loads it now, though nobody sees it yet, and tells once it is there or can't be.
  void fetch(std::function<void()> onSettled);
  using ImageLoader::giveBack;

 protected:
  void initialize() override;
  void load(Scope& scope, const std::string& url, Loaded loaded) override;
  void textureChanged() override;
  void arranged() override;
  void enterStage() override;
  void leaveStage() override;

 private:
  Point size_;
  Memory memory_;
  Ptr<TexturePacket> packet_;  // lives as long as somebody shows it
  std::vector<std::function<void()>> waiting_, layouts_;
  std::function<void()> settled_;
};

Ptr<GIcon> icon(const std::string& url, Point size = {});
Ptr<GIcon> icon(Ptr<const Texture> texture, Point size = {});

// Touched only where a mask, drawn a little larger or smaller, is not transparent.
class PixelImage : public Picture {
 public:
  PixelImage(Ptr<const Texture> texture, Bitmap mask, float maskScale)
      : Picture(std::move(texture)),
        mask_(std::move(mask)),
        scale_(std::clamp(maskScale, 0.01f, 10.f)) {}

  int alphaCutoff = 32;

 protected:
  Ptr<Node> hitInside(Point own) override;

 private:
  Bitmap mask_;
  float scale_;
};
