/*
 * Joins the card sheets with the player's own cards, both held by `CardHeroModelLocator`. Lookups
 * walk the lists from the front and give null when nothing matches. Slots, skill shares and
 * combinations are built anew for each call, so callers may change them freely, whereas
 * `sortCards` reorders the model's own list. The sheets have to be loaded by `loadConfigs` first;
 * before that the results are empty, null or 0.
 */
#include "game/common/managers/CardHeroManager.h"

#include <algorithm>
#include <tuple>

#include "game/common/model/PlayerModelLocator.h"

namespace {

CardHeroModelLocator& model() { return CardHeroModelLocator::instance(); }

template <typename Record>
Record withId(const std::vector<Record>& records, int id) {
  const auto found = std::ranges::find(records, id, [](const auto& record) { return record->id; });
  return found == records.end() ? nullptr : *found;
}

}  // namespace

Ptr<CardheroXmlData> CardHeroManager::getCardHeroXmlByID(int card) {
  return withId(model().cardHerosXml, card);
}
Ptr<CardHeroData> CardHeroManager::getCardHeroDataByID(int card) {
  return withId(model().cardHeros, card);
}
Ptr<CardskillXmlData> CardHeroManager::getCardSkillsByCardID(int skill) {
  return withId(model().cardSkillsXml, skill);
}
Ptr<UserHeroData> CardHeroManager::getHeroDataByID(const Long& hero) {
  return PlayerModelLocator::instance().getUserHeroDataByHeroUUID(hero);
}

List<CardSlot> CardHeroManager::getHeroSlotByHeroID(int quality) {
  List<CardSlot> slots;
  for (const auto& row : model().heroSlotXml) {
    if (row->quality != quality) continue;
    // If several rows have this quality, the last one counts.
    slots.clear();
    for (const int level : row->slots) {
      slots.push_back(std::make_shared<CardSlot>());
      slots.back()->value = level;
    }
  }
  return slots;
}

List<CardSlot> CardHeroManager::getCardHerosByHeroID(const Long& hero, int quality) {
  List<CardSlot> slots = getHeroSlotByHeroID(quality);
  for (const auto& card : model().cardHeros) {
    // `post` is the index of the slot. Cards with a negative post, or one beyond the slots of this
    // quality, are left out.
    const bool isPlaced = card->post >= 0 && card->post < static_cast<int>(slots.size());
    if (isPlaced && card->heroUuid == hero) slots[card->post]->card = card;
  }
  return slots;
}

std::vector<CardSkillShare> CardHeroManager::getCardskillList(int card) {
  std::vector<CardSkillShare> shares;
  for (const auto& skill : model().cardSkillsXml) {
    // A copy, since the card is taken out of it. For card 5 a skill of 3, 5 and 7 lists 3 and 7.
    std::vector<int> others = skill->cards;
    const auto own = std::ranges::find(others, card);
    if (own == others.end()) continue;
    others.erase(own);
    shares.push_back({std::move(others), skill->cardskillEffect});
  }
  return shares;
}

List<CombineCard> CardHeroManager::getCombineCardsByHeroID(int heroID, const Long& hero) {
  List<CombineCard> cards;
  for (const auto& row : model().cardHerosXml) {
    // `heroID` picks the cards that strengthen this kind of hero; `hero` is the single hero who
    // may wear them.
    if (std::ranges::find(row->boosts, heroID, &CardBoost::heroId) == row->boosts.end()) continue;
    const auto own = getCardHeroDataByID(row->id);
    const auto card = std::make_shared<CombineCard>();
    card->data = row;
    card->isown = own != nullptr;
    card->flag = own && own->post >= 0 && own->heroUuid == hero;
    // Worn cards go to the front one by one, so they end up in reverse: A worn, B not, C worn
    // gives C, A, B.
    cards.insert(card->flag ? cards.begin() : cards.end(), card);
  }
  return cards;
}

const List<CardHeroData>& CardHeroManager::sortCards() {
  // Everything falls: post 2 comes before 0, and 0 before -1. The id settles ties, so the order is
  // the same each time.
  std::ranges::sort(model().cardHeros, std::greater(), [](const auto& card) {
    return std::tuple(card->post, card->quality, card->cardHeroLevel, card->id);
  });
  return model().cardHeros;
}

int CardHeroManager::getMaxExpByLevel(int star) {
  for (const auto& row : model().cardStarXml) {
    if (row->level == star) return row->maxExp;
  }
  return 0;
}

bool CardHeroManager::getCardActiveFlag(int card, const Long& hero) {
  const auto own = getCardHeroDataByID(card);
  return own && own->heroUuid == hero;
}

int CardHeroManager::sellCardHero(const Ptr<CardHeroData>& card) {
  const auto row = card ? getCardHeroXmlByID(card->id) : nullptr;
  if (!row) return 0;
  // Counts the card itself, its progress, and what each lower level took. At level 3 with progress
  // 2, and lower levels that took 1 and 3, that is 1 + 2 + 1 + 3 = 7 copies; at a price of 10 the
  // result is 70. Nothing is sold here.
  int copies = 1 + card->cardHeroExp;
  for (const auto& star : model().cardStarXml) {
    if (star->level < card->cardHeroLevel) copies += star->maxExp;
  }
  return copies * row->price;
}
