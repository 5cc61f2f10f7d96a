#include "platform/control/ListView.h"

#include "platform/display/Stage.h"

void ListRow::initialize() {
  Button::initialize();
  setUnit(false);  // buttons in it are reached first
}

// One without a skin is as large as what was put into it.
Point ListRow::arrange(Point wish) {
  const Point size = Button::arrange(wish);
  if (skin()) return size;
  const Rect parts = Container::content();
  return {wish.x < 0 ? parts.right() : wish.x, wish.y < 0 ? parts.bottom() : wish.y};
}

void ListRow::trigger() {
  Button::trigger();
  if (list_ && index_ >= 0 && takesTap()) list_->tapped(index_);
}

const AnyCollection* ListRow::entries() const { return list_ ? list_->entries().get() : nullptr; }

ListView::~ListView() {
  for (const auto& [index, row] : rows_) row->list_ = nullptr;
  for (const auto& row : spare_) row->list_ = nullptr;
}

void ListView::setRows(std::function<Ptr<ListRow>()> make, ListLayout layout) {
  make_ = std::move(make);
  layout_ = layout;
  const bool across = layout.way == ListLayout::Way::Across;
  setScrolling(across ? Scrolls::WhenLarger : Scrolls::Never,
               across ? Scrolls::Never : Scrolls::WhenLarger);
}

void ListView::setEntries(Ptr<AnyCollection> entries, Select select) {
  if (following_) following_->over = true;
  entries_ = std::move(entries);
  onFilling_ = select;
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

void ListView::enterStage() {
  measured_ = false;  // rows may be dressed by now
  ScrollArea::enterStage();
}

void ListView::follow(const Change& change) {
  invalidate();
  switch (change.kind) {
    case Change::Kind::Replaced:
      if (const auto row = rows_.find(change.index); row != rows_.end())
        fillRow(*row->second, change.index);
      return;
    case Change::Kind::Inserted:
      moveRows(change.index, 1);
      for (int& index : selected_) index += index >= change.index;
      return;
    case Change::Kind::Removed: {
      letGo(change.index);
      moveRows(change.index, -1);
      const bool isLost = std::erase(selected_, change.index) > 0;
      for (int& index : selected_) index -= index > change.index;
      if (isLost) raise(CHANGED);
      return;
    }
    case Change::Kind::Refilled:
      while (!rows_.empty()) letGo(rows_.rbegin()->first);  // each comes back where it was
      const bool isFirst = onFilling_ == Select::First && entries_ && !entries_->isEmpty();
      if (!isFirst) return setSelectedIndex(-1);
      selected_ = {0};
      if (scrollPosition() != Point()) setScrollPosition({});
      raise(CHANGED);
  }
}

// Rows stay with their entries, so that a press on one is not lost.
void ListView::moveRows(int from, int by) {
  std::map<int, Ptr<ListRow>> moved;
  for (const auto& [index, row] : rows_) moved[index < from ? index : index + by] = row;
  rows_ = std::move(moved);
  for (auto row = rows_.lower_bound(std::min(from, from + by)); row != rows_.end(); ++row) {
    if (row->second->index_ == row->first) continue;
    row->second->index_ = row->first;
    row->second->fill();
  }
}

void ListView::setSelectedIndex(int index) {
  setSelectedIndices(index < 0 ? std::vector<int>{} : std::vector{index});
}

void ListView::setSelectedIndices(std::vector<int> indices) { select(std::move(indices)); }

bool ListView::select(std::vector<int> indices) {
  std::erase_if(indices, [&](int i) { return !entries_ || i < 0 || i >= entries_->size(); });
  std::ranges::sort(indices);
  if (indices == selected_) return false;
  selected_ = std::move(indices);
  const auto rows = rows_;
  for (const auto& [index, row] : rows)
    row->setSelected(row->takesTap() && std::ranges::count(selected_, index) > 0);
  raise(CHANGED);
  return true;
}

void ListView::tapped(int index) {
  if (selects_ == Selects::Nothing || !isEnabled()) return;
  if (selects_ == Selects::Moment) {
    selected_ = {index};
    raise(PICKED);
    return selected_.clear();
  }
  auto wanted = selects_ == Selects::Several ? selected_ : std::vector<int>{};
  if (selects_ == Selects::One || std::erase(wanted, index) == 0) wanted.push_back(index);
  if (select(std::move(wanted))) raise(PICKED);
}

// All rows are as large as the first that was made.
void ListView::measure(Point wish) {
  if (!measured_ && make_ && entries_ && !entries_->isEmpty()) {
    measured_ = true;
    if (spare_.empty() && rows_.empty()) takeRow(0);
    const auto& row = rows_.empty() ? spare_.back() : rows_.begin()->second;
    row_ = {row->width() + layout_.gap, row->height() + layout_.gap};
  }
  columns_ = 1;
  if (layout_.way == ListLayout::Way::Tiled && row_.x > 0 && wish.x > 0) {
    columns_ = std::max(1, static_cast<int>((wish.x + layout_.gap) / row_.x));
  }
}

Point ListView::contentSize() const {
  const int count = entries_ ? entries_->size() : 0;
  if (count == 0) return {};
  const Rect last = placeOf(count - 1);
  const float row = static_cast<float>(std::min(columns_, count)) * row_.x - layout_.gap;
  return {layout_.way == ListLayout::Way::Tiled ? row : last.right(), last.bottom()};
}

Point ListView::pageSize() const {
  const auto whole = [gap = layout_.gap](float view, float row) {
    return row > 0 ? std::max(1.f, std::floor((view + gap + 0.5f) / row)) * row : view;
  };
  return {whole(view_.x, row_.x), whole(view_.y, row_.y)};
}

Rect ListView::placeOf(int index) const {
  const bool isAcross = layout_.way == ListLayout::Way::Across;
  const auto column = static_cast<float>(isAcross ? index : index % columns_);
  const auto line = static_cast<float>(isAcross ? 0 : index / columns_);
  return {column * row_.x, line * row_.y, row_.x - layout_.gap, row_.y - layout_.gap};
}

Point ListView::arrange(Point wish) {
  measure(wish);
  view_ = ScrollArea::arrange(wish);
  placeRows();
  return view_;
}

// From the first entry that is seen to the one after the last.
std::pair<int, int> ListView::seen() const {
  const int count = entries_ ? entries_->size() : 0;
  const bool isAcross = layout_.way == ListLayout::Way::Across;
  const float pitch = isAcross ? row_.x : row_.y, length = isAcross ? view_.x : view_.y;
  if (count == 0 || pitch <= 0) return {0, 0};
  const Point at = inside().position();
  const float start = isAcross ? -at.x : -at.y;
  const auto line = [&](float lines) { return static_cast<int>(lines) * columns_; };
  const int first = std::clamp(line(std::floor(start / pitch)), 0, count);
  return {first, std::clamp(line(std::ceil((start + length) / pitch)), first, count)};
}

void ListView::placeRows() {
  const auto [first, end] = seen();
  while (!rows_.empty() && rows_.begin()->first < first) letGo(rows_.begin()->first);
  while (!rows_.empty() && rows_.rbegin()->first >= end) letGo(rows_.rbegin()->first);
  for (int index = first; index < end; ++index) {
    const auto known = rows_.find(index);
    const auto row = known == rows_.end() ? takeRow(index) : known->second;
    const Rect place = placeOf(index);
    row->setPosition({place.x, place.y});
    row->placed();
  }
  for (const auto& row : spare_) {
    if (!row->visible()) continue;
    row->setVisible(false);
    row->fill();
    row->placed();
  }
}

Ptr<ListRow> ListView::takeRow(int index) {
  Ptr<ListRow> row;
  if (spare_.empty()) {
    row = make_();
    row->list_ = this;
    inside().add(row);
  } else {
    row = spare_.back();
    spare_.pop_back();
    row->setVisible(true);
  }
  rows_[index] = row;
  fillRow(*row, index);
  return row;
}

void ListView::fillRow(ListRow& row, int index) {
  row.index_ = index;
  row.fill();
  row.setSelected(row.takesTap() && std::ranges::count(selected_, index) > 0);
}

// It is used again for another entry, or emptied at the next layout.
void ListView::letGo(int index) {
  const auto found = rows_.find(index);
  if (found == rows_.end()) return;
  const auto row = found->second;
  rows_.erase(found);
  row->index_ = -1;
  spare_.push_back(row);
  Stage::touches().cancel(*row);
}

void ListView::showIndex(int index) {
  validate();
  const Rect place = placeOf(index);
  const auto nearest = [](float now, float from, float to, float view) {
    return from < now ? from : to > now + view ? to - view : now;
  };
  const Point now = scrollPosition();
  setScrollPosition({nearest(now.x, place.x, place.right(), view_.x),
                     nearest(now.y, place.y, place.bottom(), view_.y)});
}

Ptr<ListRow> ListView::rowAt(int index) const {
  validate();
  const auto found = rows_.find(index);
  return found == rows_.end() ? nullptr : found->second;
}
