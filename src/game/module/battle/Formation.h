// The soldiers of a troop in their ranks, as many as it has strength left, with their general.
#pragma once

#include <array>

#include "platform/core/Clock.h"
#include "platform/display/Container.h"

class AnimationPacket;
class FrameMoviePlayer;

class Formation final : public Container {
 public:
  static constexpr int GROUPS = 3;  // side by side

  Formation(bool isLeft, int soldierIcon, int general)
      : isLeft_(isLeft), icon_(soldierIcon), general_(general) {}

  void load();  // once it comes into sight
  bool isReady() const { return loading_ == 0; }
  int shot() const;  // the skill packet of what it shoots with, or 0
  bool isRiding() const;
  bool isStanding(int group) const;  // soldiers, that is: a general stands alone

  void playAnimation(const std::string& name, int loops);  // without its side: "Run"
  void setStrength(double part);                           // the others fall one after the other
  static constexpr Time LUNGE = 120ms;
  void lunge();    // so long before a blow; who shoots stays
  void giveWay();  // under one

 private:
  struct Ranks {
    int rows, columns, gap;
  };
  enum class Who { Soldiers, General };

  int kind() const;
  const Ranks& ranks() const;
  Point placeOf(int row, int column) const;
  void load(int icon, Who who);
  void place(const AnimationPacket& packet, Who who);
  Ptr<FrameMoviePlayer> put(const AnimationPacket& packet, int row, int column);
  Ptr<FrameMoviePlayer> takeFallen();
  void fall(const Ptr<FrameMoviePlayer>& soldier, Time delay);
  void move(Point way, Time there, Time back);
  std::string movement(const std::string& name) const { return (isLeft_ ? "L_" : "R_") + name; }

  const bool isLeft_;
  const int icon_, general_;
  int loading_ = 0;
  bool isLoaded_ = false;
  double strength_ = 1;
  std::string animation_ = "Idle";
  int loops_ = 0;
  using Group = std::vector<Ptr<FrameMoviePlayer>>;
  std::array<Group, GROUPS> groups_;
  std::size_t most_ = 0;
  Ptr<FrameMoviePlayer> leader_;
};
