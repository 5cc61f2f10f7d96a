// Above the map of the war: the two sides, how many cities each holds, and how long they still
// fight. The barred part of the map opens by its clock.
#pragma once

#include "game/net/protocol/Cross.h"
#include "platform/display/Container.h"
#include "platform/text/Typesetter.h"

class Countdown;
class GLabel;
class WorldModel;

class WorldTitle final : public Container {
 public:
  explicit WorldTitle(WorldModel& map) : map_(map) {}

 protected:
  void initialize() override;

 private:
  struct Side {
    Ptr<GLabel> server, country;
  };
  Side makeSide(const char* sign, float x, Align align);
  void show(const CrossGCMessage::GC_CROSS_MAP_TOP_INFO& news);
  void barCities(int seconds);

  WorldModel& map_;
  Side red_, blue_;
  Ptr<GLabel> score_, group_;
  Ptr<Countdown> time_;
  Scope barring_;
};
