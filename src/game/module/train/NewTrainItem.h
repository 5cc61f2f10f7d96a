// A place where a hero trains, or one that isn't open yet.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "game/component/common/Panels.h"
#include "game/net/protocol/Drill.h"

class GProgressBar;
class HeroIcon;
class Picture;
class SimpleLabel;

struct TrainPlace : Model {
  Ptr<DrillUnLockInfoData> open;  // one of the two
  Ptr<DrillLockInfoData> locked;
  int drillId() const { return open ? open->drillId : locked->drillId; }
};

class NewTrainItem final : public SimpleListItem<TrainPlace> {
 public:
  static constexpr Point SIZE{442, 164};
  NewTrainItem() : SimpleListItem(SIZE) {}

 protected:
  void initialize() override;
  void show(TrainPlace* place) override;

 private:
  void showOpen(const DrillUnLockInfoData& place);
  void showLocked(const DrillLockInfoData& place);
  void follow(const Ptr<UserHeroData>& hero);
  Ptr<GButton> action(const Ptr<Container>& where, const char* picture, float x,
                      void (NewTrainItem::*act)());
  bool hasHero();
  void chooseHero();
  void upgrade();
  void readBook();
  void speedUp();
  void celebrate(int exp, int color, int heroTemplateId);

  int drillId_ = 0;
  Ptr<UserHeroData> hero_;
  Scope bound_;
  Ptr<Container> open_, locked_;
  Ptr<HeroIcon> icon_;
  Ptr<Node> choice_;
  Ptr<Picture> rank_;
  Ptr<GLabel> name_, mode_, condition_;
  Ptr<GProgressBar> experience_;
  Ptr<GButton> upgrade_, book_, speedUp_, unlock_;
};
