// Looks things up in the card sheets and among the player's cards.
#pragma once

#include <functional>

#include "game/common/model/CardHeroModelLocator.h"

struct UserHeroData;

// A place for a card on a hero.
struct CardSlot : Model {
  int value = 0;           // the hero's level from which it is open
  Ptr<CardHeroData> card;  // none while it is empty
};

// A skill, as one of its cards sees it.
struct CardSkillShare {
  std::vector<int> skill;  // its other cards
  List<CardskilleffectXmlData> efts;
};

// A card that makes a hero stronger.
struct CombineCard : Model {
  Ptr<CardheroXmlData> data;
  bool isown = false, flag = false;  // the player's, and worn by that hero
};

class CardHeroManager {
 public:
  static constexpr int ANY_PLACE = -1;  // on a hero

  // Calls back once all sheets are there, at once if they are. What couldn't be read is asked for
  // again by the next call.
  static void loadConfigs(Scope& asker, std::function<void()> oncomplete = nullptr);

  static Ptr<CardheroXmlData> getCardHeroXmlByID(int card);
  static Ptr<CardHeroData> getCardHeroDataByID(int card);
  static Ptr<CardskillXmlData> getCardSkillsByCardID(int skill);
  static Ptr<UserHeroData> getHeroDataByID(const Long& hero);

  static List<CardSlot> getHeroSlotByHeroID(int quality);
  static List<CardSlot> getCardHerosByHeroID(const Long& hero, int quality);
  static std::vector<CardSkillShare> getCardskillList(int card);
  static List<CombineCard> getCombineCardsByHeroID(int heroID, const Long& hero);

  // Worn ones first, by their places; then the best. The model keeps them so.
  static const List<CardHeroData>& sortCards();

  static int getMaxExpByLevel(int star);  // 0 for the last one
  static bool getCardActiveFlag(int card, const Long& hero);
  static int sellCardHero(const Ptr<CardHeroData>& card);
};
