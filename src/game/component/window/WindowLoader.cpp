#include "game/component/window/WindowLoader.h"

#include "game/common/managers/LayerManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourceManager.h"
#include "platform/display/Movie.h"
#include "platform/motion/Tween.h"

void WindowLoader::show(Container&) {
  Window::show(container_ ? *container_ : LayerManager::getLayer(Layer::Top));
  if (blocks_ == Blocks::Touches) return;
  setAlpha(0);  // what comes at once needs none
  tween(*this, {.alpha = 1}, 200ms, {.delay = 300ms});
}

void WindowLoader::initialize() {
  const auto movie = ResourceManager::createFrameClip(StyleManager::textures("Loading"), 12);
  if (blocks_ == Blocks::Nothing) {
    add(movie);
    return;
  }
  add(StageManager::createStageModalBlocker(nullptr, rgb(0), 0));
  add(movie);
  ResizeManager::add(movie, {.anchor = Anchor::Center});
}
