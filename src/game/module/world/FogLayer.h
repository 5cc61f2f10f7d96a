// The clouds over a map, and the marks at which its regions are cleared.
#pragma once

#include <map>

#include "game/net/protocol/Wire.h"
#include "platform/display/Container.h"

class Picture;
class ProgressBar;
class WorldMediator;
struct WorldFogInfoData;

// What keeps a region under its clouds, and what lies there for whoever clears it.
class WorldForItem final : public Container {
 public:
  WorldForItem(WorldMediator& mediator, int fogID) : mediator_(mediator), fogID_(fogID) {}

  void setData(const Ptr<WorldFogInfoData>& data);

 protected:
  void initialize() override;

 private:
  void touched(Touch& touch);
  void open() const;

  WorldMediator& mediator_;
  int fogID_;
  Ptr<WorldFogInfoData> data_;
  Ptr<ProgressBar> progressBar_;
  Ptr<Picture> inputImg_;
};

class FogLayer final : public Container {
 public:
  explicit FogLayer(WorldMediator& mediator) : mediator_(mediator) {}

 protected:
  void initialize() override;
  void enterStage() override;  // its pictures are there only while the map is open

 private:
  void showClouds();
  void showItems();

  WorldMediator& mediator_;
  Ptr<Container> clouds_, marks_;
  std::map<int, Ptr<Picture>> fogImgs_;     // by their cities
  std::map<int, Ptr<WorldForItem>> items_;  // by their regions
};
