// What a hero's skill looks like on the field: something beside him, and what flies at the enemy.
#pragma once

#include "platform/core/Sequence.h"
#include "platform/display/Container.h"

class AnimationPacket;

class BigEffect final : public Container {
 public:
  // Its number says which pictures are used: 1034101201 has 3 for the hero, 101 flying, 201 for
  // hits.
  void initEffect(int skillEffectId);
  const std::string& hitEffect() const { return hit_; }

  static bool isOn();  // the player's switch

  // `onRow` runs for each row of troops in its turn.
  Sequence playEffect(bool fliesRight, int rows, std::function<void(int row)> onRow);
  // What archers and engines send across, `SHOT` before it hits.
  static constexpr Time SHOT = 350ms;
  void shoot(int effect, bool fliesRight);
  void stop() { removeAll(); }

 private:
  struct Flight {
    Point end, from;  // as far from its end
    Time duration;
    float size = 1;
  };
  void fly(const std::string& effect, bool fliesRight, const Flight& flight);
  void show(const std::string& effect, const char* way, std::vector<Point> places, Container& in);

  std::string hit_, bullet_, person_;
};
