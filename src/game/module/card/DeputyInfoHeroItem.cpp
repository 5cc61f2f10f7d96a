/*
 * Draws one card from its configuration row and, where the item may act, tells whether the player
 * owns it and which hero it serves. show works this out on each fill. putOn looks the card up anew
 * at the touch, then either names the hero it serves or asks the server to place it.
 */
#include "game/module/card/DeputyInfoHeroItem.h"

#include "framework/util/StringUtil.h"
#include "game/common/ColorUtil.h"
#include "game/common/managers/CardHeroManager.h"
#include "game/common/managers/LocaleManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/managers/TipManager.h"
#include "game/common/model/PlayerModelLocator.h"
#include "game/component/common/Answer.h"
#include "game/component/common/CardHeroInfo.h"
#include "game/constant/ApplicationCMD.h"

namespace {

std::string service(const CardHeroData& card) {
  const auto hero = PlayerModelLocator::instance().getUserHeroDataByHeroUUID(card.heroUuid);
  // The sentence gets an empty name when the hero isn't found.
  return StringUtil::substitute(localText("card.hadPitch"), hero ? hero->name : "");
}

}  // namespace

void DeputyInfoHeroItem::initialize() {
  constexpr Point SIZE{82, 112};
  GListItemRenderer::initialize();
  setSize(SIZE.x, SIZE.y);
  head_ = add(make<CardIcon>());
  name_ = add(label("black-20", "", {.align = Align::Center, .maxWidth = SIZE.x}), {0, 84});
  name_->setShrinks(true);
  strip_ = add(make<ColorBox>(SIZE.x - 8, 44.f, rgb(0, 0.7f)), {4, 36});  // inside the frame
  state_ = add(label("black-20", "",
                     {.color = ColorUtil::GREEN, .align = Align::Center, .maxWidth = SIZE.x - 8}),
               {4, 36});
  state_->setMaxHeight(44);
  state_->setShrinks(true);
  if (acts_) on(TRIGGERED, this, &DeputyInfoHeroItem::putOn);
}

void DeputyInfoHeroItem::show(const int* card) {
  const auto row = card ? CardHeroManager::getCardHeroXmlByID(*card) : nullptr;
  // The player's own card is looked up only where the item may act. Elsewhere own stays null, and
  // the card is neither greyed nor marked as serving.
  const auto own = row && acts_ ? CardHeroManager::getCardHeroDataByID(*card) : nullptr;
  head_->setCard(row.get());
  head_->setEffect(row && acts_ && !own ? Effect::Grey : Effect::None);
  name_->setText(row ? row->name : "");
  if (row) name_->setColor(ColorUtil::getColorByQuality(row->quality));
  state_->setText(own && own->post >= 0 ? service(*own) : "");
  // The dark strip is there to make the state readable over the portrait, so it goes when there is
  // no text.
  strip_->setVisible(!state_->text().empty());
}

void DeputyInfoHeroItem::putOn() {
  const auto own = data() ? CardHeroManager::getCardHeroDataByID(*data()) : nullptr;
  // A touch on an empty item or on a card that the player doesn't own does nothing.
  if (!own) return;
  if (own->post >= 0) return TipManager::bubble(service(*own));
  awaitAnswer(
      *this,
      CardheroCGMessage::CG_LEAD_CARD_HERO(
          own->id, CardHeroModelLocator::instance().currentHeroUuid, CardHeroManager::ANY_PLACE),
      ApplicationCMD::GC_CARD_HERO);
}
