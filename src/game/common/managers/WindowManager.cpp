#include "game/common/managers/WindowManager.h"

#include <ranges>

#include "framework/logger/Log.h"
#include "game/common/GameConfig.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LayerManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StageManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowTable.h"
#include "game/component/tip/ButtonHint.h"
#include "game/component/window/WindowGroup.h"
#include "game/component/window/WindowLoader.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/WindowType.h"
#include "platform/control/Button.h"
#include "platform/display/Stage.h"

namespace {

std::map<int, Ptr<Collection<int>>>& groupTabs() {
  static auto& tabs = *new std::map<int, Ptr<Collection<int>>>;
  return tabs;
}

Ptr<ViewNavigator>& current() {
  static auto& navigator = *new Ptr<ViewNavigator>;
  return navigator;
}

class WindowNavigator final : public ViewNavigator {
 public:
  WindowNavigator()
      : ViewNavigator(LayerManager::getLayer(Layer::Window), make<WindowLoader>(),
                      Openings::SideBySide) {}

  void setCurrentView(int viewID) override {
    const WindowGroupData* group = hasView(viewID) || viewID == NONE ? groupWith(viewID) : nullptr;
    const int realID = group ? group->id : viewID;
    Log::log(this, "打开窗口 ID:" + textOf(viewID) + "|RealID:" + textOf(realID));
    if (viewID != NONE && !hasView(realID)) return ViewNavigator::setCurrentView(viewID);
    if (!hasWhatItNeeds(viewID)) return;
    if (viewID != NONE && groupTabs().contains(realID)) {
      const auto& tabs = *groupTabs()[realID];
      if (tabs.isEmpty()) return TipManager::bubble(localText("system.tipNotOpen"));
      if (!group && !hasWhatItNeeds(tabs.at(0))) return;
      GroupOpening opening;
      if (group) opening = {viewID, std::exchange(getViewData(viewID)->data, {})};
      ViewData& shown = *getViewData(realID);
      shown.data = opening;
      shown.hideCurrent = !group || std::exchange(getViewData(viewID)->hideCurrent, true);
    }
    if (isOpen(realID)) return getView(realID)->setData(getViewData(realID)->data);
    if (const int top = currentView(); top != NONE && traitsOf(top).singleShow) hideAllView();
    ViewNavigator::setCurrentView(realID);
  }

 protected:
  void initialize() override {
    ViewNavigator::initialize();
    setContentScaleFactor(GameConfig::platform == 0 ? 1 : 0.8f);
    blocker_ = StageManager::createStageModalBlocker([this] {
      if (traitsOf(guarded_).modalAutoHide) hideView(guarded_);
    });
  }

  void onViewOpen(Window& view) override {
    NResponder::dispatch(ApplicationCMD::ON_WINDOW_OPEN, view.windowID);
    guard();
    Log::log(this, "打开窗口完成 ID:" + textOf(view.windowID));
  }

  void onViewClose(Window& view) override {
    guard();
    NResponder::dispatch(ApplicationCMD::ON_WINDOW_CLOSE, view.windowID);
    Log::log(this, "窗口关闭完成 ID:" + textOf(view.windowID));
  }

  Container& layerOf(const Window& view) override {
    return isHighest(view.windowID) ? LayerManager::getLayer(Layer::Tip)
                                    : ViewNavigator::layerOf(view);
  }

 private:
  // The shop stands above everything, as questions lead to it, and its own offers above the shop.
  // So does a check that the server waits for.
  static bool isHighest(int windowID) {
    return windowID == WindowType::GROUP_RECHARGE || windowID == WindowType::WINDOW_DOUBLE_REWARD ||
           windowID == WindowType::WINDOW_SECURITY;
  }

  // The veil lies right beneath the topmost window that wants one.
  void guard() {
    blocker_->removeFromParent();
    int top = NONE;
    for (const int id : activeViews()) {
      const bool isAbove = isHighest(id) || !isHighest(top);
      if (isAbove && traitsOf(id).hasModal && isOpen(id)) top = id;
    }
    if (top == NONE) return;
    guarded_ = top;
    const auto view = getView(top);
    if (view->parent()) view->parent()->insertUnder(blocker_, *view);
  }

  Ptr<Node> blocker_;
  int guarded_ = NONE;
};

bool isReached(const Node& node) {
  if (!node.isOnStage()) return false;
  const Rect place = node.bounds(nullptr);
  const Point middle{place.x + place.width / 2, place.y + place.height / 2};
  const auto found = middle.x < 0 ? nullptr : Stage::hit(middle);  // some wait beside the screen
  return found && found->isInside(node);
}

// Each puts itself in the place of those before it.
Callbacks<std::function<void()>*>& panels() {
  static auto& panels = *new Callbacks<std::function<void()>*>;
  return panels;
}

// The topmost one that the player could press. Some windows, such as the chat, are no views.
Button* closeButton(Node& node) {
  if (!node.visible()) return nullptr;
  if (const auto button = dynamic_cast<Button*>(&node)) {
    if (!ButtonHint::pictureOf(*button).ends_with("close")) return nullptr;
    return isReached(*button) ? button : nullptr;
  }
  const auto container = dynamic_cast<Container*>(&node);
  if (!container) return nullptr;
  for (const auto& child : container->children() | std::views::reverse) {
    if (const auto button = closeButton(*child)) return button;
  }
  return nullptr;
}

}  // namespace

ViewNavigator& WindowManager::navigator() {
  if (!current()) current() = make<WindowNavigator>();
  return *current();
}

void WindowManager::forgetWindows() {
  hideAllWindow();
  hideWindow(WindowType::WINDOW_SECURITY);
  current().reset();
  groupTabs().clear();
}

void WindowManager::initialize() {
  for (const WindowGroupData& group : windowGroups()) {
    if (hasWindow(group.id)) continue;
    const auto tabs = make<Collection<int>>();
    groupTabs()[group.id] = tabs;
    registWindow(group.id, [&group, tabs] {
      const auto window = make<WindowGroup>(tabs);
      if (*group.pack)
        window->setTextures(group.pack, group.packID, TextureWindow::Memory::GivenBack);
      return window;
    });
  }
}

void WindowManager::registWindow(int windowID, std::function<Ptr<Window>()> make, Needs needs) {
  navigator().registView(windowID, std::move(make), Placement{.anchor = Anchor::Center});
  ViewData& window = *navigator().getViewData(windowID);
  window.hideCurrentAble = traitsOf(windowID).hideCurrentAble;
  window.needs = std::move(needs);
}

void escapeCloses(Scope& scope, const Node& panel, std::function<void()> close) {
  panels().add(scope, [&panel, close = std::move(close)](std::function<void()>* top) {
    if (isReached(panel)) *top = close;
  });
}

void escapePresses(Button& wayOut) {
  escapeCloses(wayOut.scope(), wayOut, [&wayOut] { wayOut.tap(); });
}

bool closePanel() {
  std::function<void()> close;
  panels().call(&close);
  if (close) close();
  return close != nullptr;
}

bool closeTopWindow() {
  if (const auto close = closeButton(Stage::game())) {
    close->tap();
    return true;
  }
  return current() && !current()->activeViews().empty();
}

bool isAnyOpen(bool WindowTraits::*trait) {
  return current() && std::ranges::any_of(current()->activeViews(),
                                          [trait](int window) { return traitsOf(window).*trait; });
}

int WindowManager::currentPage() {
  const int window = currentWindow();
  if (window == ViewNavigator::NONE) return window;
  const auto group = std::dynamic_pointer_cast<WindowGroup>(getWindow(window));
  if (group) return group->plainPage();
  const bool isPlain = !navigator().getViewData(window)->data.has_value();
  return isPlain && traitsOf(window).comesBack ? window : ViewNavigator::NONE;
}

void WindowManager::showWindow(int windowID, std::any data, Below below) {
  navigator().showView(windowID, std::move(data), below == Below::Hidden);
}

Ptr<Collection<int>> WindowManager::openTabs(int groupID) {
  const auto found = groupTabs().find(groupID);
  return found == groupTabs().end() ? nullptr : found->second;
}

void WindowManager::setWindowOpenList(const std::vector<int>& windows, Listing listing) {
  for (const WindowGroupData& group : windowGroups()) {
    for (const int tab : group.tabs) {
      const bool listed = std::ranges::count(windows, tab) > 0;
      if (listed || listing == Listing::Whole) setTabOpen(group, tab, listed);
    }
  }
}

void WindowManager::setWindowOpen(int windowID, bool open) {
  for (const WindowGroupData& group : windowGroups()) {
    if (std::ranges::count(group.tabs, windowID) > 0) setTabOpen(group, windowID, open);
  }
}

// One after the other, so that an open group keeps the tab that it shows.
void WindowManager::setTabOpen(const WindowGroupData& group, int tab, bool open) {
  const auto tabs = openTabs(group.id);
  if (!tabs) return;
  const int present = tabs->indexOf(tab);
  if (!open) return tabs->remove(present);
  if (present >= 0 || !hasWindow(tab)) return;
  const auto end = std::ranges::find(group.tabs, tab);
  const auto before =
      std::count_if(group.tabs.begin(), end, [&](int other) { return tabs->indexOf(other) >= 0; });
  tabs->insert(static_cast<int>(before), tab);
}

void WindowManager::closeOpenWindows(const std::vector<int>& ids) {
  for (const int id : ids) {
    if (!hasWindow(id)) continue;
    const WindowGroupData* group = groupWith(id);
    if (openTabs(id) || (!group && traitsOf(id).singleShow)) {
      hideWindow(id);
    } else if (group && openTabs(group->id)->indexOf(id) >= 0) {
      if (isOpen(id)) hideWindow(group->id);
      setWindowOpen(id, false);
    }
  }
}
