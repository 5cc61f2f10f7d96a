// A technology: what it does, how far it is, and the next step.
#pragma once

#include "game/common/clock/TimerClock.h"
#include "game/component/common/Panels.h"
#include "game/net/protocol/Technology.h"

class GButton;
class GProgressBar;
class ItemIcon;
class Star;

class TechItem final : public SimpleListItem<TechnologyInfoData> {
 public:
  TechItem() : SimpleListItem({893, 116}) {}

  // Its research; one that runs already stays as it is.
  static void startClock(const TechnologyInfoData& technology);

 protected:
  void initialize() override;
  void show(TechnologyInfoData* technology) override;

 private:
  void research();
  void follow(const TechnologyInfoData& technology);

  Scope watching_;
  Ptr<ItemIcon> icon_;
  Ptr<GLabel> name_, desc_;
  Ptr<Node> done_;
  Ptr<Star> stars_;
  Ptr<GProgressBar> progress_;
  Ptr<GButton> invest_, research_, speedUp_;
};
