// A hero's troops, and his way into battle or out of service.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "platform/display/Container.h"

class CollectSoldier;
class GButton;
class GLabel;

class ForcesInfo final : public Container {
 public:
  static constexpr Point SIZE{201, 480};

  void setHero(const Ptr<UserHeroData>& hero);  // or nobody

  // A title with its value at the other end of the line.
  static Ptr<GLabel> line(Container& where, const char* key, float y);

 protected:
  void initialize() override;

 private:
  void refresh();

  Ptr<UserHeroData> hero_;
  Scope bound_;
  Ptr<GLabel> kind_, food_, troops_;
  Ptr<CollectSoldier> collect_;
  Ptr<GButton> fight_, fire_;
};
