// How the war stands: who is allied with whom, the whole map at a glance, a search for cities, and
// what the player's country has, or where he stands in its running activity.
#pragma once

#include "game/common/world/WorldMediator.h"
#include "platform/display/Container.h"

class GLabel;
class Picture;
class SimpleLabel;
class SmallMapView;
class TextInput;

inline constexpr Event<> FACE_LEFT{"faceLeft"};  // the player has gone somewhere from here

class SituationFace : public Container {
 public:
  explicit SituationFace(WorldMediator& mediator) : mediator_(mediator) {}

  void open();  // asks the server
  void close();
  void stopTimer() { waiting_.end(); }
  void resize();
  void resetBox(Point place);

 protected:
  void initialize() override;

 private:
  void makeSearch();
  void makeSummary();
  void makeStanding();
  void searchCityHandler();
  void showSummary(int provisionTimes, int leftGetBonusTime);
  void showStanding(int title, const std::string& count, const std::string& rank,
                    bool isInvestment);
  void setTitleImage(const std::string& name, const std::string& back = {});

  WorldMediator& mediator_;
  Ptr<Picture> titleBack_, title_;
  Ptr<SmallMapView> map_;
  Ptr<TextInput> search_;
  Ptr<Container> summary_, standing_;
  Ptr<SimpleLabel> output_, cities_, military_;
  Ptr<GLabel> supplyTimes_, supplyWait_, rank_, kills_;
  Ptr<Picture> killTitle_, killName_;
  Scope waiting_;  // for the next supply
};
