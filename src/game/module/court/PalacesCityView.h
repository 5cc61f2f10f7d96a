// The capital's court: nineteen palaces, and the player's own head beside his.
#pragma once

#include "game/component/window/TextureWindow.h"
#include "game/net/protocol/Official.h"

class GButton;
class GIcon;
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
  Ptr<PalaceInfoData> palace_;
  Ptr<Picture> building_, bar_, free_, fire_;
  Ptr<GLabel> name_;
};

class PalacesCityView final : public TextureWindow {
 public:
  void prepareOpen(const std::any& opening, Call onPrepared) override;

 protected:
  void initialize() override;
  void onOpen() override;
  void onResize() override;

 private:
  void setPalaces(const List<PalaceInfoData>& palaces);
  void updateState(int palaceId, int state);
  void placeMarker();

  Ptr<Container> land_, marker_;
  Ptr<GIcon> head_;
  std::vector<Ptr<PalacesItem>> palacesBuildings_;
  Ptr<GButton> power_, prize_;
};
