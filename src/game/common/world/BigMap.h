// What a map's screen does for its mediator. All else the layers read from the model, and bind to
// its fields.
#pragma once

#include "platform/display/Node.h"

class BigMap {
 public:
  virtual ~BigMap() = default;

  virtual void resetPlace(Point place) = 0;       // of the map's corner; the panel's frame follows
  virtual Ptr<Node> getCityItem(int cityID) = 0;  // none as long as it wasn't in sight
  virtual void playEffect(int effectID, int cityID) = 0;
  virtual void openBoxByID(int boxID) = 0;  // a chest, which is in the model no more
  virtual void closeSmallMap() = 0;
};
