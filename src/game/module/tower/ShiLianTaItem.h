// A storey of the tower, with the five gates on its stair.
#pragma once

#include <array>

#include "game/component/GList.h"

struct TowerGate {
  int index = 0;  // from 1 on its floor; 0 where there is none
  int data = 0;   // its state
  int isPlayer = 0;
};
using TowerStorey = std::array<TowerGate, 5>;

class GButton;
class GLabel;

class ShiLianTaItem final : public GListItemRenderer<TowerStorey> {
 public:
  static constexpr Point SIZE{400, 480};

 protected:
  void initialize() override;
  void show(TowerStorey* storey) override;

 private:
  struct Station {
    Ptr<GButton> button;
    Ptr<Node> light, plate;
    Ptr<GLabel> name;
  };
  Station makeStation(int place);

  std::array<Station, std::tuple_size_v<TowerStorey>> stations_;
  Ptr<Node> player_;
};
