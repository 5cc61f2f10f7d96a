#include "game/module/treasure/TreasureItem.h"

#include "game/common/managers/EffectManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/item/ItemIcon.h"

namespace {
constexpr float SIZE = 78;
constexpr const char* EFFECT = "xunbao";
}  // namespace

void TreasureItem::initialize() {
  Button::initialize();
  setSize(SIZE, SIZE);
  add(image("itemBox", {SIZE, SIZE}));
  back_ = add(image("4/treasureIcon", {66, 66}), {6, 6});
  prize_ = add(make<ItemIcon>(Point{SIZE, SIZE}, ItemIcon::Stars::None, ItemIcon::Count));
  setBackIcon();
}

void TreasureItem::setBackIcon() {
  back_->setVisible(true);
  prize_->setVisible(false);
  setEnabled(true);
}

void TreasureItem::setPrize(const Ptr<DragonTreasureRewardInfoData>& prize) {
  if (!prize) return;
  back_->setVisible(false);
  prize_->setVisible(true);
  prize_->setPrize(*prize);
  setEnabled(false);
}

void TreasureItem::celebrate() {
  EffectManager::playEffect(*this, {SIZE / 2, SIZE / 2}, EFFECT, EFFECT);
}
