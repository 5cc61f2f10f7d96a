// The chosen piece of gear, and the button that puts it on or takes it off.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "game/net/protocol/Item.h"
#include "platform/display/Container.h"

class GButton;
class ItemPanel;

inline constexpr Event<> GEAR_MOVES{"gearMoves"};  // the server was asked for it

class EquipDescPanel final : public Container {
 public:
  // What he wears or could wear at that place.
  void setItem(const Ptr<UserHeroData>& hero, const Ptr<CommonItem>& item, int position);

 protected:
  void initialize() override;

 private:
  void takeOn();
  void takeOff();
  void move(GButton& pressed, int toBag, int toIndex, const char* sound);

  Ptr<UserHeroData> hero_;
  CommonItem item_;  // as the player sees it: the stored one may have gone meanwhile
  Ptr<ItemPanel> panel_;
  Ptr<GButton> takeOn_, takeOff_;
};
