/*
 * Fills a box with one row per tip, reusing the rows it made before. Each row's height follows
 * from its wrapped text, so rows are filled first, then stacked, and the background is sized last.
 */
#include "game/component/common/SoldierTipItem.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"

void SoldierTipItem::initialize() {
  icon_ = add(make<Picture>());
  text_ = add(label("black-20", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 335}), {35, 3});
}

void SoldierTipItem::setData(const BattleTipInfoData& tip) {
  icon_->setTexture(StyleManager::texture("buff_" + textOf(tip.icon)));
  icon_->setSize(34, 32);
  text_->setText(tip.desc);
}

void SoldierTipBox::initialize() {
  setTouchable(false);
  back_ = add(image("jiugong-buff", {WIDTH, 50}, {20, 20, 160, 160}));
}

void SoldierTipBox::show(const List<BattleTipInfoData>& tips) {
  constexpr float EDGE = 10, GAP = 7;
  while (rows_.size() < tips.size()) rows_.push_back(add(make<SoldierTipItem>()));
  float y = EDGE;
  for (std::size_t i = 0; i < rows_.size(); ++i) {
    // Surplus rows from a longer list are hidden, not removed.
    rows_[i]->setVisible(i < tips.size());
    if (i >= tips.size()) continue;
    rows_[i]->setData(*tips[i]);
    rows_[i]->setPosition({EDGE, y});
    y += rows_[i]->getHeight() + GAP;
  }
  // The loop leaves a GAP behind the last row, taken back here. One row 30 high: y is 10 + 30 + 7
  // = 47, the back 47 + 10 - 7 + 5 = 55.
  back_->setHeight(y + EDGE - GAP + 5);
}
