#include "game/module/bag/BagWindow.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/UINameType.h"
#include "game/module/bag/BagDescPanel.h"

void BagWindow::initialize() {
  TabWindow::initialize();
  size_ = add(make<SimpleLabel>(localText("EquipmentWindow.bagSize")), {65, 18});
  const auto expand =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("EquipmentWindow.bagExpansion")),
          {339, 8});
  expand->on(TRIGGERED, this,
             [expand = expand.get()] { pay(*expand, ConsumeType::BAG_RESET_CAPACITY); });
  cells_ = add(list<SmallItemRender>({426, 426}, tiled(9)), {65, 64});
  cells_->setName(UINameType::RENDER_BAG_ITEM);
  panel_ = add(make<BagDescPanel>(), {546, 10});
  cells_->on(CHANGED, this, [this] {
    choice_.note(*cells_);
    panel_->setItem(cells_->selected());
  });
  auto& items = ItemModelLocator::instance();
  items.bind(&ItemModelLocator::bags, this, [this] { refill_(); });
  items.bind(&ItemModelLocator::bagSize, this, [this] { refill_(); });
  always(ApplicationCMD::GC_ITEM_UPDATE, [this] { refill_(); });
}

void BagWindow::fill() {
  const auto& items = ItemModelLocator::instance();
  choice_.refill(*cells_, items.bags, static_cast<std::size_t>(items.bagSize));
  size_->setText(textOf(items.bags.size()) + "/" + textOf(cells_->all().size()));
  panel_->setItem(cells_->selected());
}
