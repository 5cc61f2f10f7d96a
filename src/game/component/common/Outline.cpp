#include "game/component/common/Outline.h"

#include <map>

#include "game/common/managers/StyleManager.h"

namespace {

constexpr float COARSE = 5;  // so much smaller an outline is still fine enough for a finger

// All that look alike share one.
Bitmap outlineOf(const std::string& name, const Ptr<const Texture>& texture) {
  static auto& known = *new std::map<std::string, Bitmap>;
  Bitmap& outline = known[name];
  if (outline || !texture) return outline;
  const auto small = make<Picture>(texture);
  small->setScale(1 / COARSE);
  outline = small->snapshot();
  return outline;
}

}  // namespace

Ptr<PixelImage> outlined(const std::string& textureName) {
  const auto texture = StyleManager::texture(textureName);
  return make<PixelImage>(texture, outlineOf(textureName, texture), COARSE);
}
