// The capital's court: nineteen palaces, and the player's own head beside his.
#pragma once

#include "game/component/window/GroundView.h"
#include "game/net/protocol/Official.h"

class GButton;
class GLabel;
class Picture;

class PalacesItem final : public Container {
 public:
  void setData(const Ptr<PalaceInfoData>& palace);  // none: hidden
  const Ptr<PalaceInfoData>& getData() const { return palace_; }
  void updateFire(bool burns);

 protected:
  void initialize() override;

 private:
  void showBuilding(int icon);

  Ptr<PalaceInfoData> palace_;
  Ptr<Picture> building_, free_, fire_;
  Ptr<Container> sign_;  // who works there, and whether there is room
  Ptr<GLabel> name_;
};

class PalacesCityView final : public GroundView {
 protected:
  void initialize() override;
  void onOpen() override;
  void onResize() override;
  int groundOf(const std::any& opening) const override;

 private:
  void setPalaces(const List<PalaceInfoData>& palaces);
  void updateState(int palaceId, int state);
  void placeMarker();

  Ptr<Container> marker_;
  Ptr<GIcon> head_;
  std::vector<Ptr<PalacesItem>> palacesBuildings_;
  Ptr<GButton> power_, prize_;
};
