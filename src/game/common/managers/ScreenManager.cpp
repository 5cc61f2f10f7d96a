/*
 * Holds the one navigator that opens screens on the Screen layer, and a table of the views that
 * features add to screens. Registering stores factories; when a screen is made, its factory hands
 * it the views noted for it so far, and a view registered after that goes straight to the live
 * screen. The bus hears when an opening starts and when it is done, and a failed one offers the
 * player another try.
 */
#include "game/common/managers/ScreenManager.h"

#include "framework/logger/Log.h"
#include "game/common/managers/LayerManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/component/window/WindowLoader.h"
#include "game/constant/ApplicationCMD.h"
#include "game/net/MessageManager.h"

namespace {

class ScreenNavigator final : public ViewNavigator {
 public:
  ScreenNavigator()
      : ViewNavigator(LayerManager::getLayer(Layer::Screen), make<WindowLoader>(),
                      Openings::LatestWins) {}

  void setCurrentView(int viewID) override {
    Log::log(this, "开始进入场景:" + textOf(viewID));
    resetActiving(viewID);  // it starts over
    ViewNavigator::setCurrentView(viewID);
    // An unregistered id is passed to the base class but not announced. NONE is announced although
    // no view is registered for it.
    if (viewID != NONE && !hasView(viewID)) return;
    NResponder::dispatch(ApplicationCMD::SCREEN_ENTER_START, viewID);
  }

 protected:
  void onViewOpen(Window& view) override {
    NResponder::dispatch(ApplicationCMD::SCREEN_ENTER, view.windowID);
    Log::log(this, "进入场景完成:" + textOf(view.windowID));
  }

  void onViewFail(int viewID) override {
    if (!NResponder::has(ApplicationCMD::LOADING_STATE)) return ask(viewID);
    // While the opening screen covers the game, only that one can be seen.
    const auto tell = [](int state, const char* text, const std::function<void()>& retry) {
      NResponder::dispatch(ApplicationCMD::LOADING_STATE, state, LocaleManager::getString(text),
                           retry);
    };
    // The retry runs long after this method has returned, so it holds copies of tell and viewID.
    // It shows the busy state without a retry, then opens the same screen again.
    tell(LoadingState::FAILED, "system.checkNetwork.@text", [tell, viewID] {
      tell(LoadingState::BUSY, "system.tipEnter.@text", nullptr);
      ScreenManager::setCurrentScreen(viewID);
    });
  }

 private:
  // What led here has often done its work: before the game itself the other way is the login.
  void ask(int viewID) {
    const auto again = [viewID] { ScreenManager::setCurrentScreen(viewID); };
    const auto back = [this] {
      // Relies on the order of the ScreenType numbers: with screen 3 open this logs out, with 4 or
      // higher it does nothing.
      if (currentOpen() < ScreenType::GAMEWORLD_SCREEN) MessageManager::instance().logout();
    };
    TipManager::ask(localText("system.checkNetwork"), {.callBack = again}, {.callBack = back});
  }
};

// The views that features bring for a screen, which gets them when it is made.
struct ScreenView {
  std::function<Ptr<Window>()> make;
  Placement placement;
};
std::map<int, ScreenView>& viewsOf(int screenID) {
  // Never destroyed, so factories can still read it while the program ends. Asking for an unknown
  // screen adds an empty entry.
  static auto& views = *new std::map<int, std::map<int, ScreenView>>;
  return views[screenID];
}

}  // namespace

ViewNavigator& ScreenManager::navigator() {
  static const auto& navigator = *new Ptr<ViewNavigator>(make<ScreenNavigator>());
  return *navigator;
}

void ScreenManager::registScreen(int screenID, std::function<Ptr<Screen>()> make) {
  navigator().registView(screenID, [screenID, make = std::move(make)] {
    const auto screen = make();
    // Read when the screen is made, not when it is registered, so views named in between are
    // included.
    for (const auto& [id, view] : viewsOf(screenID)) {
      screen->views().registView(id, view.make, view.placement);
    }
    return screen;
  });
}

void ScreenManager::registView(int screenID, int viewID, Anchor anchor,
                               std::function<Ptr<Window>()> make) {
  const ScreenView view{std::move(make), {.anchor = anchor}};
  // The table keeps the first view under an id. It stores a copy, so the view can still be used
  // below.
  viewsOf(screenID).try_emplace(viewID, view);
  const ViewData* screen = navigator().getViewData(screenID);
  // A screen that exists has already run its factory and wouldn't look at the table again.
  if (screen && screen->content) {
    getScene(screenID)->views().registView(viewID, view.make, view.placement);
  }
}

Ptr<Screen> ScreenManager::getScene(int screenID) {
  return std::dynamic_pointer_cast<Screen>(navigator().getView(screenID));
}

void ScreenManager::showScreen(int screenID, std::any data) {
  navigator().showView(screenID, std::move(data));
}
