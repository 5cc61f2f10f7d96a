// A scrolling list that only has the rows that are seen.
#pragma once

#include <map>

#include "platform/control/ListRow.h"
#include "platform/control/ScrollArea.h"

class ListView : public ScrollArea {
 public:
  enum class Layout { Vertical, Horizontal, Tiled };
  enum class Fill { First, None };               // what is selected when it gets new entries
  enum class Selects { Nothing, One, Several };  // by the player's taps

  template <typename Row>
  static Ptr<ListView> of(Layout layout = Layout::Vertical, float gap = 0) {
    const auto list = make<ListView>();
    list->setRows([] { return make<Row>(); }, layout, gap);
    return list;
  }
  void setRows(std::function<Ptr<ListRow>()> make, Layout layout, float gap);

  // Selecting the first entry is always told, even when the first was selected before.
  void setEntries(Ptr<AnyCollection> entries, Fill fill = Fill::First);
  const Ptr<AnyCollection>& entries() const { return entries_; }
  template <typename T>
  Ptr<Collection<T>> entriesOf() const {
    return std::dynamic_pointer_cast<Collection<T>>(entries_);
  }
  void reset();  // nothing selected, then empty

  void setSelects(Selects selects) { selects_ = selects; }
  int selectedIndex() const { return selected_.empty() ? -1 : selected_.front(); }
  const std::vector<int>& selectedIndices() const { return selected_; }
  void setSelectedIndex(int index);
  void setSelectedIndices(std::vector<int> indices);
  template <typename T>
  const T* selectedEntry() const {
    const auto all = entriesOf<T>();
    return all && selectedIndex() >= 0 ? &all->at(selectedIndex()) : nullptr;
  }

  void showIndex(int index, Time duration = {});  // scrolls no further than it must
  Ptr<ListRow> rowAt(int index) const;            // if it is seen

 protected:
  Point arrange(Point wish) override;
  Point contentSize() const override;
  void scrolled() override { placeRows(); }

 private:
  friend class ListRow;

  void follow(const Change& change);
  void tapped(int index);
  void measure(Point wish);
  Rect placeOf(int index) const;
  void placeRows();
  void fillRow(ListRow& row, int index);
  void letGo(int index);

  std::function<Ptr<ListRow>()> make_;
  Layout layout_ = Layout::Vertical;
  float gap_ = 0;
  Selects selects_ = Selects::One;
  Fill fill_ = Fill::First;
  Ptr<AnyCollection> entries_;
  Ptr<Activity> following_;
  std::map<int, Ptr<ListRow>> rows_;
  std::vector<Ptr<ListRow>> spare_;
  std::vector<int> selected_;
  Point row_, view_;
  int columns_ = 1;
};
