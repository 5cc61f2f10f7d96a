#include "platform/control/ImageLoader.h"

#include "platform/core/Loop.h"
#include "platform/net/Http.h"

void ImageLoader::initialize() { picture_ = add(make<Picture>()); }

void ImageLoader::setSource(Ptr<const Texture> texture) {
  loading_.end();
  url_.clear();
  committed_ = true;
  if (texture == picture_->texture()) return;
  show(std::move(texture));
}

void ImageLoader::setSource(const std::string& url) {
  if (url == url_ && !url.empty()) return;
  setSource(Ptr<const Texture>());
  url_ = url;
  committed_ = url.empty();
  invalidate();
}

void ImageLoader::giveBack() {
  if (url_.empty()) return;
  loading_.end();
  gaveBack_ = true;
  committed_ = false;
  if (isLoaded()) show(nullptr);
}

void ImageLoader::fetchAgain() {
  if (std::exchange(gaveBack_, false)) invalidate();
}

void ImageLoader::show(Ptr<const Texture> texture) {
  picture_->setTexture(std::move(texture));
  invalidate();
  textureChanged();
  if (isLoaded()) raise(LOADED);
}

void ImageLoader::commit() {
  if (gaveBack_ || std::exchange(committed_, true)) return;
  load(loading_, url_, [this](Ptr<const Texture> texture) {
    if (texture) return show(std::move(texture));
    raise(LOAD_FAILED);
  });
}

void ImageLoader::load(Scope& scope, const std::string& url, Loaded loaded) {
  Http::get(scope, {.url = url, .mostBytes = MostBytes::PICTURE}, [&scope, loaded](const HttpResult& result) {
    Loop::work(
        scope, [bytes = result.body] { return decode(bytes); },
        [loaded](const Bitmap& bitmap) {
          loaded(bitmap ? std::make_shared<Texture>(make<Sheet>(bitmap)) : nullptr);
        });
  });
}

Point ImageLoader::arrange(Point wish) {
  commit();
  const auto& texture = picture_->texture();
  const Point size{wish.x >= 0 ? wish.x
                   : texture   ? texture->width()
                               : 0,
                   wish.y >= 0 ? wish.y
                   : texture   ? texture->height()
                               : 0};
  picture_->setSize(size.x, size.y);
  return size;
}
