#include "game/component/common/Menu.h"

#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourceManager.h"

void Menu::initialize() {
  add(button_);
  on(TOUCHED, this, &Menu::touched);
}

void Menu::changedState() {
  if (const auto tell = onStateChange) tell();
}

void Menu::setVisible(bool visible) {
  Container::setVisible(visible);
  setTouchable(visible);
  if (visible && open_) return setOpen(false);
  changedState();
}

void Menu::setOpen(bool open) {
  open_ = open;
  changedState();
}

void Menu::setActive(bool active) {
  active_ = active;
  changedState();
}

void Menu::reset() {
  setOpen(false);
  setVisible(false);
  setActive(true);
}

void Menu::setShineArgs(Shine place, AfterTap afterTap) {
  shinePlace_ = place;
  afterTap_ = afterTap;
}

void Menu::setShowShine(bool shines) {
  shines_ = shines;
  if (shines && !shine_) {
    const auto pack = ResourceManager::getTextureResource("4");
    shine_ = pack ? pack->createFrameClip("effect_shine", 12) : nullptr;
    if (shine_) shine_->setTouchable(false);
  }
  if (shine_ && shines) {
    if (button_) {
      const Rect area = button_->content();
      shine_->setPosition({std::floor((area.width - shine_->width()) / 2),
                           std::floor((area.height - shine_->height()) / 2)});
    }
    insert(shine_, shinePlace_ == Shine::Under ? 0 : children().size());
  } else if (shine_) {
    remove(shine_);
  }
  changedState();
}

void Menu::setShowtip(bool shown) {
  if (!shown) return remove(flag_);
  if (!flag_) flag_ = image("gy-tipflag");
  add(flag_, {button_ ? std::trunc(button_->content().width * 0.7f) : 0, 0});
}

void Menu::setCount(int count) {
  if (count > 0 && !count_) count_ = badge(*button_);
  if (count_) count_->setCount(count);
}

void Menu::addMenu(const Ptr<Menu>& child) {
  children_.push_back(child);
  child->onStateChange = [this] { childChanged(); };
  childChanged();
}

void Menu::childChanged() {
  const auto isShining = [](const auto& child) { return child->visible() && child->shines_; };
  setActive(std::ranges::any_of(children_, &Menu::showAvailable));
  setShowShine(std::ranges::any_of(children_, isShining));
}

void Menu::touched(Touch& touch) {
  if (touch.phase() == Phase::Began && !children_.empty() && openChildren) {
    openChildren(*this, opens_);
  }
  if (touch.phase() == Phase::Ended && afterTap_ == AfterTap::Stops) setShowShine(false);
}

void MenuGroup::addMenu(int index, const Ptr<Menu>& menu) {
  places_[index].push_back(menu);
  menu->onStateChange = [this] { layout(); };
  layout();
}

void MenuGroup::layout() {
  float at = 0;
  for (const auto& [index, menus] : places_) {
    const auto shown = std::ranges::find_if(menus, &Menu::showAvailable);
    for (auto menu = menus.begin(); menu != menus.end(); ++menu) {
      if (menu != shown) (*menu)->removeFromParent();
    }
    if (shown == menus.end()) continue;
    direction_ == Direction::Horizontal ? (*shown)->setX(at) : (*shown)->setY(at);
    if ((*shown)->parent() != this) add(*shown);  // a touch on one that stays goes on
    at += gap_;
  }
  if (const auto tell = onLayout) tell();
}

void MenuGroup::setActives(const std::vector<int>& indexes, bool active) {
  for (const int index : indexes) {
    const auto place = places_.find(index);
    if (place == places_.end()) continue;
    for (const auto& menu : place->second) menu->setActive(active);
  }
}

void MenuGroup::resetState() {
  for (const auto& [index, menus] : places_) {
    for (const auto& menu : menus) menu->reset();
  }
}
