// A scrolling list that only has the rows that are seen.
#pragma once

#include <map>

#include "platform/control/ListRow.h"
#include "platform/control/ScrollArea.h"

enum class Select { First, None };  // what a list selects when it gets new entries

struct ListLayout {
  enum class Way { Down, Across, Tiled } way = Way::Down;
  float gap = 0;
};
constexpr ListLayout vertical(float gap = 0) { return {ListLayout::Way::Down, gap}; }
constexpr ListLayout horizontal(float gap = 0) { return {ListLayout::Way::Across, gap}; }
constexpr ListLayout tiled(float gap = 0) { return {ListLayout::Way::Tiled, gap}; }

class ListView : public ScrollArea {
 public:
  // By the player's taps. With Moment, a row is only selected while PICKED tells of it, so that it
  // can be picked again.
  enum class Selects { Nothing, One, Several, Moment };

  template <typename Row>
  static Ptr<ListView> of(ListLayout layout = vertical()) {
    const auto list = make<ListView>();
    list->setRows([] { return make<Row>(); }, layout);
    return list;
  }
  ~ListView() override;
  void setRows(std::function<Ptr<ListRow>()> make, ListLayout layout);

  // Selecting the first entry is always told, even when the first was selected before.
  void setEntries(Ptr<AnyCollection> entries, Select select = Select::First);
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

  void showIndex(int index);            // scrolls no further than it must
  Ptr<ListRow> rowAt(int index) const;  // if it is seen

 protected:
  Point arrange(Point wish) override;
  Point contentSize() const override;
  void scrolled() override { placeRows(); }
  Point pageSize() const override;  // as many rows as are seen whole
  void enterStage() override;

 private:
  friend class ListRow;

  void follow(const Change& change);
  void moveRows(int from, int by);
  bool select(std::vector<int> indices);
  void tapped(int index);
  void measure(Point wish);
  Rect placeOf(int index) const;
  void placeRows();
  std::pair<int, int> seen() const;
  Ptr<ListRow> takeRow(int index);
  void fillRow(ListRow& row, int index);
  void letGo(int index);

  std::function<Ptr<ListRow>()> make_;
  ListLayout layout_;
  Selects selects_ = Selects::One;
  Select onFilling_ = Select::First;
  Ptr<AnyCollection> entries_;
  Ptr<Activity> following_;
  std::map<int, Ptr<ListRow>> rows_;
  std::vector<Ptr<ListRow>> spare_;
  std::vector<int> selected_;
  Point row_, view_;  // a row with its gap; what is seen
  int columns_ = 1;
  bool measured_ = false;
};
