/*
 * Lists the sold items in a grid and hands the chosen one to the panel beside it. Changes of the
 * stored list and updates of single items in this bag both lead to fill through refill_, which
 * rebuilds the count and the cells.
 */
#include "game/module/shop/ReperchaseWindow.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/item/ItemChoice.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/UINameType.h"
#include "game/module/shop/ReperchaseDescPanel.h"

void ReperchaseWindow::initialize() {
  TabWindow::initialize();
  count_ = add(make<SimpleLabel>(localText("EquipmentWindow.btnLabelReperchase")), {65, 18});
  cells_ = add(list<SmallItemRender>({426, 426}, tiled(9)), {65, 58});
  cells_->setName(UINameType::RENDER_REPERCHASE_ITEM);
  panel_ = add(make<ReperchaseDescPanel>(), {546, 10});
  cells_->on(CHANGED, this, [this] { panel_->setData(cells_->selected()); });
  ItemModelLocator::instance().bind(&ItemModelLocator::reperchases, this, [this] { refill_(); });
  // This message comes for items of other bags too, which don't concern this window.
  always(ApplicationCMD::GC_ITEM_UPDATE, [this](const Ptr<CommonItem>& item) {
    if (item->bagId == ItemType::ITEM_REPERCHASE) refill_();
  });
  // Opening requests this bag, and only the answer for this bag counts, not an update of another
  // one.
  opensOn(
      ApplicationCMD::GC_BAG_UPDATE,
      [] { ItemCGMessage::CG_REQ_BAGINFO(ItemType::ITEM_REPERCHASE, Long()); },
      [](const auto& bag) { return bag.bagId == ItemType::ITEM_REPERCHASE; });
}

void ReperchaseWindow::fill() {
  const auto& items = ItemModelLocator::instance();
  // Rounds up to whole pages: 25 items give 1 page, 26 give 2, and none give 0, which the call
  // below raises to 1 so that 25 empty cells still show.
  const std::size_t count = items.reperchases.size(),
                    pages = (count + REPERCHASE_PAGE_NUM - 1) / REPERCHASE_PAGE_NUM;
  count_->setText(textOf(count) + "/" + textOf(items.reperchaseSize));
  cells_->fill(
      withEmptyCells(items.reperchases, std::max<std::size_t>(1, pages) * REPERCHASE_PAGE_NUM));
}
