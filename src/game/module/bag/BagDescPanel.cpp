#include "game/module/bag/BagDescPanel.h"

#include "framework/model/Data.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/item/ItemPanel.h"
#include "game/constant/ConsumeType.h"
#include "game/module/bag/BagSuitDescPanel.h"

namespace {

constexpr int SUIT_RECIPE = 55;

Ptr<GButton> action(const char* key) {
  return button(StyleManager::STYLE_BUTTON_GREEN, localText(key));
}

}  // namespace

void BagDescPanel::initialize() {
  panel_ = add(make<ItemPanel>());
  const SimpleLabelLook look{.style = "black-20"};
  price_ = add(make<SimpleLabel>(localText("EquipmentWindow.bagSellPrice"), look), {8, 386});
  cost_ =
      add(make<SimpleLabel>(localText("EquipmentWindow.bagDisassemblePrice"), look), {190, 386});
  use_ = add(action("EquipmentWindow.btnLabelUse"), {52, 426});
  disassemble_ = add(action("EquipmentWindow.btnLabelDisassemble"), {52, 426});
  sell_ = add(action("EquipmentWindow.btnLabelSell"), {218, 426});
  suit_ = add(make<BagSuitDescPanel>(), {0, 0});
  use_->on(TRIGGERED, this, [this] { ItemCGMessage::CG_SUIT_INFO(item_.templateId); });
  sell_->on(TRIGGERED, this, &BagDescPanel::sell);
  sell_->setWary();  // the next item has come by then
  disassemble_->on(TRIGGERED, this, &BagDescPanel::disassemble);
  setItem(nullptr);
}

void BagDescPanel::setItem(const Ptr<CommonItem>& item) {
  const bool isItem = item && item->index != ItemModelLocator::NULL_ITEM_INDEX;
  item_ = isItem ? *item : CommonItem();
  panel_->setItem(isItem ? &item_ : nullptr);
  const bool isSold = isItem && item_.canSell > 0;
  sell_->setVisible(isSold);
  price_->setVisible(isSold);
  if (isSold) price_->setCapital(CapitalType::TYPE_SILVER, item_.price);
  use_->setVisible(isItem && item_.itemType == SUIT_RECIPE);
  showSuit();
}

void BagDescPanel::showSuit() {
  const bool isSuit = ItemModelLocator::getItemType(item_.itemType) == ItemType::TYPE_SUIT &&
                      !item_.extraInfo.empty();
  disassemble_->setVisible(isSuit);
  cost_->setVisible(isSuit);
  suit_->setVisible(isSuit);
  if (!isSuit) return;
  const Data extra = Data::parse(item_.extraInfo);
  cost_->setCapital(CapitalType::TYPE_GOLD_CHARGE, extra.integer("disassembleCost"));
  std::vector<int> places;
  for (const Data& place : extra.list("componentsIndex")) {
    places.push_back(static_cast<int>(place.real()));
  }
  suit_->setPieces(ItemModelLocator::instance().getItemsByIndexGroup(places, ItemType::ITEM_SUIT));
}

bool BagDescPanel::isStillThere() const {
  return ItemModelLocator::instance().holds(item_.bagId, item_.index, item_.uuid);
}

void BagDescPanel::sell() {
  if (!isStillThere()) return;
  awaitAnswer({sell_, use_, disassemble_}, ItemCGMessage::CG_SELL_ITEM(item_.bagId, item_.index),
              ApplicationCMD::GC_ITEM_UPDATE);
}

void BagDescPanel::disassemble() {
  const CommonItem suit = item_;
  pay({disassemble_, sell_}, ConsumeType::SUIT_DISASSEMBLE, {ItemType::ITEM_BAG, suit.index},
      {.isStillThere =
           [suit] { return ItemModelLocator::instance().holds(suit.bagId, suit.index, suit.uuid); },
       .until = ApplicationCMD::GC_ITEM_UPDATE});
}
