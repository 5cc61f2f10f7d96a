#include "game/component/window/Screen.h"

#include "game/common/managers/StageManager.h"
#include "game/component/GIcon.h"
#include "game/component/window/WindowLoader.h"

Screen::Screen() {
  NResponder::add(ResizeManager::RESIZED, scope(), [this] {
    if (isOpen()) validate();
  });
}

ViewNavigator& Screen::views() {
  if (!views_) {
    views_ = make<ViewNavigator>(*this, make<WindowLoader>(), ViewNavigator::Openings::LatestWins);
  }
  return *views_;
}

void Screen::validate() {
  TextureWindow::validate();
  if (const auto& picture = backGroundContent()) {
    const auto half = [](float space) { return std::floor(space / 2); };
    const auto width = static_cast<float>(StageManager::stageLayoutWidth);
    const auto height = static_cast<float>(StageManager::stageLayoutHeight);
    picture->setPosition({half(width - picture->width()), half(height - picture->height())});
  }
  onResize();
}

void Screen::letGo() {
  TextureWindow::letGo();
  if (views_) views_->setCurrentView(ViewNavigator::NONE);
}
