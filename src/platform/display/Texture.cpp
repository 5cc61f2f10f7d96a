#include "platform/display/Texture.h"

#include "platform/core/Loop.h"
#include "platform/core/Report.h"
#include "platform/display/Gpu.h"
#include "platform/display/Stage.h"

Sheet::Sheet(const Bitmap& bitmap) : source_([bitmap] { return bitmap; }) { loaded(bitmap); }

Sheet::Sheet(Source source, const Bitmap& first) : source_(std::move(source)) { loaded(first); }

Sheet::~Sheet() { Gpu::remove(texture_); }

void Sheet::load(std::function<void(bool)> done) {
  if (isLoaded() || failed_) {
    if (done) Loop::clock().after(scope(), 0ms, [=, this] { done(isLoaded()); });
    return;
  }
  if (done) waiting_.push_back(std::move(done));
  released_ = false;
  if (std::exchange(loading_, true)) return;
  Loop::work(scope(), source_, [this](const Bitmap& bitmap) { loaded(bitmap); });
}

void Sheet::loaded(const Bitmap& bitmap) {
  loading_ = false;
  failed_ = !bitmap;
  if (failed_) report(Severity::Error, "Sheet", "a picture can't be read");
  if (!std::exchange(released_, false)) texture_ = Gpu::add(bitmap);
  width_ = bitmap.width;
  height_ = bitmap.height;
  Stage::refresh();
  for (const auto& done : std::exchange(waiting_, {})) guarded([&] { done(isLoaded()); });
}

void Sheet::release() {
  Gpu::remove(std::exchange(texture_, Gpu::NOTHING));
  released_ = loading_;
  failed_ = false;  // what could not be read may be there the next time
  Stage::refresh();
}

std::uint32_t Sheet::reload() {
  texture_ = Gpu::NOTHING;
  load();
  return texture_;
}

Texture::Texture(Ptr<Sheet> sheet, const Rect& pixels, float scale, const Rect& frame)
    : sheet_(std::move(sheet)),
      pixels_(pixels),
      frame_(frame),
      texels_(Texels::of(Gpu::NOTHING, pixels)),
      scale_(scale) {}

Texture::Texture(Ptr<Sheet> sheet, float scale) : Texture(std::move(sheet), {}, scale) {}
