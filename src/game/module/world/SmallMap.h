// The panel at the right edge of every map. Closed, only its two switches are seen; each opens one
// of its faces: how the war stands, or the stratagems that can be placed.
//
// The map's screen puts it on the stage while it is open. It hides while a stratagem is being
// placed.
#pragma once

#include "game/common/world/WorldMediator.h"
#include "platform/display/Container.h"

class GButton;
class SituationFace;
class StrategyFace;

class SmallMap : public Container {
 public:
  explicit SmallMap(WorldMediator& mediator) : mediator_(mediator) {}

  void resetBox(Point place);  // the big map's corner has moved there
  void onResize();
  void closeBar() { open(Face::None); }
  void stopTimer();  // nobody waits for supplies any more

 protected:
  void initialize() override;

 private:
  enum class Face { None, Situation, Strategy };
  Ptr<GButton> toggle(const char* picture, const char* name, float y, Face face);
  void open(Face face);
  float placeOf(Face face) const;

  WorldMediator& mediator_;
  Face face_ = Face::None;
  Ptr<GButton> tricks_, view_;
  Ptr<SituationFace> situation_;
  Ptr<StrategyFace> strategy_;
};
