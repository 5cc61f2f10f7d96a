// One city on a map: whose it is, what happens there, and what a tap on it does.
#pragma once

#include "game/component/GLabel.h"
#include "game/net/protocol/Wire.h"

class GButton;
class Picture;
class WorldMediator;
class WorldModel;
struct CivilOfficialData;
struct WorldCity;
struct WorldCityInfoData;

class WorldCityItem final : public Container {
 public:
  WorldCityItem(WorldMediator& mediator, Ptr<WorldCity> city);

 protected:
  void initialize() override;
  void enterStage() override;  // its pictures are there only while the map is open

 private:
  WorldModel& model() const;
  Ptr<WorldCityInfoData> info() const;
  Point size() const;  // of the city's picture

  void showState();
  void showBanner(const WorldCityInfoData& info);
  void showPeddler();
  void showBuffs(const WorldCityInfoData& info);
  void showMark();
  void showStrategy();
  void showEvent();
  void showEventTime();
  void showTribe();
  bool fits(const CivilOfficialData& civil) const;

  void touched(Touch& touch);
  void tapped(const Node* part);
  void useStrategy(const CivilOfficialData& civil);
  void openTribe() const;
  void openEvent();

  // Makes the picture at its first use, in the middle of the city.
  void showPicture(Ptr<Picture>& picture, const char* texture);

  WorldMediator& mediator_;
  Ptr<WorldCity> city_;
  Ptr<Picture> cityImg_, flag_, fireImg_, clickImg_, strategyImg_, tribeImg_, peddler_;
  Ptr<GLabel> name_, eventTime_;
  Ptr<Container> cityNameBtn_, buffList_, containerRandomEvent_;
  Ptr<GButton> btnRandomEvent_;
  int tribeCountry_ = 0;  // whose barbarians lived here when it was last theirs
  int usedBuff_ = 0;      // asked for, and not answered yet
  Scope eventClock_, answer_;
};
