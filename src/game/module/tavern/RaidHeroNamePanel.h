// The names of all whom the tavern may offer. Those who serve the player stand out in colour.
#pragma once

#include "game/net/protocol/Hero.h"
#include "platform/display/Container.h"

class GLabel;
class ScrollArea;

inline constexpr Event<> NAMES_CLOSED{"namesClosed"};

class RaidHeroNamePanel final : public Container {
 public:
  void updateView(int heroType, const List<HeroNameInfoData>& heroNames);

 protected:
  void initialize() override;

 private:
  Ptr<GLabel> title_;
  Ptr<ScrollArea> names_;
};
