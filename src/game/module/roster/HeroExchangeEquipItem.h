// The card of a hero, of a free place, or of the place that is for sale.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "game/component/GList.h"

class GButton;
class GIcon;
class GLabel;
class SimpleLabel;

namespace HeroEquipConstant {
inline constexpr int HEROEQUIPHAVEDATA = 1;
inline constexpr int HEROEQUIPNODATA = 2;
inline constexpr int HEROEQUIPLOCK = 3;

inline constexpr int FOR_SALE = -100;  // the model of the stand-in for that place
}  // namespace HeroEquipConstant

class HeroExchangeEquipItem final : public GListItemRenderer<UserHeroData> {
 public:
  static constexpr Point SIZE{186, 400};

 protected:
  void initialize() override;
  void show(UserHeroData* place) override;

 private:
  void showHero();
  void act();

  int state_ = 0;
  Ptr<Container> portrait_, strip_;
  Ptr<GIcon> quality_, picture_;
  Ptr<Node> closed_, recruit_, lock_, nameBack_;
  Ptr<GLabel> name_, level_, fights_, waits_;
  Ptr<SimpleLabel> price_;
  Ptr<GButton> goOut_, act_;
};
