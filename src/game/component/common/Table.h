// A board: heads over striped rows of texts.
//
//   board_ = add(table<KillRankData>(420, {{"kill.rank", 92, &KillRankData::rank},
//                                          {"kill.name", 182, &KillRankData::playerName}},
//                                    {.medal = &KillRankData::rank, .isOwn = isMe}), {24, 20});
//   board_->fill(ranks);
//
// A column says a field, what a function makes of the record, or PLACE. A board that is filled with
// nothing says so.
#pragma once

#include "game/component/GList.h"

class GLabel;

inline constexpr auto PLACE = [](const auto&, int place) { return place; };  // in the list, from 1

template <typename Record, typename Value>
struct OfRecord {
  OfRecord() = default;
  template <typename Get>
  OfRecord(Get get)
      : value([get](const Record& record, int place) -> Value {
          if constexpr (std::is_invocable_v<Get, const Record&, int>) {
            return convert(std::invoke(get, record, place));
          } else {
            return convert(std::invoke(get, record));
          }
        }) {}
  Value operator()(const Record& record, int place) const {
    return value ? value(record, place) : Value();
  }

  std::function<Value(const Record&, int place)> value;

 private:
  static Value convert(const auto& found) {
    if constexpr (std::is_same_v<Value, std::string>) {
      return textOf(found);
    } else {
      return static_cast<Value>(found);
    }
  }
};

struct TableHead {
  const char* key;  // of its text
  float width;
};

template <typename Record>
struct TableColumn : TableHead {
  TableColumn(const char* key, float width, OfRecord<Record, std::string> value)
      : TableHead{key, width}, text(std::move(value)) {}
  OfRecord<Record, std::string> text;
};

struct TableStyle {
  enum class Stripes { DarkFirst, LightFirst } stripes = Stripes::DarkFirst;
  enum class Heads { Shown, None } heads = Heads::Shown;
  float row = 42;
};

template <typename Record>
struct TableLook {
  OfRecord<Record, int> medal = {};   // a rank: the first three wear one in place of a number
  OfRecord<Record, bool> isOwn = {};  // framed, and brought into sight
  OfRecord<Record, std::string> across = {};  // one text in place of all others, unless it is empty
  TableStyle style = {};
};

// What doesn't depend on the record.
class TableView : public Container {
 public:
  struct Line {
    std::vector<std::string> cells;
    std::string across;
    int medal = 0;
    bool isOwn = false;
  };

  void setHeight(float height) override;
  void reset();

 protected:
  TableView(float height, TableStyle style) : height_(height), style_(style) {}
  void setHeads(std::vector<TableHead> heads);
  void showLines(std::vector<Line> lines, const std::string& about = {});

 private:
  class Row;

  float height_;
  TableStyle style_;
  bool hasOwn_ = false;
  Ptr<GList<Row>> rows_;
  Ptr<GLabel> nothing_;
};

template <typename Record>
class Table final : public TableView {
 public:
  using Columns = std::vector<TableColumn<Record>>;

  Table(float height, Columns columns, TableLook<Record> look)
      : TableView(height, look.style), columns_(std::move(columns)), look_(std::move(look)) {}

  void setColumns(Columns columns) {  // without rows
    columns_ = std::move(columns);
    setHeads({columns_.begin(), columns_.end()});
  }
  void fill(const List<Record>& records, const std::string& about = {}) {
    std::vector<Line> lines;
    for (const auto& record : records) {
      const int place = static_cast<int>(lines.size()) + 1;
      Line line{.across = look_.across(*record, place),
                .medal = look_.medal(*record, place),
                .isOwn = look_.isOwn(*record, place)};
      for (const auto& column : columns_) line.cells.push_back(column.text(*record, place));
      lines.push_back(std::move(line));
    }
    showLines(std::move(lines), about);
  }

 protected:
  void initialize() override { setColumns(std::move(columns_)); }

 private:
  Columns columns_;
  TableLook<Record> look_;
};

template <typename Record>
Ptr<Table<Record>> table(float height, typename Table<Record>::Columns columns,
                         TableLook<Record> look = {}) {
  return make<Table<Record>>(height, std::move(columns), std::move(look));
}
