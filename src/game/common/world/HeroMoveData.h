// The march of one hero, road by road: each begins when the server allows it. It goes on while
// nobody looks.
#pragma once

#include "game/net/protocol/Wire.h"
#include "platform/core/Clock.h"
#include "platform/display/Geometry.h"

struct UserHeroData;
class WorldMediator;

struct WorldHop {  // one road, in walking order
  int fromCityId = 0, destCityId = 0;
  std::vector<Point> points;
};

class HeroMoveData : public Owner {
 public:
  HeroMoveData(WorldMediator& mediator, int heroID) : mediator_(mediator), heroID_(heroID) {}

  int heroID() const { return heroID_; }
  const List<WorldHop>& runPath() const {
    return runPath_;
  }                                         // not yet walked; the first is his now
  bool isMoving() const { return waits_; }  // he asks to begin the next road
  bool isRuning() const { return runs_; }   // he is on it
  Time waitingSince() const { return since_; }

  // Of the step that he takes while he is on a road: where it began and ends, and where he is now.
  // In map pixels.
  Point prePoint() const { return prePoint_; }
  Point currPoint() const { return currPoint_; }
  Point place() const;

  void runTo(List<WorldHop> path);  // after the road that he is on
  void walkOneRoad(int targetCityID, int boxID);
  void stop();   // at the end of the road that he is on
  void clear();  // at once; he stands in his city again

 private:
  Ptr<UserHeroData> hero() const;
  void request();
  void step();
  void arrive();

  WorldMediator& mediator_;
  int heroID_;
  List<WorldHop> runPath_;
  bool waits_ = false, runs_ = false;
  std::size_t next_ = 0;  // of the road's points
  Point prePoint_, currPoint_;
  Time since_{}, duration_{};  // of the wait, or of the step
  int boxID_ = 0;
  Scope going_;
};
