// A card as it is drawn, and its head for lists.
#pragma once

#include "game/common/model/CardHeroModelLocator.h"
#include "game/component/common/HeroIcon.h"

class Picture;
class Star;

class CardIcon final : public HeroIcon {
 public:
  using HeroIcon::HeroIcon;

  void setCard(const CardheroXmlData* card) {  // none: an empty place
    struct {
      int heroID, quality, headIconID;
    } const head{card ? card->id : 0, card ? card->quality : 0, card ? card->icon : 0};
    setHero(&head);
  }
};

class CardHeroInfo final : public Container {
 public:
  static constexpr Point SIZE{307, 423};

  void setData(const CardHeroData* card);  // none, or an unknown one, clears it

 protected:
  void initialize() override;

 private:
  Ptr<Picture> ground_;
  Ptr<GIcon> picture_;
  Ptr<GLabel> name_;
  Ptr<Star> stars_;
};

// A row of five stars, of which some are lit.
Ptr<Star> cardStars(bool isLarge = false);
