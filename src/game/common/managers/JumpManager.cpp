/*
 * Turns a list of text parameters into a change of screen, window, stage or city. The first part
 * chooses the kind, the second the target, and kinds 1 and 6 also read a third. isThere tells
 * whether a jump would show nothing new; it can confirm that for kinds 1 and 4 and says no to the
 * others.
 */
#include "game/common/managers/JumpManager.h"

#include "framework/logger/Log.h"
#include "game/common/managers/BattleManager.h"
#include "game/common/managers/ScreenManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/common/openings/Main.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "platform/data/Text.h"

namespace {

constexpr int PALACE = 6;

void showView(int screenID, int viewID, std::any data = {}) {
  if (const auto screen = ScreenManager::getScene(screenID)) {
    screen->views().showView(viewID, std::move(data));
  }
}

// No screen from before the game, and none that is empty until its feature has opened it.
bool isPlace(int screen) {
  return screen >= ScreenType::GAMEWORLD_SCREEN && screen != ScreenType::BATTLE_SCREEN &&
         screen != ScreenType::SUPREME_SCREEN;
}

// Of the city: a part of it, or the palace.
int viewOf(int area) {
  return area == PALACE ? ScreenViewType::VIEW_PALACES_CITY : ScreenViewType::VIEW_AREA_CITY;
}

// One for each country, or one for all.
int cityOf(const std::string& cities) {
  const auto all = split(cities, ';');
  // With "11;12;13", country 2 gives 12, while country 0 or 4 gives 0. A single entry is read as
  // the first one, whatever the player's country is.
  const int country = all.size() > 1 ? PlayerModelLocator::instance().country : 1;
  const bool known = country >= 1 && country <= static_cast<int>(all.size());
  return known ? integerOf(all[static_cast<std::size_t>(country) - 1]) : 0;
}

}  // namespace

void JumpManager::jump(const std::vector<std::string>& parameters) {
  // A missing part reads as empty text instead of reaching past the end of the list.
  const auto part = [&](std::size_t i) {
    return i < parameters.size() ? parameters[i] : std::string();
  };
  const int type = integerOf(part(0)), target = integerOf(part(1));
  switch (type) {
    case 1:
      // A refused screen leaves the switch and ends at the log line below, like an unknown kind.
      if (!isPlace(target)) break;
      ScreenManager::setCurrentScreen(target);
      if (!part(2).empty()) showView(target, integerOf(part(2)));
      return;
    case 2:
      return WindowManager::setCurrentWindow(target);
    case 3:
      return BattleManager::gotoChapterByID(0, target);
    case 4:
      ScreenManager::setCurrentScreen(ScreenType::GAMEWORLD_SCREEN);
      // Area 6 opens the palace without data. Any other number opens the city view and travels
      // along in AreaOpening, where isThere reads it back.
      return showView(ScreenType::GAMEWORLD_SCREEN, viewOf(target),
                      target == PALACE ? std::any() : std::any(AreaOpening{target}));
    case 5:
      return WindowManager::showWindow(WindowType::WINDOW_TECH, target);
    case 6:
      // Takes the raw text and not target, since it may list one city for each country.
      return NResponder::dispatch(ApplicationCMD::GUIDE_TO_CITY, WorldType::Home, cityOf(part(1)),
                                  part(2));
    case 7:
      return NResponder::dispatch(ApplicationCMD::GUIDE_TO_CITY, WorldType::Cross, target, "");
  }
  Log::fatal(nullptr, "[JumpManager]跳转类型未定义:" + textOf(type));
}

bool JumpManager::isThere(const std::vector<std::string>& parameters) {
  if (parameters.size() < 2) return false;
  const int type = integerOf(parameters[0]), target = integerOf(parameters[1]);
  const int here = ScreenManager::currentScreen();
  // A third part asks for a view inside the screen, which isn't compared here, so the answer is no
  // even on the right screen.
  if (type == 1) return parameters.size() == 2 && here == target;
  const auto city = ScreenManager::getScene(ScreenType::GAMEWORLD_SCREEN);
  if (type != 4 || here != ScreenType::GAMEWORLD_SCREEN || !city) return false;
  const int view = viewOf(target);
  if (city->views().currentView() != view) return false;
  // On a pointer, any_cast gives null instead of throwing when the view was opened with other data
  // or none.
  const auto* area = std::any_cast<AreaOpening>(&city->views().getViewData(view)->data);
  return target == PALACE || (area && area->areaType == target);
}
