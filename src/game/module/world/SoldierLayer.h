// The player's heroes on a map, and the roads that they still have before them.
#pragma once

#include <map>

#include "game/net/protocol/Wire.h"
#include "platform/display/Container.h"

class FrameMoviePlayer;
class GLabel;
class HeroMoveData;
class Picture;
class WorldMediator;
struct UserHeroData;
struct WorldHop;

class WorldSoldierItem final : public Container {
 public:
  WorldSoldierItem(WorldMediator& mediator, Ptr<UserHeroData> hero);

  void setSelected(bool selected);
  void follow();  // he has set out, turned, or arrived
  void advance(Time) override;

 protected:
  void initialize() override;
  void paint(const Place& place, Canvas& canvas) const override;

 private:
  void playAnimation(const char* pose, int loopCount = 0);
  void choose(const Touch& touch);

  WorldMediator& mediator_;
  Ptr<UserHeroData> hero_;
  Ptr<HeroMoveData> move_;  // while he walks
  std::string soldierTypeName_;
  Ptr<FrameMoviePlayer> movie_;
  Ptr<Picture> namebarImg_;
};

class SoldierLayer final : public Container {
 public:
  explicit SoldierLayer(WorldMediator& mediator) : mediator_(mediator) {}

 protected:
  void initialize() override;
  void enterStage() override;  // its pictures are there only while the map is open

 private:
  void resetHeros();
  void select();
  void moved(int heroID);
  void drawRoads(int heroID);
  void dropRoads(const List<WorldHop>& path);

  struct Road {  // heroes who go the same way share its line
    int marches = 0;
    Ptr<Node> line;
  };

  WorldMediator& mediator_;
  Ptr<Container> lines_, figures_;
  std::map<int, Ptr<WorldSoldierItem>> items_;
  std::map<int, List<WorldHop>> paths_;        // that are drawn, by heroes
  std::map<std::pair<int, int>, Road> roads_;  // by the cities where they begin and end
};
