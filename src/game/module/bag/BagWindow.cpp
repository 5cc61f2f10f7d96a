#include "game/module/bag/BagWindow.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/UINameType.h"
#include "game/module/bag/BagDescPanel.h"
#include "platform/core/Loop.h"

void BagWindow::initialize() {
  TabWindow::initialize();
  size_ = add(make<SimpleLabel>(localText("EquipmentWindow.bagSize")), {40, 18});
  const auto expand =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("EquipmentWindow.bagExpansion")),
          {348, 10});
  expand->on(TRIGGERED, this,
             [expand = expand.get()] { pay(*expand, ConsumeType::BAG_RESET_CAPACITY); });
  cells_ = add(list<SmallItemRender>({460, 422}, tiled(10)), {40, 68});
  cells_->setName(UINameType::RENDER_BAG_ITEM);
  panel_ = add(make<BagDescPanel>(), {546, 10});
  cells_->on(CHANGED, this, [this] {
    const auto item = cells_->selected();
    if (item && item->index != ItemModelLocator::NULL_ITEM_INDEX) {
      chosen_ = item->uuid;
      place_ = cells_->selectedIndex();
    }
    panel_->setItem(item);
  });
  auto& items = ItemModelLocator::instance();
  items.bind(&ItemModelLocator::bags, this, [this] { changed(); });
  items.bind(&ItemModelLocator::bagSize, this, [this] { changed(); });
  always(ApplicationCMD::GC_ITEM_UPDATE, [this] { changed(); });
}

// Much news at once fills the grid once.
void BagWindow::changed() {
  filling_.end();
  Loop::clock().after(filling_, 0ms, [this] { fill(); });
}

void BagWindow::fill() {
  const auto& items = ItemModelLocator::instance();
  List<CommonItem> entries = items.bags;
  while (static_cast<int>(entries.size()) < items.bagSize) {
    entries.push_back(std::make_shared<CommonItem>());
    entries.back()->index = ItemModelLocator::NULL_ITEM_INDEX;
  }
  size_->setText(textOf(items.bags.size()) + "/" + textOf(entries.size()));
  const Point scrolled = cells_->scrollPosition();
  const auto last = static_cast<int>(items.bags.size()) - 1;
  const auto found = std::ranges::find(items.bags, chosen_, &CommonItem::uuid);
  const int next = found != items.bags.end() ? static_cast<int>(found - items.bags.begin())
                                             : std::clamp(place_, std::min(last, 0), last);
  cells_->fill(std::move(entries), Select::None);
  cells_->setScrollPosition(scrolled);
  cells_->setSelectedIndex(next);
  panel_->setItem(next < 0 ? nullptr : cells_->selected());
}
