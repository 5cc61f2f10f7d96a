/*
 * Fills an image loader from an address and tells others about it. An address ending in "atf" is
 * loaded as a texture packet, any other by the base loader; both ways end in one answer that hands
 * the texture on and then settles a pending fetch. Callbacks for the picture wait until a texture
 * arrives, those for the layout are kept and run after each one.
 */
#include "game/component/GIcon.h"

#include "framework/logger/Log.h"
#include "framework/util/LoaderUtil.h"
#include "game/common/resource/ResourceManager.h"
#include "platform/core/Report.h"

void GIcon::initialize() {
  ImageLoader::initialize();
  if (size_.x > 0) setWidth(size_.x);
  if (size_.y > 0) setHeight(size_.y);
}

void GIcon::registCallBack(std::function<void()> onLoadComplete, std::function<void()> onLayout) {
  const auto take = [isShown = isLoaded()](std::function<void()>& call, auto& calls) {
    if (!call) return;
    isShown ? call() : calls.push_back(std::move(call));
  };
  take(onLoadComplete, waiting_);
  take(onLayout, layouts_);
}

void GIcon::fetch(std::function<void()> onSettled) {
  // A fetch that is still pending is dropped here: its callback will not run.
  settled_ = nullptr;
  if (isLoaded() || url().empty()) return onSettled();
  settled_ = std::move(onSettled);
  giveBack();  // also one that failed
  fetchAgain();
  commit();
}

void GIcon::load(Scope& scope, const std::string& url, Loaded loaded) {
  const auto told = [this, url, loaded = std::move(loaded)](const Ptr<const Texture>& texture) {
    if (!texture) Log::error(this, "ioError:" + url);
    loaded(texture);
    // Taken out before it is called, so the callback may fetch again without its new callback
    // being lost.
    if (const auto settled = std::exchange(settled_, nullptr)) settled();
  };
  if (WebUtil::geExtension(url) != "atf") return ImageLoader::load(scope, url, told);
  ResourceManager::loadPacket(scope, url, [this, told](const Ptr<TexturePacket>& packet) {
    packet_ = packet;
    told(packet ? packet->texture : nullptr);
  });
}

void GIcon::textureChanged() {
  if (!isLoaded()) return packet_.reset();
  // Emptied first, so each runs once even if it registers another.
  for (const auto& call : std::exchange(waiting_, {})) guarded(call);
}

void GIcon::arranged() {
  // A copy, since a callback may register one more and so move the vector's storage.
  const auto calls = layouts_;
  for (const auto& call : calls) guarded(call);
}

void GIcon::enterStage() {
  fetchAgain();
  ImageLoader::enterStage();
}

void GIcon::leaveStage() {
  ImageLoader::leaveStage();
  if (memory_ == Memory::GivenBack) giveBack();
}

Ptr<GIcon> icon(const std::string& url, Point size) {
  const auto made = make<GIcon>(size);
  made->setSource(url);
  return made;
}

Ptr<GIcon> icon(Ptr<const Texture> texture, Point size) {
  const auto made = make<GIcon>(size);
  made->setSource(std::move(texture));
  return made;
}

Ptr<Node> PixelImage::hitInside(Point own) {
  const auto found = Picture::hitInside(own);
  // With a scale of 2, the point 10, 6 looks at pixel 5, 3 of the mask.
  const int x = static_cast<int>(own.x / scale_), y = static_cast<int>(own.y / scale_);
  if (!found || x < 0 || y < 0 || x >= mask_.width || y >= mask_.height) return nullptr;
  const auto alpha = static_cast<int>(mask_.at(x, y) >> 24);
  return alpha > alphaCutoff ? found : nullptr;
}
