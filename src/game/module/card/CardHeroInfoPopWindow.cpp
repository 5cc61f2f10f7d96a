#include "game/module/card/CardHeroInfoPopWindow.h"

#include "framework/util/NumberFormatter.h"
#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/CardHeroManager.h"
#include "game/common/managers/Escape.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/component/common/CardHeroInfo.h"
#include "game/module/card/DeputyHeroInfoPopWindow.h"

namespace {

std::string messageFor(const CardOpening& opening, const CardheroXmlData& row) {
  switch (opening.kind) {
    case CardOpening::Kind::Sold:
      return StringUtil::substitute(localText("card.prayAutoSoldTip"),
                                    NumberFormatter::formatRound(row.price));
    case CardOpening::Kind::Sale:
      return StringUtil::substitute(
          localText("card.sellCardHeroTip"),
          NumberFormatter::formatRound(CardHeroManager::sellCardHero(opening.card)));
    default:
      return StringUtil::substitute(localText("card.prayNewCardTip"),
                                    ColorUtil::getColorByQualityHtml(row.quality), row.name);
  }
}

}  // namespace

void CardHeroInfoPopWindow::initialize() {
  constexpr float LEFT = 54, RIGHT = 222, MIDDLE = 138, Y = 498;
  CardPopWindow::initialize();
  face_ = add(make<CardHeroInfo>(), {(SIZE.x - CardHeroInfo::SIZE.x) / 2, 12});
  extra_ = add(image("5100/extra"), {310, 380});
  add(image("5100/cardHero_info_name_bg", {SIZE.x - 32, 50}), {16, 440});
  add(image("namebg", {SIZE.x - 40, 46}), {20, 442});
  message_ = add(
      label("black-20", "", {.color = ColorUtil::GREEN, .align = Align::Center, .maxWidth = 390}),
      {20, 440});
  message_->setMarkup(true);
  message_->setMaxHeight(50);
  const auto action = [this](const char* style, const char* key, float x) {
    return add(button(style, localText(key)), {x, Y});
  };
  details_ = action(StyleManager::STYLE_BUTTON_GREEN, "card.btnDetail", LEFT);
  details_->on(TRIGGERED, this, [this] { showCard(card_->id); });
  confirm_ = action(StyleManager::STYLE_BUTTON_GREEN, "common.confirm", LEFT);
  confirm_->on(TRIGGERED, this, [this] {
    CardheroCGMessage::CG_SELL_CARD_HERO(card_->id);
    hide();
  });
  close_ = action(StyleManager::STYLE_BUTTON_YELLOW, "card.btnClose", MIDDLE);
  cancel_ = action(StyleManager::STYLE_BUTTON_YELLOW, "common.cancel", RIGHT);
  for (const auto& leaving : {close_, cancel_}) {
    leaving->on(TRIGGERED, this, [this] { hide(); });
    escapePresses(*leaving);
  }
}

void CardHeroInfoPopWindow::onData() {
  constexpr float RIGHT = 222, MIDDLE = 138;
  const auto* opening = data<CardOpening>();
  const bool isSale = opening->kind == CardOpening::Kind::Sale,
             isNew = opening->kind == CardOpening::Kind::New;
  card_ = opening->card;
  onClosed = opening->onClosed;
  details_->setVisible(isNew);
  confirm_->setVisible(isSale);
  cancel_->setVisible(isSale);
  close_->setVisible(!isSale);
  close_->setX(isNew ? RIGHT : MIDDLE);
  extra_->setVisible(!isSale && opening->hasExtra);
  face_->setData(card_.get());
  const auto row = CardHeroManager::getCardHeroXmlByID(card_->id);
  message_->setText(row ? messageFor(*opening, *row) : "");
}
