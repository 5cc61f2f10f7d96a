#include "game/component/window/WindowGroup.h"

#include "game/common/managers/WindowManager.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/resource/ResourceManager.h"
#include "platform/data/Numbers.h"

// When a page can't be opened, the tab of the one that is still shown is marked again.
class WindowGroup::Pages final : public ViewNavigator {
 public:
  Pages(WindowGroup& group, Container& container)
      : ViewNavigator(container, nullptr, Openings::LatestWins), group_(group) {}

 protected:
  void onViewFail(int viewID) override {
    ViewNavigator::onViewFail(viewID);
    group_.markShownPage();
  }

 private:
  WindowGroup& group_;
};

void WindowGroup::initialize() {
  SimpleWindow::initialize();
  remove(windowBox);
  pages_ = make<Pages>(*this, *windowContainer);
  tabBar_ = add(make<TabBar>(), {24, 6});
  tabBar_->setGap(5);
  tabBar_->setDress([this](Tab& tab, int index) { dress(tab, index); });
  tabBar_->on(CHANGED, this, &WindowGroup::showPage);
  registerPages();
  tabBar_->setTabs(tabs_);
  tabs_->changes().add(scope(), [this](const Change&) { registerPages(); });
}

void WindowGroup::registerPages() {
  for (const int page : *tabs_) {
    pages_->registView(page, [page] {
      const auto made = WindowManager::getWindow(page);
      if (!made) return made;
      ResizeManager::remove(*made);  // it stands in the group, not on the screen
      made->setPosition({});
      return made;
    });
  }
}

void WindowGroup::dress(Tab& tab, int index) {
  const std::string id = textOf(tabs_->at(index));
  tab.setName(id);
  UIModelLocator::addUI(id, tab);
  const auto global = ResourceManager::getTextureResource("global");
  if (!global) return;
  tab.setSkin(Button::State::Up, global->createImage(id + "_up"));
  tab.setSkin(Button::State::Up, global->createImage(id + "_selected"), Button::Form::Selected);
}

void WindowGroup::onData() {
  if (isOpen()) apply();
}

void WindowGroup::onOpen() {
  SimpleWindow::onOpen();
  apply();
}

void WindowGroup::apply() {
  if (tabs_->isEmpty()) return;
  const auto* opening = data<GroupOpening>();
  const int asked = opening ? opening->selectedID : ViewNavigator::NONE;
  const int index = asked == ViewNavigator::NONE ? 0 : tabs_->indexOf(asked);
  const bool changes = tabBar_->selectedIndex() != index;
  changes ? tabBar_->setSelectedIndex(index) : showPage();
}

void WindowGroup::showPage() {
  const int index = tabBar_->selectedIndex();
  if (index < 0 || !isOpen()) return;
  const int page = tabs_->at(index);
  const auto* opening = data<GroupOpening>();
  pages_->showView(page, opening && opening->selectedID == page ? opening->data : std::any());
}

void WindowGroup::markShownPage() {
  tabBar_->setSelectedIndex(tabs_->indexOf(pages_->currentOpen()));
}

void WindowGroup::onClose() {
  SimpleWindow::onClose();
  tabBar_->setSelectedIndex(-1);
  pages_->setCurrentView(ViewNavigator::NONE);
}
