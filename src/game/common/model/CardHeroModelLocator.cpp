/*
 * Keeps at most one waiting hero: a later showHero overwrites next_, setOnScreen(false) moves it
 * to currentHeroUuid, and ROLE_END drops it together with the cards.
 */
#include "game/common/model/CardHeroModelLocator.h"

#include "framework/bus/NResponder.h"
#include "game/constant/ApplicationCMD.h"

CardHeroModelLocator::CardHeroModelLocator() {
  NResponder::add(ApplicationCMD::ROLE_END, life_, [this] {
    cardHeros.clear();
    currentHeroUuid = {};
    next_.reset();
  });
}

void CardHeroModelLocator::showHero(const Long& hero) {
  if (isOnScreen_) {
    next_ = hero;
  } else {
    currentHeroUuid = hero;
  }
}

void CardHeroModelLocator::setOnScreen(bool onScreen) {
  isOnScreen_ = onScreen;
  if (!onScreen && next_) currentHeroUuid = *std::exchange(next_, std::nullopt);
}
