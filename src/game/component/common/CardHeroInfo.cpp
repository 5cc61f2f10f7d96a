#include "game/component/common/CardHeroInfo.h"

#include "game/common/managers/CardHeroManager.h"
#include "game/common/managers/StyleManager.h"
#include "game/common/resource/ResourcePath.h"
#include "game/component/common/Capital.h"

Ptr<Star> cardStars(bool isLarge) {
  constexpr int MOST = 5;
  const auto stars = make<Star>(isLarge ? Star::Size::Normal : Star::Size::Small, 1.f);
  stars->maxStar = MOST;
  stars->setStar(0);
  stars->setTouchable(false);
  return stars;
}

void CardHeroInfo::initialize() {
  constexpr float EDGE = 12, HERO_SCALE = 0.74f;
  ground_ = add(make<Picture>());
  const auto window = add(make<Container>(), {EDGE, EDGE});
  window->setClip(Rect{0, 0, SIZE.x - 2 * EDGE, SIZE.y - 2 * EDGE});
  picture_ = window->add(make<GIcon>(), {-6, 34});
  picture_->setScale(HERO_SCALE);
  add(image("5100/card_case", SIZE));
  add(image("namebg", {SIZE.x - 2 * EDGE, 44}), {EDGE, 10});
  name_ = add(label("black-30", "", {.align = Align::Center, .maxWidth = SIZE.x - 40}), {20, 12});
  name_->setShrinks(true);
  add(image("namebg", {SIZE.x - 2 * EDGE, 44}), {EDGE, SIZE.y - 56});
  stars_ = add(cardStars(true), {(SIZE.x - 154) / 2, SIZE.y - 50});
  setViewPort(Rect{0, 0, SIZE.x, SIZE.y});
}

void CardHeroInfo::setData(const CardHeroData* card) {
  constexpr int LEAST = 4, MOST = 6;  // qualities that have a ground of their own
  const auto row = card ? CardHeroManager::getCardHeroXmlByID(card->id) : nullptr;
  stars_->setStar(row ? std::clamp(card->cardHeroLevel, 0, stars_->maxStar) : 0);
  name_->setText(row ? row->name : "");
  picture_->setSource(row ? ResourcePath::getHeroHalfImage(row->half) : "");
  const bool hasGround = row && row->quality >= LEAST && row->quality <= MOST;
  ground_->setVisible(hasGround);
  if (!row) return;
  if (!hasGround) return;
  ground_->setTexture(StyleManager::texture("5100/card_bg_" + textOf(row->quality)));
  ground_->setSize(SIZE.x, SIZE.y);
}
