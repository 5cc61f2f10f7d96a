// What the country fights for in its running activity, shown over that city.
#pragma once

#include "game/common/world/WorldMediator.h"
#include "platform/display/Container.h"

class GLabel;
class Picture;
struct ActivityInfoData;

class ActBarItem : public Container {
 public:
  ActBarItem(WorldMediator& mediator, Ptr<ActivityInfoData> activity)
      : mediator_(mediator), activity_(std::move(activity)) {}

  int cityID = 0;

 protected:
  void initialize() override;

 private:
  void showCity();

  WorldMediator& mediator_;
  Ptr<ActivityInfoData> activity_;
  Ptr<Picture> flag_;
  Ptr<GLabel> name_;
};
