/*
 * Asks for the market's goods on opening, keeps the answer in the static DataArray, and shows the
 * material given beside those to be had for it. DataArray and CurrentIndex are shared: the cells
 * and the switch panel read them directly instead of holding the window. A new list and a switch
 * by the player both end in showGoods.
 */
#include "game/module/market/BlackMarketWindow.h"

#include "game/constant/ApplicationCMD.h"
#include "game/module/market/BlackMarketRender.h"
#include "game/module/market/BlackMarketSwitchPanel.h"
#include "game/module/market/ChangeOutRender.h"
#include "game/module/market/CityBonusBar.h"

Ptr<BlackMarketExchangeConfigInfoData> BlackMarketWindow::GetCurrentData() {
  // The unsigned cast turns a negative index into a huge one, so that case gives null, just as an
  // empty list does.
  const auto index = static_cast<std::size_t>(CurrentIndex);
  return index < DataArray.size() ? DataArray[index] : nullptr;
}

void BlackMarketWindow::initialize() {
  constexpr float TOP = 98, GIVEN = 70, GOODS = 409, WIDTH = 461;
  constexpr Point CARD = GoodsCard::SIZE;
  MaterialWindow::initialize();
  add(image("hs-huanchuziyuan"), {GIVEN + 40, 56});
  add(image("hs-dedaoziyuan"), {GOODS + 160, 56});
  add(image("hs-jiantou"), {GIVEN + CARD.x + 24, TOP + 128});
  given_ = add(make<ChangeOutRender>(), {GIVEN, TOP});
  goods_ = add(list<BlackMarketRender>({WIDTH, CARD.y}, horizontal(19)), {GOODS, TOP});
  goods_->setSelects(ListView::Selects::Nothing);
  goods_->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::Never);
  city_ = add(make<BlackMarketBottomPanel>(), {24, 430});
  // It stands at the same place as given_ and is added after it, so that its list drops over the
  // card.
  switch_ = add(make<BlackMarketSwitchPanel>(), {GIVEN, TOP});
  switch_->showFonts = [this](bool isShown) { given_->showFonts(isShown); };
}

void BlackMarketWindow::onOpen() {
  // The handlers are in place before the request goes out, so its answer finds them listening.
  whileOpen(ApplicationCMD::GC_BLACK_MARKET_LIST, &BlackMarketWindow::fill);
  whileOpen(ApplicationCMD::GC_BLACK_MARKET_CD_TIME_UPDATE,
            [this](int left) { city_->setDataCD(left); });
  whileOpen(ApplicationCMD::BLACK_MARKET_SWITCH, &BlackMarketWindow::showGoods);
  MaterialCGMessage::CG_REQUEST_BLACK_MARKET_LIST();
}

void BlackMarketWindow::fill(const MaterialGCMessage::GC_BLACK_MARKET_LIST& market) {
  DataArray = market.exchangeConfigs;
  city_->setData(market.specialCityID, market.specialCityName, market.isSpecialCityUnlock == 1);
  // DataArray is already replaced here, as showGoods reads it. A new list starts again at its
  // first material, whatever was chosen before.
  switch_->close();
  showGoods(0);
}

void BlackMarketWindow::showGoods(int index) {
  // The index goes first, because GetCurrentData and the switch panel's updateData both read it.
  CurrentIndex = index;
  const auto given = GetCurrentData();
  given_->setData(given);
  switch_->updateData();
  goods_->fill(given ? given->materialWillExchange : List<MaterialExchangeInfoData>(), Select::None,
               textOf(index));
}
