// The ground of a map, its cities, and the chests beside its roads.
#pragma once

#include <map>

#include "game/net/protocol/Wire.h"
#include "platform/display/Container.h"

class GIcon;
class Picture;
class WorldCityItem;
class WorldMediator;

class CityLayer final : public Container {
 public:
  explicit CityLayer(WorldMediator& mediator) : mediator_(mediator) {}

  Ptr<WorldCityItem> getCityItem(int cityID) const;
  void initBoxes();             // as many as the model has
  void openBoxByID(int boxID);  // and it fades away

  // Only those parts of the ground that the stage shows are in the display: the others give their
  // memory back.
  void setVisible(Point corner);
  using Container::setVisible;

 protected:
  void initialize() override;

 private:
  struct Block {
    Ptr<GIcon> picture;
    int row, column;
    bool isHidden;  // until the war's hidden part opens
  };
  std::string pictureOf(const Block& block) const;
  void initActivity();

  WorldMediator& mediator_;
  Ptr<Container> ground_, cities_, boxes_, actContainer_;
  std::vector<Block> blocks_;
  std::map<int, Ptr<WorldCityItem>> items_;
  std::map<int, Ptr<Picture>> boxImgs_;
};
