// The world's cities as small boxes in the colours of those who hold them, some framed in white; or
// only some cities, which can be touched. It needs the map's sheets, not the map.
//
//   map_ = add(make<SituationMap>(), {24, 80});
//   map_->show(situation, {cityID});
#pragma once

#include "game/common/world/WorldModel.h"
#include "platform/display/Container.h"

class Picture;

class SituationMap : public Container {
 public:
  static constexpr float WIDTH = 240, HEIGHT = 185;

  explicit SituationMap(WorldMap map = WorldMap::Home) : map_(map) {}

  // Tells the name of the last city that is framed, and how many the player's country holds.
  using Told = std::function<void(const std::string& cityName, int ownCount)>;
  void show(const std::string& situation, std::vector<int> framed = {}, Told told = nullptr);
  void showCities(std::vector<int> cities, std::function<void(int cityID)> onClick = nullptr);

 protected:
  void initialize() override;

 private:
  WorldMap map_;
  Ptr<Picture> holders_;
  Ptr<Container> cities_;
  Scope drawing_;
};
