/*
 * Shows a card that strengthens the current hero: its portrait, a line with its name, the text of
 * its boost for that hero, and a badge while its flag is set. show takes the card from a
 * CombineCard and the hero from the shared CardHeroModelLocator. A tap on the portrait opens the
 * window about that card.
 */
#include "game/module/card/MajorSkillItem.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/model/UserHeroData.h"
#include "game/component/common/CardHeroInfo.h"
#include "game/module/card/DeputyHeroInfoPopWindow.h"

void MajorSkillItem::initialize() {
  SimpleListItem::initialize();
  head_ = add(make<CardIcon>(), {8, 8});
  head_->on(TAPPED, this, [this] {
    if (data()) showCard(data()->data->id);
  });
  name_ =
      add(label("black-22", "", {.color = ColorUtil::LABEL_NORMAL, .maxWidth = 280}), {100, 16});
  name_->setMarkup(true);
  boost_ = add(label("black-20", "", {.color = ColorUtil::WHITE, .maxWidth = 280}), {100, 52});
  boost_->setShrinks(true);
  worn_ = add(image("shengxiao"), {320, 8});
  worn_->setScale(0.6f);
}

void MajorSkillItem::show(CombineCard* card) {
  if (!card) return;
  const CardheroXmlData& row = *card->data;
  head_->setCard(&row);
  head_->setEffect(card->isown ? Effect::None : Effect::Grey);
  worn_->setVisible(card->flag);
  // name_ reads markup, so the card's name is escaped before it goes into the sentence.
  name_->setText(StringUtil::substitute(localText("card.combineWith"), escapeMarkup(row.name)));
  const auto hero =
      CardHeroManager::getHeroDataByID(CardHeroModelLocator::instance().currentHeroUuid);
  // Boosts are listed by hero. Without a current hero the search is for 0, and when nothing
  // matches the line stays empty.
  const auto boost = std::ranges::find(row.boosts, hero ? hero->heroID : 0, &CardBoost::heroId);
  boost_->setText(boost == row.boosts.end() ? "" : boost->heroSkillDesc);
}
