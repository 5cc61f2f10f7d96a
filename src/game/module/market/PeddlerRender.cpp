#include "game/module/market/PeddlerRender.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/item/ItemIcon.h"
#include "game/constant/WindowType.h"
#include "game/module/market/PeddlerWindow.h"

void PeddlerRender::initialize() {
  constexpr float WIDTH = 245, PICTURE = 110, LEFT = (WIDTH - PICTURE) / 2;
  SimpleListItem::initialize();
  goods_ = add(make<Container>());
  name_ =
      goods_->add(label("black-22", "",
                        {.color = ColorUtil::LABEL_TITLE, .align = Align::Center, .maxWidth = 225}),
                  {10, 10});
  name_->setShrinks(true);
  picture_ =
      goods_->add(make<ItemIcon>(Point{PICTURE, PICTURE}, ItemIcon::Stars::None), {LEFT, 44});
  count_ = goods_->add(
      label("black-20", "",
            {.color = ColorUtil::WHITE, .align = Align::Right, .maxWidth = PICTURE - 10}),
      {LEFT, 124});
  price_ = goods_->add(
      make<SimpleLabel>("", SimpleLabelLook{.align = Align::Center, .style = "black-24"}),
      {WIDTH / 2, 162});
  soldOut_ = add(image("item_buy_empty"));
  soldOut_->setPosition({std::floor((WIDTH - soldOut_->width()) / 2), 76});
  on(TRIGGERED, this, [this] {
    if (!data() || data()->soldOut == 1) return;
    WindowManager::showWindow(WindowType::WINDOW_PEDDLER_BUY_DIALOG, *data(),
                              WindowManager::Below::Kept);
  });
}

void PeddlerRender::show(HuolangItemData* article) {
  if (!article) return;
  const bool isSoldOut = article->soldOut == 1;
  name_->setText(article->name);
  picture_->setSource(PeddlerWindow::pictureOf(*article));
  count_->setText(NumberFormatter::formatRound(article->count));
  price_->setCapital(article->currency, article->price);
  soldOut_->setVisible(isSoldOut);
  for (const Ptr<Node>& part : {skin(), Ptr<Node>(goods_)}) {
    if (part) part->setEffect(isSoldOut ? Effect::Grey : Effect::None);
  }
}
