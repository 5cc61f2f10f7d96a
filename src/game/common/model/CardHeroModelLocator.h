// The player's cards, and the sheets that describe all cards and their skills.
#pragma once

#include "framework/util/SingletonFactory.h"
#include "game/net/protocol/Cardhero.h"

struct StarXmlData : Model {
  int level = 0, atk = 0, def = 0, hp = 0, skillAtk = 0, skillDef = 0;
};

// A hero whom a card makes stronger.
struct CardBoost {
  int heroId = 0;  // none: 0
  std::string heroName, heroSkillDesc;
};

struct CardheroXmlData : Model {
  int id = 0, quality = 0, half = 0, icon = 0, price = 0;
  std::string name;
  std::vector<CardBoost> boosts;
  List<StarXmlData> star;  // from the first level up
};

struct CardskilleffectXmlData : Model {
  int count = 0;  // of its cards on one hero
  std::string desc;
};

struct CardskillXmlData : Model {
  int id = 0;
  std::string name;
  std::vector<int> cards;
  List<CardskilleffectXmlData> cardskillEffect;
};

struct HeroslotXmlData : Model {
  int quality = 0;
  std::vector<int> slots;  // the level from which each is open
};

struct CardstarXmlData : Model {
  int level = 0, maxExp = 0;
};

class CardHeroModelLocator : public Model {
 public:
  CardHeroModelLocator();
  static CardHeroModelLocator& instance() { return singleton<CardHeroModelLocator>(); }

  // Empty until they are read, then kept for the whole run.
  List<CardheroXmlData> cardHerosXml;
  List<CardskillXmlData> cardSkillsXml;
  List<HeroslotXmlData> heroSlotXml;
  List<CardstarXmlData> cardStarXml;

  List<CardHeroData> cardHeros;
  Long currentHeroUuid;  // whose cards are shown

  // While his cards are on screen, another hero waits for the next opening.
  void showHero(const Long& hero);
  void setOnScreen(bool onScreen);
  bool isOnScreen() const { return isOnScreen_; }

 private:
  bool isOnScreen_ = false;
  std::optional<Long> next_;
  Scope life_;
};
