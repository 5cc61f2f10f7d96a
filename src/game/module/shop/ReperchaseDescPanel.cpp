/*
 * Shows one sold item with its remaining time, its price and the button to buy it back. setData
 * copies the item, and the display as well as buyBack work from that copy. Before a request is
 * sent, the copy is compared with what is stored now.
 */
#include "game/module/shop/ReperchaseDescPanel.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/component/common/Answer.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/item/ItemPanel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/ClockType.h"
#include "game/module/shop/ShopUtils.h"

void ReperchaseDescPanel::initialize() {
  panel_ = add(make<ItemPanel>());
  offer_ = add(make<Container>());
  offer_->add(image("dialog_line", {371, 0}), {0, 392});
  const auto title =
      offer_->add(label("black-20", localText("EquipmentWindow.reperchaseOuttime") + ":",
                        {.color = ColorUtil::LABEL_TITLE}),
                  {16, 408});
  // Follows the title, which starts at 16, with a gap of 10: a title 100 wide puts the time at
  // 126.
  time_ = offer_->add(countdown("black-20", {}, {.color = ColorUtil::WHITE}),
                      {26 + title->width(), 408});
  price_ = offer_->add(make<SimpleLabel>(localText("EquipmentWindow.reperchasePrice"),
                                         SimpleLabelLook{.style = "black-20"}),
                       {16, 440});
  buyBack_ =
      add(button(StyleManager::STYLE_BUTTON_GREEN, localText("EquipmentWindow.btnLabelReperchase")),
          {206, 416});
  buyBack_->on(TRIGGERED, this, &ReperchaseDescPanel::buyBack);
  setData(nullptr);
}

void ReperchaseDescPanel::setData(const Ptr<CommonItem>& item) {
  // An empty cell is an item too, marked by NULL_ITEM_INDEX, and is treated like no item at all.
  const bool isItem = item && item->index != ItemModelLocator::NULL_ITEM_INDEX;
  item_ = isItem ? *item : CommonItem();
  // The panel gets the address of the member, so item_ must be assigned first.
  panel_->setItem(isItem ? &item_ : nullptr);
  offer_->setVisible(isItem);
  // An item without a price is still shown, but offers no button.
  buyBack_->setVisible(isItem && item_.price > 0);
  if (!isItem) return;
  // The index is part of the clock's key, so each cell counts down on its own.
  time_->setClock({ClockType::CLOCK_REPERCHASE_BASE, item_.index});
  price_->setCapital(CapitalType::TYPE_SILVER, item_.price);
}

void ReperchaseDescPanel::buyBack() {
  // Bag and index alone would also match another item that has since moved into the cell; the uuid
  // tells them apart.
  const bool isThere = ItemModelLocator::instance().holds(item_.bagId, item_.index, item_.uuid);
  if (!isThere || !ShopUtils::canBuy(item_.price)) return;
  awaitAnswer(*buyBack_, ItemCGMessage::CG_BUY_BACK_ITEM(item_.bagId, item_.index),
              ApplicationCMD::GC_ITEM_UPDATE);
}
