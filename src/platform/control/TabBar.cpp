#include "platform/control/TabBar.h"

void TabBar::setTabs(Ptr<AnyCollection> tabs) {
  if (following_) following_->over = true;
  entries_ = std::move(tabs);
  if (entries_) {
    following_ = entries_->changes().add(scope(), [this](const Change& change) {
      if (change.kind == Change::Kind::Inserted) selected_ += selected_ >= change.index;
      if (change.kind == Change::Kind::Removed) {
        if (selected_ == change.index) setSelectedIndex(-1);
        selected_ -= selected_ > change.index;
      }
      refill();
    });
  }
  refill();
}

void TabBar::refill() {
  if (selected_ >= (entries_ ? entries_->size() : 0)) setSelectedIndex(-1);
  refill_ = true;
  invalidate();
}

void TabBar::setGap(float gap) {
  gap_ = gap;
  invalidate();
}

void TabBar::setSelectedIndex(int index) {
  if (!entries_ || index >= entries_->size()) index = -1;
  chosen_ = true;
  if (std::exchange(selected_, index) == index) return;
  for (std::size_t i = 0; i < tabs_.size(); ++i) {
    tabs_[i]->setSelected(static_cast<int>(i) == selected_);
  }
  raise(CHANGED);
}

void TabBar::tapped(const Tab* tab) {
  const auto found = std::ranges::find(tabs_, tab, [](const auto& known) { return known.get(); });
  const int index = static_cast<int>(found - tabs_.begin());
  if (found == tabs_.end() || index == selected_) return;
  setSelectedIndex(index);
  raise(PICKED);
}

Ptr<Tab> TabBar::tabAt(int index) const {
  validate();
  return index >= 0 && index < static_cast<int>(tabs_.size())
             ? tabs_[static_cast<std::size_t>(index)]
             : nullptr;
}

Point TabBar::arrange(Point) {
  const int count = entries_ ? entries_->size() : 0;
  if (std::exchange(refill_, false)) {
    removeAll();
    tabs_.clear();
    for (int index = 0; index < count; ++index) {
      const auto tab = add(make<Tab>());
      tab->on(TRIGGERED, this, [this, raw = tab.get()] { tapped(raw); });
      if (dress_) dress_(*tab, index);
      tab->setSelected(index == selected_);
      tabs_.push_back(tab);
    }
  }
  Point size;
  for (const auto& tab : tabs_) {
    tab->setPosition({size.x, 0});
    size = {size.x + tab->width() + gap_, std::max(size.y, tab->height())};
  }
  if (count > 0 && !chosen_) setSelectedIndex(0);
  return {std::max(0.f, size.x - gap_), size.y};
}
