#include "game/common/managers/WayBack.h"

#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"

namespace {

struct Place {
  Long role;
  int screen, window;
  int view = ViewNavigator::NONE;  // of the screen, such as the city's homes
  std::any opening = {};
};

std::optional<Place>& left() {
  static auto& left = *new std::optional<Place>;
  return left;
}

}  // namespace

void WayBack::remember() {
  const int screen = ScreenManager::currentScreen();
  const bool isOpenToAll = screen == ScreenType::GAMEWORLD_SCREEN ||
                           screen == ScreenType::MISSION_SCREEN ||
                           screen == ScreenType::WORLD_SCREEN;
  if (!isOpenToAll) return;
  left() = {PlayerModelLocator::instance().roleUUID, screen, WindowManager::currentPage()};
  ViewNavigator& views = ScreenManager::getScene(screen)->views();
  left()->view = views.currentView();
  if (const ViewData* view = views.getViewData(left()->view)) left()->opening = view->data;
}

void WayBack::forget() { left().reset(); }

void WayBack::follow() {
  const auto place = std::exchange(left(), {});
  if (!place || place->role != PlayerModelLocator::instance().roleUUID) return;
  ScreenManager::setCurrentScreen(place->screen);
  if (place->view != ViewNavigator::NONE)
    ScreenManager::getScene(place->screen)->views().showView(place->view, place->opening);
  if (place->window != ViewNavigator::NONE) WindowManager::setCurrentWindow(place->window);
}
