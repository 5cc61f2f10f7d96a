// Switches between whole screens: login, main city, world, battle.
//
//   ScreenManager::setCurrentScreen(ScreenType::GAMEWORLD_SCREEN);
#pragma once

#include "game/component/window/Screen.h"

namespace ScreenType {
inline constexpr int LOADING_SCREEN = 1;
inline constexpr int QUICK_LOGIN_SCREEN = 2;
inline constexpr int CREATE_ROLE_SCREEN = 3;
// The dividing line between the screens before the game and those in it: the dialog after a failed
// opening compares against this number to decide on a logout. A new screen has to be numbered on
// the right side of it.
inline constexpr int GAMEWORLD_SCREEN = 4;
inline constexpr int BATTLE_SCREEN = 5;
inline constexpr int MISSION_SCREEN = 6;
inline constexpr int WORLD_SCREEN = 7;
inline constexpr int ARENA_SCREEN = 8;
inline constexpr int CROSS_WORLD_SCREEN = 9;
inline constexpr int SUPREME_SCREEN = 10;
inline constexpr int CROSS_COUNTRY_SCREEN = 11;
}  // namespace ScreenType

namespace ScreenViewType {
// These start at 10000, well clear of the screen numbers. They are registered with the screen that
// holds them, not with the navigator of screens.
inline constexpr int LOGIN_INPUT = 10000;
inline constexpr int LOGIN_SELECT_ROLE = 10001;
inline constexpr int VIEW_MAIN_CITY = 10002;
inline constexpr int VIEW_AREA_CITY = 10003;
inline constexpr int VIEW_PALACES_CITY = 10004;
}  // namespace ScreenViewType

class ScreenManager {
 public:
  template <typename View>
  static void registScreen(int screenID) {
    // Nothing is built here. The lambda is stored and makes the view when the navigator needs it,
    // so View must convert to a Ptr<Screen>.
    registScreen(screenID, [] { return make<View>(); });
  }
  // A view of another feature's screen, whichever of the two is named first.
  template <typename View>
  static void registView(int screenID, int viewID, Anchor anchor = Anchor::Center) {
    registView(screenID, viewID, anchor, [] { return make<View>(); });
  }
  // Removes the screen's factory from the navigator, while the views that features registered for
  // that screen stay in their table and are handed out if it is registered again.
  static void unRegisterScene(int screenID) { navigator().unRegisterView(screenID); }
  static bool hasScene(int screenID) { return navigator().hasView(screenID); }
  // Null when there is no such view or when it isn't a Screen.
  static Ptr<Screen> getScene(int screenID);

  static int currentScreen() { return navigator().currentView(); }  // opening, or open
  static int previousScreen() { return navigator().previousView(); }
  static void setCurrentScreen(int screenID) { navigator().setCurrentView(screenID); }
  static void showScreen(int screenID, std::any data = {});
  static void hideScreen(int screenID) { navigator().hideView(screenID); }
  // One flag for the whole navigator, not one for each screen. The channel's sign-in sets it and
  // reads it back to learn whether somebody still waits.
  static void setLoadingState(bool loading) { navigator().setLoadingState(loading); }
  static bool loadingState() { return navigator().loadingState(); }
  static bool isOpen(int screenID) { return navigator().isOpen(screenID); }
  static bool isActiving(int screenID) { return navigator().isActiving(screenID); }

 private:
  static void registScreen(int screenID, std::function<Ptr<Screen>()> make);
  static void registView(int screenID, int viewID, Anchor anchor,
                         std::function<Ptr<Window>()> make);
  static ViewNavigator& navigator();
};
