// Refills a hero's ranks: how long it takes, and what makes it faster.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "platform/display/Container.h"

class Countdown;
class GButton;
class GLabel;
class GProgressBar;

class CollectSoldier final : public Container {
 public:
  void setHero(const Ptr<UserHeroData>& hero);  // or nobody
  void refresh();

  static double foodFor(const UserHeroData& hero);  // until his ranks are full

 protected:
  void initialize() override;

 private:
  void showTime();
  void recruit();
  void stop();
  void speedUp();

  Ptr<UserHeroData> hero_;
  Ptr<GLabel> tokens_, waiting_;
  Ptr<Container> filling_;
  Ptr<GProgressBar> troops_;
  Ptr<Countdown> time_;
  Ptr<GButton> recruit_, speedUp_, stop_;
};
