// A stage on a chapter's map: touched to fight for it, or to begin a finished branch stage anew.
#pragma once

#include "game/net/protocol/Scene.h"
#include "platform/control/Control.h"

class GIcon;
class GLabel;
class GProgressBar;
class Movie;
class Picture;
class Touch;

class MissionItem final : public Control {
 public:
  const Ptr<RaidInfoData>& data() const { return data_; }
  void setData(Ptr<RaidInfoData> stage);  // without one it is hidden

  float iconWidth() const;
  float iconHeight() const;
  Point centre() const;                                      // of its picture, on the map
  void setAlerting(bool alerting) { alerting_ = alerting; }  // the player was led here
  bool isAlerting() const { return alerting_; }

 protected:
  void initialize() override;
  Point arrange(Point) override { return {iconWidth(), iconHeight()}; }

 private:
  void showName();
  void showReward();
  void showProgress();
  void playReset();
  void touched(Touch& touch);
  void choose();

  Ptr<RaidInfoData> data_;
  bool alerting_ = false;
  int resetID_ = 0;  // of the stage whose reset was paid for
  Ptr<Picture> picture_, strip_, flag_, currency_, frame_;
  Ptr<GLabel> name_;
  Ptr<Container> reward_;
  Ptr<GIcon> hero_;
  Ptr<GProgressBar> progress_;
  Ptr<Movie> reset_;
};
