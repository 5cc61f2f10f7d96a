#include "game/module/card/CardHeroHeadItem.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/UserHeroData.h"
#include "game/component/common/Capital.h"
#include "game/component/common/CardHeroInfo.h"
#include "game/component/core/StyleWather.h"

void CardHeroHeadItem::initialize() {
  constexpr Point SIZE{109, 100}, HEAD{13, 9};
  constexpr float HEAD_SIZE = 82, PLATE = 20;
  GListItemRenderer::initialize();
  StyleWather::styleButton(*this, &StyleManager::findTexture, "hero_switch_btn", SIZE);
  head_ = add(make<CardIcon>(), HEAD);
  lock_ = add(image("5100/icon_bg", {HEAD_SIZE, HEAD_SIZE}), HEAD);
  plate_ = add(make<ColorBox>(HEAD_SIZE, PLATE, rgb(0, 0.6f)), HEAD + Point{0, HEAD_SIZE - PLATE});
  stars_ = add(cardStars(), HEAD + Point{2, HEAD_SIZE - PLATE + 2});
  ground_ = add(image("namebg", {SIZE.x, 26}), {0, SIZE.y});  // a red name needs a dark ground
  words_ =
      add(label("black-20", "", {.align = Align::Center, .maxWidth = SIZE.x}), {0, SIZE.y - 2});
  words_->setShrinks(true);
}

bool CardHeroHeadItem::isUnlocked() const {
  const auto hero =
      CardHeroManager::getHeroDataByID(CardHeroModelLocator::instance().currentHeroUuid);
  return hero && data()->value <= hero->level;
}

void CardHeroHeadItem::show(CardSlot* slot) {
  if (!slot) return;
  const auto row = slot->card ? CardHeroManager::getCardHeroXmlByID(slot->card->id) : nullptr;
  const bool isLocked = !slot->card && !isUnlocked();
  head_->setCard(row.get());
  lock_->setVisible(isLocked);
  plate_->setVisible(row != nullptr);
  stars_->setVisible(row != nullptr);
  if (row) stars_->setStar(slot->card->cardHeroLevel);
  ground_->setVisible(row != nullptr);
  words_->setColor(row ? ColorUtil::getColorByQuality(row->quality) : ColorUtil::LABEL_NORMAL);
  words_->setText(row        ? row->name
                  : isLocked ? StringUtil::substitute(localText("card.lockLevel"), slot->value)
                             : "");
}
