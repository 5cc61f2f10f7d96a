// Opens, stacks and closes windows, dialogs and groups of tabs.
//
//   WindowManager::setCurrentWindow(WindowType::WINDOW_SETTING);
//   WindowManager::showWindow(WindowType::WINDOW_BAG, BagOpening{.item = id});
#pragma once

#include "game/component/window/ViewNavigator.h"
#include "platform/control/Collection.h"

struct WindowGroupData;

class WindowManager {
 public:
  // Each feature names its own; how a window behaves stands in one table.
  template <typename View>
  static void registWindow(int windowID, Needs needs = nullptr) {
    registWindow(
        windowID, [] { return make<View>(); }, std::move(needs));
  }
  static void registWindow(int windowID, std::function<Ptr<Window>()> make, Needs needs = nullptr);
  static void unRegisterWindow(int windowID) { navigator().unRegisterView(windowID); }
  static bool hasWindow(int windowID) { return navigator().hasView(windowID); }
  static Ptr<Window> getWindow(int windowID) { return navigator().getView(windowID); }

  static int currentWindow() { return navigator().currentView(); }
  // The same, or its group's page, as far as it opens by its id alone; else none.
  static int currentPage();
  static void setCurrentWindow(int windowID) { navigator().setCurrentView(windowID); }
  enum class Below { Hidden, Kept };  // the window that is open now
  static void showWindow(int windowID, std::any data = {}, Below below = Below::Hidden);
  static void hideWindow(int windowID) { navigator().hideView(windowID); }
  static void hideAllWindow() { navigator().hideAllView(); }
  static void toggleWindow(int windowID) { navigator().toggleView(windowID); }
  static void setLoadingState(bool loading) { navigator().setLoadingState(loading); }
  static bool isOpen(int windowID) { return navigator().isOpen(windowID); }
  static bool isActiving(int windowID) { return navigator().isActiving(windowID); }

  // The tabs that a group shows, as the server has opened them.
  static Ptr<Collection<int>> openTabs(int groupID);
  enum class Listing { Whole, Added };
  static void setWindowOpenList(const std::vector<int>& windows, Listing listing = Listing::Whole);
  static void setWindowOpen(int windowID, bool open);
  static void closeOpenWindows(const std::vector<int>& ids);

  static void initialize();     // the groups
  static void forgetWindows();  // a test brings its own

 private:
  static void setTabOpen(const WindowGroupData& group, int tab, bool open);
  static ViewNavigator& navigator();
};
