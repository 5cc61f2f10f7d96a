// What the country fights for in its running activity, shown over that city.
#pragma once

#include "game/common/world/WorldMediator.h"
#include "platform/display/Container.h"

struct ActivityInfoData;

class ActBarItem : public Container {
 public:
  ActBarItem(WorldMediator& mediator, Ptr<ActivityInfoData> activity)
      : mediator_(mediator), activity_(std::move(activity)) {}

  int cityID = 0;

 protected:
  void initialize() override;

 private:
  WorldMediator& mediator_;
  Ptr<ActivityInfoData> activity_;
};
