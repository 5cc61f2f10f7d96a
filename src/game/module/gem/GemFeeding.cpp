#include "game/module/gem/GemFeeding.h"

#include "game/common/managers/StyleManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/module/gem/GemRender.h"

namespace {

constexpr float GAP = 14, WIDTH = 4 * (GemCell::SIZE + GAP), HEIGHT = GemCell::SIZE + GAP;

}  // namespace

void GemFeeding::initialize() {
  add(image("1600/jinglianBg", {WIDTH, HEIGHT}));
  float x = GAP / 2;
  for (Cell& cell : cells_) {
    cell.view = add(make<GemCell>(GemCell::Counts::Shown), {x, GAP / 2});
    cell.view->on(TOUCHED, this, [this, &cell](Touch& touch) {
      if (touch.phase() == Phase::Ended && touch.isOver(*cell.view)) takeOut(cell);
    });
    x += GemCell::SIZE + GAP;
  }
}

Point GemFeeding::arrange(Point) { return {WIDTH, HEIGHT}; }

void GemFeeding::show(Cell& cell, std::optional<CommonItem> gem) {
  cell.gem = std::move(gem);
  if (cell.gem) cell.gem->count = 1;
  cell.view->setGem(cell.gem ? &*cell.gem : nullptr);
}

void GemFeeding::clear() {
  for (Cell& cell : cells_) show(cell, std::nullopt);
}

bool GemFeeding::isFull() const {
  return std::ranges::all_of(cells_, [](const Cell& cell) { return cell.gem.has_value(); });
}

void GemFeeding::put(const CommonItem& gem) {
  const auto empty =
      std::ranges::find_if(cells_, [](const Cell& cell) { return !cell.gem.has_value(); });
  if (empty == std::end(cells_)) return;
  GemDataModelLocator::instance().minisCommonItem(gem);
  show(*empty, gem);
}

void GemFeeding::takeOut(Cell& cell) {
  if (!cell.gem || !isEnabled()) return;
  GemDataModelLocator::instance().plusCommonItem(*cell.gem);
  show(cell, std::nullopt);
  raise(PICKED);
}

List<int> GemFeeding::indexes() const {
  List<int> indexes;
  for (const Cell& cell : cells_) {
    if (cell.gem) indexes.push_back(cell.gem->index);
  }
  return indexes;
}

bool GemFeeding::areStillThere() const {
  const auto& items = ItemModelLocator::instance();
  return std::ranges::all_of(cells_, [&](const Cell& cell) {
    return !cell.gem || items.holds(ItemType::ITEM_GEMS, cell.gem->index, cell.gem->uuid);
  });
}
