/*
 * Keeps a pile of fruit pictures for each cell and brings it in line with the server's counts. To
 * do so setFruits calls grow and drop, which change the tree at once or with tweens, as the Change
 * tells. Rain from water leaves the fruit alone.
 */
#include "game/module/activities/MoneyTree.h"

#include "game/common/managers/StyleManager.h"
#include "platform/data/Text.h"
#include "platform/motion/Tween.h"

namespace {

constexpr Point CELL{98, 55};
constexpr std::size_t MOST = 12;  // in a cell, however many the server counts
constexpr float GROUND = 370;

// Where the first cell of each row stands.
struct Row {
  std::size_t first;
  Point corner;
};
// Sorted by falling first, because cornerOf takes the first row that starts at or before the cell.
// The row that starts at 0 comes last, so one is found for every cell.
constexpr Row ROWS[] = {
    {9, {10.9f, 173.95f}}, {5, {25.9f, 118.95f}}, {2, {59.9f, 64}}, {0, {123.9f, 9}}};

Point cornerOf(std::size_t cell) {
  // Cell 7 belongs to the row that starts at 5, two cells along: x is 25.9 + 2 * 98 = 221.9.
  const Row& row = *std::ranges::find_if(ROWS, [=](const Row& r) { return r.first <= cell; });
  return row.corner + Point{CELL.x * static_cast<float>(cell - row.first), 0};
}

float within(float size) { return size * static_cast<float>(randomPart()); }

}  // namespace

void MoneyTree::initialize() { tree_ = add(image("8300/moneytree_tree")); }

void MoneyTree::setFruits(const List<int>& fruits, Change change) {
  for (std::size_t cell = 0; cell < LENGHT; ++cell) {
    // A missing or negative count becomes 0 before the cast could make it huge. Growth stops at
    // 12: a count of 20 gives 12 fruits, and a later 3 drops nine.
    const auto count =
        static_cast<std::size_t>(cell < fruits.size() ? std::max(fruits[cell], 0) : 0);
    while (fruits_[cell].size() < std::min(count, MOST)) grow(cell, change);
    while (fruits_[cell].size() > count) drop(cell, change);
  }
}

void MoneyTree::grow(std::size_t cell, Change change) {
  const int kind = 1 + static_cast<int>(randomPart() * 3);
  const auto fruit =
      add(make<Picture>(StyleManager::findTexture("8300/moneytree_gold" + textOf(kind))));
  // With its pivot in the middle the fruit grows and turns about its own centre.
  fruit->setPivot({fruit->width() / 2, fruit->height() / 2});
  fruit->setPosition(cornerOf(cell) + Point{within(CELL.x), within(CELL.y)});
  fruits_[cell].push_back(fruit);
  if (change == Change::Shown) return;
  fruit->setScale(0.01f);
  tween(*fruit, {.scale = 1}, 500ms,
        {.delay = std::chrono::milliseconds(std::lround(within(400))), .ease = Ease::backOut});
}

void MoneyTree::drop(std::size_t cell, Change change) {
  // The fruit leaves its pile at once, though its picture stays until the fall and the fade are
  // over, so a new count isn't compared with falling fruit.
  const auto fruit = fruits_[cell].back();
  fruits_[cell].pop_back();
  if (change == Change::Shown) return remove(fruit);
  tween(*fruit, {.y = GROUND + within(20), .rotation = 4}, 600ms,
        {.delay = std::chrono::milliseconds(std::lround(within(300))),
         .ease = Ease::in,
         .done = [fruit = fruit.get()] {
           tween(*fruit, {.alpha = 0}, 400ms, {.done = [fruit] { fruit->removeFromParent(); }});
         }});
}

void MoneyTree::water() {
  constexpr int DROPS = 36;
  for (int i = 0; i < DROPS; ++i) {
    // Drops start 30 to 90 above the top, and each removes itself after its fall.
    const auto drop = add(image("8300/moneytree_drop"), {within(430), -30 - within(60)});
    drop->setTouchable(false);
    tween(*drop, {.y = 120 + within(120), .alpha = 0.2f}, 550ms,
          {.delay = std::chrono::milliseconds(std::lround(within(500))),
           .ease = Ease::in,
           .done = [drop = drop.get()] { drop->removeFromParent(); }});
  }
  tree_->setX(-3);
  tween(*tree_, {.x = 0}, 700ms, {.ease = Ease::bounceInOut});
}
