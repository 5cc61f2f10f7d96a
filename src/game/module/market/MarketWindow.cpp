#include "game/module/market/MarketWindow.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/constant/UINameType.h"
#include "game/module/market/CityBonusBar.h"
#include "game/module/market/MarketRender.h"

namespace {
constexpr float LEFT = 91, WIDTH = 759;  // three cards
}

void MarketWindow::initialize() {
  MaterialWindow::initialize();
  purchases_ = add(make<SimpleLabel>(localText("MaterialWindow.marketBuyTimes")), {LEFT, 58});
  purchases_->setHtml(true);
  purchases_->addGround();  // a full number is red
  time_ = add(countdown("black-22", {}, {.align = Align::Right, .maxWidth = WIDTH}), {LEFT, 58});
  time_->setWords(localText("MaterialWindow.marketRefresh") + ": {0}");
  goods_ = add(list<MarketRender>({WIDTH, GoodsCard::SIZE.y}, horizontal(48)), {LEFT, 92});
  goods_->setName(UINameType::RENDER_MARKET_ITEM);
  goods_->setSelects(ListView::Selects::Nothing);
  goods_->setScrolling(ScrollArea::Scrolls::Never, ScrollArea::Scrolls::Never);
  city_ = add(make<MaketBottomPanel>(), {24, 430});
}

void MarketWindow::onOpen() {
  whileOpen(ApplicationCMD::GC_BAZAAR_LIST, &MarketWindow::fill);
  MaterialCGMessage::CG_REQUEST_BAZAAR_LIST();
}

void MarketWindow::onClose() {
  goods_->reset();
  TimerManager::stop(ClockType::CLOCK_MARKET_REFRESH);
}

void MarketWindow::fill(const MaterialGCMessage::GC_BAZAAR_LIST& bazaar) {
  LeftBuyTimes = bazaar.leftBuyTimes;
  const std::string left = textOf(bazaar.leftBuyTimes),
                    pause = StringUtil::substitute(localText("MaterialWindow.addOneEveryMinutes"),
                                                   bazaar.buyTimeRecoverInterval);
  purchases_->setText(
      (bazaar.leftBuyTimes == bazaar.maxBuyTimes ? ColorUtil::addHtmlColor(ColorUtil::RED, left)
                                                 : left) +
      "/" + textOf(bazaar.maxBuyTimes) + ColorUtil::addHtmlColor(ColorUtil::LABEL_NORMAL, pause));
  city_->setData(bazaar.specialCityID, bazaar.specialCityName, bazaar.isSpecialCityUnlock == 1);
  // Never at once: the server may still have the old goods, and would be asked without end.
  TimerManager::addClock(ClockType::CLOCK_MARKET_REFRESH, std::max(1, bazaar.itemRefreshLeftTime));
  time_->setClock(ClockType::CLOCK_MARKET_REFRESH,
                  [] { MaterialCGMessage::CG_REQUEST_BAZAAR_LIST(); });
  goods_->fill(bazaar.items, Select::None);
}
