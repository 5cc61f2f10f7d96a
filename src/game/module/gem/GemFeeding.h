// Four cells for gems that are fed to a refined one. A tap takes one out again, which PICKED tells.
#pragma once

#include "game/component/common/Answer.h"
#include "game/net/protocol/Item.h"

class GemCell;

class GemFeeding final : public Control {
 public:
  static constexpr int CELLS = 4;

  void clear();
  bool isFull() const;
  void put(const CommonItem& gem);  // into the first empty cell
  List<int> indexes() const;        // where they lie in the bag
  bool areStillThere() const;

 protected:
  void initialize() override;
  Point arrange(Point) override;

 private:
  struct Cell {
    Ptr<GemCell> view;
    std::optional<CommonItem> gem;
  };
  void show(Cell& cell, std::optional<CommonItem> gem);
  void takeOut(Cell& cell);

  Cell cells_[CELLS];
};
