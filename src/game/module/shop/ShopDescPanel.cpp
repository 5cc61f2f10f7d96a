/*
 * Shows the chosen piece with its price, and buys it. setData moves the panel from one piece to
 * the next and follows the state of the present one, so the button goes away once the piece is
 * bought.
 */
#include "game/module/shop/ShopDescPanel.h"

#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/Answer.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/item/ItemPanel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CapitalType.h"
#include "game/constant/UINameType.h"
#include "game/module/shop/ShopHelpPanel.h"
#include "game/module/shop/ShopUtils.h"

void ShopDescPanel::initialize() {
  panel_ = add(make<ItemPanel>());
  add(image("dialog_line", {371, 0}), {0, 392});
  price_ = add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-30"}), {16, 422});
  buy_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("EquipmentWindow.btnLabelBuy")),
             {206, 416});
  buy_->setName(UINameType::BUTTON_SHOPBUY);
  buy_->on(TRIGGERED, this, &ShopDescPanel::buy);
  setData(nullptr);
}

void ShopDescPanel::setData(const Ptr<ShopItem>& item) {
  // Without this the former piece would go on switching the button, which now belongs to another.
  if (item_) item_->unbind(this);
  item_ = item;
  panel_->setItem(item.get());
  price_->setVisible(item != nullptr);
  // Hidden until the binding below reports a state of 0 or less.
  buy_->setVisible(false);
  if (!item) return;
  price_->setCapital(CapitalType::TYPE_SILVER, item->price);
  item->bind(&ShopItem::state, this, [this](int state) { buy_->setVisible(state <= 0); });
}

void ShopDescPanel::buy() {
  if (!item_ || !ShopUtils::canBuy(item_->price)) return;
  // The owner must have set panelHelp before this can run; ShopWindow does so in makeGoods.
  panelHelp->close();
  awaitAnswer(*buy_, ShopCGMessage::CG_BUY_SHOP_ITEM(item_->shopId),
              ApplicationCMD::GC_SHOPITEM_UPDATE);
}
