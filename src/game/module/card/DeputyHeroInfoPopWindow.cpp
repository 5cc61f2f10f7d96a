/*
 * Shows one card in a pop-up built around a DeputyHeroInfoPanel. showCard finds or makes the card
 * and opens the window with it, and onData passes it on to the panel that initialize made.
 */
#include "game/module/card/DeputyHeroInfoPopWindow.h"

#include "game/common/managers/CardHeroManager.h"
#include "game/common/managers/WindowManager.h"
#include "game/constant/WindowType.h"
#include "game/module/card/DeputyHeroInfoPanel.h"

void DeputyHeroInfoPopWindow::initialize() {
  CardPopWindow::initialize();
  panel_ = add(make<DeputyHeroInfoPanel>(DeputyHeroInfoPanel::Acts::Itself), {10, 12});
  panel_->on(CHANGED, this, [this] { hide(); });
  addClose();
}

void DeputyHeroInfoPopWindow::onData() { panel_->setData(*data<Ptr<CardHeroData>>()); }

void showCard(int id) {
  auto card = CardHeroManager::getCardHeroDataByID(id);
  if (!card) {
    // A card that the player lacks gets a bare record with its id at level 1, so that there is
    // something to show.
    card = std::make_shared<CardHeroData>();
    card->id = id, card->cardHeroLevel = 1;
  }
  WindowManager::showWindow(WindowType::WINDOW_DEPUTY_HERO_INFO_POP, card,
                            WindowManager::Below::Kept);
}
