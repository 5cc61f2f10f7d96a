/*
 * Runs the equipment shop. Opening sends two requests: one answer brings the rules, the other the
 * shop's level, experience and waiting time, while the goods are read from ItemModelLocator. Since
 * rules and goods arrive apart, both lead to fill, which waits until it has the two of them. A
 * choice in the list goes to the panel that buys, and a refresh may first need the player's
 * consent.
 */
#include "game/module/shop/ShopWindow.h"

#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/common/model/ItemModelLocator.h"
#include "game/common/model/SoundModelLocator.h"
#include "game/component/GProgressBar.h"
#include "game/component/common/Cooldown.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/UINameType.h"
#include "game/constant/WindowType.h"
#include "game/module/shop/ShopDescPanel.h"
#include "game/module/shop/ShopHelpPanel.h"
#include "game/module/shop/ShopRender.h"
#include "game/module/shop/ShopUtils.h"

void ShopWindow::initialize() {
  TabWindow::initialize();
  makeHead();
  makeGoods();
  always(ApplicationCMD::GC_SHOP_INFO, &ShopWindow::learnRules);
  always(ApplicationCMD::GC_SHOP_UPDATE, &ShopWindow::showShop);
  // Sets the same clock as showShop, so wait_ follows whichever message came last. A negative rest
  // counts as 0.
  always(ApplicationCMD::GC_UPDATE_CD,
         [](int left) { TimerManager::addClock(ClockType::CLOCK_SHOP_UPDATE, std::max(0, left)); });
  ItemModelLocator::instance().bind(&ItemModelLocator::shops, this, &ShopWindow::fill);
  opensOn(ApplicationCMD::GC_SHOP_UPDATE, [] {
    ShopCGMessage::CG_SHOP_INFO();
    ShopCGMessage::CG_SHOP_UPDATE();
  });
}

void ShopWindow::makeHead() {
  add(image("zy_biaoti", {508, 58}), {24, 6});
  level_ = add(make<SimpleLabel>(localText("common.level"), SimpleLabelLook{.style = "black-20"}),
               {34, 8});
  isTop_ = add(image("4/shop_icon_toplevel"), {142, 8});
  experience_ = add(StyleManager::createComponentByStyle<GProgressBar>(
                        StyleManager::STYLE_PROGRESSBAR_NORMAL, {170, 21}),
                    {32, 37});
  add(label("black-16", localText("EquipmentWindow.shopRefreshTime"),
            {.color = ColorUtil::LABEL_TITLE}),
      {222, 8});
  wait_ =
      add(make<Cooldown>(ClockType::CLOCK_SHOP_UPDATE, ConsumeType::SHOP_REFRESH_CD), {214, 20});
  wait_->speedUp()->setName(UINameType::BUTTON_SHOPREFRESHCD);
  refresh_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.refresh")), {376, 10});
  refresh_->setName(UINameType::BUTTON_SHOPREFRESH);
  refresh_->on(TRIGGERED, this, &ShopWindow::askToRefresh);
  // A limit of 0 holds until learnRules puts the server's maxCd in its place.
  wait_->setLimit(0, [this](bool isOver) { refresh_->setEnabled(!isOver); });
  // Whether the button is there at all follows shopRefresh; the waiting time only enables or
  // disables it.
  GameFuncModelLocator::instance().bind(&GameFuncModelLocator::shopRefresh, refresh_.get(),
                                        &GButton::setVisible);
}

void ShopWindow::makeGoods() {
  goods_ = add(list<ShopRender>({507, 290}, tiled(7)), {24, 68});
  goods_->setName(UINameType::RENDER_SHOP_ITEM);
  goods_->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::Never);
  city_ = add(make<SpecialCity>(), {24, 366});
  // Entering the city closes the whole group of equipment windows, not just this one.
  city_->on(CITY_ENTERED, this, [] { WindowManager::hideWindow(WindowType::GROUP_EQUIPMENT); });
  panel_ = add(make<ShopDescPanel>(), {546, 10});
  help_ = add(make<ShopHelpPanel>(), {866, 18});
  // The panel closes the help when something is bought, so it needs this pointer before its button
  // can be used.
  panel_->panelHelp = help_;
  goods_->on(CHANGED, this, [this] {
    help_->close();
    panel_->setData(goods_->selected());
  });
}

// The player may have reached another level since the list was last written.
void ShopWindow::onOpen() { help_->dataUpdate(); }

void ShopWindow::onClose() {
  help_->close();
  // With nothing selected, the next fill starts from the first piece again.
  goods_->setSelectedIndex(-1);
}

// The rules go into the static fields of ShopUtils, where the rows, the help and the purchase
// checks find them.
void ShopWindow::learnRules(const ShopGCMessage::GC_SHOP_INFO& rules) {
  ShopUtils::refreshLimit = rules.refreshLimit;
  ShopUtils::dataOpenLevels = rules.shopOpenLevel;
  wait_->setLimit(rules.maxCd, [this](bool isOver) { refresh_->setEnabled(!isOver); });
  city_->setCityData(localText("EquipmentWindow.shopCaptureCity"), rules.shopSpecialCityId,
                     rules.shopSpecialCityName);
  // The goods may have come before the rules, in which case the earlier fill did nothing and has
  // to be made up for here.
  fill();
}

void ShopWindow::showShop(const ShopGCMessage::GC_SHOP_UPDATE& shop) {
  // The two are independent: isTop hides the numbers on the bar, while isEndless guards the
  // division below.
  const bool isTop = shop.shopLevel >= shop.maxShopLevel, isEndless = shop.shopMaxExp <= 0;
  level_->setText(textOf(shop.shopLevel));
  isTop_->setVisible(isTop);
  // An experience of 30 out of 120 gives 0.25. Without a maximum there is nothing to divide by,
  // and the bar is full.
  experience_->setValue(isEndless ? 1 : static_cast<double>(shop.shopExp) / shop.shopMaxExp);
  experience_->setStateText(isTop ? "" : textOf(shop.shopExp) + "/" + textOf(shop.shopMaxExp));
  city_->setOccupy(shop.occupy == 1);
  TimerManager::addClock(ClockType::CLOCK_SHOP_UPDATE, std::max(0, shop.curCd));
}

void ShopWindow::fill() {
  const auto& shops = ItemModelLocator::instance().shops;
  // Without grades the best rarity can't be known, and without goods index 0 below would point at
  // nothing.
  if (shops.empty() || ShopUtils::dataOpenLevels.empty()) return;
  help_->dataUpdate();  // the rows ask for the best grade
  const auto chosen = goods_->selected();
  // Looks for the chosen piece by shopId, as the list may hold new objects in another order. This
  // must happen before the list is filled, while the old selection still stands.
  const auto same = std::ranges::find_if(shops, [&](const auto& piece) {
    return chosen && piece->shopId == chosen->shopId;
  });
  // Falls back to the first piece if nothing was chosen or the chosen one is gone.
  const int index = same == shops.end() ? 0 : static_cast<int>(same - shops.begin());
  // Selects nothing by itself, so that the line below alone decides what is chosen.
  goods_->fill(shops, Select::None);
  goods_->setSelectedIndex(index);
}

void ShopWindow::askToRefresh() {
  // Asks only if a precious piece would be lost; otherwise the request goes out at once.
  if (ShopUtils::needRefresh()) return refresh();
  TipManager::ask(localText("EquipmentWindow.dialogRefreshAgain"),
                  {localText("common.confirm"), [this] { refresh(); }});
}

void ShopWindow::refresh() {
  help_->close();
  SoundModelLocator::playSound(SoundType::SOUND_SHOPREFRESH);
  // The answer is the same message that opens the window, so showShop brings level, experience and
  // clock up to date after a refresh.
  awaitAnswer(*refresh_, ShopCGMessage::CG_REFRESH_SHOP(), ApplicationCMD::GC_SHOP_UPDATE);
}
