/*
 * Keeps the player's card heroes in their model and passes on the news about them. A full list
 * replaces the cards without an event, while a single card is added or exchanged and announced.
 * The news events take two arguments: a sorted list with an empty text, or no list and one line of
 * text.
 */
#include <algorithm>
#include <nlohmann/json.hpp>

#include "framework/bus/NResponder.h"
#include "framework/model/Data.h"
#include "game/common/model/CardHeroModelLocator.h"
#include "game/common/model/GameFuncModelLocator.h"
#include "game/constant/ApplicationCMD.h"
#include "game/constant/CardEvents.h"
#include "game/net/protocol/Cardhero.h"

namespace {

// Takes the list by value, so the sorting leaves the message's own list as it came.
List<PrayCardHeroInfoData> inOrder(List<PrayCardHeroInfoData> news) {
  // Stable, so equal orders stay as they arrived: 3, 1a, 1b becomes 1a, 1b, 3.
  std::ranges::stable_sort(news, {}, [](const auto& line) { return line->order; });
  return news;
}

}  // namespace

void CardheroHandler::GC_CARD_HERO_LIST(const List<CardHeroData>& cards, const std::string&) {
  CardHeroModelLocator::instance().cardHeros = cards;
}

void CardheroHandler::GC_CARD_HERO(const Ptr<CardHeroData>& card, const std::string&) {
  auto& cards = CardHeroModelLocator::instance().cardHeros;
  const auto known =
      std::ranges::find(cards, card->id, [](const auto& owned) { return owned->id; });
  // The event tells the two cases apart: CARD_HERO_CHANGE for a card that was not owned yet,
  // GC_CARD_HERO for one that was exchanged. The exchange swaps the pointer, so one kept elsewhere
  // still leads to the old data.
  if (known == cards.end()) {
    cards.push_back(card);
    return NResponder::dispatch(ApplicationCMD::CARD_HERO_CHANGE);
  }
  *known = card;
  NResponder::dispatch(ApplicationCMD::GC_CARD_HERO);
}

void CardheroHandler::GC_DELETE_CARD_HERO(int cardHeroId, const std::string&) {
  std::erase_if(CardHeroModelLocator::instance().cardHeros,
                [&](const auto& card) { return card->id == cardHeroId; });
  NResponder::dispatch(ApplicationCMD::CARD_HERO_DELETE, cardHeroId);
}

void CardheroHandler::GC_CARD_HERO_SHOW(int show, int shine, const Long& heroId,
                                        const std::string&) {
  // The shine is wrapped in an object because conditionOpen takes its extras as Data.
  GameFuncModelLocator::instance().conditionOpen(&GameFuncModelLocator::cardhero, show != 0,
                                                 Data(nlohmann::json{{"shine", shine}}));
  CardHeroModelLocator::instance().showHero(heroId);
}

void CardheroHandler::GC_CARD_HERO_PANEL(const CardheroGCMessage::GC_CARD_HERO_PANEL& panel) {
  NResponder::dispatch(ApplicationCMD::GC_CARD_HERO_PANEL, panel);
  NResponder::dispatch(ApplicationCMD::GC_CARD_HERO_WORLD, inOrder(panel.worldNews), "");
}

void CardheroHandler::GC_CARD_HERO_WORLD_SINGLE(int, const std::string& news, const std::string&) {
  // The missing list tells the listener that this is one new line, not an empty list.
  NResponder::dispatch(ApplicationCMD::GC_CARD_HERO_WORLD, std::nullopt, news);
}

void CardheroHandler::GC_CARD_HERO_PERSON_LIST(const List<PrayCardHeroInfoData>& persionNews,
                                               const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_CARD_HERO_PERSON, inOrder(persionNews), "");
}

void CardheroHandler::GC_CARD_HERO_PERSON_SINGLE(int, const std::string& news, const std::string&) {
  NResponder::dispatch(ApplicationCMD::GC_CARD_HERO_PERSON, std::nullopt, news);
}
