// The player's city, with a building for each thing that he can do there.
#pragma once

#include "game/component/window/GroundView.h"

struct CityBuilding;

class MainCityView final : public GroundView {
 public:
  MainCityView() : GroundView(GIcon::Memory::Kept) { setHasLoadingState(false); }

 protected:
  void initialize() override;
  void onOpen() override;
  int groundOf(const std::any&) const override { return 0; }

 private:
  void addBuilding(const CityBuilding& form);

  Ptr<Container> signs_;
};
