// The whole map at a glance: who holds each city, where it burns, and a frame around what the big
// map shows. The frame follows the finger, and the big map follows the frame.
#pragma once

#include "game/common/world/WorldMediator.h"
#include "platform/display/Container.h"

class Picture;

class SmallMapView : public Container {
 public:
  static constexpr float WIDTH = 375, HEIGHT = 300;

  explicit SmallMapView(WorldMediator& mediator) : mediator_(mediator) {}

  void setOpen(bool open);     // news of single cities wait until somebody looks
  void resize();               // the frame, with the stage
  void resetBox(Point place);  // of the big map's corner

 protected:
  void initialize() override;

 private:
  struct Mark {
    int city = 0, country = 0;
    bool isFighting = false;
    bool operator==(const Mark&) const = default;
  };
  void follow();
  void draw();
  void drawEvents();
  void showPosition();
  void drag(Touch& touch);
  Point placeOf(const WorldCity& city) const;

  WorldMediator& mediator_;
  Ptr<Picture> cities_, box_, position_;
  Ptr<Container> events_;
  std::vector<Mark> marks_;
  std::int64_t refreshTime_ = -1;  // of the cities that are drawn
  Point place_;                    // of the big map's corner
  bool isOpen_ = false, isStale_ = false;
  Scope quiet_;
};
