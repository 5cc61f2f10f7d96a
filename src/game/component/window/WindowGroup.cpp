#include "game/component/window/WindowGroup.h"

#include "game/common/managers/WindowManager.h"
#include "game/common/model/UIModelLocator.h"
#include "game/common/resource/ResourceManager.h"
#include "game/component/window/WindowLoader.h"
#include "platform/core/Loop.h"
#include "platform/data/Numbers.h"

namespace {
constexpr float TABS_TOP = 6;
constexpr Point WHEEL{432, 270};
}

// When a page can't be opened, the tab of the one that is still shown is marked again. A page that
// closes by itself leaves no empty frame behind.
class WindowGroup::Pages final : public ViewNavigator {
 public:
  Pages(WindowGroup& group, Container& container, const Ptr<Container>& wheel)
      : ViewNavigator(container, make<WindowLoader>(WindowLoader::Blocks::Nothing, wheel),
                      Openings::LatestWins),
        group_(group) {}

 protected:
  void onViewFail(int viewID) override {
    ViewNavigator::onViewFail(viewID);
    group_.markShownPage();
  }
  void onViewClose(Window&) override {
    if (activeViews().empty()) group_.hide();
  }

 private:
  WindowGroup& group_;
};

void WindowGroup::initialize() {
  SimpleWindow::initialize();
  remove(windowBox);
  pages_ = make<Pages>(*this, *windowContainer, add(make<Container>(), WHEEL));
  tabBar_ = add(make<TabBar>(), {24, TABS_TOP});
  tabBar_->setGap(5);
  tabBar_->setSelectedIndex(-1);  // or it would choose the first one by itself
  tabBar_->setDress([this](Tab& tab, int index) { dress(tab, index); });
  tabBar_->on(CHANGED, this, &WindowGroup::showPage);
  registerPages();
  tabBar_->setTabs(tabs_);
  fitTabs();
  tabs_->changes().add(scope(), [this](const Change& change) {
    registerPages();
    fitTabs();
    if (!isOpen() || change.kind != Change::Kind::Removed) return;
    Loop::clock().after(whileShown(), 0ms, [this] {  // others may come meanwhile
      if (tabBar_->selectedIndex() < 0) select(0);
    });
  });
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

// However many there are, the close button stays free.
void WindowGroup::fitTabs() {
  constexpr float ROOM = 874;
  tabBar_->setScale(1);
  const float width = tabBar_->width(), height = tabBar_->height();
  const float scale = std::min(1.f, ROOM / std::max(1.f, width));
  tabBar_->setScale(scale);
  tabBar_->setY(TABS_TOP + (1 - scale) * height);
}

void WindowGroup::dress(Tab& tab, int index) {
  const std::string id = textOf(tabs_->at(index));
  tab.setName(id);
  UIModelLocator::addUI(id, tab);
  const auto global = ResourceManager::getTextureResource("global");
  if (!global) return;
  if (const auto up = global->createImage(id + "_up")) tab.setSkin(Button::State::Up, up);
  tab.setSkin(Button::State::Up, global->createImage(id + "_selected"), Button::Form::Selected);
}

void WindowGroup::onData() {
  if (isOpen()) apply();
}

void WindowGroup::onOpen() { apply(); }

// Without a page, or with one whose tab isn't open, it shows the first one.
void WindowGroup::apply() {
  const auto* opening = data<GroupOpening>();
  const int asked = opening ? tabs_->indexOf(opening->selectedID) : -1;
  const int index = std::max(asked, 0);
  if (!tabs_->isEmpty()) given_[tabs_->at(index)] = asked < 0 ? std::any() : opening->data;
  select(index);
}

void WindowGroup::select(int index) {
  if (tabs_->isEmpty()) return hide();
  const bool changes = tabBar_->selectedIndex() != index;
  changes ? tabBar_->setSelectedIndex(index) : showPage();
}

void WindowGroup::showPage() {
  const int index = tabBar_->selectedIndex();
  if (index < 0 || !isOpen()) return;
  const int page = tabs_->at(index);
  pages_->showView(page, given_[page]);
}

void WindowGroup::markShownPage() {
  const int page = pages_->currentOpen();
  page == ViewNavigator::NONE ? hide() : tabBar_->setSelectedIndex(tabs_->indexOf(page));
}

int WindowGroup::plainPage() const {
  const int page = pages_ ? pages_->currentOpen() : ViewNavigator::NONE;
  const auto given = given_.find(page);
  return given != given_.end() && given->second.has_value() ? ViewNavigator::NONE : page;
}

void WindowGroup::onClose() {
  given_.clear();
  tabBar_->setSelectedIndex(-1);
  pages_->setCurrentView(ViewNavigator::NONE);
}
