// The player's heroes on a map, and the roads that they still have before them.
#pragma once

#include <map>

#include "game/net/protocol/Wire.h"
#include "platform/display/Container.h"

class FrameMoviePlayer;
class GLabel;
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

 private:
  void playAnimation(const char* pose, int loopCount = 0);

  WorldMediator& mediator_;
  Ptr<UserHeroData> hero_;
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

  WorldMediator& mediator_;
  Ptr<Container> roads_, figures_;
  std::map<int, Ptr<WorldSoldierItem>> items_;
  std::map<int, std::pair<List<WorldHop>, Ptr<Container>>> paths_;  // that are drawn, by heroes
};
