#include "game/module/market/PeddlerWindow.h"

#include "framework/model/ModelData.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Countdown.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ClockType.h"
#include "game/constant/ConsumeType.h"
#include "game/constant/ItemType.h"
#include "game/module/market/PeddlerRender.h"

namespace {
constexpr float LEFT = 91, WIDTH = 759;  // three cards in a row
}

std::string PeddlerWindow::pictureOf(const HuolangItemData& article) {
  return article.shopItemType == PRODUCT_TYPE_MATERIAL
             ? MaterialType::getLargeIcon(integerOf(article.icon))
             : ResourcePath::getItemImage(article.icon);
}

bool PeddlerWindow::offers(const HuolangItemData& article) {
  return std::ranges::any_of(stock_, [&](const auto& known) {
    return known->index == article.index && known->soldOut == article.soldOut &&
           known->shopItemType == article.shopItemType && known->shopItemId == article.shopItemId &&
           known->icon == article.icon && known->count == article.count &&
           known->currency == article.currency && known->price == article.price;
  });
}

void PeddlerWindow::initialize() {
  TabWindow::initialize();
  add(image("ornaPanelBg", {920, 488}, {13, 13, 14, 15}), {10, 6});
  const auto title = add(label("black-22", localText("Peddler.lblNextUpdateTime") + ":",
                               {.color = ColorUtil::LABEL_TITLE}),
                         {LEFT, 22});
  add(countdown("black-22", ClockType::CLOCK_YOUHUO_LANG_REF, {.color = ColorUtil::WHITE}),
      {LEFT + title->width() + 10, 22});
  refreshes_ = add(make<SimpleLabel>(localText("Peddler.lblNextUpdateNumber"),
                                     SimpleLabelLook{.maxWidth = 300, .align = Align::Right}),
                   {LEFT + WIDTH - 476, 22});
  refresh_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("common.refresh")),
                 {LEFT + WIDTH - 152, 11});
  refresh_->on(TRIGGERED, this, [this] {
    pay(*refresh_, ConsumeType::HUOLANG_REFRESH, {},
        {.until = ApplicationCMD::GC_HUOLANG_SHOP_ITEMS});
  });
  articles_ = add(list<PeddlerRender>({WIDTH, 422}, tiled(12)), {LEFT, 62});
  articles_->setSelects(ListView::Selects::Nothing);
  articles_->setBar(ScrollArea::Bar::None);
  always(ApplicationCMD::GC_HUOLANG_SHOP_ITEMS, &PeddlerWindow::fill);
  always(ApplicationCMD::GC_HUOLANG_ITEM_UPDATE, &PeddlerWindow::update);
}

// Nothing is sold from an old stock.
void PeddlerWindow::onOpen() {
  stock_.clear();
  articles_->reset();
  refresh_->setVisible(false);
  ShopCGMessage::CG_REQUEST_HUOLANG_SHOP();
}

void PeddlerWindow::fill(const List<HuolangItemData>& articles, int nextRefreshTime,
                         int leftRefreshTimes) {
  stock_ = articles;
  articles_->fill(articles, Select::None);
  TimerManager::addClock(ClockType::CLOCK_YOUHUO_LANG_REF, std::max(0, nextRefreshTime));
  refreshes_->setText(textOf(leftRefreshTimes));
  refresh_->setVisible(leftRefreshTimes != 0);
}

void PeddlerWindow::update(const Ptr<HuolangItemData>& article) {
  for (int i = 0; i < articles_->all().size(); ++i) {
    const auto& known = articles_->all().at(i);
    if (known->index != article->index) continue;
    inject(*known, *article);
    articles_->all().redraw(i);
  }
}
