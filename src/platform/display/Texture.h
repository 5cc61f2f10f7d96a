// Pictures as views hold them: handles that stay valid while the GPU's memory comes and goes.
#pragma once

#include <functional>
#include <string>

#include "platform/core/Scope.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Canvas.h"
#include "platform/display/Gpu.h"

// The pixels of a whole picture file or atlas.
class Sheet : public Owner {
 public:
  using Source = std::function<Bitmap()>;  // runs on another thread, again after each release

  // An empty size is learnt at the first load.
  explicit Sheet(Source source) : source_(std::move(source)) {}
  Sheet(Source source, const Bitmap& first);  // the pixels are here already
  explicit Sheet(const Bitmap& bitmap);
  ~Sheet() override;

  int width() const { return width_; }
  int height() const { return height_; }
  bool isLoaded() const { return texture_ != 0; }

  void load(std::function<void(bool loaded)> done = nullptr);  // also reports when nothing is to do
  void release();  // gives the GPU's memory back; whoever still draws from it makes it load again

  // What the painter draws. Asking for a released one loads it.
  std::uint32_t texture() { return Gpu::isLost(texture_) ? reload() : texture_; }

 private:
  std::uint32_t reload();
  void loaded(const Bitmap& bitmap);

  Source source_;
  int width_ = 0, height_ = 0;
  std::uint32_t texture_ = 0;
  bool loading_ = false, failed_ = false;
  bool released_ = false;  // while it was loading
  std::vector<std::function<void(bool)>> waiting_;
};

// A part of a sheet. Sizes are in layout units, `scale` pixels each.
class Texture {
 public:
  Texture(Ptr<Sheet> sheet, const Rect& pixels, float scale = 1, const Rect& frame = {});
  explicit Texture(Ptr<Sheet> sheet, float scale = 1);

  float width() const { return (frame_.width > 0 ? frame_.width : pixels().width) / scale_; }
  float height() const { return (frame_.height > 0 ? frame_.height : pixels().height) / scale_; }
  float scale() const { return scale_; }

  // Where the pixels lie in the sheet, and the trimmed picture's full frame relative to them.
  Rect pixels() const { return pixels_.width > 0 ? pixels_ : whole(); }
  const Rect& frame() const { return frame_; }
  Texels texels() const {
    Texels texels = texels_;
    texels.texture = sheet_->texture();
    return texels.right > 0 ? texels : Texels::of(texels.texture, whole());
  }
  const Ptr<Sheet>& sheet() const { return sheet_; }

  std::string id;
  float slice = 0;  // how wide the borders are that keep their size, in pixels of the sheet

 private:
  Rect whole() const {
    return {0, 0, static_cast<float>(sheet_->width()), static_cast<float>(sheet_->height())};
  }

  Ptr<Sheet> sheet_;
  Rect pixels_, frame_;
  Texels texels_;
  float scale_;
};
