#include "game/module/market/PeddlerBuyDialog.h"

#include "framework/util/NumberFormatter.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/Payment.h"
#include "game/component/common/SimpleLabel.h"
#include "game/component/item/ItemIcon.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/ConsumeType.h"
#include "game/module/market/PeddlerWindow.h"

void PeddlerBuyDialog::initialize() {
  constexpr Point SIZE{524, 425};
  constexpr float PICTURE = 168, LEFT = (SIZE.x - PICTURE) / 2;
  add(image("dialogBg", SIZE, {36, 36, 126, 126}));
  addCloseButton("close", {SIZE.x - 50, -4});
  name_ = add(
      label("black-22", "", {.color = ColorUtil::WHITE, .align = Align::Center, .maxWidth = 400}),
      {62, 26});
  picture_ = add(make<ItemIcon>(Point{PICTURE, PICTURE}, ItemIcon::Stars::None), {LEFT, 62});
  count_ = add(
      label("black-24", "", {.color = ColorUtil::WHITE, .align = Align::Right, .maxWidth = 160}),
      {LEFT, 190});
  description_ =
      add(label("black-20", "",
                {.color = ColorUtil::LABEL_NORMAL, .align = Align::Center, .maxWidth = 350}),
          {87, 240});
  description_->setMarkup(true);
  description_->setMaxHeight(80);
  price_ = add(make<SimpleLabel>("", SimpleLabelLook{.style = "black-30"}), {110, 350});
  buy_ = add(button(StyleManager::STYLE_BUTTON_GREEN, localText("EquipmentWindow.btnLabelBuy")),
             {300, 346});
  buy_->on(TRIGGERED, this, &PeddlerBuyDialog::buy);
  buy_->setVisible(false);
}

void PeddlerBuyDialog::onData() {
  const auto* article = data<HuolangItemData>();
  article_ = *article;
  buy_->setVisible(true);
  name_->setText(article->name);
  picture_->setSource(PeddlerWindow::pictureOf(*article));
  count_->setText(NumberFormatter::formatRound(article->count));
  description_->setText(article->description);
  price_->setCapital(article->currency, article->price);
  const bool isEnough = CapitalType::haveEnough(article->currency, article->price);
  price_->setContentColor(isEnough ? ColorUtil::WHITE : ColorUtil::RED);
}

void PeddlerBuyDialog::onOpen() {
  whileOpen(ApplicationCMD::GC_HUOLANG_SHOP_ITEMS, &PeddlerBuyDialog::closeWhenGone);
  whileOpen(ApplicationCMD::GC_HUOLANG_ITEM_UPDATE, &PeddlerBuyDialog::closeWhenGone);
}

void PeddlerBuyDialog::closeWhenGone() {
  if (article_ && !PeddlerWindow::offers(*article_)) hide();
}

void PeddlerBuyDialog::buy() {
  if (!article_) return;
  pay(*buy_, ConsumeType::HUOLANG_BUY_ITEM, {article_->index},
      {.currency = article_->currency,
       .isStillThere = [article = *article_] { return PeddlerWindow::offers(article); },
       .until = ApplicationCMD::GC_HUOLANG_ITEM_UPDATE});
  hide();
}
