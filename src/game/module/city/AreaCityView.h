// One area of the city: sixteen plots on its own land, and what makes them yield more.
#pragma once

#include "game/component/common/Badge.h"
#include "game/component/window/GroundView.h"
#include "game/net/protocol/Area.h"

class AreaItem;
class GButton;
class GLabel;
class PanelTrainBar;
class PanelUpgrade;
class Touch;

class AreaCityView final : public GroundView {
 protected:
  void initialize() override;
  void onData() override;
  void onOpen() override;
  void onClose() override;
  void onResize() override;
  int groundOf(const std::any& opening) const override;

 private:
  void addControls();
  void registEffects();
  void clear();
  void fill(const AreaGCMessage::GC_AREA_BUILDING_LIST& area);
  void update(const List<BuildingUpdateInfoData>& buildings);
  void tellExperience(const List<BuildingUpdateUserData>& buildings);
  void tellSpeedup(int areaType, int index, int seconds);
  void touched(Touch& touch);
  void hidePanel();
  void placePanel();
  void upgrade();
  void build();
  void hammer();
  Ptr<AreaItem> plotAt(int index) const;

  int areaType_ = 0;  // 0 while it is closed
  std::vector<Ptr<AreaItem>> plots_;
  Ptr<AreaItem> chosen_;
  Ptr<PanelUpgrade> panel_;
  Ptr<PanelTrainBar> output_;
  Ptr<GButton> build_, hammer_;
  Ptr<Badge> buildsLeft_, hammersLeft_;
};
