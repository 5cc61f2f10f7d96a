/*
 * Stacks three layers: faded land, one picture of the holders, and on top a container for cities.
 * Both show methods leave the drawing to the mediator of the world model of map_, and need the
 * layers from initialize.
 */
#include "game/component/common/SituationMap.h"

#include "game/common/resource/ResourcePath.h"
#include "game/common/world/WorldMediator.h"
#include "game/component/GIcon.h"

void SituationMap::initialize() {
  const auto land =
      add(icon(ResourcePath::getWorldBlockImage(
                   "block_bg", map_ == WorldMap::War ? WorldType::Cross : WorldType::Home),
               {WIDTH, HEIGHT}));
  land->setAlpha(0.75f);
  holders_ = add(make<Picture>());
  cities_ = add(make<Container>());
}

void SituationMap::show(const std::string& situation, std::vector<int> framed, Told told) {
  // The scope of the former request ends before the next request is given it.
  drawing_.end();
  WorldModel::of(map_).mediator().getWorldTexture(
      drawing_, situation, std::move(framed),
      [this, told = std::move(told)](const std::string& cityName, int ownCount,
                                     const Ptr<const Texture>& picture) {
        // The picture is in place before the caller is told, so told already finds the new map on
        // show.
        holders_->setTexture(picture);
        if (told) told(cityName, ownCount);
      });
}

void SituationMap::showCities(std::vector<int> cities, std::function<void(int)> onClick) {
  WorldModel::of(map_).mediator().drawCityiesToContainer(cities_, std::move(cities),
                                                         std::move(onClick));
}
