// A plot of an area: what stands on it, and what is being built there.
#pragma once

#include "game/component/GIcon.h"
#include "game/component/common/Countdown.h"
#include "game/net/protocol/Area.h"

class Movie;

class AreaItem final : public Container {
 public:
  explicit AreaItem(int index) : index_(index) {}

  void setData(int areaType, Ptr<BuildingInfoData> building);  // none: the plot is hidden
  void updateData(const BuildingUpdateInfoData& update);       // celebrates a new level
  const Ptr<BuildingInfoData>& buildingInfoData() const { return building_; }
  int timeLeft() const { return time_->left(); }  // seconds until it is raised

 protected:
  void initialize() override;

 private:
  void showPicture();
  void showUpgrade();
  void strike();

  int index_, areaType_ = 0, image_ = -1;
  Ptr<BuildingInfoData> building_;
  std::string name_;  // by which the tutorial knows it
  Ptr<Container> block_;  // what is touched: the building, and the ground on which it stands
  Ptr<PixelImage> picture_;
  Ptr<Node> flag_, timeBack_;
  Ptr<GLabel> level_;
  Ptr<Countdown> time_;
  Ptr<Movie> hammer_, light_;
};
