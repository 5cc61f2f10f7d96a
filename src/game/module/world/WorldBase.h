// The screen of a map: what lies on it, the panel at its side, and the finger that moves it.
#pragma once

#include "game/common/world/BigMap.h"
#include "game/common/world/WorldModel.h"
#include "game/component/window/Screen.h"

class CityLayer;
class SmallMap;
class StrategyButton;

class WorldBase : public Screen, public BigMap {
 public:
  explicit WorldBase(WorldMap map);

  // It opens as it was left, unless the server has to tell anew how things stand.
  void prepareOpen(const std::any& opening, Call onPrepared) override;
  void letGo() override;

  void resetPlace(Point place) override;
  Ptr<Node> getCityItem(int cityID) override;
  void playEffect(int effectID, int cityID) override;
  void openBoxByID(int boxID) override;
  void closeSmallMap() override;

 protected:
  void initialize() override;
  void onOpen() override;
  void onClose() override;
  void onResize() override;

  WorldModel& model;
  WorldMediator& mediator;

 private:
  void loaded();         // the sheets and the ground, one after the other
  void initComponent();  // once both are there
  void arrived();        // what the server tells of the whole map
  void ask();
  void drag(Touch& touch);
  void setBlocksImage();
  void placeParts();

  Ptr<Container> container_;
  Ptr<GIcon> backIcon_;
  Ptr<CityLayer> cityLayer_;
  Ptr<SmallMap> smallMap_;
  Ptr<StrategyButton> strategyBtn_;
  Point dragged_;  // where the finger was
  bool claimed_ = false;
  int loading_ = 0;
  Call onPrepared_;
  Call stepBack_;  // to where the player was, as long as the map isn't open
  Scope opening_;
};
