#include "platform/control/ListView.h"

void ListRow::initialize() {
  Button::initialize();
  setUnit(false);  // buttons in it are reached first
}

void ListRow::trigger() {
  const auto list = list_ ? list_->shared_from_this() : nullptr;
  Button::trigger();
  if (list_ && index_ >= 0 && takesTap()) list_->tapped(index_);
}

const AnyCollection* ListRow::entries() const { return list_ ? list_->entries().get() : nullptr; }

void ListView::setRows(std::function<Ptr<ListRow>()> make, Layout layout, float gap) {
  make_ = std::move(make);
  layout_ = layout;
  gap_ = gap;
  const bool across = layout == Layout::Horizontal;
  setScrolling(across ? Scrolls::WhenLarger : Scrolls::Never,
               across ? Scrolls::Never : Scrolls::WhenLarger);
}

void ListView::setEntries(Ptr<AnyCollection> entries, Fill fill) {
  if (following_) following_->over = true;
  entries_ = std::move(entries);
  fill_ = fill;
  if (entries_) {
    following_ = entries_->changes().add(scope(), [this](const Change& change) { follow(change); });
  }
  follow({Change::Kind::Refilled});
}

void ListView::reset() {
  setSelectedIndex(-1);
  setEntries(nullptr);
  validate();
}

void ListView::follow(const Change& change) {
  const auto self = shared_from_this();
  invalidate();
  if (change.kind == Change::Kind::Replaced) {
    if (const auto row = rowAt(change.index)) row->fill();
    return;
  }
  while (!rows_.empty()) letGo(rows_.begin()->first);
  if (change.kind == Change::Kind::Refilled) {
    const bool first = fill_ == Fill::First && entries_ && !entries_->isEmpty();
    const std::vector<int> wanted(first ? 1 : 0, 0);
    if (!first && selected_.empty()) return;
    selected_ = wanted;
    return raise(CHANGED);
  }
  if (change.kind == Change::Kind::Inserted) {
    for (int& index : selected_) index += index >= change.index;
    return;
  }
  const bool lost = std::erase(selected_, change.index) > 0;
  for (int& index : selected_) index -= index > change.index;
  if (lost) raise(CHANGED);
}

void ListView::setSelectedIndex(int index) {
  setSelectedIndices(index < 0 ? std::vector<int>{} : std::vector{index});
}

void ListView::setSelectedIndices(std::vector<int> indices) {
  std::erase_if(indices, [&](int i) { return !entries_ || i < 0 || i >= entries_->size(); });
  std::ranges::sort(indices);
  if (indices == selected_) return;
  selected_ = std::move(indices);
  for (const auto& [index, row] : rows_) {
    row->setSelected(std::ranges::count(selected_, index) > 0);
  }
  raise(CHANGED);
}

void ListView::tapped(int index) {
  if (selects_ == Selects::Nothing || !isEnabled()) return;
  auto wanted = selects_ == Selects::Several ? selected_ : std::vector<int>{};
  if (std::erase(wanted, index) == 0) wanted.push_back(index);
  if (selects_ == Selects::One && selectedIndex() == index) return;
  setSelectedIndices(std::move(wanted));
  raise(PICKED);
}

// All rows are as large as the first that was made.
void ListView::measure(Point wish) {
  if (row_ == Point{} && make_ && entries_ && !entries_->isEmpty()) {
    const auto first = make_();
    first->list_ = this;
    inside().add(first);
    fillRow(*first, 0);
    row_ = {first->width() + gap_, first->height() + gap_};
    first->setVisible(false);
    spare_.push_back(first);
  }
  view_ = wish;
  columns_ = 1;
  if (layout_ == Layout::Tiled && row_.x > 0 && wish.x > 0) {
    columns_ = std::max(1, static_cast<int>((wish.x + gap_) / row_.x));
  }
}

Point ListView::contentSize() const {
  const int count = entries_ ? entries_->size() : 0;
  if (count == 0) return {};
  const Rect last = placeOf(count - 1);
  return {layout_ == Layout::Tiled ? static_cast<float>(columns_) * row_.x - gap_ : last.right(),
          last.bottom()};
}

Rect ListView::placeOf(int index) const {
  const auto across = static_cast<float>(layout_ == Layout::Horizontal ? index : index % columns_);
  const auto down = static_cast<float>(layout_ == Layout::Horizontal ? 0 : index / columns_);
  return {across * row_.x, down * row_.y, row_.x - gap_, row_.y - gap_};
}

Point ListView::arrange(Point wish) {
  measure(wish);
  const Point size = ScrollArea::arrange(wish);
  view_ = size;
  placeRows();
  return size;
}

void ListView::placeRows() {
  const int count = entries_ ? entries_->size() : 0;
  const Point at = inside().position();
  const bool across = layout_ == Layout::Horizontal;
  const float pitch = across ? row_.x : row_.y;
  if (count == 0 || pitch <= 0) {
    while (!rows_.empty()) letGo(rows_.begin()->first);
    return;
  }
  const float start = across ? -at.x : -at.y, length = across ? view_.x : view_.y;
  const int first = std::clamp(static_cast<int>(std::floor(start / pitch)) * columns_, 0, count);
  const int end =
      std::clamp(static_cast<int>(std::ceil((start + length) / pitch)) * columns_, first, count);
  for (auto row = rows_.begin(); row != rows_.end();) {
    const int index = (row++)->first;
    if (index < first || index >= end) letGo(index);
  }
  for (int index = first; index < end; ++index) {
    auto& row = rows_[index];
    if (!row) {
      if (spare_.empty()) {
        row = inside().add(make_());
        row->list_ = this;
      } else {
        row = spare_.back();
        spare_.pop_back();
        row->setVisible(true);
      }
      fillRow(*row, index);
    }
    row->setPosition({placeOf(index).x, placeOf(index).y});
    row->placed();
  }
}

void ListView::fillRow(ListRow& row, int index) {
  row.index_ = index;
  row.setSelected(std::ranges::count(selected_, index) > 0);
  row.fill();
}

void ListView::letGo(int index) {
  const auto row = rows_.extract(index).mapped();
  row->setVisible(false);
  row->index_ = -1;
  row->fill();
  spare_.push_back(row);
}

void ListView::showIndex(int index, Time duration) {
  validate();
  const Rect place = placeOf(index);
  const auto nearest = [](float now, float from, float to, float view) {
    return from < now ? from : to > now + view ? to - view : now;
  };
  const Point now = scrollPosition();
  scrollTo({nearest(now.x, place.x, place.right(), view_.x),
            nearest(now.y, place.y, place.bottom(), view_.y)},
           duration);
}

Ptr<ListRow> ListView::rowAt(int index) const {
  const auto found = rows_.find(index);
  return found == rows_.end() ? nullptr : found->second;
}
