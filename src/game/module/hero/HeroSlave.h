// A hero who is held captive, and his flight.
#pragma once

#include "game/common/model/UserHeroData.h"
#include "platform/display/Container.h"

class GButton;
class GIcon;
class SimpleLabel;

class HeroSlave final : public Container {
 public:
  static constexpr Point SIZE{771, 480};

  void setHero(const Ptr<UserHeroData>& hero);

 protected:
  void initialize() override;

 private:
  void refresh();
  bool obeys() const;
  void flee();
  void speedUp();

  Ptr<UserHeroData> hero_;
  Scope running_;
  Ptr<GIcon> portrait_;
  Ptr<Container> offer_, flight_;
  Ptr<SimpleLabel> time_;
  Ptr<GButton> flee_, speedUp_;
};
